#include "game/fair/FairManager.h"

#include "game/interface/UIManager.h"

namespace game {

void FairManager::Initialize(PlayerState& /*state*/) {
    UIManager::instance->AddActivity(Activity::MiniGame, this, [this] { return IsPlaying(); });
}

}  // namespace game
