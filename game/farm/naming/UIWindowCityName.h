#pragma once

#include "engine/ui/text/TextInput.h"
#include "engine/ui/text/TextStyle.h"
#include "game/interface/controls/buttons/UIButton.h"
#include "game/interface/overlays/UIWindowBase.h"

namespace game {

/// The player names the town. A blank name changes nothing, and a rude one is refused.
class UIWindowCityName : public UIWindowBase {
public:
    void OpenKeyboard() { _inputName->Focus(); }

private:
    void Initialize() override;
    void Opened() override;
    void FrameUpdate(float deltaTime) override;

    /// Writes the name that the player has chosen. Without one, the line stays empty and proposes the name on the sign.
    void ShowChosenName();
    void ShowRejected(bool isRejected);
    void Accept();

    /// The part of the window that makes way for a keyboard on the screen.
    Ref<Node> _windowAnimationRoot;
    Ref<UIButton> _okButton;
    Ref<TextInput> _inputName;
    Ref<Text> _hint;
    Asset<TextStyle> _accepted, _profanity;

    bool _keyboardIsOpened = false;

    BOOST_DESCRIBE_CLASS(UIWindowCityName, (UIWindowBase), (), (),
                         (_windowAnimationRoot, _okButton, _inputName, _hint, _accepted, _profanity))
};

}  // namespace game
