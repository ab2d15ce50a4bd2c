#pragma once

#include "engine/core/Callback.h"
#include "game/core/BaseManager.h"

namespace game {

class UIWindowResourcesSpendBuild;

/// Offers a larger storage: to a player who asks for one, and by itself to one who keeps running out of room.
class StorageOffers : public BaseManager<StorageOffers> {
public:
    void Initialize(PlayerState& state) override;

    /// Lets the player buy a larger storage. `onUpgraded` is called once it is paid and the popup is gone. For the
    /// largest storage, a bubble says that there is none larger.
    static void OfferUpgrade(Callback<> onUpgraded);
    /// Opens the popup with the price of a larger storage. `onClick` is called when the whole price is there. It pays
    /// and closes the popup.
    static void ShowResourcesBuy(Callback<UIWindowResourcesSpendBuild*> onClick);

private:
    void HandleNotEnoughStorageShow();

    int _notEnoughStorageShowCounter = 0;
};

}  // namespace game
