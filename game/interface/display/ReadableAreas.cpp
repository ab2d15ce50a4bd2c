#include "game/interface/display/ReadableAreas.h"

#include <algorithm>
#include <optional>

#include "engine/draw/Screen.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/CanvasWalk.h"
#include "engine/ui/paint/Panel.h"
#include "engine/ui/text/Text.h"
#include "game/interface/controls/buttons/UIButton.h"

namespace game {

Rect LettersOf(Text& text) {
    // In shares of a letter's size; its exact contour matters to nobody here.
    constexpr Vec2 Capital{0.5f, 0.7f};
    const Vec2 corner = text.Frame().Area().Min;
    std::optional<Rect> letters;
    for (const TextLayout::Letter& letter : text.Arranged().Letters()) {
        const Rect glyph{corner + letter.Pen, corner + letter.Pen + letter.Size * Capital};
        if (letter.Look)
            letters = letters ? Union(*letters, glyph) : glyph;
    }
    return letters.value_or(Rect{corner, corner});
}

bool IsOpaque(const Panel& panel) {
    constexpr float Wash = 0.75f;
    return panel.GetLook() && std::ranges::any_of(panel.GetLook()->Layers, [](const Look::Layer& layer) {
               return layer.Picture.empty() && layer.Anchors == Anchors::Stretch() && layer.Size == Vec2(0) &&
                      std::min(layer.Fill.Top.A, layer.Fill.Bottom.A) > Wash;
           });
}

std::vector<Rect> ReadableAreas(Readable kind) {
    constexpr float Faint = 0.3f;
    const Rect screen{Vec2(0), Screen::Size()};
    std::vector<Rect> areas;
    bool isSpeech = false;
    const auto look = [&](Graphic& graphic, const PaintState& state) {
        if (state.Opacity * graphic.Alpha() < Faint || dynamic_cast<HitArea*>(&graphic))
            return;
        const Rect whole = state.ToPixels(state.Area);
        auto* text = dynamic_cast<Text*>(&graphic);
        const auto* panel = dynamic_cast<Panel*>(&graphic);
        if (panel && (IsOpaque(*panel) || Intersection(whole, screen) == screen))
            std::erase_if(areas, [&](const Rect& hidden) { return Intersection(hidden, whole) == hidden; });
        if (isSpeech && panel && IsOpaque(*panel))
            areas.push_back(whole);
        if (text || (kind != Readable::Texts && graphic.GetNode()->Get<UIButton>()))
            areas.push_back(Intersection(text ? state.ToPixels(LettersOf(*text)) : whole, state.Clip));
    };
    for (const Canvas* canvas : Canvas::BackToFront()) {
        isSpeech = canvas->SortingLayer == CanvasLayer::Overlay;
        if (!isSpeech || kind == Readable::AlsoSpeech)
            VisitGraphics(*canvas, look);
    }
    return areas;
}

}  // namespace game
