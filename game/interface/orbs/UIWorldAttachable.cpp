#include "game/interface/orbs/UIWorldAttachable.h"

#include "engine/draw/Camera.h"
#include "engine/draw/Screen.h"
#include "engine/scene/ComponentClass.h"
#include "engine/ui/Canvas.h"
#include "game/camera/FarmCamera.h"
#include "game/core/EventAggregator.h"
#include "game/interface/UIManager.h"
#include "game/interface/orbs/OrbRegistry.h"

namespace game {
namespace {

/// In halves of the screen. An orb is there before its edge comes into view.
constexpr float OnScreenReach = 1.2f;
/// A target that has moved less keeps its orb's place in the order of drawing.
constexpr float NoticeableMove = 0.1f;

}  // namespace

COMPONENT(UIWorldAttachable)

void UIWorldAttachable::Initialize() {
    UIComponentBase::Initialize();
    if (UIManager::instance)
        UIManager::instance->RegisterOrb(this);
    Subscribe();
}

void UIWorldAttachable::Destroyed() {
    if (UIManager::instance)
        UIManager::instance->UnRegisterOrb(this);
}

void UIWorldAttachable::CollectParts(std::vector<Object*>& parts) {
    UIComponentBase::CollectParts(parts);
    if (_whileWanted)
        parts.push_back(_whileWanted.Get());
}

void UIWorldAttachable::SetTargetTransform(Node* target) {
    WorldTarget = target;
    UpdatePosition();
}

void UIWorldAttachable::UpdatePosition() {
    if (!WorldTarget || !FarmCamera::Instance)
        return;
    const Vec3 target = WorldTarget->Position();
    if (glm::distance(target, _lastTargetPosition) > NoticeableMove) {
        _lastTargetPosition = target;
        EventAggregator::instance->HandleOrbTargetPositionChange(this);
    }
    const Vec2 aside = MadeRoom.StepFromDisplay + MadeRoom.StepFromOthers;
    const std::optional<Vec2> position =
        WorldToScreenPosition(target + GetWorldSpaceOffset(), GetScreenSpaceOffset() + aside);
    if (CheckVisibleOnScreen())
        UpdateVisibleOnScreen(position);
    if (position && Vec3(*position, 0) != GetNode()->LocalPosition())
        GetNode()->SetLocalPosition(Vec3(*position, 0));
    const bool isFar = FarmCamera::Instance->ZoomFactor() > OrbRegistry::DefaultZoomFactor;
    const float scale =
        isFar && ShrinksWithTheFarm() ? OrbRegistry::DefaultZoomFactor / FarmCamera::Instance->ZoomFactor() : 1;
    if (std::exchange(_farScale, scale) != scale)
        GetNode()->SetLocalScale(Vec3(scale));
}

std::optional<Vec2> UIWorldAttachable::WorldToScreenPosition(Vec3 worldPoint, Vec2 offset) {
    if (!FarmCamera::Instance)
        return std::nullopt;
    const Vec3 pixel = FarmCamera::Instance->EngineCamera()->WorldToScreen(worldPoint);
    if (pixel.z <= 0)
        return std::nullopt;
    return (Vec2(pixel) - Screen::Size() / 2.0f) / GetScreenDivider() + offset;
}

float UIWorldAttachable::GetScreenDivider() {
    return UIManager::instance ? UIManager::instance->GetScreenDivider() : 1;
}

void UIWorldAttachable::UpdateVisibleOnScreen(std::optional<Vec2> position) {
    const Vec2 reach = Screen::Size() / 2.0f / GetScreenDivider() * OnScreenReach;
    const bool isOnScreen = position && Rect{-reach, reach}.Contains(*position);
    if (isOnScreen == _isVisibleOnScreen)
        return;
    SetCondition(_isVisibleOnScreen, isOnScreen);
    HandleVisibleOnScreenChange();
}

bool UIWorldAttachable::GetExternalVisibility() const {
    return _isVisibleByType && (_isVisibleOnScreen || !CheckVisibleOnScreen());
}

void UIWorldAttachable::SetCondition(bool& condition, bool holds) {
    if (std::exchange(condition, holds) != holds)
        SetVisibility(_cachedVisible);
}

void UIWorldAttachable::SetVisibility(bool value) {
    if (_lockVisibility)
        return;
    if (std::exchange(_cachedVisible, value) == value) {
        if (!GetExternalVisibility())
            Hide(Cause::Conditions);
        else if (value)
            Show(Cause::Conditions);
        return;
    }
    _whileWanted.Reset();
    if (!value)
        return Hide(Cause::Owner);
    Subscribe();
    UpdatePosition();
    if (GetExternalVisibility())
        Show(Cause::Owner);
}

}  // namespace game
