#include "tests/play/driver/Covers.h"

#include <algorithm>
#include <optional>
#include <unordered_set>
#include <vector>

#include <fmt/format.h>

#include "engine/draw/Screen.h"
#include "engine/draw/visuals/Veils.h"
#include "engine/input/Pick.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/CanvasWalk.h"
#include "engine/ui/paint/Image.h"
#include "engine/ui/paint/Panel.h"
#include "engine/ui/paint/Shape.h"
#include "engine/ui/text/Text.h"
#include "game/interface/controls/buttons/UIButton.h"
#include "game/interface/display/ReadableAreas.h"
#include "game/interface/orbs/UIWorldAttachable.h"
#include "game/people/bubbles/UIOrbFarmDialog.h"

namespace play {
namespace {

using namespace game;

/// What may lie over what. Both are named by a node that they lie within; "" is anything.
struct Permission {
    std::string_view Upper, Lower;
};
constexpr Permission Permissions[] = {
    // What flies is gone in a moment.
    {"FlyItemIcon", ""},
    {"FlyItemProductIcon", ""},
    {"_flyItem", ""},
    {"_trail", ""},
    {"Confetti", ""},
    // What a tap has opened over its window closes with the next one.
    {"_bubble", ""},
    {"UIClickPopup", ""},
    {"SaleWindow", "UIWindowInventory"},
    {"DebugConsole", ""},
    {"_workersPanel", "UIWindowMix"},
    {"_workersPanel", "UIWindowPasture"},
    {"_languageSelector", "UIWindowSettings"},
    {"_notificationsSelector", "UIWindowSettings"},
    // A hand looks for a spot without words, and lies on the button that it points at and on that button's badge.
    {"Hand", ""},
    {"FinderPointer", "WhiteNotify"},
    // The curtain before a quest that is still to come, the wash over a hero who can't come, a clock's
    // falling leaf, and a truck's doors.
    {"_previewAnimator", "_sequenceView"},
    {"Unavailable", "Card"},
    {"Falling", "Flap"},
    {"Landing", "Flap"},
    {"_speedEffects", "Clock"},
    {"Doors", "Hold"},
    // The ranking fills the screen's height, and can be scrolled from under the speech.
    {"Bubble", "LeaderboardGroup"},
    // Orbs stand where their buildings do.
    {"Orbs Root", "Orbs Root"},
};

struct Sight {
    const Node* Place;
    Rect Area;
    std::string_view Says;
    bool IsButton;
};

bool LiesWithin(const Node* node, std::string_view name) {
    for (; node && !name.empty(); node = node->Parent()) {
        if (node->Name() == name)
            return true;
    }
    return name.empty();
}

bool MayCover(const Node* upper, const Node* lower) {
    return std::ranges::any_of(Permissions, [&](const Permission& permission) {
        return LiesWithin(upper, permission.Upper) && LiesWithin(lower, permission.Lower);
    });
}

float AreaOf(const Rect& rect) {
    return rect.Size().x * rect.Size().y;
}

bool IsSolid(const ShapeStyle& shape) {
    return std::min(shape.Fill.Top.A, shape.Fill.Bottom.A) > 0.75f;
}

/// The part of a graphic that nothing can be seen through.
std::optional<Rect> SolidPartOf(Graphic& graphic, const Rect& area) {
    if (auto* text = dynamic_cast<Text*>(&graphic))
        return LettersOf(*text);
    if (const auto* shape = dynamic_cast<Shape*>(&graphic))
        return IsSolid(*shape) ? std::optional(area) : std::nullopt;
    if (const auto* panel = dynamic_cast<Panel*>(&graphic)) {
        const float right = glm::mix(area.Min.x, area.Max.x, panel->FillAmount);
        return IsOpaque(*panel) ? std::optional(Rect{area.Min, {right, area.Max.y}}) : std::nullopt;
    }
    if (const auto* image = dynamic_cast<Image*>(&graphic); image && image->GetTexture()) {
        // Few pictures fill their corners.
        const Vec2 corner = area.Size() * 0.2f;
        return Rect{area.Min + corner, area.Max - corner};
    }
    return std::nullopt;
}

/// The player moves the farm, and with it what hangs over it, under buttons and over the screen's edge. Only speech
/// must keep clear by itself.
bool MovesWithTheFarm(const Node* node) {
    const auto* orb = node->GetAbove<UIWorldAttachable>();
    return orb && !dynamic_cast<const UIOrbFarmDialog*>(orb);
}

/// Goes over the screen from back to front, and remembers what can be read or pressed until something lies over it.
class Eye {
public:
    using Listener = std::function<void(const Node&, std::string_view, const std::string&)>;
    explicit Eye(const Listener& note) : _note(note) {}

