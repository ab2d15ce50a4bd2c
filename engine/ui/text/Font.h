#pragma once

#include <cstdint>
#include <memory>
#include <mutex>
#include <optional>
#include <string>
#include <string_view>
#include <unordered_map>
#include <vector>

#include "engine/assets/Assets.h"
#include "engine/ui/text/DistanceField.h"

namespace engine {

/// One font file. All measures are in ems: shares of the text's size.
class Font {
public:
    static constexpr std::string_view Extensions[] = {".woff2", ".ttf", ".otf"};
    static Asset<Font> Decode(const ContentFile& file);

    explicit Font(std::string bytes);
    ~Font();

    /// The number of a character's glyph; 0 for one that the file lacks.
    unsigned GlyphOf(char32_t character) const;
    float Advance(unsigned glyph) const;
    /// What the first character's advance changes by when the second follows it.
    float Kerning(char32_t first, char32_t second) const;
    /// How far the middle between ascender and descender lies above the baseline.
    float Middle() const;
    Coverage Render(unsigned glyph, int pixelsPerEm) const;

private:
    friend class Typeface;
    struct Handles;

    std::string _bytes;
    std::unique_ptr<Handles> _handles;
};

/// How one character looks in a typeface.
class Glyph {
public:
    Glyph(const Font* font, unsigned index);

    float Advance() const { return _advance; }
    /// The glyph's distance field, made when it is first asked for. Empty for a blank.
    const DistanceField& Field() const { return FieldFrom(_font); }

private:
    friend class Typeface;

    /// Each thread needs a font of its own.
    const DistanceField& FieldFrom(const Font* font) const;

    const Font* _font;
    unsigned _index;
    float _advance;
    mutable std::once_flag _isMade;
    mutable std::optional<DistanceField> _field;
};

/// One weight of a font, from one file for each script. A character comes from the first file that has it.
///
/// Latin and cyrillic need one glyph a character and kerning, no more. So each pair is shaped once and remembered, and
/// a counter that changes every frame costs only look-ups.
class Typeface {
public:
    /// Missing files are left out. Without any, texts still take up room, and show nothing.
    explicit Typeface(const std::vector<std::string>& paths);

    const Glyph& GlyphOf(char32_t character) const;
    float Kerning(char32_t first, char32_t second) const;
    float Middle() const { return _middle; }

    /// Makes the fields of the usual letters in the background: a window that shows many for the first time would
    /// otherwise open with a jerk.
    static void PrepareLetters(const std::shared_ptr<const Typeface>& typeface);

private:
    std::vector<Asset<Font>> _fonts;
    float _middle = 0;
    mutable std::unordered_map<char32_t, Glyph> _glyphs;
    mutable std::unordered_map<uint64_t, float> _kernings;
};

}  // namespace engine
