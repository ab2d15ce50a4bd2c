#include "game/tutorial/TutorialManager.h"

#include "game/interface/UIManager.h"

namespace game {

void TutorialManager::Initialize(PlayerState& /*state*/) {
    UIManager::instance->AddActivity(Activity::Tutorial, this, [this] { return IsActiveAny(); });
}

}  // namespace game
