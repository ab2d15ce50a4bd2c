/*
 * Lays a veil over the screen with one rectangular hole, around a node of the farm or of the
 * interface. The node is first turned into points in pixels, and the box around them goes to the
 * spotlight as shares of the screen. Cutting the hole comes before Begin, which starts the fade,
 * so a node with nothing to show leaves the current state alone. The callback after a layout keeps
 * the hole and the text right when sizes change.
 */
#include "game/interface/pointing/HighlightController.h"

#include "engine/draw/Screen.h"
#include "engine/draw/visuals/Visual.h"
#include "engine/scene/ComponentClass.h"
#include "engine/scene/Scene.h"
#include "engine/ui/ClipArea.h"
#include "engine/ui/Graphic.h"
#include "engine/ui/layout/Layout.h"
#include "game/camera/FarmCamera.h"
#include "game/configuration/DB.h"
#include "game/configuration/documents/Presentation.h"
#include "game/interface/display/BubbleInfo.h"

namespace game {
namespace {

constexpr float FadeInSeconds = 0.3f;

/// In pixels, without what a list or a frame above the graphic cuts off. Empty if that is all of it.
Rect SeenArea(const Graphic& graphic) {
    Rect area = graphic.Frame().ScreenArea();
    // Starts at the parent, so a ClipArea on the graphic's own node isn't counted.
    for (const Node* above = graphic.GetNode()->Parent(); above; above = above->Parent()) {
        if (const ClipArea* clip = above->Get<ClipArea>())
            area = Intersection(area, RectFrame::Of(clip).ScreenArea());
    }
    return area;
}

/// The corners of all that shows at and below a node, in pixels.
std::vector<Vec2> CornersOnScreen(const Node& node) {
    std::vector<Vec2> corners;
    for (const Graphic* graphic : node.GetAllBelow<Graphic>()) {
        const Rect area = SeenArea(*graphic);
        if (area.Size().x > 0 && area.Size().y > 0)
            corners.insert(corners.end(), {area.Min, area.Max});
    }
    for (const Visual* visual : node.GetAllBelow<Visual>()) {
        const Bounds bounds = visual->WorldBounds();
        // The bits of `corner` choose min or max for x, y and z: 5 is binary 101, so max x, min y,
        // max z. All eight are needed, since after the projection any of them may lie outermost.
        for (int corner = 0; corner < 8; ++corner) {
            const Vec3 point = glm::mix(bounds.Min, bounds.Max, Vec3(corner & 1, corner >> 1 & 1, corner >> 2));
            corners.emplace_back(FarmCamera::Instance->EngineCamera()->WorldToScreen(point));
        }
    }
    return corners;
}

}  // namespace

COMPONENT(HighlightObject)
COMPONENT(HighlightController)

void HighlightController::EnablePass(const Node* highlightObject, bool withText) {
    if (!TryCutHole(highlightObject))
        return;
    _highlighted = highlightObject;
    Begin(withText);
}

void HighlightController::Created() {
    instance = this;
    OnAfterLayout().Add(this, [this] {
        // The exchange comes before the test of `_isEnabled`, so a new size is noted even while
        // nothing is highlighted.
        if (std::exchange(_screenSize, Screen::Size()) != Screen::Size() && _isEnabled)
            TryCutHole(_highlighted);
        if (_tapToContinue->IsActive())
            KeepTextClear();
    });
    _usualTextPlace = RectFrame::Of(_tapToContinue).AnchoredPosition();
}

/// It steps above a highlight that it would lie on, if that is in the lower half of the screen.
void HighlightController::KeepTextClear() {
    constexpr float Gap = 56;
    RectFrame& text = RectFrame::Of(_tapToContinue);
    const Affine toCanvas = RectFrame::Of(this).ToPixels().Inverse();
    const Rect lit = toCanvas(Hole()), words = toCanvas(text.ScreenArea());
    const Vec2 shared = Intersection(lit, words).Size();
    // With `lit.Max.y` 300 and `words.Min.y` 250 the text rises by 300 + 56 - 250 = 106, so its
    // lower edge is at 356. It then no longer overlaps, and the next layout leaves it there.
    if (shared.x * shared.y > 0 && Hole().Max.y < Screen::Size().y / 2)
        text.SetAnchoredPosition(text.AnchoredPosition() + Vec2(0, lit.Max.y + Gap - words.Min.y));
}

Rect HighlightController::Hole() const {
    const Vec4 hole = _spotlight->Hole;
    return {Vec2(hole.x, hole.y) * Screen::Size(), Vec2(hole.z, hole.w) * Screen::Size()};
}

bool HighlightController::TryCutHole(const Node* around) {
    const std::vector<Vec2> corners = around ? CornersOnScreen(*around) : std::vector<Vec2>();
    if (corners.empty())
        return false;
    // The box starts inverted, so that a first corner on the screen sets both ends. On a screen of
    // 1000 x 500, the corners (200, 100) and (600, 300) give the hole (0.2, 0.2, 0.6, 0.6).
    Vec2 min(1), max(0);
    for (const Vec2& corner : corners) {
        min = glm::min(min, corner / Screen::Size());
        max = glm::max(max, corner / Screen::Size());
    }
    _spotlight->Hole = Vec4(min, max);
    return true;
}

void HighlightController::Begin(bool withText) {
    BubbleInfo::HideAll();
    _spotlight->Mix = 0;
    _tapToContinue->SetActive(withText);
    // KeepTextClear may have moved it for an earlier highlight.
    RectFrame::Of(_tapToContinue).SetAnchoredPosition(_usualTextPlace);
    _isEnabled = true;
    FadeTo(_opacity, FadeInSeconds);
}

void HighlightController::EnablePass() {
    if (const HighlightObject* marked = FindAnywhere<HighlightObject>())
        EnablePass(marked->GetNode(), true);
}

// The hole and `_highlighted` stay as they are, which lets Test fade the same highlight in again.
void HighlightController::DisablePass() {
    _tapToContinue->SetActive(false);
    _isEnabled = false;
    FadeTo(0, DB::UiSettings().WindowOpenAnimationTime / 2);
}

std::vector<Rect> HighlightController::Shown() const {
    if (!_isEnabled)
        return {};
    std::vector<Rect> areas = {Hole()};
    if (_tapToContinue->IsActive())
        areas.push_back(RectFrame::Of(_tapToContinue).ScreenArea());
    return areas;
}

void HighlightController::Test() {
    if (_isEnabled)
        DisablePass();
    else
        Begin(true);
}

void HighlightController::FadeTo(float mix, float seconds) {
    // Two running tweens would both write `Mix`. The new one starts from the present value, so
    // ending a highlight that is still fading in makes no jump.
    _fade.Stop();
    _fade = Tween(this, _spotlight->Mix, mix, seconds, [this](float value) { _spotlight->Mix = value; });
}

}  // namespace game
