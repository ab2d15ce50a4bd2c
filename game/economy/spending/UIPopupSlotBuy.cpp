#include "game/economy/spending/UIPopupSlotBuy.h"

#include "engine/core/Strings.h"
#include "engine/scene/ComponentClass.h"
#include "game/analytics/AnalyticsManager.h"
#include "game/configuration/documents/Items.h"
#include "game/configuration/documents/SceneObjects.h"
#include "game/economy/InventoryManager.h"
#include "game/economy/spending/MissingItems.h"

namespace game {

COMPONENT(UIPopupSlotBuy)

void UIPopupSlotBuy::Initialize() {
    UIPopupBase::Initialize();
    _accept->OnClick.Add(this, &UIPopupSlotBuy::HandleAcceptClick);
}

void UIPopupSlotBuy::SetContent(int cost, Callback<> onBuy, const cfg::SceneObject& device) {
    _cachedCost = cost;
    _onAccept = std::move(onBuy);
    _deviceId = device.Id;
    _accept->SetPrice(cost);
}

void UIPopupSlotBuy::HandleAcceptClick() {
    // Nothing is taken for a place that nobody is left to add.
    if (!_onAccept)
        return Close();
    const cfg::Item& gems = InventoryManager::HardCurrency();
    if (_cachedCost != 0 && !InventoryManager::instance->Take(gems, _cachedCost))
        return OfferGems(PrevWindow::Device);
    std::exchange(_onAccept, {})();
    AnalyticsManager::instance->SpendCurrency(gems.Id, CurrencySource::BuyDeviceSlot, ToLower(_deviceId), _cachedCost);
    Close();
}

}  // namespace game
