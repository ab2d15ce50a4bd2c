#include "game/fair/tractor/SteeringStick.h"

#include "engine/draw/Camera.h"
#include "engine/scene/ComponentClass.h"
#include "engine/scene/Node.h"
#include "engine/ui/RectFrame.h"
#include "game/fair/tractor/Tractor.h"

namespace game::tractor {

COMPONENT(SteeringStick)

/// The drag is measured from the middle of the view, where the tractor is: perspective would bend it at the sides.
Vec2 SteeringStick::Direction(const Camera& camera) const {
    if (!_isHolding)
        return Vec2(0);
    const Vec2 drag = _touchPos - _initPos;
    const Node& eye = *camera.GetNode();
    const float foreshortening = -eye.Forward().y;
    return FromAbove(eye.Right()) * drag.x + glm::normalize(FromAbove(eye.Up())) * (drag.y / foreshortening);
}

void SteeringStick::OnBeginDrag(const PointerEvent& event) {
    _isHolding = true;
    _initPos = event.PressPosition;
    _ring->SetActive(true);
    RectFrame::Of(_ring).MoveToPixel(_initPos);
}

void SteeringStick::OnDrag(const PointerEvent& event) {
    _touchPos = event.Position;
    const RectFrame& ring = RectFrame::Of(_ring);
    RectFrame::Of(_knob).SetAnchoredPosition(MoveToward(Vec2(0), ring.ScreenToLocal(_touchPos), ring.Width() / 2));
}

void SteeringStick::OnEndDrag(const PointerEvent& /*event*/) {
    _isHolding = false;
    _ring->SetActive(false);
}

}  // namespace game::tractor
