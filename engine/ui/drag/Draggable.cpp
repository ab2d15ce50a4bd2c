/*
 * Carries one item at a time from its home to a drop and back. OnBeginDrag records `_home`, lifts
 * an interface item onto a canvas and subscribes Follow to the clock; OnDrag and Follow then place
 * the item through MoveToFinger. Release clears the shared `current`, and PutBack empties `_home`.
 * These are two separate states: after StopDrag the item is no longer dragged but still has a home
 * to return to.
 */
#include "engine/ui/drag/Draggable.h"

#include <spdlog/spdlog.h>

#include "engine/draw/Camera.h"
#include "engine/input/Input.h"
#include "engine/input/Pick.h"
#include "engine/scene/ComponentClass.h"
#include "engine/time/Clock.h"
#include "engine/ui/Canvas.h"

namespace engine {

COMPONENT(Draggable)

namespace {

Ref<Draggable> current;

bool HasSecondFinger() {
    return Input::Touches().size() > 1;
}

/// The nearest canvas above an item that no clip reaches into.
Canvas* CanvasToCarryOn(const Node& item) {
    Canvas* canvas = Canvas::Above(item.Parent());
    // A nested canvas without its own order is passed over and the search goes on above it. Null
    // means that no canvas is above the item, which makes it a world item.
    return !canvas || canvas->HasOwnOrder || canvas->IsRoot() ? canvas : CanvasToCarryOn(*canvas->GetNode());
}

Component* TargetComponentAt(Vec2 pixel) {
    bool isInterfaceInFront = false;
    for (const Hit& hit : Pick(pixel)) {
        // Within the interface a target may lie under a frame or a label, but the world is hidden by a window.
        if (isInterfaceInFront && !hit.IsInterface)
            break;
        isInterfaceInFront = hit.IsInterface;
        if (const Node* node = NearestHandler<DropTarget>(hit.Target)) {
            return *std::ranges::find_if(node->Components(), [](Component* component) {
                return component->IsRunning() && dynamic_cast<DropTarget*>(component);
            });
        }
    }
    return nullptr;
}

}  // namespace

Draggable* Draggable::Current() {
    return current;
}

// `_home` and the tick subscription stay, so Follow still notices when the home is hidden or
// destroyed.
void Draggable::StopDrag() {
    if (!IsDragged())
        return;
    Release();
    OnDragEnded.Raise(DragEnd::Cancelled);
}

void Draggable::Revert() {
    CancelDrag();
    // CancelDrag has already put back an item that was being dragged. This call is for one that
    // StopDrag left out, and does nothing when `_home` is empty.
    PutBack();
}

DropTarget* Draggable::TargetAt(Vec2 pixel) {
    return dynamic_cast<DropTarget*>(TargetComponentAt(pixel));
}

DropTarget* Draggable::AcceptingTarget(const PointerEvent& event) {
    Component* component = TargetComponentAt(event.Position);
    if (!component || !MayClick(*component->GetNode()))
        return nullptr;
    auto* target = dynamic_cast<DropTarget*>(component);
    // The target is asked first; the item has its say only if the target agrees.
    return target->CanBeDropped(*this, event) && CanBeDroppedOn(*target, event) ? target : nullptr;
}

Vec3 Draggable::PointAt(Vec2 pixel) const {
    const Vec3 start = _home ? _home->Position : GetNode()->Position();
    if (!_camera)
        return {Canvas::ToPixels(GetNode()).Inverse()(pixel), start.z};
    // The drag plane goes through the home position: a world item keeps that point's depth from
    // the camera, an interface item its z.
    return _camera->ScreenToWorld(pixel, _camera->WorldToScreen(start).z);
}

bool Draggable::WantsDrag(const PointerEvent& /*event*/) const {
    return !current && !HasSecondFinger() && MayClick(*GetNode());
}

void Draggable::OnBeginDrag(const PointerEvent& event) {
    // An item left out by StopDrag goes home first, or its stray place would be recorded as the
    // new home. PutBack may destroy the item, hence the check for being alive.
    PutBack();
    Node* node = GetNode();
    if (current || !IsAlive())
        return;
    const Canvas* canvas = CanvasToCarryOn(*node);
    _camera = canvas ? nullptr : Camera::Main();
    if (!canvas && !_camera)
        throw ContentError("No camera was found during the start of a drag: {}", node->Name());

    // Must come before the lift, which changes the parent and adds to `_home`, and before PointAt,
    // which reads the start from it.
    _home = Home{node->Parent(),        node->SiblingIndex(),  node->Position(),
                 node->LocalPosition(), node->LocalRotation(), node->LocalScale()};
    if (canvas)
        LiftOntoCanvas(canvas->GetNode());
    _finger = event.Finger;
    _fingerPoint = PointAt(event.Position);
    // With no CarryOffset, an item at x 100 grabbed at 110 gets the offset -10, so a finger at 150
    // puts it at 140.
    _grabOffset = _home->Position - _fingerPoint + CarryOffset;
    _farthest = 0;
    _lastTarget.reset();

    current = this;
    LetPointerThrough(LetsPointerThrough ? node : nullptr);
    _following = Clock::OnTick().Add(this, &Draggable::Follow);
    OnDragBegan.Raise();
}

void Draggable::OnDrag(const PointerEvent& event) {
    const auto isMine = [&] { return IsDragged() && event.Finger == _finger; };
    if (Component* target = isMine() ? TargetComponentAt(event.Position) : nullptr) {
        if (!_lastTarget || _lastTarget->Target != target)
            _lastTarget = {target, target->Problem("", "this drop target has vanished during a drag")};
        dynamic_cast<DropTarget*>(target)->GiveDropFeedback(*this, event);
    }
    // The feedback runs the target's code, which may end the drag and empty `_home`, so this is
    // asked again before `_home` is read.
    if (!isMine())
        return;
    _fingerPoint = PointAt(event.Position);
    // Only grows, so an item that has begun to move keeps following when the finger comes back
    // close to its home.
    _farthest = std::max(_farthest, glm::distance(_fingerPoint, _home->Position));
    MoveToFinger();
    HandleDrag(event);
}

void Draggable::OnEndDrag(const PointerEvent& event) {
    if (!IsDragged() || event.Finger != _finger)
        return;
    if (event.IsCancelled || HasSecondFinger())
        return CancelDrag();

    DropTarget* target = nullptr;
    Guarded("Asking a drop target", [&] { target = AcceptingTarget(event); });
    if (!target && _lastTarget && !(_lastTarget->Target && _lastTarget->Target->IsRunning()))
        spdlog::warn(_lastTarget->IfGone);
    // The two sides may have ended the drag while they were asked; End then does nothing, and
    // OnDragEnded isn't raised twice.
    if (!target || !IsDragged())
        return End(DragEnd::NotDropped);
    // The drag is over before either side's code runs, so a CancelDrag or a disabling in there
    // raises no second end.
    Release();
    Guarded("Dropping an item", [&] {
        DropOn(*target, event);
        if (dynamic_cast<Component*>(target)->IsAlive())
            target->ReceiveDrop(*this, event);
    });
    PutBack();
    OnDragEnded.Raise(DragEnd::Dropped);
}

void Draggable::Disabled() {
    Revert();
}

void Draggable::LiftOntoCanvas(Node* canvas) {
    Node* node = GetNode();
    RectFrame& frame = RectFrame::Of(node);
    // Read before the change of parent, because the anchors are reset below and the size has to be
    // set again.
    const Vec2 size = frame.Size();
    _home->Placement = frame.GetPlacement();

    _home->Placeholder = Node::Create("empty_space_crunch", node->Parent());
    // Takes the item's own index, so the gap stays where the item was among its siblings.
    _home->Placeholder->SetSiblingIndex(node->SiblingIndex());
    RectFrame::Of(_home->Placeholder).SetPlacement(*_home->Placement);
    RectFrame::Of(_home->Placeholder).SetSize(size);
    RectFrame::Of(_home->Placeholder).SetFlex(Vec2(0));

    node->SetParent(canvas, Keep::WorldPlace);
    frame.SetIgnoresLayout(true);
    frame.SetAnchors({});
    frame.SetSize(size);
    node->SetPosition(_home->Position);
}

void Draggable::Follow(float deltaTime) {
    // An earlier listener of this very tick may have ended the drag.
    if (!_home)
        return;
    // Only an interface item has a Placement, so a world item never counts as homeless here.
    const bool isHomeless = _home->Placement && !(_home->Placeholder && _home->Placeholder->IsActiveInTree());
    if (isHomeless)
        return Revert();
    if (HasSecondFinger())
        CancelDrag();
    if (!IsDragged())
        return;
    if (IsAligned)
        _grabOffset = glm::mix(_grabOffset, CarryOffset, std::min(2 * deltaTime, 1.0f));
    MoveToFinger();
}

void Draggable::MoveToFinger() {
    if (_farthest < DistanceToStartMoving)
        return;
    GetNode()->SetPosition(_fingerPoint + _grabOffset);
    HandlePositionChange();
}

void Draggable::End(DragEnd end) {
    if (!IsDragged())
        return;
    Release();
    PutBack();
    OnDragEnded.Raise(end);
}

void Draggable::Release() {
    current = nullptr;
    LetPointerThrough(nullptr);
}

void Draggable::PutBack() {
    _following.Remove();
    // Emptied before anything moves, so a nested call, such as from Disabled, finds no home and
    // returns.
    const std::optional<Home> home = std::exchange(_home, std::nullopt);
    if (!home)
        return;
    Node* node = GetNode();
    Node* placeholder = home->Placeholder;
    // The placeholder went with its surroundings, so there is no place left to return to.
    if (home->Placement && !placeholder)
        return node->Destroy();

    if (placeholder) {
        // The placeholder's present parent and index count, not the recorded ones, since siblings
        // may have changed during the drag.
        node->SetParent(placeholder->Parent());
        node->SetSiblingIndex(placeholder->SiblingIndex());
    } else if (node->Parent() != home->Parent) {
        node->SetParent(home->Parent);
        node->SetSiblingIndex(home->SiblingIndex);
    }
    // Local values refer to the parent, so they are restored after it.
    node->SetLocalRotation(home->LocalRotation);
    node->SetLocalScale(home->LocalScale);
    node->SetLocalPosition(home->LocalPosition);
    if (!placeholder)
        return;
    if (node->IsAlive())
        RectFrame::Of(node).SetPlacement(*home->Placement);
    placeholder->Destroy();
}

}  // namespace engine
