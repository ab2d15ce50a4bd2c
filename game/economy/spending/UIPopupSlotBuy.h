#pragma once

#include <string>

#include "engine/core/Callback.h"
#include "game/interface/controls/buttons/UISpeedupButton.h"
#include "game/interface/overlays/UIPopupBase.h"

namespace cfg {
struct SceneObject;
}

namespace game {

/// Sells one more place in a factory's queue, for gems or for nothing.
class UIPopupSlotBuy : public UIPopupBase {
public:
    /// `onBuy` comes when it is paid, and adds the place.
    void SetContent(int cost, Callback<> onBuy, const cfg::SceneObject& device);
    UIButton* Accept() const { return _accept; }
    void HandleAcceptClick();

private:
    void Initialize() override;

    Ref<UISpeedupButton> _accept;
    Callback<> _onAccept;
    std::string _deviceId;
    int _cachedCost = 0;

    BOOST_DESCRIBE_CLASS(UIPopupSlotBuy, (UIPopupBase), (), (), (_accept))
};

}  // namespace game
