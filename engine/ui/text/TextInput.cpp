#include "engine/ui/text/TextInput.h"

#include <ranges>

#include "engine/core/Strings.h"
#include "engine/input/Input.h"
#include "engine/input/Pick.h"
#include "engine/scene/ComponentClass.h"
#include "engine/ui/ClipArea.h"
#include "engine/ui/layout/Layout.h"
#include "engine/ui/text/Text.h"

namespace engine {

COMPONENT(TextInput)

namespace {

constexpr float BlinkSeconds = 1;

int CountCharacters(std::string_view text) {
    return static_cast<int>(std::ranges::count_if(text, BeginsCharacter));
}

/// How many bytes the first so many characters take.
size_t BytesOf(std::string_view text, int characters) {
    size_t bytes = 0;
    while (bytes < text.size() && !(BeginsCharacter(text[bytes]) && characters-- <= 0))
        ++bytes;
    return bytes;
}

}  // namespace

void TextInput::SetText(std::string_view text) {
    _text = std::string(MaxLength > 0 ? text.substr(0, BytesOf(text, MaxLength)) : text);
    MoveCaret(CountCharacters(_text));
    ShowText();
}

void TextInput::Focus() {
    if (_isFocused || !IsRunning())
        return;
    Keyboard::Start(this, {.Text = [this](std::string_view typed) { Insert(typed); },
                           .Key = [this](EditKey key) { HandleKey(key); },
                           .Interrupted = [this] { Unfocus(); }});
    _isFocused = true;
    MoveCaret(CountCharacters(_text));
    OnFocusChanged.Raise(true);
}

void TextInput::Unfocus() {
    if (!std::exchange(_isFocused, false))
        return;
    Keyboard::Stop(this);
    OnFocusChanged.Raise(false);
}

void TextInput::Created() {
    if (!_label || !_caret)
        return SetOn(false);
    HitArea::EnsureOn(GetNode());
    _label->GetNode()->Parent()->GetOrAdd<ClipArea>();
    _label->SetPlain(true);
    _label->SetWraps(false);
    _caret->SetActive(false);
    SetText(_text);
}

void TextInput::LateUpdate(float deltaTime) {
    // A press elsewhere takes the focus, but not the very one that has just given it through a button.
    if (_secondsSinceTyping > 0 && Input::WentDown() && !RectFrame::Of(this).ContainsPixel(Input::PointerPosition()))
        Unfocus();
    _secondsSinceTyping += deltaTime;
    ShowCaret();
}

void TextInput::OnPointerClick(const PointerEvent& event) {
    if (!MayClick(*GetNode()))
        return;
    Focus();
    MoveCaret(CharacterNearest(event.Position));
}

void TextInput::Insert(std::string_view typed) {
    if (MaxLength > 0)
        typed = typed.substr(0, BytesOf(typed, MaxLength - CountCharacters(_text)));
    if (typed.empty())
        return;
    _text.insert(BytesOf(_text, _charactersBeforeCaret), typed);
    MoveCaret(_charactersBeforeCaret + CountCharacters(typed));
    ShowText();
    OnEdited.Raise(std::string(_text));
}

void TextInput::Erase(int character) {
    if (character < 0 || character >= CountCharacters(_text))
        return;
    const size_t start = BytesOf(_text, character);
    _text.erase(start, BytesOf(_text, character + 1) - start);
    MoveCaret(character);
    ShowText();
    OnEdited.Raise(std::string(_text));
}

void TextInput::HandleKey(EditKey key) {
    switch (key) {
        case EditKey::Backspace: return Erase(_charactersBeforeCaret - 1);
        case EditKey::Delete: return Erase(_charactersBeforeCaret);
        case EditKey::Left: return MoveCaret(_charactersBeforeCaret - 1);
        case EditKey::Right: return MoveCaret(_charactersBeforeCaret + 1);
        case EditKey::Home: return MoveCaret(0);
        case EditKey::End: return MoveCaret(CountCharacters(_text));
        case EditKey::Up:
        case EditKey::Down: return OnKey.Raise(key);
        case EditKey::Escape: Unfocus(); return OnKey.Raise(key);
        case EditKey::Enter: Unfocus(); return OnSubmitted.Raise(std::string(_text));
    }
}

void TextInput::MoveCaret(int character) {
    _charactersBeforeCaret = std::clamp(character, 0, CountCharacters(_text));
    _secondsSinceTyping = 0;
}

int TextInput::CharacterNearest(Vec2 pixel) const {
    const float x = _label->Frame().ScreenToLocal(pixel).x;
    return std::ranges::min(std::views::iota(0, CountCharacters(_text) + 1), {},
                            [&](int character) { return std::abs(_label->Caret(character).Center().x - x); });
}

void TextInput::ShowText() {
    if (_label)
        _label->SetText(_text);
    if (_placeholder)
        _placeholder->SetActive(_text.empty());
}

void TextInput::ShowCaret() {
    _caret->SetActive(_isFocused && std::fmod(_secondsSinceTyping, BlinkSeconds) < BlinkSeconds / 2);
    if (!_isFocused)
        return Slide(-_slid);
    PlaceNow(_label->GetNode());
    _caret->SetLocalPosition(Vec3(_label->Caret(_charactersBeforeCaret).Center(), 0));

    Node* view = _label->GetNode()->Parent();
    const Rect room = RectFrame::Of(view).Area(), caret = RectFrame::Of(_caret).AreaIn(*view);
    const float hiddenAtEnd = _label->Frame().AreaIn(*view).Max.x + caret.Size().x - room.Max.x;
    const float toCaret = std::min(std::max(caret.Max.x - room.Max.x, 0.0f), caret.Min.x - room.Min.x);
    Slide(std::max(std::min(toCaret, hiddenAtEnd), -_slid));
}

void TextInput::Slide(float leftwards) {
    _slid += leftwards;
    _label->Frame().SetAnchoredPosition(_label->Frame().AnchoredPosition() - Vec2(leftwards, 0));
}

}  // namespace engine
