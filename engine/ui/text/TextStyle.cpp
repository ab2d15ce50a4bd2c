/*
 * Reads the style sheet into a book of typefaces and text styles, and finds styles in it by name.
 * Decode goes through the elements from top to bottom, and an entry can refer only to those above
 * it, so references can't form a circle. Named loads the book and hands out its shared styles;
 * Parse does the same for fields of components.
 */
#include "engine/ui/text/TextStyle.h"

#include <map>

#include "engine/ui/paint/Palette.h"
#include "engine/ui/text/Font.h"

namespace engine {

// Regular and Bold are left out because they are references to other entries, which AddStyle
// resolves by itself.
BOOST_DESCRIBE_STRUCT(TextStyle, (), (Name, Size, LineHeight, Color, Outline, Depth))

namespace {

constexpr std::string_view StylesPath = "theme/styles.xml";

struct TypefaceEntry {
    std::string Name;
    std::vector<std::string> Files;
};
BOOST_DESCRIBE_STRUCT(TypefaceEntry, (), (Name, Files))
REQUIRED(TypefaceEntry, Name, Files)

template <class T>
using ByName = std::map<std::string, Asset<T>, std::less<>>;

/// Takes an attribute that names an earlier entry off the element.
template <class T>
Asset<T> TakeNamed(Element& element, std::string_view attribute, const ByName<T>& entries, Asset<T> otherwise) {
    const std::string* name = element.Find(attribute);
    if (!name)
        return otherwise;
    const auto found = entries.find(*name);
    if (found == entries.end())
        throw element.Error(attribute, fmt::format("there is no '{}' further up", *name));
    // Removed because the rest of the element is read as a TextStyle, which describes no such
    // field. The lookup is over by now, so the name is no longer needed.
    std::erase_if(element.Attributes, [&](const Element::Attribute& other) { return other.Name == attribute; });
    return found->second;
}

/// All text styles. Decoding the book loads its fonts, so it is never done in the background.
struct StyleBook {
    static constexpr std::string_view Extensions[] = {".xml"};

    static Asset<StyleBook> Decode(const ContentFile& file) {
        const auto book = std::make_shared<StyleBook>();
        for (const auto& element : ReadWithPalette(file)) {
            if (element->Tag == "Typeface") {
                const auto entry = element->As<TypefaceEntry>();
                const auto typeface = std::make_shared<Typeface>(entry.Files);
                Typeface::PrepareLetters(typeface);
                book->Typefaces[entry.Name] = typeface;
            } else {
                book->AddStyle(*element);
            }
        }
        return book;
    }

    // Takes a copy of the element, since TakeNamed removes attributes from it. The style starts as
    // a copy of the one it is like, and its own attributes then overwrite that: "title-popup"
    // keeps the typeface of "title" but turns size 54 into 46.
    void AddStyle(Element element) {
        TextStyle base = *TakeNamed<TextStyle>(element, "like", Styles, std::make_shared<TextStyle>());
        base.Regular = TakeNamed(element, "typeface", Typefaces, base.Regular);
        base.Bold = TakeNamed(element, "bold", Typefaces, base.Bold);
        if (!base.Regular)
            throw element.Error("typeface", "is required");
        const auto style = std::make_shared<TextStyle>(element.As(base));
        // The name has to be looked up in the element itself, because style->Name may hold the one
        // copied from the base.
        if (!element.Find("name") || !Styles.emplace(style->Name, style).second)
            throw element.Error("name", "is missing or taken");
        // Emplace leaves an existing entry alone, so only the first style becomes the default.
        Styles.emplace("", style);
    }

    ByName<Typeface> Typefaces;
    ByName<TextStyle> Styles;
};

}  // namespace

Asset<TextStyle> TextStyle::Named(std::string_view name) {
    if (const Asset<StyleBook> book = Load<StyleBook>(StylesPath)) {
        if (const auto found = book->Styles.find(name); found != book->Styles.end())
            return found->second;
    }
    throw ContentError("'{}' is no style of {}", name, StylesPath);
}

void Parse(std::string_view name, Asset<TextStyle>& style) {
    style = TextStyle::Named(name);
}

}  // namespace engine
