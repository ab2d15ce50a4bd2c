#pragma once

#include "engine/core/Callback.h"
#include "game/core/BaseManager.h"

namespace game {

class UIWindowResourcesSpendBuild;

/// Offers a larger storage: to a player who asks for one, and by itself to one who keeps running out of room.
class StorageOffers : public BaseManager<StorageOffers> {
public:
    void Initialize(PlayerState& state) override;

    /// Opens the popup with the price of a larger storage. Once that is paid, the popup is gone and `onUpgraded` comes.
    /// Of the largest storage it only says that it is the largest.
    static void OfferUpgrade(Callback<> onUpgraded);
    /// Opens that popup. `onClick` comes when the whole price is there, to pay it and to close the popup.
    static void ShowResourcesBuy(Callback<UIWindowResourcesSpendBuild*> onClick);

private:
    void HandleNotEnoughStorageShow();

    int _notEnoughStorageShowCounter = 0;
};

}  // namespace game
