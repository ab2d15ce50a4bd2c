#pragma once

#include "engine/input/Pointer.h"
#include "engine/ui/RectFrame.h"

namespace engine {

/// A track with a handle that shows which part of a view's content is seen. The handle can be dragged; a press beside
/// it brings it there. The bar runs along its longer side.
///
///     <ScrollBar name="_bar" at="stretch-right" size="16 0">
///       <Panel name="_handle" anchors="stretch"/>
class ScrollBar : public Component, public PressHandler, public DragHandler {
public:
    /// `position` runs from 0 at the top or left to 1; `shareSeen` gives the handle its length.
    void Show(float position, float shareSeen);

    /// Raised when the player has moved the handle, with its position.
    Event<float> OnMoved;

private:
    void Created() override;
    void OnPointerDown(const PointerEvent& event) override;
    void OnPointerUp(const PointerEvent& /*event*/) override {}
    void OnBeginDrag(const PointerEvent& /*event*/) override {}
    void OnDrag(const PointerEvent& event) override;
    void OnEndDrag(const PointerEvent& /*event*/) override {}

    int Direction() const;
    /// Where a pixel lies along the track, as a share of it from its start.
    float ShareAt(Vec2 pixel) const;

    Ref<Node> _handle;
    float _handleStart = 0;  // these three as shares of the track
    float _handleLength = 1;
    float _grip = 0;

    BOOST_DESCRIBE_CLASS(ScrollBar, (Component), (), (), (_handle))
};

}  // namespace engine
