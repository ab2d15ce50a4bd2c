#include "game/farm/views/Touches.h"

#include "engine/input/Pick.h"
#include "game/camera/FarmCamera.h"
#include "game/farm/SceneManager.h"
#include "game/farm/edit/EditSession.h"
#include "game/farm/views/SceneObjectView.h"

namespace game {

bool TouchCounts(const Node& target) {
    return MayClick(target) && !FarmCamera::IsMovedByHand();
}

bool TapIsFor(const Node& target) {
    if (!TouchCounts(target))
        return false;
    if (SceneManager::instance->CurrentGameMode() == GameMode::Game)
        return true;
    BringCarriedToTouch();
    return false;
}

bool BringCarriedToTouch() {
    SceneObjectView* carried = SceneManager::instance->Edit().GetPreviewOrFlyingSceneObject();
    if (carried)
        carried->MoveToTouchPosition();
    return carried;
}

}  // namespace game
