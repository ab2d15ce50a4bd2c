#pragma once

#include <array>
#include <optional>
#include <vector>

#include "engine/core/Event.h"
#include "engine/scene/Node.h"
#include "engine/ui/Geometry.h"

namespace engine {

class Canvas;
class CanvasGroup;
class ClipArea;
class Graphic;
class LayoutGroup;

/// The rectangle of an interface node, in canvas units with y up. The node's position is the rectangle's pivot: moving
/// the node changes the anchored position, and the other way round. Any element of a template may say:
///
///     anchors="stretch"       where it holds on to its parent (see `Anchors`); the centre unless given
///     pivot="0.5 1"           the point that is placed, and about which it turns and scales; the centre unless given
///     at="top-right"          anchors and pivot in one: it sits inside that corner or along that edge
///     offset="-20 -20"        from the anchors to the pivot
///     size="300 80"           0, or no size at all, is as large as the content: a text, a picture, a layout group.
///                             Along a stretched axis it is added to the distance between the anchors.
///     margins="50 78 50 50"   left, top, right, bottom: room kept to the edges that it holds on to
///     min-size="120 0"        limits to the size that follows the content; 0 is no limit
///     max-size="600 0"
///     flex="1 0"              in a row or column: its share of the spare room; across, any share fills the breadth
///     ignore-layout="true"    the parent's layout group leaves it alone
///
/// Anchors act at once. Sizes that follow content and places in layout groups wait for the layout pass (Layout.h).
class RectFrame final : public PlaceKeeper {
public:
    /// The rectangle of a node, which is added if there is none yet. Cheap.
    static RectFrame& Of(Node* node);
    static RectFrame& Of(const Component* component) { return Of(component->GetNode()); }
    /// The rectangle of a node; null if it has none, or if there is no node.
    static RectFrame* Find(const Node* node);

    Anchors GetAnchors() const { return _anchors; }
    Vec2 Pivot() const { return _pivot; }
    /// The way from the anchors to the pivot.
    Vec2 AnchoredPosition() const { return _offset; }
    /// These two keep the anchored position, so the rectangle may move.
    void SetAnchors(Anchors anchors);
    void SetPivot(Vec2 pivot);
    void SetAnchoredPosition(Vec2 position);

    Vec2 Size() const { return _area.Size(); }
    float Width() const { return Size().x; }
    float Height() const { return Size().y; }
    /// Sets the size with the present anchors. Along an axis that is set, it no longer follows the content.
    void SetSize(Vec2 size);
    void SetLength(int axis, float length);
    void SetWidth(float width) { SetLength(Horizontal, width); }
    void SetHeight(float height) { SetLength(Vertical, height); }

    /// How far each edge lies inside its anchor.
    Insets Margins() const;
    void SetMargins(Insets margins);

    /// All that says where a rectangle is and how large, to be put back later or given to another one.
    struct Placement {
        Anchors Hold;
        Vec2 Pivot{0.5f}, Offset{0}, Size{0}, Fits{0}, Flex{0};
        bool IgnoresLayout = false;
    };
    Placement GetPlacement() const { return {_anchors, _pivot, _offset, _size, _fits, _flex, _ignoreLayout}; }
    void SetPlacement(const Placement& placement);

    /// The rectangle in the node's own space, whose origin is the pivot.
    const Rect& Area() const { return _area; }
    /// The corners in the space of `Node::Position`: bottom left, top left, top right and bottom right.
    std::array<Vec2, 4> Corners() const;
    /// The upright rectangle around this one, in another node's space.
    Rect AreaIn(const Node& space) const;
    /// The upright rectangle around this one and all active ones below it, in another node's space.
    Rect BoundsIn(const Node& space) const;

    /// The way from the node's own space to pixels.
    Affine ToPixels() const;
    Vec2 LocalToScreen(Vec2 point) const { return ToPixels()(point); }
    Vec2 ScreenToLocal(Vec2 pixel) const { return ToPixels().Inverse()(pixel); }
    Rect ScreenArea() const { return ToPixels()(_area); }
    bool ContainsPixel(Vec2 pixel) const;
    /// Moves the pivot onto a pixel.
    void MoveToPixel(Vec2 pixel);

    // Layout

    /// Whether the size along an axis follows the content.
    bool Fits(int axis) const { return _fits[axis] != 0 && !_anchors.Stretches(axis); }
    void SetFits(int axis, bool fits);
    Vec2 MinSize() const { return _minSize; }
    void SetSizeLimits(Vec2 min, Vec2 max);
    Vec2 Flex() const { return _flex; }
    void SetFlex(Vec2 flex);
    bool IgnoresLayout() const { return _ignoreLayout; }
    void SetIgnoresLayout(bool ignores);

    /// What the rectangle asks of a layout group: its own size, or that of its content where it follows that.
    float PreferredWidth() const;
    float PreferredHeight(float width) const;
    /// Called by layout groups: puts the rectangle on an area of its parent's space, anchored top left. What it prefers
    /// stays as it is.
    void Place(const Rect& area);
    /// To be called when the content prefers another size, or must be arranged anew.
    void InvalidateLayout();

    /// The described fields are for templates and clips; a clip may animate `offset`, `size` and `pivot`.
    void FieldsChanged() override;

    Event<> OnResized;

private:
    friend class Canvas;
    friend class CanvasGroup;
    friend class CanvasWalk;
    friend class ClipArea;
    friend class Graphic;
    friend class LayoutGroup;
    friend class LayoutPass;

    void Created() override { Settle(); }
    void Destroyed() override;
    void Moved() override;
    void ParentChanged() override;
    void ChildrenChanged() override;

    void Settle();
    void ResolveShorthands();
    RectFrame* ParentFrame() const { return Find(GetNode()->Parent()); }
    Rect AnchorArea() const;
    Vec2 AnchorPoint() const;
    void Apply();
    void HandleAreaChanged(bool isResized);

    LayoutGroup* RunningLayout() const;
    bool IsPlacedByParent() const;
    float ContentLength(int axis, float width) const;
    void FitToContent();
    void RequestLayout();
    void HandleWishChanged();

    /// The upright rectangle, in the parent's space, that holds this one and all that shows below it.
    const Rect& Reach() const;
    void InvalidateReach();

    Anchors _anchors;
    Vec2 _pivot{0.5f};
    Vec2 _offset{0};
    Vec2 _size{0};
    Vec2 _minSize{0}, _maxSize{0};
    Vec2 _flex{0};
    bool _ignoreLayout = false;
    std::optional<Anchors> _at;
    Insets _margins;
    Vec2 _fits{0};
    bool _isResolved = false;  // described, so that a copy doesn't resolve the shorthands a second time

    Rect _area{Vec2(0), Vec2(0)};
    std::array<std::optional<float>, 2> _laidOutSize;
    bool _isApplying = false;
    bool _needsLayout = false;
    bool _needsLayoutBelow = false;
    mutable std::optional<float> _contentWidth;
    mutable std::optional<Vec2> _contentHeightAtWidth;
    mutable std::optional<Rect> _reach;

    // The node's other interface components, so that the walks of each frame need not search for them.
    std::vector<Ref<Graphic>> _graphics;
    Ref<LayoutGroup> _layout;
    Ref<Canvas> _canvas;
    Ref<CanvasGroup> _group;
    Ref<ClipArea> _clip;

    BOOST_DESCRIBE_CLASS(RectFrame, (), (), (),
                         (_anchors, _pivot, _offset, _size, _minSize, _maxSize, _flex, _ignoreLayout, _at, _margins,
                          _fits, _isResolved))
};

}  // namespace engine
