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
    Hit Under;               ///< the front-most thing under the pointer now; without a target if there is none
    Hit Pressed;             ///< what `Under` was at the moment of the press
    bool IsPressed = false;  ///< false for a hovering mouse
    bool IsDragging = false;
    bool IsCancelled = false;  ///< the finger ended because the window went away: nothing should be dropped
    float Wheel = 0;
};

/// Hears presses. Whoever hears a finger come down also hears it go up, wherever it is by then.
struct PressHandler {
    virtual void OnPointerDown(const PointerEvent& event) = 0;
    virtual void OnPointerUp(const PointerEvent& event) = 0;
};

/// Hears clicks: a finger was pressed and released over the same thing, with no drag and no second finger between. The
/// click comes after `OnPointerUp`.
struct ClickHandler {
    virtual void OnPointerClick(const PointerEvent& event) = 0;
};

/// Hears the pointer come and go, also as a finger that was pressed elsewhere, which makes sweeps possible. Lifting a
/// finger is an exit.
struct HoverHandler {
    virtual void OnPointerEnter(const PointerEvent& event) = 0;
    virtual void OnPointerExit(const PointerEvent& event) = 0;
};

struct DragHandler {
    /// Whether a press that begins has caught this handler while it was still sliding from a throw; it then stops.
    /// Asked from the nearest handler upwards. Once one says true, what lies below that one hears nothing of the press.
    virtual bool CatchesPress(const PointerEvent& /*event*/) { return false; }
    /// Whether this handler takes a drag that begins. If it declines, the next handler above is asked.
    virtual bool WantsDrag(const PointerEvent& /*event*/) const { return true; }
    virtual void OnBeginDrag(const PointerEvent& event) = 0;
    /// Called in each frame in which the finger moves, also in that of `OnBeginDrag`.
    virtual void OnDrag(const PointerEvent& event) = 0;
    virtual void OnEndDrag(const PointerEvent& event) = 0;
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

/// Called once a frame, right after `Input::BeginFrame`.
void SendPointerEvents();

}  // namespace engine
