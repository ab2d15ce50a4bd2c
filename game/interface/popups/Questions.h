#pragma once

#include <string_view>

#include "engine/core/Callback.h"
#include "engine/ui/text/Text.h"
#include "game/interface/controls/buttons/UIButton.h"
#include "game/interface/overlays/UIPopupBase.h"

// Popups that ask something. All their texts are given as keys.

namespace game {

/// Asks a question with the answers yes and no. It closes after the answer, unless the answer asks the next question.
/// Closed without an answer, it calls nothing.
class UiPopupConfirm : public UIPopupBase {
public:
    void SetContent(std::string_view text, std::string_view captionText, std::string_view confirmButtonText,
                    std::string_view cancelButtonText, Callback<bool> onConfirm);

private:
    void Initialize() override;
    void Answer(bool isConfirmed);

    Ref<Text> _title;
    Ref<Text> _textComponent;
    Ref<UIButton> _confirmButton;
    Ref<UIButton> _cancelButton;
    Callback<bool> _onConfirm;

    BOOST_DESCRIBE_CLASS(UiPopupConfirm, (UIPopupBase), (), (), (_title, _textComponent, _confirmButton, _cancelButton))
};

/// Warns of a loss. It stays open after either answer, until the caller closes it.
class UIPopupWaringConfirm : public UIPopupBase {
public:
    void SetContent(std::string_view title, std::string_view description, std::string_view confirmButtonText,
                    std::string_view cancelButtonText, Callback<> onConfirm, Callback<> onReject);

private:
    void Initialize() override;

    Ref<Text> _title;
    Ref<Text> _description;
    Ref<UIButton> _confirmButton;
    Ref<UIButton> _cancelButton;
    Callback<> _onConfirm;
    Callback<> _onReject;

    BOOST_DESCRIBE_CLASS(UIPopupWaringConfirm, (UIPopupBase), (), (),
                         (_title, _description, _confirmButton, _cancelButton))
};

}  // namespace game
