#include "engine/ui/Canvas.h"

#include <tuple>

#include "engine/draw/Screen.h"
#include "engine/scene/ComponentClass.h"
#include "engine/scene/Roster.h"
#include "engine/ui/RectFrame.h"

namespace engine {

COMPONENT(Canvas)

namespace {

float ScaleOf(const Canvas& root) {
    const Vec2 ratios = Screen::Size() / root.ReferenceSize;
    return root.Match ? glm::mix(ratios.x, ratios.y, *root.Match) : std::min(ratios.x, ratios.y);
}

bool Shows(const Canvas* canvas) {
    return !canvas || (canvas->IsRunning() && Shows(Canvas::Above(canvas->GetNode()->Parent())));
}

std::vector<int> PlaceInTree(const Node* node) {
    std::vector<int> indices;
    for (; node; node = node->Parent())
        indices.insert(indices.begin(), node->SiblingIndex());
    return indices;
}

}  // namespace

Canvas* Canvas::Above(const Node* node) {
    for (; node; node = node->Parent()) {
        if (const RectFrame* frame = RectFrame::Find(node); frame && frame->_canvas)
            return frame->_canvas;
    }
    return nullptr;
}

Canvas* Canvas::RootAbove(const Node* node) {
    Canvas* root = nullptr;
    for (Canvas* canvas = Above(node); canvas; canvas = Above(canvas->GetNode()->Parent()))
        root = canvas;
    return root;
}

float Canvas::PixelsPerUnit() const {
    return ToPixels(GetNode()).X.x;
}

Affine Canvas::ToPixels(const Node* node) {
    static const Canvas standard;
    const Canvas* root = RootAbove(node);
    const float scale = ScaleOf(root ? *root : standard);
    return {{scale, 0}, {0, scale}, Screen::Size() * 0.5f};
}

std::vector<Canvas*> Canvas::BackToFront() {
    std::vector<Canvas*> canvases = Roster<Canvas>::All();
    std::erase_if(canvases,
                  [](Canvas* canvas) { return !Shows(canvas) || !(canvas->HasOwnOrder || canvas->IsRoot()); });
    std::ranges::stable_sort(canvases, {}, [](const Canvas* canvas) {
        return std::tuple(canvas->SortingLayer, canvas->Order, PlaceInTree(canvas->GetNode()));
    });
    return canvases;
}

void Canvas::FollowScreen() {
    // In a tree that is just being made, the canvases above have not yet made themselves known.
    const Node* parent = GetNode()->Parent();
    if (!parent || !parent->GetAbove<Canvas>())
        RectFrame::Of(this).SetSize(Screen::Size() / ScaleOf(*this));
}

void Canvas::Created() {
    RectFrame::Of(this)._canvas = this;
    FollowScreen();
}

void Canvas::Enabled() {
    Roster<Canvas>::Join(this);
}

void Canvas::Disabled() {
    Roster<Canvas>::Leave(this);
}

}  // namespace engine
