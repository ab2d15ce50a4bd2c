#include "game/economy/storage/UIWindowInventoryUpgradeOffer.h"

#include "engine/scene/ComponentClass.h"
#include "game/economy/storage/StorageOffers.h"

namespace game {

COMPONENT(UIWindowInventoryUpgradeOffer)

void UIWindowInventoryUpgradeOffer::Initialize() {
    UIPopupBase::Initialize();
    _cancelButton->OnClick.Add(this, &UIWindowInventoryUpgradeOffer::Close);
    _yesButton->OnClick.Add(this, [this] { StorageOffers::OfferUpgrade({this, [this] { Close(); }}); });
}

}  // namespace game
