#pragma once

#include <functional>

#include "engine/core/Callback.h"
#include "engine/motion/clips/Animator.h"
#include "game/interface/popups/UIServerPopupBase.h"

namespace game {

/// Says that the server cannot be reached, and offers to try again.
class UIPopupConnection : public UIServerPopupBase {
public:
    void SetContent(bool canBeClosed) { AllowClosing(canBeClosed); }
    /// Lets the button also call `onTryClick`, until the popup is hidden or given another function. For the loading
    /// screen.
    void CustomReconnection(const Object* owner, std::function<void()> onTryClick, bool canBeClosed);
    /// While the button is off, the popup shows that the game is connecting.
    void ToggleReconnectButton(bool active);

private:
    void Initialize() override;
    void Closed() override { _customReconnection = {}; }
    void HandleReconnect();

    Ref<UIComponentBase> _reconnect;
    Ref<Animator> _connectionAnimation;
    Ref<Node> _warningSign;
    Callback<> _customReconnection;

    BOOST_DESCRIBE_CLASS(UIPopupConnection, (UIServerPopupBase), (), (),
                         (_reconnect, _connectionAnimation, _warningSign))
};

}  // namespace game
