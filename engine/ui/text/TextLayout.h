#pragma once

#include <span>
#include <string_view>
#include <vector>

#include "engine/ui/text/Markup.h"

namespace engine {

class Glyph;
class Typeface;

struct TextFormat {
    const Typeface* Regular = nullptr;
    const Typeface* Bold = nullptr;  ///< for `<b>`; none: the regular one
    float Size = 38;
    float LineHeight = 1.2f;
    Tags Markup = Tags::Read;
    bool Wraps = true;
    float SmallestScale = 0.8f;
    Vec2 Alignment{0.5f};  ///< from (0, 0), the bottom left, to (1, 1)
};

/// Where the characters of a text stand in a box. It wraps first, then shrinks, and what still does not fit hangs over:
/// nothing is ever cut off.
class TextLayout {
public:
    struct Letter {
        const Glyph* Look = nullptr;  ///< none for blanks
        Vec2 Pen;                     ///< on the baseline, from the bottom left of the box
        float Size = 0;
        std::optional<Color> Ink;
    };

    /// The typefaces must outlive the layout.
    void SetText(std::string_view text, const TextFormat& format);
    /// How many characters the text has. Tags don't count, blanks and line breaks do.
    int CharacterCount() const { return int(_characters.size()); }
    /// The room that the text takes at its full size, wrapped to a width.
    Vec2 Measure(float width) const;

    /// Arranges the text in a box. All that follows tells how it then stands.
    void Arrange(Vec2 box);
    /// The characters as they stand, blanks too.
    std::span<const Letter> Letters() const { return _letters; }
    int LineCount() const { return int(_lines.size()); }
    /// How far the text had to shrink; 1 if not.
    float Scale() const { return _scale; }
    /// Whether the text is wider or higher than the box even at its smallest, or has a word broken in two.
    bool HangsOver() const { return _hangsOver; }
    /// The upright line before a character, or after the last.
    Rect Caret(int index) const;

private:
    struct Line {
        int Begin = 0, End = 0;
        float Width = 0;  ///< without the blanks at its end
        float Size = 0;   ///< of its largest character
        bool SplitsWord = false;
        Vec2 Start;  ///< the line's left end, half way up
    };

    Line NextLine(int begin, float width) const;
    Line LineOf(int begin, int end) const;
    void BreakLines(float width, std::vector<Line>& lines) const;
    Vec2 SizeOf(const std::vector<Line>& lines) const;
    bool TryFit(Vec2 room);
    void Fit(Vec2 box);
    bool EndsWithLostWord() const;
    void BalanceLines();

    TextFormat _format;
    std::vector<Character> _characters;
    std::vector<float> _offsets{0};  // of each character and of the end, if all stood in one line at full size
    std::vector<Letter> _letters;
    std::vector<Line> _lines;
    float _scale = 1;
    bool _hangsOver = false;
};

}  // namespace engine
