#pragma once

#include <functional>

#include "game/interface/controls/buttons/UISpeedupButton.h"
#include "game/interface/overlays/UIPopupBase.h"

namespace game {

/// Sells one more place in a factory's queue, for gems or for nothing.
class UIPopupSlotBuy : public UIPopupBase {
public:
    /// `tryBuy` pays and adds the place. It returns false if the player has too few gems.
    void SetContent(int cost, std::function<bool()> tryBuy);
    UIButton* Accept() const { return _accept; }
    void HandleAcceptClick();

private:
    void Initialize() override;

    Ref<UISpeedupButton> _accept;
    std::function<bool()> _tryBuy;

    BOOST_DESCRIBE_CLASS(UIPopupSlotBuy, (UIPopupBase), (), (), (_accept))
};

}  // namespace game
