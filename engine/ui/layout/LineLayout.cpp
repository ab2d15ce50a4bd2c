/*
 * Lines members up along `_axis`, as a row or a column. SizesAt settles widths before heights,
 * because a member's preferred height depends on its width; Arrange then shares out the height and
 * places the members. Extent measures for the preferred sizes and for the placing alike.
 */
#include "engine/ui/layout/LineLayout.h"

#include "engine/scene/ComponentClass.h"

namespace engine {

COMPONENT(RowLayout)
COMPONENT(ColumnLayout)

float LineLayout::PreferredWidth() const {
    std::vector<Slot> slots;
    for (RectFrame* member : Members())
        slots.push_back({member, {member->PreferredWidth(), 0}});
    return Extent(slots, Horizontal) + Padding().Sum().x;
}

float LineLayout::PreferredHeight(float width) const {
    return Extent(SizesAt(width - Padding().Sum().x), Vertical) + Padding().Sum().y;
}

void LineLayout::Arrange() {
    const Vec2 room = InnerArea().Size();
    std::vector<Slot> slots = SizesAt(room.x);
    Distribute(slots, Vertical, room.y);

    const Rect line = Aligned({Extent(slots, Horizontal), Extent(slots, Vertical)});
    float passed = 0;
    for (const auto& [member, size] : slots) {
        Vec2 min = line.Min + (line.Size() - size) * Alignment();
        // Along the line, a row advances from the left and a column goes down from the top, as y
        // grows upwards.
        min[_axis] = _axis == Horizontal ? line.Min.x + passed : line.Max.y - passed - size.y;
        member->Place({min, min + size});
        passed += size[_axis] + _spacing;
    }
}

std::vector<LineLayout::Slot> LineLayout::SizesAt(float innerWidth) const {
    std::vector<Slot> slots;
    for (RectFrame* member : Members())
        slots.push_back({member, {Fills(*member, Horizontal) ? innerWidth : member->PreferredWidth(), 0}});
    Distribute(slots, Horizontal, innerWidth);
    for (auto& [member, size] : slots)
        size.y = member->PreferredHeight(size.x);
    return slots;
}

float LineLayout::Extent(const std::vector<Slot>& slots, int axis) const {
    float sum = 0, largest = 0;
    for (const Slot& slot : slots) {
        sum += slot.Size[axis];
        largest = std::max(largest, slot.Size[axis]);
    }
    // Spacing counts only between members and along the line; across it the largest member
    // decides.
    return axis == _axis && !slots.empty() ? sum + _spacing * static_cast<float>(slots.size() - 1) : largest;
}

void LineLayout::Distribute(std::vector<Slot>& slots, int axis, float room) const {
    float shares = 0;
    for (const Slot& slot : slots)
        shares += slot.Member->Flex()[axis];
    // Taken before the loop changes any size. In a room of 300, two members of 100 with spacing 20
    // leave 80; flex 1 and 3 makes them 120 and 160. A negative spare shrinks flexible members,
    // down to their MinSize.
    const float spare = room - Extent(slots, axis);

    for (auto& [member, size] : slots) {
        const float flex = member->Flex()[axis], least = member->MinSize()[axis];
        const bool wraps = axis == Horizontal && _axis == Vertical && member->Fits(axis) && size.x > room;
        if (axis == _axis && flex > 0)
            size[axis] = std::max(size[axis] + spare * flex / shares, least);
        else if (Fills(*member, axis) || wraps)
            size[axis] = std::max(room, least);
    }
}

}  // namespace engine
