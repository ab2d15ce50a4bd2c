#pragma once

#include "engine/ui/scroll/ScrollView.h"

namespace engine {

/// Makes the scroll view on its node come to rest with an entry in the middle, and its wheel go entry by entry:
/// `<Add.ScrollSnap snap-seconds="0.5"/>`. The entries are the active children of the content, also those of a
/// recycling list. The first and the last reach the middle only with padding before and behind them.
class ScrollSnap : public Component, public WheelHandler {
public:
    float SnapSeconds = 0.5f;
    /// Thrown content snaps when it has become slower than this, in canvas units a second.
    float SnapSpeed = 350;

    /// The entry nearest to the middle; null in an empty list.
    Node* Nearest() const;
    /// Brings an entry to the middle. The tween completes when the entry is there, and is stopped by the player's drag.
    RunningTween SnapTo(Node* entry, bool animated = true);

    /// Raised when the list sets out for an entry.
    Event<Node&> OnSnapping;

private:
    void Created() override;
    void Disabled() override { _isArmed = false; }
    void LateUpdate(float deltaTime) override;
    void OnWheel(const PointerEvent& event) override;

    float PlaceOf(Node* entry) const { return _view->ScrolledToCenter(entry)[_view->MainAxis()]; }
    /// The nearest entry to a place; with a `side` of 1 or -1, of those behind or before it.
    Node* NearestTo(float place, float side) const;

    Ref<ScrollView> _view;
    Ref<Node> _target;
    bool _isArmed = false;

    BOOST_DESCRIBE_CLASS(ScrollSnap, (Component), (SnapSeconds, SnapSpeed), (), ())
};

}  // namespace engine
