#pragma once

#include <functional>
#include <string_view>

#include "engine/core/Callback.h"
#include "engine/ui/text/Text.h"
#include "game/interface/controls/buttons/UISpeedupButton.h"
#include "game/interface/overlays/UIPopupBase.h"

namespace game {

/// Asks whether to finish something for gems, at a price that falls with the time. `SpeedupManager` opens it.
class UIWindowSpeedupConfirm : public UIPopupBase {
public:
    /// `onConfirm` pays and skips the wait. The functions are called only while its owner lives, and the popup closes
    /// when the owner is gone.
    void SetContent(std::function<float()> getTimeLeft, Callback<> onConfirm, bool closeOnTimerEnd,
                    std::string_view customDescription, std::function<int(int)> customSpeedupPrice = {});
    void HandleOkClick();

private:
    void Initialize() override;
    void FrameUpdate(float /*deltaTime*/) override { UpdatePriceCaption(); }
    void UpdatePriceCaption();

    Ref<UISpeedupButton> _yesButton;
    Ref<Text> _desc;

    std::function<float()> _getTimeLeft;
    std::function<int(int)> _customSpeedupPrice;
    Callback<> _onConfirm;
    bool _closeOnTimerEnd = false;
    int _cachedPrice = -1;

    BOOST_DESCRIBE_CLASS(UIWindowSpeedupConfirm, (UIPopupBase), (), (), (_yesButton, _desc))
};

}  // namespace game
