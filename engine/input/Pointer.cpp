/*
 * Turns the touches, hovering and wheel of a frame into calls on handler components.
 * `SendPointerEvents` must run after `Input::BeginFrame`, once a frame, or phases would be missed
 * or sent twice. It keeps a `Press` for each finger that is down, and one `Hovering` for the
 * mouse. A `Press` looks up what is under its finger and sends its events through `Listeners`,
 * which remember their handlers from one frame to the next.
 */
#include "engine/input/Pointer.h"

#include <algorithm>
#include <map>

#include "engine/core/Errors.h"
#include "engine/input/Input.h"
#include "engine/input/Pick.h"

namespace engine {
namespace {

/// The handlers of one kind on one node. They are kept, so that who heard a beginning hears its end.
template <class Handler>
class Listeners {
public:
    Listeners() = default;
    explicit Listeners(Node* from) : _node(NearestHandler<Handler>(from)) {
        for (Component* component : _node ? _node->Components() : std::vector<Component*>()) {
            // Whether a component runs is asked here and not in `Send`, so a handler switched off
            // during a press still hears the end of it.
            if (component->IsRunning() && dynamic_cast<Handler*>(component))
                _components.emplace_back(component);
        }
    }

    /// The handlers that agree, on the nearest node that has any.
    template <class Predicate>
    static Listeners NearestThat(Node* from, Predicate agrees) {
        Listeners found;
        // Climbs from node to node until some handler agrees. Those on one node are all asked, and
        // if none agrees, the search goes on from the parent.
        while (from && found.IsEmpty()) {
            found = Listeners(from);
            std::erase_if(found._components,
                          [&](Component* each) { return !each || !agrees(*dynamic_cast<Handler*>(each)); });
            from = found._node ? found._node->Parent() : nullptr;
        }
        return found;
    }

    Node* GetNode() const { return _node; }
    bool IsEmpty() const { return _components.empty(); }

    void Send(void (Handler::*method)(const PointerEvent&), const PointerEvent& event) const {
        for (Component* component : _components) {
            // A component may have been destroyed since it was found, even by a handler earlier in
            // this loop.
            if (component)
                Guarded("A pointer event", [&] { (dynamic_cast<Handler*>(component)->*method)(event); });
        }
    }

private:
    Ref<Node> _node;
    std::vector<Ref<Component>> _components;
};

Hit FrontMost(Vec2 pixel) {
    const std::vector<Hit> hits = Pick(pixel);
    return hits.empty() ? Hit{} : hits.front();
}

/// Follows what a pointer is over.
class Hovering {
public:
    void MoveTo(Node* target, const PointerEvent& event) {
        // Handlers' nodes are compared, not targets, so moving between two children of one handler
        // sends neither exit nor enter.
        if (NearestHandler<HoverHandler>(target) == _over.GetNode())
            return;
        // Held as a reference because a handler of the exit may destroy the node that is about to
        // be entered.
        const Ref<Node> entered = target;
        _over.Send(&HoverHandler::OnPointerExit, event);
        _over = Listeners<HoverHandler>(entered);
        _over.Send(&HoverHandler::OnPointerEnter, event);
    }

private:
    Listeners<HoverHandler> _over;
};

/// One finger from its press to its release.
class Press {
public:
    void Follow(const Touch& touch, bool isAlone) {
        _event.Finger = touch.Id;
        _event.Position = touch.Position;
        _event.Delta = touch.Delta;
        _event.Under = FrontMost(touch.Position);
        _event.IsPressed = true;
        _event.IsCancelled = touch.Phase == TouchPhase::Cancelled;
        // Once a second finger has been there, the press can't become a tap again, even if that
        // finger is lifted first.
        _isTap &= isAlone && !_event.IsCancelled;

        // Comes before the phases, so that a handler hears the pointer enter before it hears the
        // press.
        _hovering.MoveTo(_event.Under.Target, _event);
        if (touch.Phase == TouchPhase::Began)
            Begin();
        else if (touch.Delta != Vec2(0))
            Move();
        if (!touch.IsDown())
            End();
    }

private:
    void Begin() {
        _event.PressPosition = _event.Position;
        _event.Pressed = _event.Under;
        const auto catches = [this](DragHandler& handler) { return handler.CatchesPress(_event); };
        // The nearest drag handler that catches the press takes it from whatever lies below it:
        // down and up go to its node, and no click follows.
        if (const auto catcher = Listeners<DragHandler>::NearestThat(_event.Pressed.Target, catches);
            !catcher.IsEmpty()) {
            _event.Pressed.Target = catcher.GetNode();
            _isTap = false;
        }
        _pressed = Listeners<PressHandler>(_event.Pressed.Target);
        _pressed.Send(&PressHandler::OnPointerDown, _event);
    }

    void Move() {
        // The distance is measured straight from the press, not along the path. With a threshold
        // of 15, two moves of 10 the same way begin the drag at the second. Until then `_dragged`
        // is empty, and `OnDrag` reaches nobody.
        if (!_event.IsDragging && glm::distance(_event.Position, _event.PressPosition) >= Input::DragThreshold()) {
            _event.IsDragging = true;
            // Even if no handler wants the drag, the press is no longer a click.
            _isTap = false;
            _dragged = Listeners<DragHandler>::NearestThat(
                _event.Pressed.Target, [this](const DragHandler& handler) { return handler.WantsDrag(_event); });
            _dragged.Send(&DragHandler::OnBeginDrag, _event);
        }
        _dragged.Send(&DragHandler::OnDrag, _event);
    }

    void End() {
        _pressed.Send(&PressHandler::OnPointerUp, _event);
        const Listeners<ClickHandler> clicked(_event.Pressed.Target);
        // The click counts only if press and release lead to the same handler's node, so sliding
        // off a button before letting go cancels it.
        if (_isTap && clicked.GetNode() == NearestHandler<ClickHandler>(_event.Under.Target))
            clicked.Send(&ClickHandler::OnPointerClick, _event);
        // Sent after a cancelled touch as well, so a drag that began always gets its end;
        // `IsCancelled` tells the two apart.
        _dragged.Send(&DragHandler::OnEndDrag, _event);
        _event.IsPressed = false;
        _hovering.MoveTo(nullptr, _event);
    }

    PointerEvent _event;
    bool _isTap = true;
    Hovering _hovering;
    Listeners<PressHandler> _pressed;
    Listeners<DragHandler> _dragged;
};

std::map<int, Press> presses;
Hovering mouse;

}  // namespace

void SendPointerEvents() {
    PointerEvent event{.Position = Input::PointerPosition(), .Wheel = Input::Wheel()};
    // Looking up what is under the pointer is left out when neither hovering nor the wheel needs
    // it.
    if (Input::IsHovering() || event.Wheel != 0)
        event.Under = FrontMost(event.Position);
    // While a button is held the mouse counts as a finger, so its hovering ends here and the
    // finger's `Press` takes over.
    mouse.MoveTo(Input::IsHovering() ? event.Under.Target : nullptr, event);
    if (event.Wheel != 0)
        Listeners<WheelHandler>(event.Under.Target).Send(&WheelHandler::OnWheel, event);

    for (const Touch& touch : Input::Touches()) {
        // The first report of a finger creates its `Press`. It is erased after the last, so that
        // the next press with the same number starts afresh.
        presses[touch.Id].Follow(touch, Input::Touches().size() == 1);
        if (!touch.IsDown())
            presses.erase(touch.Id);
    }
}

}  // namespace engine
