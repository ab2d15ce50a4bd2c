#pragma once

#include "engine/input/Collider.h"

/// Pointer events. A component hears them by also deriving from one of the handlers below. Each kind goes to the
/// nearest node at or above the hit one that has a running handler of that kind, and there to all such handlers.
namespace engine {

struct PointerEvent {
    int Finger = 0;
    Vec2 Position;
    Vec2 Delta;  ///< since the frame before
    Vec2 PressPosition;
    Hit Under;               ///< the front-most thing under the pointer now; without a target over nothing
    Hit Pressed;             ///< the same at the moment of the press
    bool IsPressed = false;  ///< false for a hovering mouse
    bool IsDragging = false;
    bool IsCancelled = false;  ///< the finger ended because the window went away: nothing should be dropped
    float Wheel = 0;
};

/// Who hears the down also hears the up, wherever the finger is by then.
struct PressHandler {
    virtual void OnPointerDown(const PointerEvent& event) = 0;
    virtual void OnPointerUp(const PointerEvent& event) = 0;
};

/// After the up: pressed and released over the same thing, with no drag and no second finger between.
struct ClickHandler {
    virtual void OnPointerClick(const PointerEvent& event) = 0;
};

/// Also for a finger that was pressed elsewhere, which makes sweeps. Lifting a finger is an exit.
struct HoverHandler {
    virtual void OnPointerEnter(const PointerEvent& event) = 0;
    virtual void OnPointerExit(const PointerEvent& event) = 0;
};

struct DragHandler {
    /// Asked from the nearest handler upwards as a press begins. One that is still sliding from a throw stops, and says
    /// true: the finger has then caught hold of that, and what lies below it hears nothing of the press.
    virtual bool CatchesPress(const PointerEvent& /*event*/) { return false; }
    /// Asked as the drag begins. Who declines leaves it to the next handler above.
    virtual bool WantsDrag(const PointerEvent& /*event*/) const { return true; }
    virtual void OnBeginDrag(const PointerEvent& event) = 0;
    /// In each frame in which the finger moves, the first one too.
    virtual void OnDrag(const PointerEvent& event) = 0;
    virtual void OnEndDrag(const PointerEvent& event) = 0;
};

/// Once for a press that stays in place. No click follows it.
struct LongPressHandler {
    virtual float LongPressSeconds() const { return 0.5f; }
    virtual void OnLongPress(const PointerEvent& event) = 0;
};

struct WheelHandler {
    virtual void OnWheel(const PointerEvent& event) = 0;
};

/// The nearest node at or above `node` with a running handler of that kind.
template <class Handler>
Node* NearestHandler(Node* node) {
    for (; node; node = node->Parent()) {
        for (Component* component : node->Components()) {
            if (component->IsRunning() && dynamic_cast<Handler*>(component))
                return node;
        }
    }
    return nullptr;
}

/// Once a frame, right after `Input::BeginFrame`.
void SendPointerEvents();

}  // namespace engine
