#include "game/interface/orbs/OrbKinds.h"

#include <algorithm>

#include "engine/motion/clips/Animator.h"
#include "engine/scene/ComponentClass.h"
#include "game/camera/FarmCamera.h"
#include "game/interface/orbs/OrbRegistry.h"
#include "game/interface/orbs/UIEffect.h"

namespace game {
namespace {

/// Sets the trigger "appear" of the first animator below it, whenever it is shown.
class OrbAppearAnimation : public Component {
    void Enabled() override {
        if (Animator* animator = GetNode()->GetBelow<Animator>(Search::All))
            animator->SetTrigger("appear");
    }

    BOOST_DESCRIBE_CLASS(OrbAppearAnimation, (Component), (), (), ())
};

}  // namespace

COMPONENT(OrbAppearAnimation)
COMPONENT(UIEffect)
COMPONENT(UIWorldAttachableForMoving)
COMPONENT(UIOrbZooming)
COMPONENT(UIOrbZoomDependent)
COMPONENT(UiOrbMultiForBuilding)

void UIWorldAttachableForMoving::SetOffsets(Vec3 worldOffset, Vec2 screenOffset) {
    _worldOffset = worldOffset;
    _screenOffset = screenOffset;
}

void UIOrbZooming::UpdateByFrameTick(float deltaTime) {
    constexpr float NormalScale = 0.6f, Shrinkage = 0.6f;
    UIWorldAttachableForMoving::UpdateByFrameTick(deltaTime);
    if (!ZoomEnabled || !FarmCamera::Instance)
        return;
    const float scale = NormalScale / (OrbRegistry::DistanceBeyondDefault() * Shrinkage + 1);
    _scaleTarget->SetLocalScale(Vec3(Vec2(scale), 1));
}

void UIOrbZoomDependent::SetZooming(float min, float max) {
    _minZoom = min;
    _maxZoom = max;
}

void UIOrbZoomDependent::UpdateByFrameTick(float deltaTime) {
    UIWorldAttachableForMoving::UpdateByFrameTick(deltaTime);
    if (!FarmCamera::Instance)
        return;
    const float nearest = FarmCamera::MinZoom(), farthest = FarmCamera::MaxZoom();
    // Two fingers can leave the camera a hair nearer than the nearest.
    const float nearness =
        std::clamp((farthest - FarmCamera::Instance->ZoomFactor()) / (farthest - nearest), 0.0f, 1.0f);
    SetCondition(_isVisibleByZoom, _minZoom <= nearness && nearness <= _maxZoom);
}

bool UIOrbZoomDependent::GetExternalVisibility() const {
    return _isVisibleByZoom && UIWorldAttachableForMoving::GetExternalVisibility();
}

void UIOrbAbstractForBuilding::SetOffsets(Vec2 screenOffset, Vec3 worldOffset) {
    _screenOffset = screenOffset;
    _worldOffset = worldOffset;
}

}  // namespace game
