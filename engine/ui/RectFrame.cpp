/*
 * Computes an interface node's rectangle from anchors, pivot, offset and size, and keeps it in
 * step with the node's position. A changed wish about these ends in Apply, which moves the node,
 * works out _area and passes changes on to the children. Lengths from content or a layout group
 * are kept in _laidOutSize and go before the anchored size; RequestLayout merely marks that they
 * are due. Preferred sizes and the reach are cached, so changes must invalidate them. A frame
 * takes part once Settle has made it its node's keeper, parents first.
 */
#include "engine/ui/RectFrame.h"

#include "engine/scene/ComponentClass.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/ClipArea.h"
#include "engine/ui/Graphic.h"
#include "engine/ui/layout/Layout.h"

namespace engine {

IMPLIED_COMPONENT(RectFrame)

namespace {

/// How far shadows, outlines and touch padding may stand out of a rectangle.
constexpr Insets Overhang{64, 64, 64, 64};

// Dropping z after the rotation foreshortens a node that is turned about x or y.
Affine ToParent(const Node& node) {
    const Quat rotation = node.LocalRotation();
    const Vec3 scale = node.LocalScale();
    return {Vec2(rotation * Axis::Right) * scale.x, Vec2(rotation * Axis::Up) * scale.y, Vec2(node.LocalPosition())};
}

}  // namespace

RectFrame& RectFrame::Of(Node* node) {
    RectFrame* frame = Find(node);
    return frame ? *frame : *node->Add<RectFrame>();
}

RectFrame* RectFrame::Find(const Node* node) {
    if (!node)
        return nullptr;
    if (node->Keeper())
        return static_cast<RectFrame*>(node->Keeper());
    // Components are created from the leaves up, but a rectangle needs its parent's first.
    RectFrame* frame = node->Get<RectFrame>();
    // Settling looks up the parent's frame in the same way, so one lookup settles the unbroken
    // chain of frames above before this one reads its parent's area.
    if (frame)
        frame->Settle();
    return frame;
}

void RectFrame::SetAnchors(Anchors anchors) {
    if (std::exchange(_anchors, anchors) == anchors)
        return;
    // Laid-out lengths would hide the effect of the new anchors, for instance of a stretched axis.
    _laidOutSize = {};
    HandleWishChanged();
}

void RectFrame::SetPivot(Vec2 pivot) {
    if (std::exchange(_pivot, pivot) != pivot)
        HandleWishChanged();
}

void RectFrame::SetAnchoredPosition(Vec2 position) {
    // An offset changes no size, so no layout is requested.
    if (std::exchange(_offset, position) != position)
        Apply();
}

void RectFrame::SetSize(Vec2 size) {
    SetWidth(size.x);
    SetHeight(size.y);
}

void RectFrame::SetLength(int axis, float length) {
    // What is stored is the surplus over the distance between the anchors: a length of 300 in a
    // parent 400 wide is -100 if stretched, and 300 if held at a point.
    const float beyondAnchors = length - AnchorArea().Size()[axis];
    if (_size[axis] == beyondAnchors && _fits[axis] == 0 && _laidOutSize[axis].value_or(length) == length)
        return;
    _size[axis] = beyondAnchors;
    _fits[axis] = 0;
    _laidOutSize[axis].reset();
    HandleWishChanged();
}

Insets RectFrame::Margins() const {
    const Rect anchors = AnchorArea();
    const Vec2 pivot = AnchorPoint() + _offset;
    // _area is relative to the pivot, so adding the pivot gives the edges in the parent's space,
    // where the anchors are.
    const Vec2 low = pivot + _area.Min - anchors.Min, high = anchors.Max - pivot - _area.Max;
    return {low.x, high.y, high.x, low.y};
}

void RectFrame::SetMargins(Insets margins) {
    // With left 50, right 30 and a centred pivot, the offset is 10 and the size -80. Stretched
    // over 400, that is 320 wide around 210, hence from 50 to 370.
    _offset = glm::mix(margins.Low(), -margins.High(), _pivot);
    _size = -margins.Sum();
    _fits = Vec2(0);
    _laidOutSize = {};
    HandleWishChanged();
}

void RectFrame::SetPlacement(const Placement& placement) {
    _anchors = placement.Hold;
    _pivot = placement.Pivot;
    _offset = placement.Offset;
    _size = placement.Size;
    _fits = placement.Fits;
    _flex = placement.Flex;
    _laidOutSize = {};
    // Comes before HandleWishChanged, which asks whether the parent's group places this frame.
    SetIgnoresLayout(placement.IgnoresLayout);
    HandleWishChanged();
}

std::array<Vec2, 4> RectFrame::Corners() const {
    const Affine toWorld = Affine::Flat(GetNode()->WorldMatrix());
    return {toWorld(_area.Min), toWorld(Vec2(_area.Min.x, _area.Max.y)), toWorld(_area.Max),
            toWorld(Vec2(_area.Max.x, _area.Min.y))};
}

Rect RectFrame::AreaIn(const Node& space) const {
    // The way up is gone step by step where that is possible: it then also works in a window that is still scaled to
    // nothing.
    Affine toSpace;
    for (const Node* node = GetNode(); node; node = node->Parent()) {
        if (node == &space)
            return toSpace(_area);
        toSpace = ToParent(*node) * toSpace;
    }
    // The other node is not above this one, so the way leads up to the world and down again. If
    // that node is collapsed, its inverse maps everything to zero.
    return (Affine::Flat(space.WorldMatrix()).Inverse() * toSpace)(_area);
}

Rect RectFrame::BoundsIn(const Node& space) const {
    Rect bounds = AreaIn(space);
    GetNode()->Walk(Search::Active, [&](const Node& node) {
        if (const RectFrame* frame = Find(&node))
            bounds = Union(bounds, frame->AreaIn(space));
        return true;
    });
    return bounds;
}

Affine RectFrame::ToPixels() const {
    return Canvas::ToPixels(GetNode()) * Affine::Flat(GetNode()->WorldMatrix());
}

bool RectFrame::ContainsPixel(Vec2 pixel) const {
    const Affine toPixels = ToPixels();
    // The inverse of a collapsed map sends every pixel to the pivot, which usually lies inside the
    // area, so everything would count as a hit.
    return !toPixels.IsCollapsed() && _area.Contains(toPixels.Inverse()(pixel));
}

void RectFrame::MoveToPixel(Vec2 pixel) {
    GetNode()->SetPosition(Vec3(Canvas::ToPixels(GetNode()).Inverse()(pixel), GetNode()->Position().z));
}

void RectFrame::SetFits(int axis, bool fits) {
    // The present length becomes the fixed one, so nothing jumps.
    if (!fits)
        return SetLength(axis, Size()[axis]);
    _fits[axis] = 1;
    InvalidateLayout();
    HandleWishChanged();
}

// The limits act only in ContentLength, so forgetting what was measured is enough.
void RectFrame::SetSizeLimits(Vec2 min, Vec2 max) {
    _minSize = min;
    _maxSize = max;
    InvalidateLayout();
}

void RectFrame::SetFlex(Vec2 flex) {
    if (std::exchange(_flex, flex) != flex)
        HandleWishChanged();
}

void RectFrame::SetIgnoresLayout(bool ignores) {
    if (std::exchange(_ignoreLayout, ignores) == ignores)
        return;
    RequestLayout();
    // Told directly, because a frame that now ignores layout no longer counts as placed by its
    // parent, and the group must still close the gap.
    if (RectFrame* parent = ParentFrame())
        parent->ChildrenChanged();
}

float RectFrame::PreferredWidth() const {
    // Asks _fits rather than Fits, so that the answer doesn't depend on the anchors, which Place
    // overwrites.
    if (_fits.x == 0)
        return std::max(_size.x, 0.0f);
    if (!_contentWidth)
        _contentWidth = ContentLength(Horizontal, 0);
    return *_contentWidth;
}

float RectFrame::PreferredHeight(float width) const {
    if (_fits.y == 0)
        return std::max(_size.y, 0.0f);
    // Only the last width is remembered; asking for another one measures again.
    if (!_contentHeightAtWidth || _contentHeightAtWidth->x != width)
        _contentHeightAtWidth = Vec2(width, ContentLength(Vertical, width));
    return _contentHeightAtWidth->y;
}

void RectFrame::Place(const Rect& area) {
    _anchors = Anchors::At({0, 1});
    _laidOutSize = {area.Size().x, area.Size().y};
    // AnchorPoint already uses the new anchors, so this is the way from the parent's top left
    // corner to the pivot.
    _offset = area.Min + area.Size() * _pivot - AnchorPoint();
    Apply();
}

void RectFrame::InvalidateLayout() {
    _contentWidth.reset();
    _contentHeightAtWidth.reset();
    const bool followsContent = Fits(Horizontal) || Fits(Vertical);
    if (followsContent || _layout)
        RequestLayout();
    // Climbs on for as long as each frame follows its content and is placed by a group, since only
    // then can its own change alter the one above.
    if (followsContent && IsPlacedByParent())
        ParentFrame()->InvalidateLayout();
}

void RectFrame::FieldsChanged() {
    for (const int axis : {Horizontal, Vertical}) {
        // A length other than zero ends following the content and drops the laid-out length; zero
        // leaves both as they are.
        if (_size[axis] != 0) {
            _fits[axis] = 0;
            _laidOutSize[axis].reset();
        }
    }
    HandleWishChanged();
}

void RectFrame::Destroyed() {
    GetNode()->SetKeeper(nullptr);
}

void RectFrame::Moved() {
    // While Apply moves the node, the offset is the source of the position. Any other move is
    // turned back into an offset.
    if (!_isApplying)
        _offset = Vec2(GetNode()->LocalPosition()) - AnchorPoint();
    InvalidateReach();
}

void RectFrame::ParentChanged() {
    Apply();
    RequestLayout();
}

void RectFrame::ChildrenChanged() {
    InvalidateReach();
    RequestLayout();
    if (_layout)
        InvalidateLayout();
}

void RectFrame::Settle() {
    if (GetNode()->Keeper() == this)
        return;
    // Must come first: the steps below can lead back to Find, which would otherwise settle this
    // frame again.
    GetNode()->SetKeeper(this);
    if (!std::exchange(_isResolved, true))
        ResolveShorthands();
    ParentChanged();
    if (RectFrame* parent = ParentFrame())
        parent->ChildrenChanged();
}

void RectFrame::ResolveShorthands() {
    if (_at) {
        _anchors = *_at;
        // A pivot other than the centre was chosen on purpose and goes before that of the place.
        if (_pivot == Vec2(0.5f))
            _pivot = _at->Center();
    }
    // The node's own position counts as offset too. Held at the top right with margins of 20, the
    // pivot is 1 1 and the margins add -20 -20.
    _offset += Vec2(GetNode()->LocalPosition()) + glm::mix(_margins.Low(), -_margins.High(), _pivot);
    for (const int axis : {Horizontal, Vertical}) {
        if (_anchors.Stretches(axis))
            _size[axis] -= _margins.Sum()[axis];
        // Tested after the margins are taken off, so a stretched axis with margins doesn't count
        // as having no size.
        if (_size[axis] == 0)
            _fits[axis] = 1;
    }
}

Rect RectFrame::AnchorArea() const {
    const RectFrame* parent = ParentFrame();
    // Without a frame above, all anchors fall on the parent's origin.
    const Rect around = parent ? parent->_area : Rect{Vec2(0), Vec2(0)};
    return {around.Min + around.Size() * _anchors.Min, around.Min + around.Size() * _anchors.Max};
}

Vec2 RectFrame::AnchorPoint() const {
    const Rect anchors = AnchorArea();
    // The pivot's share of the anchored area, so that a stretched frame without offset or size
    // covers it whatever its pivot.
    return anchors.Min + anchors.Size() * _pivot;
}

void RectFrame::Apply() {
    const Vec2 anchored = AnchorArea().Size() + _size;
    // Margins wider than the parent would give a negative size; it ends at zero.
    const Vec2 size = glm::max(Vec2(_laidOutSize[0].value_or(anchored.x), _laidOutSize[1].value_or(anchored.y)), 0.0f);

    _isApplying = true;
    GetNode()->SetLocalPosition(Vec3(AnchorPoint() + _offset, GetNode()->LocalPosition().z));
    _isApplying = false;

    const Rect before = std::exchange(_area, {-size * _pivot, size * (1.0f - _pivot)});
    // A picture that keeps its proportions prefers another width now.
    if (Height() != before.Size().y && Fits(Horizontal) && !Fits(Vertical) && !_layout)
        InvalidateLayout();
    // The area is relative to the pivot, so a mere move leaves it alone. The children move with
    // the node and need no update.
    if (_area != before)
        HandleAreaChanged(_area.Size() != before.Size());
}

void RectFrame::HandleAreaChanged(bool isResized) {
    InvalidateReach();
    // Goes by index because listeners of a child's OnResized may change the list meanwhile.
    // Children that have not settled are passed over; they apply themselves when they do.
    for (size_t index = 0; index < GetNode()->Children().size(); ++index) {
        if (auto* child = static_cast<RectFrame*>(GetNode()->Children()[index]->Keeper()))
            child->Apply();
    }
    if (!isResized)
        return;
    // A new width can ask for another height, as with text that wraps.
    if (_layout || Fits(Vertical))
        RequestLayout();
    OnResized.Raise();
}

LayoutGroup* RectFrame::RunningLayout() const {
    return _layout && _layout->IsOn() ? _layout.Get() : nullptr;
}

bool RectFrame::IsPlacedByParent() const {
    const RectFrame* parent = ParentFrame();
    return !_ignoreLayout && parent && parent->RunningLayout();
}

float RectFrame::ContentLength(int axis, float width) const {
    const auto measure = [&](auto& content) {
        return axis == Horizontal ? content.PreferredWidth() : content.PreferredHeight(width);
    };
    float length = 0;
    if (LayoutGroup* layout = RunningLayout()) {
        length = measure(*layout);
    } else {
        for (Graphic* graphic : _graphics)
            length = std::max(length, graphic ? measure(*graphic) : 0);
    }
    // The minimum is applied last and wins: content of 300 with a maximum of 100 and a minimum of
    // 120 gives 120.
    return std::max(_maxSize[axis] > 0 ? std::min(length, _maxSize[axis]) : length, _minSize[axis]);
}

void RectFrame::FitToContent() {
    if (Fits(Horizontal))
        _laidOutSize[Horizontal] = PreferredWidth();
    // The height is measured for the width just found, which Apply has not yet put into the area.
    if (Fits(Vertical))
        _laidOutSize[Vertical] = PreferredHeight(_laidOutSize[Horizontal].value_or(Width()));
    Apply();
}

void RectFrame::RequestLayout() {
    _needsLayout = true;
    for (const Node* above = GetNode()->Parent(); above; above = above->Parent()) {
        // The marks above form a path down to this frame; nodes without a keeper are passed over,
        // but the climb goes on.
        if (auto* frame = static_cast<RectFrame*>(above->Keeper()))
            frame->_needsLayoutBelow = true;
    }
}

void RectFrame::HandleWishChanged() {
    Apply();
    RequestLayout();
    if (IsPlacedByParent())
        ParentFrame()->InvalidateLayout();
}

const Rect& RectFrame::Reach() const {
    if (_reach)
        return *_reach;
    Rect reach = Overhang.Grow(_area);
    if (!_clip || !_clip->IsRunning()) {
        for (Node* child : GetNode()->Children()) {
            // Of adds a frame where a child has none. InvalidateReach needs this, as it climbs
            // only through nodes with a keeper.
            if (child->IsActive())
                reach = Union(reach, Of(child).Reach());
        }
    }
    return _reach.emplace(ToParent(*GetNode())(reach));
}

void RectFrame::InvalidateReach() {
    // Whoever counted in a reach that is unknown by now was told when that happened.
    for (const Node* node = GetNode(); node && node->Keeper(); node = node->Parent()) {
        if (!std::exchange(static_cast<RectFrame*>(node->Keeper())->_reach, std::nullopt))
            return;
    }
}

}  // namespace engine
