#include "engine/ui/text/TextLayout.h"

#include <algorithm>
#include <cmath>

#include "engine/ui/text/Font.h"

namespace engine {
namespace {

constexpr float ShrinkStep = 0.04f;
/// A box that was sized to its text must hold it, whatever was rounded on the way.
constexpr float Tolerance = 0.05f;

bool IsBreakingBlank(char32_t code) {
    return code <= ' ';
}

bool IsBlank(char32_t code) {
    constexpr char32_t NoBreakSpace = 0xA0, NarrowNoBreakSpace = 0x202F;
    return IsBreakingBlank(code) || code == NoBreakSpace || code == NarrowNoBreakSpace;
}

/// Whether a character is a dash: a line may end with one, but not begin.
bool IsDash(char32_t code) {
    return code == U'\u2013' || code == U'\u2014';
}

bool HasNoWidth(char32_t code) {
    return code < ' ' && code != '\t';
}

}  // namespace

void TextLayout::SetText(std::string_view text, const TextFormat& format) {
    _format = format;
    ReadMarkup(text, format.Markup, format.Size, _characters);
    _letters.resize(_characters.size());
    _offsets.resize(_characters.size() + 1);
    _lines.clear();

    for (size_t i = 0; i < _characters.size(); ++i) {
        const Character& character = _characters[i];
        const Typeface& typeface = character.IsBold && format.Bold ? *format.Bold : *format.Regular;
        const bool isBlank = IsBlank(character.Code);
        const Glyph& glyph = typeface.GlyphOf(isBlank ? ' ' : character.Code);
        float advance = HasNoWidth(character.Code) ? 0 : glyph.Advance();
        if (!isBlank && i + 1 < _characters.size() && !IsBlank(_characters[i + 1].Code))
            advance += typeface.Kerning(character.Code, _characters[i + 1].Code);
        _offsets[i + 1] = _offsets[i] + advance * character.Size;
        _letters[i] = {.Look = isBlank ? nullptr : &glyph, .Ink = character.Ink};
    }
}

TextLayout::Line TextLayout::LineOf(int begin, int end) const {
    int inkEnd = end;
    while (inkEnd > begin && IsBreakingBlank(_characters[inkEnd - 1].Code))
        --inkEnd;
    Line line{begin, end, _offsets[inkEnd] - _offsets[begin], begin == end ? _format.Size : 0};
    for (int i = begin; i < end; ++i)
        line.Size = std::max(line.Size, _characters[i].Size);
    return line;
}

TextLayout::Line TextLayout::NextLine(int begin, float width) const {
    int wordStart = begin;
    for (int i = begin; i < CharacterCount(); ++i) {
        const char32_t code = _characters[i].Code;
        if (code == '\n')
            return LineOf(begin, i + 1);
        if (i > begin && !IsBreakingBlank(code) && _offsets[i + 1] - _offsets[begin] > width + Tolerance) {
            Line line = LineOf(begin, wordStart > begin ? wordStart : i);
            line.SplitsWord = wordStart == begin;
            return line;
        }
        const bool isHyphen = code == '-' && i > wordStart;
        const bool isBeforeDash = i + 1 < CharacterCount() && IsDash(_characters[i + 1].Code);
        if ((IsBreakingBlank(code) && !isBeforeDash) || isHyphen)
            wordStart = i + 1;
    }
    return LineOf(begin, CharacterCount());
}

void TextLayout::BreakLines(float width, std::vector<Line>& lines) const {
    if (!_format.Wraps || width <= 0)
        width = INFINITY;
    lines.assign(1, NextLine(0, width));
    while (lines.back().End < CharacterCount())
        lines.push_back(NextLine(lines.back().End, width));
    if (!_characters.empty() && _characters.back().Code == '\n')
        lines.push_back(LineOf(CharacterCount(), CharacterCount()));
}

Vec2 TextLayout::SizeOf(const std::vector<Line>& lines) const {
    Vec2 size;
    for (const Line& line : lines)
        size = {std::max(size.x, line.Width), size.y + line.Size * _format.LineHeight};
    return size;
}

Vec2 TextLayout::Measure(float width) const {
    std::vector<Line> lines;
    BreakLines(width, lines);
    return SizeOf(lines);
}

bool TextLayout::TryFit(Vec2 room) {
    BreakLines(room.x, _lines);
    const Vec2 size = SizeOf(_lines);
    // The air above the first line and below the last may hang over. One line is never too high: its size was chosen.
    const float air = (_format.LineHeight - 1) * _format.Size;
    return size.x <= room.x + Tolerance && (_lines.size() == 1 || size.y - air <= room.y + Tolerance) &&
           std::ranges::none_of(_lines, &Line::SplitsWord);
}

void TextLayout::Fit(Vec2 box) {
    const float smallest = std::clamp(_format.SmallestScale, ShrinkStep, 1.0f);
    _hangsOver = false;
    for (_scale = 1; !TryFit(box / _scale) && box.x > 0; _scale = std::max(_scale - ShrinkStep, smallest)) {
        if (_scale > smallest)
            continue;
        _hangsOver = true;
        // It hangs over where it does so least: a number in a low bar stays one line.
        if (Measure(INFINITY).x * box.y < SizeOf(_lines).y * box.x)
            BreakLines(INFINITY, _lines);
        return;
    }
    // A last word in a line of its own looks lost below a full one. Such lines become as alike as they can without
    // becoming more, and centred ones always do.
    if (_format.Alignment.x == 0.5f ? _lines.size() > 1 : EndsWithLostWord())
        BalanceLines();
}

bool TextLayout::EndsWithLostWord() const {
    const std::span<const Character> before = std::span(_characters).first(_lines.back().Begin);
    return !before.empty() && before.back().Code != '\n' &&
           std::ranges::none_of(std::span(_characters).subspan(before.size()), IsBreakingBlank, &Character::Code);
}

void TextLayout::BalanceLines() {
    constexpr float CloseEnough = 4;
    const Vec2 size = SizeOf(_lines);
    std::vector<Line> tried;
    for (float tooNarrow = size.x / 2, width = size.x; width - tooNarrow > CloseEnough;) {
        const float middle = (tooNarrow + width) / 2;
        BreakLines(middle, tried);
        if (SizeOf(tried).y > size.y || std::ranges::any_of(tried, &Line::SplitsWord)) {
            tooNarrow = middle;
        } else {
            width = middle;
            _lines.swap(tried);
        }
    }
}

void TextLayout::Arrange(Vec2 box) {
    Fit(box);
    const float height = SizeOf(_lines).y * _scale;
    float top = (box.y - height) * _format.Alignment.y + height;
    for (Line& line : _lines) {
        const float lineHeight = line.Size * _scale * _format.LineHeight;
        line.Start = {(box.x - line.Width * _scale) * _format.Alignment.x, top - lineHeight / 2};
        top -= lineHeight;
        for (int i = line.Begin; i < line.End; ++i) {
            const Vec2 offset(_offsets[i] - _offsets[line.Begin], -_format.Regular->Middle() * line.Size);
            _letters[i].Pen = line.Start + offset * _scale;
            _letters[i].Size = _characters[i].Size * _scale;
        }
    }
}

Rect TextLayout::Caret(int index) const {
    if (_lines.empty())
        return {};
    index = std::clamp(index, 0, CharacterCount());
    const Line& line = *std::prev(std::ranges::upper_bound(_lines, index, {}, &Line::Begin));
    const Vec2 middle = line.Start + Vec2((_offsets[index] - _offsets[line.Begin]) * _scale, 0);
    const Vec2 half(0, line.Size * _scale / 2);
    return {middle - half, middle + half};
}

}  // namespace engine