    void See(Graphic& graphic, const PaintState& state) {
        constexpr float Faint = 0.6f, Dimming = 0.15f;
        const float opacity = state.Opacity * graphic.Alpha();
        const bool isPlate = dynamic_cast<Panel*>(&graphic) || dynamic_cast<Shape*>(&graphic);
        if (isPlate && opacity > Dimming && Intersection(state.ToPixels(state.Area), _screen) == _screen)
            return _sights.clear();
        const std::optional<Rect> solid = opacity < Faint ? std::nullopt : SolidPartOf(graphic, state.Area);
        if (!solid)
            return;
        const Rect whole = state.ToPixels(*solid);
        CheckCovered(*graphic.GetNode(), Intersection(whole, state.Clip));
        if (auto* text = dynamic_cast<Text*>(&graphic))
            Remember({graphic.GetNode(), whole, text->GetText(), false}, state.Clip);
        const auto* button = graphic.GetNode()->GetAbove<UIButton>();
        if (button && _buttons.insert(button).second && button->IsEnabled() && MayClick(*button->GetNode()))
            Remember({button->GetNode(), RectFrame::Of(button).ScreenArea(), "", true}, state.Clip);
    }

    /// A spotlight leaves only what is in its hole.
    void Keep(const Rect& hole) {
        std::erase_if(_sights, [&](const Sight& sight) { return !hole.Contains(sight.Area.Center()); });
    }

private:
    void CheckCovered(const Node& cover, const Rect& area) const {
        constexpr float ShareOfButton = 0.25f, PixelsOfText = 5;
        for (const Sight& sight : _sights) {
            const Rect common = Intersection(area, sight.Area);
            const bool isCovered = sight.IsButton ? AreaOf(common) > ShareOfButton * AreaOf(sight.Area)
                                                  : std::min(common.Size().x, common.Size().y) > PixelsOfText;
            if (isCovered && !cover.IsWithin(sight.Place) && !MayCover(&cover, sight.Place))
                _note(*sight.Place, sight.Says, fmt::format("is covered by {}", cover.Path()));
        }
    }

    void Remember(Sight sight, const Rect& clip) {
        constexpr float Slack = 4;
        const Rect seen = Intersection(sight.Area, clip);
        if (AreaOf(seen) <= 0 || MovesWithTheFarm(sight.Place))
            return;
        // What a list has scrolled away is cut by the list.
        const Rect safe = Screen::SafeArea(), room{safe.Min - Slack, safe.Max + Slack};
        if (clip == _screen && Intersection(sight.Area, room) != sight.Area)
            _note(*sight.Place, sight.Says, "is cut by the screen's edge");
        sight.Area = seen;
        _sights.push_back(sight);
    }

    const Listener& _note;
    const Rect _screen{Vec2(0), Screen::Size()};
    std::vector<Sight> _sights;
    std::unordered_set<const UIButton*> _buttons;
};

}  // namespace

void FindCovered(bool withSpeech, const std::function<void(const Node&, std::string_view, const std::string&)>& note) {
    Eye eye(note);
    const Spotlight* spotlight = Spotlight::Current();
    bool isLit = spotlight && spotlight->Mix > 0.5f;
    // Nothing can be read through the blur behind the windows.
    const Backdrop* backdrop = Backdrop::Current();
    const Node* windows = backdrop && backdrop->Mix > 0.5f ? backdrop->GetNode()->Parent() : nullptr;
    for (const Canvas* canvas : Canvas::BackToFront()) {
        if (canvas->SortingLayer == CanvasLayer::Overlay && !withSpeech)
            return;
        if (isLit && canvas->SortingLayer == CanvasLayer::Overlay) {
            isLit = false;
            const Vec4 hole = spotlight->Hole;
            eye.Keep({Vec2(hole.x, hole.y) * Screen::Size(), Vec2(hole.z, hole.w) * Screen::Size()});
        }
        VisitGraphics(*canvas, [&](Graphic& graphic, const PaintState& state) {
            if (windows && graphic.GetNode()->IsWithin(windows)) {
                windows = nullptr;
                eye.Keep({});
            }
            eye.See(graphic, state);
        });
    }
}

}  // namespace play
