#include "game/farm/SceneManager.h"

#include "game/interface/UIManager.h"

namespace game {

void SceneManager::Initialize(PlayerState& /*state*/) {
    UIManager::instance->AddActivity(Activity::Building, this, [this] { return CurrentGameMode() != GameMode::Game; });
}

}  // namespace game
