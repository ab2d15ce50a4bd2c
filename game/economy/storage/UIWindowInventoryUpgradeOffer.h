#pragma once

#include "game/interface/overlays/UIPopupBase.h"

namespace game {

/// Asks a player who keeps running out of room whether the storage should grow.
class UIWindowInventoryUpgradeOffer : public UIPopupBase {
    void Initialize() override;

    Ref<UIComponentBase> _cancelButton, _yesButton;

    BOOST_DESCRIBE_CLASS(UIWindowInventoryUpgradeOffer, (UIPopupBase), (), (), (_cancelButton, _yesButton))
};

}  // namespace game
