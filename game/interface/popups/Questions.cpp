#include "game/interface/popups/Questions.h"

#include "engine/scene/ComponentClass.h"

namespace game {
namespace {

/// Takes a copy: the action may give the popup its next question.
template <class... Args>
void CallIfSet(std::function<void(Args...)> action, Args... args) {
    if (action)
        action(args...);
}

}  // namespace

COMPONENT(UiPopupConfirm)
COMPONENT(UIPopupWaringConfirm)

void UiPopupConfirm::Initialize() {
    UIPopupBase::Initialize();
    _confirmButton->OnClick.Add(this, [this] { Answer(true); });
    _cancelButton->OnClick.Add(this, [this] { Answer(false); });
}

void UiPopupConfirm::SetContent(std::string_view text, std::string_view captionText, std::string_view confirmButtonText,
                                std::string_view cancelButtonText, std::function<void(bool)> onConfirm) {
    _onConfirm = std::move(onConfirm);
    _title->SetTerm(captionText);
    _textComponent->SetTerm(text);
    _confirmButton->SetTerm(confirmButtonText);
    _cancelButton->SetTerm(cancelButtonText);
}

void UiPopupConfirm::Answer(bool isConfirmed) {
    CallIfSet(std::exchange(_onConfirm, nullptr), isConfirmed);
    if (!_onConfirm)
        Close();
}

void UIPopupWaringConfirm::Initialize() {
    UIPopupBase::Initialize();
    _confirmButton->OnClick.Add(this, [this] { CallIfSet(_onConfirm); });
    _cancelButton->OnClick.Add(this, [this] { CallIfSet(_onReject); });
}

void UIPopupWaringConfirm::SetContent(std::string_view title, std::string_view description,
                                      std::string_view confirmButtonText, std::string_view cancelButtonText,
                                      std::function<void()> onConfirm, std::function<void()> onReject) {
    _onConfirm = std::move(onConfirm);
    _onReject = std::move(onReject);
    _title->SetTerm(title);
    _description->SetTerm(description);
    _confirmButton->SetTerm(confirmButtonText);
    _cancelButton->SetTerm(cancelButtonText);
}

}  // namespace game
