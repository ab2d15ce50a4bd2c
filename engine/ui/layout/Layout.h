#pragma once

#include <vector>

#include "engine/ui/RectFrame.h"

namespace engine {

/// The layout pass of a frame, after `LateUpdate`; then it raises `OnAfterLayout`. It works only where something has
/// changed, and leaves the insides of a group's members for later while they are scrolled out of view.
void LayOutInterface();

/// Gives a node and all that is active below it their places and sizes at once, in view or not.
void LayOutNow(Node* node);
/// Gives only a node, and its members if it is a layout group, their places and sizes at once: what is inside them
/// waits for the pass.
void PlaceNow(Node* node);

/// Raised in each frame when all rectangles are final: the moment to place what is pinned to them or over the world.
Event<>& OnAfterLayout();

/// Places the children of its node. See LineLayout.h and GridLayout.h; a special layout derives from this.
///
///     padding="20 10 20 10"   left, top, right, bottom
///     align="top-left"        where the members gather when they don't fill it: one of the nine points of `Anchors`
class LayoutGroup : public Component {
public:
    Insets Padding() const { return _padding; }
    void SetPadding(Insets padding) { Change(_padding, padding); }
    /// Where the members gather: from (0, 0) for bottom left to (1, 1) for top right.
    Vec2 Alignment() const { return _align.Center(); }
    void SetAlignment(Vec2 alignment) { Change(_align, Anchors::At(alignment)); }

    /// The room that the members need, including the padding.
    virtual float PreferredWidth() const { return 0; }
    virtual float PreferredHeight(float /*width*/) const { return 0; }

    void FieldsChanged() override { InvalidateLayout(); }

protected:
    /// Places the members, as a rule by `RectFrame::Place`. Called when they or the group's size have changed.
    virtual void Arrange() = 0;

    /// The active children that don't ignore the layout, in their order.
    std::vector<RectFrame*> Members() const;
    /// The node's rectangle without the padding.
    Rect InnerArea() const { return _padding.Shrink(RectFrame::Of(this).Area()); }
    /// Where a block of that size stands in the inner area, by the alignment.
    Rect Aligned(Vec2 size) const;
    void InvalidateLayout();

    /// Sets one of the group's settings.
    template <class T>
    void Change(T& setting, const T& value) {
        if (std::exchange(setting, value) != value)
            InvalidateLayout();
    }

    /// A class that overrides these calls them.
    void Created() override;
    void Enabled() override { InvalidateLayout(); }
    void Disabled() override { InvalidateLayout(); }

private:
    friend class LayoutPass;

    Insets _padding;
    Anchors _align = Anchors::At({0, 1});

    BOOST_DESCRIBE_CLASS(LayoutGroup, (Component), (), (), (_padding, _align))
};

}  // namespace engine
