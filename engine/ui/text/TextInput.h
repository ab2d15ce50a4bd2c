#pragma once

#include <string>
#include <string_view>

#include "engine/core/Event.h"
#include "engine/device/Keyboard.h"
#include "engine/input/Pointer.h"

namespace engine {

class Text;

/// One line that the player types. A tap gives it the keyboard; Enter, Escape or a press elsewhere takes it away.
/// What is typed shows as it stands, tags too.
///
///     <TextInput size="600 88" max-length="20">
///       <Node anchors="stretch" margins="24 0">                 clips a line that is too long
///         <Text name="_label" at="left" style="body">           without a size
///           <Panel name="_caret" size="4 44"/>
///         </Text>
///         <Text name="_placeholder" at="left" term="…"/>        optional: shown while the line is empty
class TextInput : public Component, public ClickHandler {
public:
    /// How many characters may be typed; 0 is no limit.
    int MaxLength = 0;

    const std::string& GetText() const { return _text; }
    /// Sets the text, cut to the limit. Raises no event.
    void SetText(std::string_view text);
    Text& Label() const { return *_label; }

    bool IsFocused() const { return _isFocused; }
    /// Opens the keyboard, with the caret at the end.
    void Focus();
    void Unfocus();

    /// Raised after each of the player's changes.
    Event<const std::string&> OnEdited;
    /// Raised when Enter was pressed; the focus is gone already.
    Event<const std::string&> OnSubmitted;
    /// Raised for the keys Up and Down, and for Escape after that has taken the focus.
    Event<EditKey> OnKey;
    Event<bool> OnFocusChanged;

private:
    void Created() override;
    void Disabled() override { Unfocus(); }
    void LateUpdate(float deltaTime) override;
    void OnPointerClick(const PointerEvent& event) override;

    void Insert(std::string_view typed);
    void Erase(int character);
    void HandleKey(EditKey key);
    void MoveCaret(int character);
    int CharacterNearest(Vec2 pixel) const;
    void ShowText();
    void ShowCaret();
    void Slide(float leftwards);

    std::string _text;
    Ref<Text> _label;
    Ref<Node> _caret;
    OptionalRef<Node> _placeholder;

    bool _isFocused = false;
    int _charactersBeforeCaret = 0;
    float _secondsSinceTyping = 0;
    float _slid = 0;  // how far the label is moved left to keep the caret in view

    BOOST_DESCRIBE_CLASS(TextInput, (Component), (MaxLength), (), (_text, _label, _caret, _placeholder))
};

}  // namespace engine
