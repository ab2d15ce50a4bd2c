#include "game/farm/views/Touches.h"

#include <algorithm>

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

bool IsHidden(Vec3 point, const SceneObjectView* itself) {
    constexpr float FromAfar = 40, OverTheGrass = 0.3f;
    if (!FarmCamera::Instance)
        return false;
    const Vec3 ahead = FarmCamera::Instance->EngineCamera()->GetNode()->Forward();
    const Ray look{point + Axis::Up * OverTheGrass - ahead * FromAfar, ahead};
    return std::ranges::any_of(SceneManager::instance->SceneObjectViews(), [&](const SceneObjectView* view) {
        const Collider* shape = view->GeneratedClickTarget;
        const auto hit = view != itself && shape ? shape->Intersect(look) : std::nullopt;
        return hit && hit->Distance < FromAfar;
    });
}

}  // namespace game
