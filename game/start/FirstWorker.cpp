#include "game/people/workers/NewWorkers.h"
#include "game/player/PlayerState.h"

namespace game {
namespace {

/// Which of the configured talents, looks and names the first worker has: the same position in all three lists.
constexpr int FirstWorkerChoice = 2;
/// A start object of the default scene.
constexpr int FirstWorkerHouse = 5017;

void AddFirstWorker(WorkerManagerState& workers) {
    const auto preview = NewWorkers::CreatePregenWorkerConfig(FirstWorkerChoice, FirstWorkerChoice, FirstWorkerChoice);
    NewWorkers(workers).AddNewWorkerState(*preview, FirstWorkerHouse);
}

[[maybe_unused]] const auto handedIn = PlayerState::AddFirstWorker = AddFirstWorker;

}  // namespace
}  // namespace game
