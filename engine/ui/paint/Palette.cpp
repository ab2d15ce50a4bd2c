/*
 * Expands the children of a file's root with values from a palette. `ReadWithPalette` reads the
 * root, has `PaletteOf` load the palette file it names, and rebuilds each child through
 * `WithValues`, which copies the tree and lets `PutValues` replace the names. A child with `each`
 * is built once per variant of that group, with the variant's values laid over the common ones. A
 * root without a palette gets an empty one, so that a "$" below it throws.
 */
#include "engine/ui/paint/Palette.h"

#include <algorithm>
#include <map>

namespace engine {
namespace {

using Values = std::map<std::string, std::string, std::less<>>;
using SharedElement = std::shared_ptr<const Element>;

struct NamedValue {
    std::string Name;
    std::string Value;
};
BOOST_DESCRIBE_STRUCT(NamedValue, (), (Name, Value))
REQUIRED(NamedValue, Name, Value)

void PutValues(const Element& element, Element::Attribute& attribute, const Values& values) {
    std::string& text = attribute.Value;
    // The search goes on after the inserted text, so a "$" within a value stays as it is and
    // cannot loop. With `ink` as "#5C3317", "4 $ink" becomes "4 #5C3317".
    for (size_t at = text.find('$'); at != text.npos; at = text.find('$', at)) {
        const auto end = std::find_if_not(text.begin() + at + 1, text.end(), [](uint8_t c) { return std::isalpha(c); });
        const std::string name(text.begin() + at + 1, end);
        const auto value = values.find(name);
        if (value == values.end())
            throw element.Error(attribute.Name, fmt::format("the palette has no '{}'", name));
        text.replace(at, name.size() + 1, value->second);
        at += value->second.size();
    }
}

SharedElement WithValues(const Element& original, const Values& values) {
    const auto element = std::make_shared<Element>(original);
    // Removed before values are put in, so the group's name is not searched for "$" and the
    // results no longer carry it.
    std::erase_if(element->Attributes, [](const Element::Attribute& attribute) { return attribute.Name == "each"; });
    for (Element::Attribute& attribute : element->Attributes)
        PutValues(*element, attribute, values);
    for (SharedElement& child : element->Children)
        child = WithValues(*child, values);
    return element;
}

struct Palette {
    Values Common;
    // Equal keys keep the order in which they were added, so variants come out in the order of the
    // palette file.
    std::multimap<std::string, Values> Variants;

    void Add(const Element& entry) {
        if (entry.Tag == "Value") {
            const auto [name, value] = entry.As<NamedValue>();
            Common[name] = value;
        } else if (entry.Tag == "Variant" && entry.Find("of")) {
            Values& values = Variants.emplace(*entry.Find("of"), Values())->second;
            // This takes in `of` as well, so "$of" gives the group's name.
            for (const auto& [name, value] : entry.Attributes)
                values[name] = value;
        } else {
            throw entry.Error("", "is neither a Value nor a Variant of something");
        }
    }
};

Palette PaletteOf(const Element& root) {
    Palette palette;
    const std::string* path = root.Find("palette");
    if (!path)
        return palette;
    constexpr std::string_view Extensions[] = {".xml"};
    const std::optional<ContentFile> file = Files::Find(*path, Extensions);
    if (!file)
        throw root.Error("palette", fmt::format("nothing provides '{}'", *path));
    const SharedElement entries = Element::Read(*file);
    // Entries are expanded with the common values read so far: one may use a `Value` above it, but
    // naming one further down throws.
    for (const SharedElement& entry : entries->Children)
        palette.Add(*WithValues(*entry, palette.Common));
    return palette;
}

}  // namespace

std::vector<SharedElement> ReadWithPalette(const ContentFile& file) {
    const SharedElement root = Element::Read(file);
    const Palette palette = PaletteOf(*root);

    std::vector<SharedElement> elements;
    for (const SharedElement& child : root->Children) {
        const std::string* group = child->Find("each");
        if (!group) {
            elements.push_back(WithValues(*child, palette.Common));
            continue;
        }
        const auto [first, end] = palette.Variants.equal_range(*group);
        if (first == end)
            throw child->Error("each", fmt::format("the palette has no variants of '{}'", *group));
        for (auto variant = first; variant != end; ++variant) {
            Values values = variant->second;
            // `insert` leaves existing names alone, so a variant's own value wins over a common
            // one.
            values.insert(palette.Common.begin(), palette.Common.end());
            elements.push_back(WithValues(*child, values));
        }
    }
    return elements;
}

}  // namespace engine
