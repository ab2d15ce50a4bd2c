#include "game/farm/views/components/MovableComponentView.h"

#include "engine/draw/Screen.h"
#include "engine/draw/visuals/Body.h"
#include "engine/input/Collider.h"
#include "engine/input/Input.h"
#include "engine/motion/NodeTweens.h"
#include "game/camera/FarmCamera.h"
#include "game/configuration/DB.h"
#include "game/configuration/documents/Presentation.h"
#include "game/core/EventAggregator.h"
#include "game/core/SoundEngine.h"
#include "game/farm/SceneManager.h"
#include "game/farm/scene/GroundPoints.h"
#include "game/farm/views/SceneObjectView.h"
#include "game/farm/views/Touches.h"
#include "game/farm/views/components/BounceComponentView.h"
#include "game/farm/views/components/SkinSelectableComponentView.h"
#include "game/interface/UIManager.h"
#include "game/interface/orbs/UIWorldAttachable.h"

namespace game {
namespace {

/// The band in which the farm scrolls, as a share of the screen's shorter side.
constexpr float EdgeShare = 0.1f;
/// In tiles a second along each axis.
constexpr float EdgeScrollSpeed = 10;
const Vec3 ScreenRight{1, 0, -1}, ScreenUp{1, 0, 1};

bool TakesFinger(const Node& object) {
    return !UIManager::IsMultitouch() && TouchCounts(object);
}

}  // namespace

// Up and down

void MovableComponentView::PickUp() {
    if (std::exchange(_isFlying, true))
        return;
    OnPick.Raise();
    UpperThread();

    _flight.Stop();
    _flight = TweenPosition(this, GetNode(), Coordinate::Y, FlyOffset, DB::UiSettings().BuildingPickUpTime);
    _flight.OnComplete([this] {
        const GameMode mode = SceneManager::instance->CurrentGameMode();
        if (mode == GameMode::Game || (mode == GameMode::SingleEdit && NeedBounceEffect)) {
            BounceComponentView::PlayBounceEffect(View());
            NeedBounceEffect = false;
        }
        SoundEngine::PlaySound("building_lift");
        OnPickAnimationComplete.Raise();
        EventAggregator::instance->HandleObjectStartMoving(this);
    });
    std::ranges::for_each(Siblings(), &BaseComponentView::OnSelect);
}

void MovableComponentView::Drop() {
    if (!std::exchange(_isFlying, false))
        return;
    LetGo();
    OnDrop.Raise();

    _flight.Stop();
    _flight = TweenPosition(this, GetNode(), Coordinate::Y, DefaultPositionY, DB::UiSettings().BuildingDropTime);
    _flight.With(Ease::InQuad).OnComplete([this] {
        if (NeedBounceEffect)
            BounceComponentView::PlayBounceEffect(View());
        SoundEngine::PlaySound("building_drop");
        OnDropAnimationComplete.Raise();
        EventAggregator::instance->HandleObjectFinishMoving(this);
    });
    std::ranges::for_each(Siblings(), &BaseComponentView::OnDeselect);
    LowerThread();
}

void MovableComponentView::UpperThread() {
    SetInFront(true);
    for (Body* body : GetNode()->GetAllBelow<Body>()) {
        body->Blink = true;
        // Its marker has a shadow of its own; this one would have all shadows of the farm drawn anew at every step.
        if (std::exchange(body->CastsShadow, false))
            _shadowCasters.emplace_back(body);
    }
}

void MovableComponentView::LowerThread() {
    SetInFront(false);
    for (Body* body : GetNode()->GetAllBelow<Body>(Search::All))
        body->Blink = false;
    for (Body* body : std::exchange(_shadowCasters, {})) {
        if (body)
            body->CastsShadow = true;
    }
}

/// What stands nearer to the camera must neither hide the object nor take the finger that reaches for it.
void MovableComponentView::SetInFront(bool isInFront) {
    Visual::SetInFront(*GetNode(), isInFront);
    for (Collider* collider : GetNode()->GetAllBelow<Collider>(Search::All))
        collider->InFront = isInFront;
}

void MovableComponentView::HandleAdditionalActiveMeshesChange() {
    if (_isFlying)
        UpperThread();
}

// The finger

void MovableComponentView::OnPointerDown(const PointerEvent& event) {
    if (!TakesFinger(*GetNode()))
        return;
    _gripHeight = event.Pressed.Point.y;
    _offset = GetNode()->Position() - event.Pressed.Point;
    if (_isFlying)
        TakeHold();
    else
        _isHolding = SceneManager::instance->CurrentGameMode() == GameMode::Game;
}

void MovableComponentView::OnBeginDrag(const PointerEvent& /*event*/) {
    // The press that has lifted the object goes on to carry it.
    if (std::exchange(_isHolding, false) && _isFlying && TakesFinger(*GetNode()))
        TakeHold();
    // The farm scrolls only once the finger has moved: a tap near the edge must leave it where it is.
    _edgeScroll.Remove();
    if (_isDragging)
        _edgeScroll = EventAggregator::instance->OnFrameTick.Add(this, &MovableComponentView::ScrollAtEdges);
}

void MovableComponentView::OnDrag(const PointerEvent& /*event*/) {
    if (!_isDragging || !TakesFinger(*GetNode()))
        return;
    FarmCamera::CancelLook();
    FollowFinger();
}

void MovableComponentView::OnPointerUp(const PointerEvent& event) {
    if (!event.IsDragging && !event.IsCancelled && TakesFinger(*GetNode()))
        OnDown.Raise();
    LetGo();
    // Whoever drags it to the side wants it there.
    BringIntoSight(!event.IsDragging);
}

void MovableComponentView::TakeHold() {
    if (!std::exchange(_isDragging, true))
        FarmCamera::Lock(this);
}

void MovableComponentView::LetGo() {
    _isHolding = false;
    _edgeScroll.Remove();
    if (std::exchange(_isDragging, false))
        FarmCamera::DecreaseLock(this);
}

void MovableComponentView::BringIntoSight(bool alsoFromSides) const {
    // The buttons for carrying lie over the foot of the farm, and the menu of looks over its left.
    constexpr float Buttons = 270, Top = 220, Side = 80, Looks = 550, Anywhere = -1e5f;
    if (!_isFlying || Input::IsHeld() || !FarmCamera::Instance)
        return;
    const Rect pixels = View().GeneratedClickTarget->ScreenArea(*FarmCamera::Instance->EngineCamera());
    const float unit = UIWorldAttachable::GetScreenDivider();
    const Vec2 middle = (pixels.Center() - Screen::Size() / 2.0f) / unit;
    const auto* looks = GetNode()->Get<SkinSelectableComponentView>();
    const float left = looks && looks->IsChoosing() ? Side + Looks : Side;
    const Vec4 margins{alsoFromSides ? left : Anywhere, Buttons, alsoFromSides ? Side : Anywhere, Top};
    FarmCamera::Carry(middle, FarmCamera::GetBoundedPosition(margins, {0, 0, 0, Top}, pixels.Size() / unit, middle));
}

void MovableComponentView::FollowFinger() {
    if (const auto grip = GroundPointAt(Input::PointerPosition(), _gripHeight))
        SetNewPosition(Vec3(grip->x + _offset.x, FlyOffset, grip->z + _offset.z));
}

void MovableComponentView::ScrollAtEdges(float deltaTime) {
    const Vec2 screen = Screen::Size(), finger = Input::PointerPosition();
    const Vec2 margin(std::min(screen.x, screen.y) * EdgeShare);
    const Vec2 push = Vec2(glm::greaterThan(finger, screen - margin)) - Vec2(glm::lessThan(finger, margin));
    if (push == Vec2(0) || !FarmCamera::Instance)
        return;
    FarmCamera::Instance->AddPosition((ScreenRight * push.x + ScreenUp * push.y) * EdgeScrollSpeed * deltaTime);
    FarmCamera::LimitForcedMove();
    FollowFinger();
}

// The place

void MovableComponentView::MoveToTouchPosition() {
    if (const auto ground = GroundPointAt(Input::PointerPosition()))
        SetNewPosition(*ground - SceneObjectView::CalculateOffsetPosition(View().GetSize()) + Axis::Up * FlyOffset);
    BringIntoSight(false);
}

void MovableComponentView::SetNewPosition(Vec3 position) {
    GetNode()->SetPosition(position);
    OnPositionChange.Raise(TileAt(position));
}

void MovableComponentView::SetNewPosition(Point tile) {
    SetNewPosition(ToWorld(tile) + Axis::Up * GetNode()->Position().y);
}

void MovableByGridComponentView::SetNewPosition(Vec3 position) {
    const Vec3 snapped(std::nearbyint(position.x), position.y, std::nearbyint(position.z));
    GetNode()->SetPosition(snapped);
    if (const Point tile = TileAt(snapped); std::exchange(_bufferPosition, tile) != tile)
        OnPositionChange.Raise(_bufferPosition);
}

}  // namespace game
