/*
 * Reads the looks from one XML book and paints them as stacks of layers. Decoding flattens each
 * Use into copies of the layers it names, so painting only walks one list. Each layer gets its
 * place from the panel's rectangle, is turned if need be, and is drawn as a picture, a row of
 * shapes or a single shape. Looks are found by name through the loaded book, which Parse also does
 * for fields.
 */
#include "engine/ui/paint/Look.h"

#include <map>

#include "engine/draw/textures/Texture.h"
#include "engine/ui/paint/Painter.h"
#include "engine/ui/paint/Palette.h"

namespace engine {

BOOST_DESCRIBE_STRUCT(Look, (), (Name, Size, SmallestFill))
REQUIRED(Look, Name)
BOOST_DESCRIBE_STRUCT(Look::Layer, (ShapeStyle), (Anchors, Margins, Size, Offset, Turn, Picture, Repeat, SecondFill))

namespace {

constexpr std::string_view LooksPath = "theme/looks.xml";

/// All looks. Decoding the book loads its pictures, so it is never done in the background.
struct LookBook {
    static constexpr std::string_view Extensions[] = {".xml"};

    static Asset<LookBook> Decode(const ContentFile& file) {
        const auto book = std::make_shared<LookBook>();
        for (const auto& element : ReadWithPalette(file)) {
            const auto look = std::make_shared<Look>(element->As<Look>());
            // The layers are gathered before the look enters the book, so a look can neither use
            // itself nor one further down.
            for (const auto& child : element->Children)
                book->AddLayers(*child, look->Layers);
            if (!book->Looks.emplace(look->Name, look).second)
                throw element->Error("name", fmt::format("'{}' is taken", look->Name));
        }
        return book;
    }

    void AddLayers(const Element& element, std::vector<Look::Layer>& layers) const {
        if (element.Tag == "Layer") {
            Look::Layer& layer = layers.emplace_back(element.As<Look::Layer>());
            if (!layer.Picture.empty())
                layer.LoadedPicture = Load<Texture>(layer.Picture);
            return;
        }
        // A wrong tag, a Use without a name and an unknown name all end in the same error.
        const std::string* name = element.Tag == "Use" ? element.Find("look") : nullptr;
        const auto used = name ? Looks.find(*name) : Looks.end();
        if (used == Looks.end())
            throw element.Error("", "is neither a Layer nor the Use of a look further up");
        // The layers are copied in at this point of the stack, so the order of the children is the
        // order of painting.
        layers.insert(layers.end(), used->second->Layers.begin(), used->second->Layers.end());
    }

    std::map<std::string, Asset<Look>, std::less<>> Looks;
};

// Anchors are shares of the panel. In a panel 200 wide with anchors 0 and 1 and margins of 20, the
// place runs from 20 to 180; a Size of 40 narrows it to 80 to 120, and the Offset then moves it.
Rect PlaceOf(const Look::Layer& layer, const Rect& panel) {
    Rect place = layer.Margins.Shrink(
        {panel.Min + panel.Size() * layer.Anchors.Min, panel.Min + panel.Size() * layer.Anchors.Max});
    for (const int axis : {Horizontal, Vertical}) {
        if (layer.Size[axis] != 0) {
            place.Min[axis] = place.Center()[axis] - layer.Size[axis] / 2;
            place.Max[axis] = place.Min[axis] + layer.Size[axis];
        }
    }
    return {place.Min + layer.Offset, place.Max + layer.Offset};
}

void PaintRow(Painter& painter, const Look::Layer& layer, const Rect& place) {
    // Rounding to whole shapes makes the row fill its place exactly: 100 at a Repeat of 30 gives 3
    // shapes of 33.3. A place narrower than half a Repeat still gets one.
    const int count = std::max(int(std::round(place.Size().x / layer.Repeat)), 1);
    const float width = place.Size().x / count;
    ShapeStyle shape = layer;
    for (int i = 0; i < count; ++i) {
        // The copy keeps the layer's radius, edge and shadow, and only the fill alternates.
        // Without a SecondFill all shapes look alike.
        shape.Fill = i % 2 == 1 ? layer.SecondFill.value_or(layer.Fill) : layer.Fill;
        const float left = place.Min.x + width * i;
        // Each shape reaches under the next, or the ground would shimmer through where two soft contours meet.
        painter.DrawShape({{left, place.Min.y}, {std::min(left + width + 1, place.Max.x), place.Max.y}}, shape);
    }
}

// A picture wins over Repeat, and its tint is only the top colour of the fill.
void PaintLayer(Painter& painter, const Look::Layer& layer, const Rect& place) {
    if (layer.LoadedPicture)
        painter.DrawPicture(place, layer.LoadedPicture, {Vec2(0), Vec2(1)}, layer.Fill.Top);
    else if (layer.Repeat > 0)
        PaintRow(painter, layer, place);
    else
        painter.DrawShape(place, layer);
}

}  // namespace

Asset<Look> Look::Named(std::string_view name) {
    if (const Asset<LookBook> book = Load<LookBook>(LooksPath)) {
        if (const auto found = book->Looks.find(name); found != book->Looks.end())
            return found->second;
    }
    throw ContentError("'{}' is no look of {}", name, LooksPath);
}

void Look::Paint(Painter& painter, Rect area) const {
    for (const Layer& layer : Layers) {
        const Rect place = PlaceOf(layer, area);
        // The turn is about the middle of the final place, Offset included, so it does not move
        // the layer.
        if (layer.Turn != 0)
            painter.Turned(layer.Turn, place.Center(), [&] { PaintLayer(painter, layer, place); });
        else
            PaintLayer(painter, layer, place);
    }
}

// An empty name clears the field, while an unknown one throws.
void Parse(std::string_view name, Asset<Look>& look) {
    look = name.empty() ? nullptr : Look::Named(name);
}

}  // namespace engine
