// Developer keys that show the popups in which the player spends, with made-up wishes and real prices.

#include "game/configuration/DB.h"
#include "game/configuration/documents/SceneObjects.h"
#include "game/developer/devkeys/Devkey.h"
#include "game/economy/InventoryManager.h"
#include "game/economy/SpeedupManager.h"
#include "game/economy/spending/UIPopupSlotBuy.h"
#include "game/economy/spending/UIWindowResourcesSpendBuild.h"
#include "game/farm/shop/ShopManager.h"
#include "game/interface/UIManager.h"

namespace game {
namespace {

// The cost is captured by copy, because callers pass a temporary that is gone by the time the
// player confirms. Paying takes the price from the real inventory and then closes the popup; other
// parts of the cost are shown to the popup but not taken here.
void ShowCost(const SpendCost& cost) {
    const Ref popup = UIManager::instance->ActivatePopup<UIWindowResourcesSpendBuild>();
    const auto pay = [popup, cost] {
        InventoryManager::instance->Take(cost.Price);
        popup->CloseOnPaid();
    };
    popup->SetContent(
        {.Cost = cost, .OnYesClick = {popup, pay}, .Label = "Popup_confirm_title", .ButtonLocale = "Popup_yes"});
}

// The time left is a constant 3600 seconds, so it does not run down while the popup is open.
// Confirming asks to speed up that same hour.
void ShowSpeedup() {
    constexpr float Hour = 3600;
    const auto pay = [] { SpeedupManager::TrySpeedUp(Hour, "devkey", SpeedUpTypes::Building); };
    SpeedupManager::instance->ShowSpeedupConfirm([] { return Hour; }, {SpeedupManager::instance, pay});
}

// The callback answers true without taking anything from the inventory.
void ShowQueuePlace() {
    const Ref popup = UIManager::instance->ActivatePopup<UIPopupSlotBuy>();
    popup->SetContent(6, [] { return true; });
}

// The costs are built inside the lambdas, so NeedHouses(3) is called on each press and not during
// static construction.
const Devkey spendingKeys[] = {
    {"Spending", "Small cost",
     [] {
         ShowCost({{{"Planks", 3}, {"Nails", 2}, {"Coin", 500}}});
     }},
    {"Spending", "Large cost",
     [] {
         ShowCost(
             {{{"Coin", 12500}, {"Planks", 12}, {"Bricks", 8}}, {{"CityRating", 250}}, ShopManager::NeedHouses(3)});
     }},
    {"Spending", "Speed-up", ShowSpeedup},
    {"Spending", "Queue place", ShowQueuePlace},
};

}  // namespace
}  // namespace game
