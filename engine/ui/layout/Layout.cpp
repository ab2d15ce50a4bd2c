/*
 * Brings rectangles up to date by two flags: `_needsLayout` for a frame itself and
 * `_needsLayoutBelow` for work deeper down. LayOutInterface runs a pass over each running root
 * canvas and then raises OnAfterLayout, while LayOutNow settles the ancestors through PlaceNow
 * before it does all that is below. Parents come before children, because a group sets its
 * members' places and sizes.
 */
#include "engine/ui/layout/Layout.h"

#include "engine/core/Errors.h"
#include "engine/scene/Roster.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/ClipArea.h"

namespace engine {

/// Lays out what has asked for it, from the top down.
class LayoutPass {
public:
    enum class Extent { InView, Everything };

    explicit LayoutPass(Extent extent) : _extent(extent) {}

    void Run(RectFrame& frame) const {
        // A resized node may answer with new content, as a list does with more rows. That settles in a round or two.
        constexpr int MostRounds = 3;
        for (int round = 0; round < MostRounds; ++round) {
            frame._needsLayoutBelow = false;
            Visit(frame, std::nullopt);
            // Members skipped as out of view cause no further round: Visit's result is dropped
            // here, and they keep their own flags for a later pass.
            if (!frame._needsLayout && !frame._needsLayoutBelow)
                return;
        }
    }

    static void ArrangeFromTop(Node* node) {
        if (!node)
            return;
        ArrangeFromTop(node->Parent());
        if (RectFrame* frame = RectFrame::Find(node))
            Arrange(*frame);
    }

private:
    static void Arrange(RectFrame& frame) {
        if (!frame._needsLayout)
            return;
        Guarded("Laying out", [&] {
            if (!frame.IsPlacedByParent())
                frame.FitToContent();
            // Cleared before the group arranges, so a request made during Arrange isn't wiped out.
            frame._needsLayout = false;
            if (LayoutGroup* layout = frame.RunningLayout())
                layout->Arrange();
        });
    }

    /// `view` is what the clips above leave, in the space of `Node::Position`. Tells whether work was left for later.
    bool Visit(RectFrame& frame, std::optional<Rect> view) const {
        Arrange(frame);
        const Node& node = *frame.GetNode();
        if (_extent == Extent::InView && frame._clip && frame._clip->IsRunning())
            view = Affine::Flat(node.WorldMatrix())(frame._area);
        std::optional<Rect> viewOfMembers;
        // Brought into the group's own space to be compared with its members. Without a running
        // group the view stays empty here and no child is skipped.
        if (view && frame.RunningLayout())
            viewOfMembers = Affine::Flat(node.WorldMatrix()).Inverse()(*view);

        bool isWorkLeft = false;
        for (size_t index = 0; index < node.Children().size(); ++index) {
            if (!node.Children()[index]->IsActive())
                continue;
            RectFrame& child = RectFrame::Of(node.Children()[index]);
            if (!child._needsLayout && !child._needsLayoutBelow)
                continue;
            if (viewOfMembers && !child._ignoreLayout && !Overlap(child.Reach(), *viewOfMembers)) {
                isWorkLeft = true;
                continue;
            }
            // Cleared before the visit, so what is set during it counts as new work.
            child._needsLayoutBelow = false;
            if (Visit(child, view))
                child._needsLayoutBelow = isWorkLeft = true;
        }
        return isWorkLeft;
    }

    Extent _extent;
};

void LayOutInterface() {
    // Goes over a copy, because laying out may change the roster.
    for (Canvas* canvas : std::vector(Roster<Canvas>::All())) {
        if (!canvas->IsRunning() || !canvas->IsRoot())
            continue;
        canvas->FollowScreen();
        LayoutPass(LayoutPass::Extent::InView).Run(RectFrame::Of(canvas));
    }
    OnAfterLayout().Raise();
}

void LayOutNow(Node* node) {
    PlaceNow(node);
    LayoutPass(LayoutPass::Extent::Everything).Run(RectFrame::Of(node));
}

void PlaceNow(Node* node) {
    if (Canvas* root = Canvas::RootAbove(node))
        root->FollowScreen();
    // Ancestors are arranged from the root down, so the node's own turn comes when its
    // surroundings are settled.
    LayoutPass::ArrangeFromTop(node);
}

Event<>& OnAfterLayout() {
    static Event<> event;
    return event;
}

std::vector<RectFrame*> LayoutGroup::Members() const {
    std::vector<RectFrame*> members;
    members.reserve(GetNode()->Children().size());
    for (Node* child : GetNode()->Children()) {
        if (child->IsActive() && !RectFrame::Of(child).IgnoresLayout())
            members.push_back(&RectFrame::Of(child));
    }
    return members;
}

Rect LayoutGroup::Aligned(Vec2 size) const {
    const Rect inner = InnerArea();
    // A block of 200 in a room of 300 with alignment 0.5 starts 50 in. A block of 400 starts at
    // -50 and sticks out on both sides.
    const Vec2 min = inner.Min + (inner.Size() - size) * Alignment();
    return {min, min + size};
}

void LayoutGroup::InvalidateLayout() {
    if (RectFrame* frame = RectFrame::Find(GetNode()))
        frame->InvalidateLayout();
}

void LayoutGroup::Created() {
    RectFrame::Of(this)._layout = this;
    InvalidateLayout();
}

}  // namespace engine
