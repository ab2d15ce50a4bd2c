// Developer keys that show each of the game's general popups.

#include "game/developer/devkeys/Devkey.h"
#include "game/interface/UIManager.h"
#include "game/interface/popups/Notices.h"
#include "game/interface/popups/Questions.h"
#include "game/interface/popups/UIPopupConnection.h"
#include "game/interface/popups/UIPopupNewVersion.h"

namespace game {
namespace {

template <class T>
Ref<T> Open() {
    return UIManager::instance->ActivatePopup<T>(UIManager::instance->TopWindow());
}

// Plays a connection attempt that does not succeed: the reconnect button goes off and comes back
// after 3 seconds, ready for another try. The lambdas hold their own copy of the popup reference,
// because they run after this function has returned.
void ShowConnection() {
    const Ref popup = Open<UIPopupConnection>();
    const auto pretendToConnect = [popup] {
        popup->ToggleReconnectButton(false);
        DelayedCall(popup, 3, [popup] { popup->ToggleReconnectButton(true); });
    };
    popup->CustomReconnection(popup, pretendToConnect, true);
}

// Both answers share one callback that just closes the popup, so yes and no have the same effect.
void ShowWarning() {
    const Ref popup = Open<UIPopupWaringConfirm>();
    const Callback<> close(popup, [popup] { popup->Close(); });
    popup->SetContent("Popup_confirm_title", "Popup_confirm_text", "Popup_yes", "Popup_no", close, close);
}

// Question, Bank error and Notice are opened without setting any content here.
const Devkey popupKeys[] = {
    {"Popups", "Connection", ShowConnection},
    {"Popups", "New version", [] { Open<UIPopupNewVersion>()->SetContent("", true, nullptr, nullptr, nullptr, {}); }},
    {"Popups", "Question", [] { Open<UiPopupConfirm>(); }},
    {"Popups", "Warning", ShowWarning},
    {"Popups", "Bank error", [] { Open<UIPopupBankError>(); }},
    {"Popups", "Notice", [] { Open<UiPopupText>(); }},
};

}  // namespace
}  // namespace game
