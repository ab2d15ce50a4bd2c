#include "engine/ui/text/Markup.h"

#include <hb.h>

#include "engine/core/Strings.h"

namespace engine {
namespace {

constexpr char32_t FirstCombiningMark = 0x300;
constexpr size_t LongestTag = 32;
constexpr float LargestSize = 1000;

/// Adds an accent to the letter before it: some keyboards send the two apart.
bool TryCombine(char32_t& letter, char32_t mark) {
    hb_codepoint_t combined = 0;
    if (mark < FirstCombiningMark || !hb_unicode_compose(hb_unicode_funcs_get_default(), letter, mark, &combined))
        return false;
    letter = combined;
    return true;
}

std::optional<Color> ColorOf(std::string_view value) {
    if (value.starts_with('#'))
        value.remove_prefix(1);
    const std::optional<unsigned> number = NumberIn<unsigned>(value, 16);
    if ((value.size() != 6 && value.size() != 8) || !number)
        return std::nullopt;
    return value.size() == 6 ? Color::FromHex(*number) : Color::FromHex(*number >> 8, (*number & 0xFF) / 255.0f);
}

std::optional<float> SizeOf(std::string_view value, float textSize) {
    const bool isShare = value.ends_with('%');
    const std::optional<float> number = NumberIn<float>(value.substr(0, value.size() - isShare));
    if (!number || !(*number > 0))
        return std::nullopt;
    return std::min(isShare ? textSize * *number / 100 : *number, LargestSize);
}

class OpenTags {
public:
    explicit OpenTags(float textSize) : _textSize(textSize) {}

    /// Takes the tag that the text starts with off it, if it is one.
    bool TryTake(std::string_view& text) {
        const size_t end = text.starts_with('<') ? text.substr(0, LongestTag).find('>') : text.npos;
        if (end == text.npos || !TryFollow(text.substr(1, end - 1)))
            return false;
        text.remove_prefix(end + 1);
        return true;
    }

    Character Dress(char32_t code) const {
        return {code, _sizes.empty() ? _textSize : _sizes.back(),
                _inks.empty() ? std::nullopt : std::optional(_inks.back()), _isBold};
    }

private:
    bool TryFollow(std::string_view tag) {
        if (tag == "b" || tag == "/b") {
            _isBold = tag == "b";
            return true;
        }
        if (tag.starts_with("color="))
            return TryOpen(_inks, ColorOf(ValueOf(tag)));
        if (tag.starts_with("size="))
            return TryOpen(_sizes, SizeOf(ValueOf(tag), _textSize));
        if (tag == "/color" && !_inks.empty())
            _inks.pop_back();
        if (tag == "/size" && !_sizes.empty())
            _sizes.pop_back();
        return tag == "/color" || tag == "/size";
    }

    static std::string_view ValueOf(std::string_view tag) { return Trim(tag.substr(tag.find('=') + 1)); }

    template <class T>
    static bool TryOpen(std::vector<T>& open, std::optional<T> value) {
        if (value)
            open.push_back(*value);
        return value.has_value();
    }

    float _textSize;
    std::vector<Color> _inks;
    std::vector<float> _sizes;
    bool _isBold = false;
};

}  // namespace

void ReadMarkup(std::string_view text, Tags tags, float size, std::vector<Character>& characters) {
    characters.clear();
    OpenTags open(size);
    while (!text.empty()) {
        if (tags == Tags::Read && open.TryTake(text))
            continue;
        const char32_t code = TakeCharacter(text);
        if (characters.empty() || !TryCombine(characters.back().Code, code))
            characters.push_back(open.Dress(code));
    }
}

}  // namespace engine
