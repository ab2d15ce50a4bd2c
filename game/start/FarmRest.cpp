#include "game/start/FarmRest.h"

#include <algorithm>

#include "engine/draw/Camera.h"
#include "engine/input/Input.h"
#include "engine/scene/Node.h"
#include "engine/time/Clock.h"
#include "game/interface/UIManager.h"
#include "game/player/GameController.h"

namespace game {

bool FarmRest::Notice() {
    if (IsAnythingGoingOn())
        _lastActivity = Clock::Time();
    return Clock::Time() - _lastActivity > SecondsUntilRest;
}

bool FarmRest::IsAnythingGoingOn() {
    // Less is too slow to be seen: the view creeps on for a while before it stands still.
    constexpr float LeastMove = 0.001f;
    const Camera* camera = Camera::Main();
    const Vec3 eyeBefore = std::exchange(_eye, camera ? camera->GetNode()->Position() : Vec3(0));
    const Vec2 pointerBefore = std::exchange(_pointer, Input::PointerPosition());
    if (!Input::Touches().empty() || Input::Wheel() != 0 || _pointer != pointerBefore ||
        glm::distance(_eye, eyeBefore) > LeastMove)
        return true;

    const UIManager* interface = UIManager::instance;
    if (!interface || !interface->OverlayRoot || !GameController::Instance->PlayerControl)
        return true;  // the game is loading
    // Whatever flies to a counter, or points at something, does so below this root.
    return interface->HasBlockingActivities() ||
           std::ranges::any_of(interface->OverlayRoot->Children(), &Node::IsActive);
}

}  // namespace game
