#include "engine/ui/CanvasWalk.h"

#include <algorithm>

#include "engine/draw/Screen.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/CanvasGroup.h"
#include "engine/ui/ClipArea.h"

namespace engine {

/// Goes through the nodes of one canvas that reach into a part of the screen, in the order of drawing.
class CanvasWalk {
public:
    enum class Purpose { Painting, Picking };

    CanvasWalk(Purpose purpose, const GraphicVisitor& visit) : _purpose(purpose), _visit(visit) {}

    void Run(const Canvas& canvas, Rect pixels) {
        _toPixels = Canvas::ToPixels(canvas.GetNode());
        PaintState state{.Clip = pixels};
        if (TryInheritGroups(canvas.GetNode()->Parent(), state))
            Visit(RectFrame::Of(&canvas), state);
    }

private:
    bool TryInheritGroups(const Node* node, PaintState& state) const {
        if (!node)
            return true;
        const RectFrame* frame = RectFrame::Find(node);
        return TryInheritGroups(node->Parent(), state) && (!frame || TryEnterGroup(*frame, state));
    }

    bool TryEnterGroup(const RectFrame& frame, PaintState& state) const {
        const CanvasGroup* group = frame._group;
        if (!group || !group->IsRunning())
            return true;
        state.Opacity = group->Opacity * (group->IgnoresParentOpacity ? 1 : state.Opacity);
        state.Greyscale = std::max(state.Greyscale, group->Greyscale);
        return _purpose == Purpose::Painting || group->BlocksPointer;
    }

    void Visit(const RectFrame& frame, PaintState state) const {
        if (!TryEnterGroup(frame, state))
            return;
        const bool isFadedOut = _purpose == Purpose::Painting && state.Opacity <= 0;
        if (isFadedOut && !CanvasGroup::AnyStaysOpaqueWithin(*frame.GetNode()))
            return;
        state.Area = frame._area;
        state.ToPixels = _toPixels * Affine::Flat(frame.GetNode()->WorldMatrix());
        if (state.ToPixels.IsCollapsed())
            return;
        if (!isFadedOut)
            VisitOwnGraphics(frame, state);

        if (frame._clip && frame._clip->IsRunning()) {
            const Rect view = state.ToPixels(frame._area);
            if (!Overlap(view, state.Clip))
                return;
            state.Clip = Intersection(view, state.Clip);
        }
        if (!frame.GetNode()->Children().empty())
            VisitChildren(*frame.GetNode(), state);
    }

    void VisitOwnGraphics(const RectFrame& frame, const PaintState& inherited) const {
        for (Graphic* graphic : frame._graphics) {
            if (!graphic || !graphic->IsRunning() || (_purpose == Purpose::Painting && graphic->Alpha() <= 0))
                continue;
            PaintState state = inherited;
            state.Greyscale = std::max(state.Greyscale, graphic->Greyscale);
            state.AddedLight = graphic->AddedLight();
            _visit(*graphic, state);
        }
    }

    void VisitChildren(const Node& node, const PaintState& state) const {
        const Rect view = state.ToPixels.Inverse()(state.Clip);
        for (Node* child : node.Children()) {
            if (!child->IsActive())
                continue;
            const RectFrame& frame = RectFrame::Of(child);
            if (!Overlap(frame.Reach(), view))
                continue;
            if (const Canvas* inner = frame._canvas; !inner || (inner->IsOn() && !inner->HasOwnOrder))
                Visit(frame, state);
        }
    }

    Purpose _purpose;
    const GraphicVisitor& _visit;
    Affine _toPixels;
};

void VisitGraphics(const GraphicVisitor& visit) {
    for (const Canvas* canvas : Canvas::BackToFront())
        VisitGraphics(*canvas, visit);
}

void VisitGraphics(const Canvas& canvas, const GraphicVisitor& visit) {
    CanvasWalk(CanvasWalk::Purpose::Painting, visit).Run(canvas, {Vec2(0), Screen::Size()});
}

std::vector<Hit> PickInterface(Vec2 pixel) {
    std::vector<Hit> hits;
    const GraphicVisitor test = [&](Graphic& graphic, const PaintState& state) {
        const Vec2 point = state.ToPixels.Inverse()(pixel);
        if (graphic.TakesPointer && graphic.TouchPadding.Grow(state.Area).Contains(point))
            hits.push_back({.Target = graphic.GetNode(),
                            .Point = graphic.GetNode()->ToWorld(Vec3(point, 0)),
                            .IsInterface = true});
    };
    for (const Canvas* canvas : Canvas::BackToFront())
        CanvasWalk(CanvasWalk::Purpose::Picking, test).Run(*canvas, {pixel, pixel});
    std::ranges::reverse(hits);
    return hits;
}

}  // namespace engine
