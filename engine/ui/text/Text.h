#pragma once

#include <optional>
#include <string>
#include <string_view>
#include <vector>

#include "engine/ui/Graphic.h"
#include "engine/ui/text/TextLayout.h"
#include "engine/ui/text/TextStyle.h"

namespace engine {

/// Shows a text, which may have the tags of Markup.h. It wraps to its rectangle, then shrinks, and is never cut off;
/// without a size the rectangle follows the text. It is laid out only when it is seen or measured.
///
///     <Text term="Shop_level" parameters="18" style="title"/>      from the text table, in the current language
///     text="12"               as it stands, where there is no term
///     ink="#D8361F"           in place of the style's colour (`color` multiplies letters and outline alike)
///     font-size="46"          in place of the style's size
///     align="top-left"        a point of the rectangle, named as anchors are; the centre unless given
///     wrap="false"            breaks lines only where the text does
///     smallest-scale="0.6"    how far it may shrink; 0.8 unless given
///     plain="true"            shows tags as they stand: for what players have written
class Text : public Graphic {
public:
    std::optional<Color> Ink;
    /// How many characters show, each in its final place, so that a text can be typed out. Negative is all.
    int VisibleCharacters = -1;

    /// What the text says, with its tags; for a term, in the current language.
    const std::string& GetText();
    /// Shows a text as it stands. It no longer follows a term.
    void SetText(std::string_view text);
    const std::string& Term() const { return _term; }
    void SetTerm(std::string_view term, std::vector<std::string> parameters = {});
    void SetParameters(std::vector<std::string> parameters);

    const Asset<TextStyle>& Style() const { return _style; }
    void SetStyle(Asset<TextStyle> style);
    /// An unknown name is logged with the text's place, and changes nothing.
    void SetStyle(std::string_view name);
    float FontSize() const;
    /// Sets the size; without one, it is that of the style.
    void SetFontSize(std::optional<float> size);
    /// Puts the text at a point of the rectangle: from (0, 0), the bottom left, to (1, 1).
    void SetAlignment(Vec2 alignment);
    void SetWraps(bool wraps);
    bool IsPlain() const { return _plain; }
    void SetPlain(bool isPlain);

    /// How many characters the text has without its tags; blanks and line breaks count.
    int CharacterCount();
    /// The characters as they stand in the rectangle now.
    const TextLayout& Arranged();
    /// The upright line before a character or after the last, in the node's space.
    Rect Caret(int index);

    void FieldsChanged() override;
    void Paint(Painter& painter, const PaintState& state) override;
    float PreferredWidth() override;
    float PreferredHeight(float width) override;

protected:
    void Created() override;

private:
    TextLayout& Shaped();
    void HandleTermsChanged();

    std::string _text;
    std::string _term;
    std::vector<std::string> _parameters;
    Asset<TextStyle> _style;
    std::optional<float> _fontSize;
    Anchors _align;
    bool _wrap = true;
    float _smallestScale = 0.8f;
    bool _plain = false;

    TextLayout _layout;
    bool _followsTerms = false;
    bool _isTranslated = false;
    bool _isShaped = false;
    std::optional<Vec2> _arrangedIn;

    BOOST_DESCRIBE_CLASS(Text, (Graphic), (Ink, VisibleCharacters), (),
                         (_text, _term, _parameters, _style, _fontSize, _align, _wrap, _smallestScale, _plain))
};

}  // namespace engine
