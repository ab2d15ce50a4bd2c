#pragma once

#include "engine/ui/layout/Layout.h"

namespace engine {

/// Puts its members one after the other, each as large as it prefers. Those with `flex` share the room that is left
/// over or missing. Without a `size` the line is as large as its members.
///
///     <RowLayout size="600 80" padding="20 0" spacing="12" align="left">
///       <Image size="64 64"/>
///       <Text flex="1 0"/>
///
/// `fill="true"` gives all members the line's whole breadth.
class LineLayout : public LayoutGroup {
public:
    float Spacing() const { return _spacing; }

    float PreferredWidth() const override;
    float PreferredHeight(float width) const override;

protected:
    explicit LineLayout(int axis) : _axis(axis) {}
    void Arrange() override;

private:
    struct Slot {
        RectFrame* Member;
        Vec2 Size;
    };
    /// Whether a member gets the line's whole breadth along this axis, whatever it prefers.
    bool Fills(const RectFrame& member, int axis) const { return axis != _axis && (_fill || member.Flex()[axis] > 0); }
    /// The members with their final widths and the heights that they prefer at those.
    std::vector<Slot> SizesAt(float innerWidth) const;
    float Extent(const std::vector<Slot>& slots, int axis) const;
    void Distribute(std::vector<Slot>& slots, int axis, float room) const;

    int _axis;
    float _spacing = 0;
    bool _fill = false;

    BOOST_DESCRIBE_CLASS(LineLayout, (LayoutGroup), (), (), (_spacing, _fill))
};

/// Puts its members one after the other from left to right.
class RowLayout : public LineLayout {
public:
    RowLayout() : LineLayout(Horizontal) {}

    BOOST_DESCRIBE_CLASS(RowLayout, (LineLayout), (), (), ())
};

/// Puts its members one below the other. A member whose width follows its content is no wider than the column, so a
/// text wraps.
class ColumnLayout : public LineLayout {
public:
    ColumnLayout() : LineLayout(Vertical) {}

    BOOST_DESCRIBE_CLASS(ColumnLayout, (LineLayout), (), (), ())
};

}  // namespace engine
