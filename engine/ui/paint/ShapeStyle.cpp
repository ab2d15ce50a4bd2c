/*
 * Reads gradients, strokes and shadows from template text. Each `Parse` swaps "none" for an
 * equivalent text, so it takes the same path as other input, and `Words` throws if the number of
 * words is wrong.
 */
#include "engine/ui/paint/ShapeStyle.h"

#include "engine/core/Parse.h"

namespace engine {
namespace {

constexpr std::string_view None = "none";

std::vector<std::string_view> Words(std::string_view text, size_t fewest, size_t most, std::string_view expected) {
    std::vector<std::string_view> words = Split(text);
    if (words.size() < fewest || words.size() > most)
        throw ContentError("'{}' is not {}", text, expected);
    return words;
}

}  // namespace

void Parse(std::string_view text, Gradient& value) {
    const auto words = Words(text == None ? "#00000000" : text, 1, 2, "one colour or two");
    // With one word, front and back are the same, which gives an even colour.
    value = {ParseAs<Color>(words.front()), ParseAs<Color>(words.back())};
}

void Parse(std::string_view text, Stroke& value) {
    const auto words = Words(text == None ? "0 #00000000" : text, 2, 2, "a width and a colour");
    value = {ParseAs<float>(words[0]), ParseAs<Color>(words[1])};
}

void Parse(std::string_view text, DropShadow& value) {
    const auto words = Words(text == None ? "0 0 0 #000000" : text, 4, 4, "drop, blur, opacity and colour");
    // "14 44 0.5 #2C1604" gives drop 14, blur 44 and that colour with alpha 0.5.
    value = {ParseAs<float>(words[0]), ParseAs<float>(words[1]),
             ParseAs<Color>(words[3]).WithAlpha(ParseAs<float>(words[2]))};
}

}  // namespace engine
