#include <algorithm>

#include "bench/Bench.h"
#include "bench/Start.h"
#include "engine/core/Background.h"
#include "engine/core/Random.h"
#include "game/farm/SceneManager.h"
#include "game/people/workers/WorkersManager.h"
#include "tests/support/FarmObjects.h"
#include "tests/support/FarmWorkers.h"

namespace bench {
namespace {

using namespace game;

constexpr size_t Walkers = 60;

/// Sixty workers stroll through the village without a rest, while a house is moved to and fro among them.
const Measurement people("people", [] {
    Application application({.Shown = Application::Output::OffScreen});
    const auto runner = StartGame(application);
    while (static_cast<size_t>(WorkersManager::instance->FreeWorkersCount()) < Walkers)
        tests::AddWorker();
    const auto workers = WorkersManager::instance->GetTotalWorkers();

    Random random(1);
    const auto frame = [&] {
        for (FarmWorker* worker : workers) {
            if (worker->IsFree() && worker->IsReachTarget())
                worker->MoveToPoint({random.Range(208.0f, 240.0f), 0, random.Range(196.0f, 222.0f)});
        }
        application.Step(1.0f / 60);
    };
    MedianMilliseconds(1200, frame);  // until they have spread out
    const double usual = MedianMilliseconds(601, frame);
    if (std::ranges::count_if(workers, &FarmWorker::IsRunning) < 0.9 * Walkers)
        throw std::runtime_error("the workers are not walking");
    Report("people.frame_without_drawing", usual, "ms");

    const Point places[] = {{233, 204}, {233, 200}};
    const int house = tests::PutOnFarm("House_01_small", places[1]).Id();
    std::vector<double> stalls;
    for (int move = 0; move < 21; ++move) {
        SceneManager::instance->MoveObject(house, places[move % 2]);
        double longest = 0;
        for (int after = 0; after < 30; ++after) {
            longest = std::max(longest, MedianMilliseconds(1, frame));
            Background::WaitUntilIdle();  // as it would be by the next frame of a real screen
        }
        stalls.push_back(longest - usual);
    }
    std::ranges::sort(stalls);
    Report("people.mesh_stall", stalls[stalls.size() / 2], "ms");
});

}  // namespace
}  // namespace bench
