#include "engine/ui/text/Text.h"

#include <spdlog/spdlog.h>

#include "engine/scene/ComponentClass.h"
#include "engine/ui/paint/Painter.h"
#include "engine/ui/text/Terms.h"

namespace engine {

COMPONENT(Text)

void Text::Created() {
    Graphic::Created();
    if (!_style)
        SetStyle("");
    FieldsChanged();
}

void Text::FieldsChanged() {
    if (!_term.empty() && !std::exchange(_followsTerms, true))
        Terms::OnChanged().Add(this, &Text::HandleTermsChanged);
    _isTranslated = _isShaped = false;
    InvalidateLayout();
}

void Text::HandleTermsChanged() {
    if (!_term.empty())
        FieldsChanged();
}

const std::string& Text::GetText() {
    if (_term.empty() || std::exchange(_isTranslated, true))
        return _text;
    const bool wasMissing = _text == _term;
    _text = Terms::Translate(_term, _parameters);
    if (_text == _term && !wasMissing)
        spdlog::warn(Problem("term", fmt::format("there is no text for '{}'", _term)));
    return _text;
}

void Text::SetText(std::string_view text) {
    if (_term.empty() && text == _text)
        return;
    _text = text;
    _term.clear();
    FieldsChanged();
}

void Text::SetTerm(std::string_view term, std::vector<std::string> parameters) {
    if (term != _term)
        _text.clear();
    _term = term;
    SetParameters(std::move(parameters));
}

void Text::SetParameters(std::vector<std::string> parameters) {
    _parameters = std::move(parameters);
    FieldsChanged();
}

void Text::SetStyle(Asset<TextStyle> style) {
    _style = std::move(style);
    FieldsChanged();
}

void Text::SetStyle(std::string_view name) {
    try {
        if (!_style || _style->Name != name)
            SetStyle(TextStyle::Named(name));
    } catch (const ContentError& error) {
        spdlog::error(Problem("style", error.what()));
    }
}

float Text::FontSize() const {
    return _fontSize.value_or(_style ? _style->Size : 0);
}

void Text::SetFontSize(std::optional<float> size) {
    _fontSize = size;
    FieldsChanged();
}

void Text::SetAlignment(Vec2 alignment) {
    _align = Anchors::At(alignment);
    FieldsChanged();
}

void Text::SetWraps(bool wraps) {
    _wrap = wraps;
    FieldsChanged();
}

void Text::SetPlain(bool isPlain) {
    _plain = isPlain;
    FieldsChanged();
}

TextLayout& Text::Shaped() {
    if (std::exchange(_isShaped, true))
        return _layout;
    _arrangedIn.reset();
    if (!_style)
        return _layout = {};
    _layout.SetText(GetText(), {.Regular = _style->Regular.get(),
                                .Bold = _style->Bold.get(),
                                .Size = FontSize(),
                                .LineHeight = _style->LineHeight,
                                .Markup = _plain ? Tags::Show : Tags::Read,
                                .Wraps = _wrap,
                                .SmallestScale = _smallestScale,
                                .Alignment = _align.Center()});
    return _layout;
}

const TextLayout& Text::Arranged() {
    TextLayout& layout = Shaped();
    if (const Vec2 box = Frame().Size(); std::exchange(_arrangedIn, box) != box)
        layout.Arrange(box);
    return layout;
}

int Text::CharacterCount() {
    return Shaped().CharacterCount();
}

Rect Text::Caret(int index) {
    const Rect caret = Arranged().Caret(index);
    return {caret.Min + Frame().Area().Min, caret.Max + Frame().Area().Min};
}

float Text::PreferredWidth() {
    return Shaped().Measure(INFINITY).x;
}

float Text::PreferredHeight(float width) {
    return Shaped().Measure(width).y;
}

void Text::Paint(Painter& painter, const PaintState& state) {
    if (!_style || !(FontSize() > 0))
        return;
    const TextLayout& layout = Arranged();
    const int count = layout.CharacterCount();
    // The outline keeps its share of the letters' size.
    const float scale = layout.Scale() * FontSize() / _style->Size;
    painter.DrawLetters(layout.Letters().first(VisibleCharacters < 0 ? count : std::min(VisibleCharacters, count)),
                        {.Origin = state.Area.Min,
                         .Ink = Ink.value_or(_style->Color),
                         .Outline = {_style->Outline.Width * scale, _style->Outline.Ink},
                         .Depth = _style->Depth * scale});
}

}  // namespace engine
