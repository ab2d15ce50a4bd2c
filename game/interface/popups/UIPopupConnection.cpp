/*
 * Runs the button that tries again: a tap asks the ConnectivityManager to retry, and if that
 * returns true the button goes off until CheckDone turns it on.
 */
#include "game/interface/popups/UIPopupConnection.h"

#include "engine/scene/ComponentClass.h"
#include "game/network/ConnectivityManager.h"

namespace game {

COMPONENT(UIPopupConnection)

void UIPopupConnection::Initialize() {
    UIServerPopupBase::Initialize();
    if (ConnectivityManager::instance)
        ConnectivityManager::instance->CheckDone.Add(this, [this] { ToggleReconnectButton(true); });
    _reconnect->OnClick.Add(this, &UIPopupConnection::HandleReconnect);
}

void UIPopupConnection::CustomReconnection(const Object* owner, std::function<void()> onTryClick, bool canBeClosed) {
    SetContent(canBeClosed);
    _customReconnection = {owner, std::move(onTryClick)};
}

void UIPopupConnection::HandleReconnect() {
    if (ConnectivityManager::instance && ConnectivityManager::instance->RetryAll())
        ToggleReconnectButton(false);
    // Called whatever RetryAll returned, and also while there is no ConnectivityManager.
    _customReconnection();
}

void UIPopupConnection::ToggleReconnectButton(bool active) {
    // Reversed, since the animation shows connecting while the button is off.
    _connectionAnimation->SetBool("Connecting", !active);
    _reconnect->SetEnabled(active);
    _warningSign->SetActive(active);
}

}  // namespace game
