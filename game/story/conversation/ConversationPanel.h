#pragma once

#include <string_view>

#include "engine/core/Describe.h"
#include "engine/scene/Component.h"
#include "game/Game.h"

namespace engine {
class Text;
}

namespace game {

/// Shows the text of its node character by character.
class TypeWriterTextEffect : public Component {
public:
    static constexpr float CharactersPerSecond = 75;

    void Type(std::string_view term);
    bool IsComplete() const;
    void Skip();

private:
    void Update(float deltaTime) override;
    Text& Typed() const;

    float _seconds = 0;

    BOOST_DESCRIBE_CLASS(TypeWriterTextEffect, (Component), (), (), ())
};

/// The plate with a speaker's name.
class ConversationPlayerNamePanel : public Component {
public:
    void Show(std::string_view nameTerm);
    void Hide();

private:
    Ref<Text> _name;

    BOOST_DESCRIBE_CLASS(ConversationPlayerNamePanel, (Component), (), (), (_name))
};

/// The panel with what is said, and with the speaker's name at the left or the right. It rises with the first name or
/// text.
class ConversationPanel : public Component {
public:
    void SetSubtitleText(std::string_view term);
    void ShowLeftName(std::string_view term);
    void ShowRightName(std::string_view term);
    /// Hides the names, but not the panel: the narrator speaks.
    void HideAllNames();
    void HideTextPanel();

    TypeWriterTextEffect& TypeWriter() const { return *_typeWriterTextEffect; }
    /// Shows or hides the arrow that asks for a tap.
    void SetEndTextMarker(bool isShown);

private:
    void Rise();

    Ref<Node> _sheet, _endTextMarker;
    Ref<TypeWriterTextEffect> _typeWriterTextEffect;
    Ref<ConversationPlayerNamePanel> _leftNamePanel, _rightNamePanel;
    bool _textPanelWasShown = false;

    BOOST_DESCRIBE_CLASS(ConversationPanel, (Component), (), (),
                         (_sheet, _endTextMarker, _typeWriterTextEffect, _leftNamePanel, _rightNamePanel))
};

/// Fades the farm's bubbles, which would hang over those who talk. What is said by `chibi_bubble` shows all the same.
void ShowBubbles(bool areShown);

/// The dark bars that slide in at the top and the bottom of the screen.
class ConversationPlayerFramesAnimation : public Component {
public:
    /// Bars that are half on their way already take half the time. That goes for hiding, too.
    void Show();
    void Hide();

private:
    void Created() override { Place(1); }
    void SlideTo(float hiddenShare, float seconds);
    void Place(float hiddenShare);

    Ref<Node> _top, _bottom;
    float _hiddenShare = 1;

    BOOST_DESCRIBE_CLASS(ConversationPlayerFramesAnimation, (Component), (), (), (_top, _bottom))
};

}  // namespace game
