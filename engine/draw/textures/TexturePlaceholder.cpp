#include <algorithm>
#include <cctype>

#include "engine/draw/textures/Texture.h"

namespace engine {
namespace {

constexpr int TileSize = 96;
constexpr float CornerRadius = 20, EdgeWidth = 5, DotSize = 9;
constexpr int LetterWidth = 3, LetterHeight = 5;

constexpr std::string_view Letters = "ABCDEFGHIJKLMNOPQRSTUVWXYZ0123456789?";
/// One octal digit a row, from the top; its three bits are the row's dots.
constexpr int LetterDots[] = {025755, 065656, 034443, 065556, 074647, 074644, 034553, 055755, 072227, 011152,
                              055655, 044447, 057755, 065555, 025552, 065644, 025563, 065655, 034216, 072222,
                              055557, 055552, 055775, 055255, 055222, 071247, 075557, 026227, 061247, 061216,
                              055711, 074616, 034757, 071222, 075757, 075716, 061202};
static_assert(std::size(LetterDots) == Letters.size());

constexpr unsigned TileColors[] = {0xE2944A, 0x5FBA2D, 0x2F98E6, 0xEC6A58, 0x9B6BD6, 0x2BB3A3};

/// The first letters of the first two words: "items/apple_pie.png" and "ApplePie" give "AP".
std::string InitialsOf(std::string_view path) {
    std::string initials;
    unsigned char before = ' ';
    for (const unsigned char letter : std::filesystem::path(path).stem().string()) {
        const bool startsWord = !std::isalnum(before) || (std::isupper(letter) && std::islower(before));
        if (std::isalnum(letter) && startsWord && initials.size() < 2)
            initials += static_cast<char>(std::toupper(letter));
        before = letter;
    }
    return initials.empty() ? "?" : initials;
}

/// Whether the text covers a point, which is relative to the text's middle.
bool IsInked(std::string_view text, Vec2 point) {
    const int columns = static_cast<int>(text.size()) * (LetterWidth + 1) - 1;
    const glm::ivec2 dot(glm::floor(point / DotSize + Vec2(columns, LetterHeight) / 2.0f));
    const int column = dot.x % (LetterWidth + 1);
    if (dot.x < 0 || dot.x >= columns || dot.y < 0 || dot.y >= LetterHeight || column == LetterWidth)
        return false;
    const int dots = LetterDots[std::min(Letters.find(text[dot.x / (LetterWidth + 1)]), Letters.size() - 1)];
    return dots >> (LetterWidth * LetterHeight - 1 - dot.y * LetterWidth - column) & 1;
}

}  // namespace

Asset<Texture> Texture::Placeholder(std::string_view path) {
    const std::string initials = InitialsOf(path);
    const Color fill = Color::FromHex(TileColors[(initials.front() + 5 * initials.back()) % std::size(TileColors)]);
    const Color edge = fill * Color{0.7f, 0.7f, 0.7f};
    return Paint(std::string(path), TileSize, TileSize, [&](Vec2 pixel) {
        const Vec2 point = pixel - TileSize / 2.0f;
        const float inside =
            CornerRadius - glm::length(glm::max(glm::abs(point) - (TileSize / 2 - CornerRadius), 0.0f));
        return inside < EdgeWidth ? edge.WithAlpha(inside) : IsInked(initials, point) ? Color{} : fill;
    });
}

}  // namespace engine
