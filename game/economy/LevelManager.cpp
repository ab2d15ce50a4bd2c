#include "game/economy/LevelManager.h"

#include "game/interface/UIManager.h"

namespace game {

void LevelManager::Initialize(PlayerState& /*state*/) {
    UIManager::instance->AddActivity(Activity::LevelUp, this, [this] { return LevelingInProgress(); });
}

}  // namespace game
