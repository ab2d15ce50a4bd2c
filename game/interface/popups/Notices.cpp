/*
 * Wires up popups that have a message and an OK button. For the bank error the order matters:
 * becoming visible resets the text, so ShowOffline activates the popup first and sets its content
 * after that.
 */
#include "game/interface/popups/Notices.h"

#include "engine/scene/ComponentClass.h"
#include "game/interface/UIManager.h"
#include "game/network/NetworkEngine.h"

namespace game {

COMPONENT(UiPopupText)
COMPONENT(UIPopupBankError)

void UiPopupText::Initialize() {
    UIPopupBase::Initialize();
    ComesUnasked = true;
    _okButton->OnClick.Add(this, &UiPopupText::Close);
}

void UIPopupBankError::ShowOffline() {
    if (const Ref popup = UIManager::instance->ActivatePopup<UIPopupBankError>())
        popup->SetContent("Menu_popup_connection_error_title", BankErrorType::NetworkError);
}

// `errorType` goes into the log request and doesn't change the text.
void UIPopupBankError::SetContent(std::string_view message, BankErrorType errorType) {
    _text->SetTerm(message);
    NetworkEngine::AppLogRequest("OpenBankError_" + std::string(NameOf(errorType)), false);
}

void UIPopupBankError::SetVisibility(bool value) {
    UiPopupText::SetVisibility(value);
    if (value)
        _text->SetTerm("Menu_popup_connection_error_title");
}

}  // namespace game
