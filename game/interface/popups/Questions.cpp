/*
 * Fills two kinds of question popup and passes the tapped answer to the caller's callbacks. The
 * buttons are wired once and call whatever callback is held at the time of the tap, so SetContent
 * can bring a new question without wiring them again. UiPopupConfirm uses its callback up with the
 * answer, while UIPopupWaringConfirm keeps both of its own.
 */
#include "game/interface/popups/Questions.h"

#include "engine/scene/ComponentClass.h"

namespace game {

COMPONENT(UiPopupConfirm)
COMPONENT(UIPopupWaringConfirm)

void UiPopupConfirm::Initialize() {
    UIPopupBase::Initialize();
    _confirmButton->OnClick.Add(this, [this] { Answer(true); });
    _cancelButton->OnClick.Add(this, [this] { Answer(false); });
}

void UiPopupConfirm::SetContent(std::string_view text, std::string_view captionText, std::string_view confirmButtonText,
                                std::string_view cancelButtonText, Callback<bool> onConfirm) {
    _onConfirm = std::move(onConfirm);
    _title->SetTerm(captionText);
    _textComponent->SetTerm(text);
    _confirmButton->SetTerm(confirmButtonText);
    _cancelButton->SetTerm(cancelButtonText);
}

void UiPopupConfirm::Answer(bool isConfirmed) {
    // Emptied before the call, so that a callback set during it can be told from the old one. If
    // the answer calls SetContent with a new callback, `_onConfirm` is filled again and the popup
    // stays open.
    std::exchange(_onConfirm, {})(isConfirmed);
    if (!_onConfirm)
        Close();
}

void UIPopupWaringConfirm::Initialize() {
    UIPopupBase::Initialize();
    _confirmButton->OnClick.Add(this, [this] { _onConfirm(); });
    _cancelButton->OnClick.Add(this, [this] { _onReject(); });
}

void UIPopupWaringConfirm::SetContent(std::string_view title, std::string_view description,
                                      std::string_view confirmButtonText, std::string_view cancelButtonText,
                                      Callback<> onConfirm, Callback<> onReject) {
    _onConfirm = std::move(onConfirm);
    _onReject = std::move(onReject);
    _title->SetTerm(title);
    _description->SetTerm(description);
    _confirmButton->SetTerm(confirmButtonText);
    _cancelButton->SetTerm(cancelButtonText);
}

}  // namespace game
