#pragma once

#include "engine/input/Pointer.h"
#include "engine/scene/Component.h"
#include "game/Game.h"

namespace engine {
class Camera;
}

namespace game::tractor {

/// The surface that steers: a drag from anywhere is a stick, which is shown under the finger.
class SteeringStick : public Component, public DragHandler {
public:
    /// On the ground, from under the drag's start to under the finger; zero while nothing is dragged.
    Vec2 Direction(const Camera& camera) const;

private:
    void OnBeginDrag(const PointerEvent& event) override;
    void OnDrag(const PointerEvent& event) override;
    void OnEndDrag(const PointerEvent& event) override;

    Ref<Node> _ring, _knob;
    bool _isHolding = false;
    Vec2 _initPos{0}, _touchPos{0};

    BOOST_DESCRIBE_CLASS(SteeringStick, (Component), (), (), (_ring, _knob))
};

}  // namespace game::tractor
