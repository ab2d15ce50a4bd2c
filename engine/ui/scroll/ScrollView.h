#pragma once

#include <optional>

#include "engine/input/Pointer.h"
#include "engine/motion/Tween.h"
#include "engine/ui/RectFrame.h"

namespace engine {

class ScrollBar;

/// Shows a part of a larger content, which is moved by finger, wheel, bar or code.
///
///     <ScrollView anchors="stretch" scrolls-x="false" scrolls-y="true">
///       <ColumnLayout name="_content" at="stretch-top" spacing="8" fill="true"/>      sideways: at="stretch-left"
///       <ScrollBar name="_bar" …/>                                                    optional
///
/// The content's parent is the viewport, and clips. Content that is smaller than it rests where its pivot says.
/// Within another view, it leaves drags across its own direction to that one.
class ScrollView : public Component, public DragHandler, public WheelHandler {
public:
    bool ScrollsX = false;
    bool ScrollsY = true;
    /// Whether the player can scroll, by finger, wheel or bar. Code always can.
    bool DragEnabled = true;
    /// Whether the content may be pulled beyond its ends, to spring back.
    bool Elastic = true;
    bool Inertia = true;
    /// The share of its speed that thrown content keeps after a second.
    float SpeedKept = 0.135f;
    /// How far a notch of the wheel scrolls, in canvas units; 0 ignores the wheel.
    float WheelStep = 140;

    RectFrame& Content() const { return RectFrame::Of(&*_content); }
    RectFrame& Viewport() const { return RectFrame::Of(_content->Parent()); }
    /// The axis along which wheel and bar scroll.
    int MainAxis() const { return ScrollsX && !ScrollsY ? Horizontal : Vertical; }

    /// How far the view is from the content's left and top edge.
    Vec2 Scrolled() const;
    /// How far the view can be from the content's left and top edge.
    Vec2 Range() const;
    /// Whether the view can still scroll along its main axis with a finger that moves so on the screen.
    bool CanFollow(Vec2 stroke) const;
    /// Where the view is in its range, from (0, 0) at the bottom left to (1, 1) at the top right. Along an axis without
    /// range, that is left and top.
    Vec2 NormalizedPosition() const;

    // These two lay the content out first, end any movement, stay within the range, and heed `ScrollsX` and `ScrollsY`.

    void SetScrolled(Vec2 scrolled);
    void SetNormalizedPosition(Vec2 position);
    /// Scrolls smoothly. The player's drag, and any other movement, stops the tween.
    RunningTween GlideTo(Vec2 scrolled, float seconds);
    /// Scrolls just so far that an element and a margin around it are seen. False if they already are.
    bool BringIntoView(Node* element, Vec2 margin = Vec2(0), float seconds = 0.2f);
    /// What to scroll to so that an element is in the middle.
    Vec2 ScrolledToCenter(Node* element) const;

    void StopMovement();
    /// How fast `Scrolled` changes, in canvas units a second.
    Vec2 Velocity() const { return _velocity; }
    bool IsDragged() const { return _finger.has_value(); }
    bool IsGliding() const { return _glide.IsRunning(); }

    /// Raised with `Scrolled` when it, the range or the size has changed, whoever moved the content.
    Event<Vec2> OnScrolled;
    Event<> OnDragStarted;
    Event<> OnDragEnded;

protected:
    // A class that overrides these calls them.
    void Created() override;
    void Disabled() override;
    void LateUpdate(float deltaTime) override;
    bool CatchesPress(const PointerEvent& event) override;
    bool WantsDrag(const PointerEvent& event) const override;
    void OnBeginDrag(const PointerEvent& event) override;
    void OnDrag(const PointerEvent& event) override;
    void OnEndDrag(const PointerEvent& event) override;
    void OnWheel(const PointerEvent& event) override;

private:
    bool Scrolls(int axis) const { return axis == Horizontal ? ScrollsX : ScrollsY; }
    bool ObeysPlayer() const;
    Vec2 WithinRange(Vec2 scrolled) const;
    void MoveTo(Vec2 scrolled);
    void Coast(float deltaTime);
    void EndDrag();
    void FollowBar(float position);
    void Report();

    Ref<Node> _content;
    OptionalRef<ScrollBar> _bar;

    std::optional<int> _finger;
    Vec2 _draggedThisFrame{0};
    Vec2 _velocity{0};
    RunningTween _glide;
    Vec2 _glideTarget{0};
    Vec2 _reportedScrolled{0}, _reportedRange{0}, _reportedSize{0};

    BOOST_DESCRIBE_CLASS(ScrollView, (Component),
                         (ScrollsX, ScrollsY, DragEnabled, Elastic, Inertia, SpeedKept, WheelStep), (),
                         (_content, _bar))
};

}  // namespace engine
