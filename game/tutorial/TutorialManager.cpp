#include "game/tutorial/TutorialManager.h"

#include "game/interface/UIManager.h"
#include "game/story/bubbles/FarmBubbleDialogManager.h"

namespace game {

void TutorialManager::Initialize(PlayerState& /*state*/) {
    UIManager::instance->AddActivity(Activity::Tutorial, this, [this] { return IsActiveAny(); });
    if (IsTutorialCompleted())
        FarmBubbleDialogManager::instance->StartDialogs();
}

}  // namespace game
