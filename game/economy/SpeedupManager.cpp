#include "game/economy/SpeedupManager.h"

#include <algorithm>

#include "game/analytics/AnalyticsManager.h"
#include "game/configuration/DB.h"
#include "game/configuration/documents/Production.h"
#include "game/economy/InventoryManager.h"
#include "game/economy/spending/UIWindowSpeedupConfirm.h"
#include "game/economy/spending/UiPopupCurrencyPurchase.h"
#include "game/interface/UIManager.h"

namespace game {

const cfg::Item& SpeedupManager::SpeedupItem() {
    return InventoryManager::HardCurrency();
}

int SpeedupManager::GetPrice(float time, const CustomPrice& customSpeedupPrice) {
    std::vector<const cfg::SpeedUp*> brackets;
    for (const cfg::SpeedUp& bracket : DB::instance->GameData.GetSpeedUps())
        brackets.push_back(&bracket);
    std::ranges::stable_sort(brackets, {}, &cfg::SpeedUp::TimeBound);

    // Each bracket charges the seconds within it, and the last one also all beyond.
    float gems = 0, charged = 0;
    for (const cfg::SpeedUp* bracket : brackets) {
        const float upTo = bracket == brackets.back() ? time : std::min<float>(time, bracket->TimeBound);
        gems += (upTo - charged) / std::max(bracket->PricePeriod, 1);
        charged = upTo;
    }
    constexpr float HighestPrice = 1e9;
    const int price = gems > MinPriceValue ? static_cast<int>(std::min(gems, HighestPrice)) : MinPriceValue;
    return customSpeedupPrice ? customSpeedupPrice(price) : price;
}

int SpeedupManager::GetPriceVisual(float time, const CustomPrice& customSpeedupPrice) {
    return instance->AllFree ? -1 : GetPrice(time, customSpeedupPrice);
}

bool SpeedupManager::CanSpeedUp(float time, const CustomPrice& customSpeedupPrice) {
    return instance->AllFree || InventoryManager::instance->Count(SpeedupItem()) >= GetPrice(time, customSpeedupPrice);
}

bool SpeedupManager::TrySpeedUp(float time, std::string_view id, SpeedUpTypes type,
                                const CustomPrice& customSpeedupPrice) {
    if (instance->AllFree)
        return true;
    const int price = std::max(GetPrice(time, customSpeedupPrice), 0);
    if (!InventoryManager::instance->Take(SpeedupItem(), price))
        return false;
    AnalyticsManager::instance->SpendCurrency(SpeedupItem().Id, fmt::format("SpeedUp_{}", NameOf(type)), id, price);
    return true;
}

void SpeedupManager::ShowSpeedupConfirm(std::function<float()> getTimeLeft, Callback<> onConfirm, bool closeOnTimerEnd,
                                        std::string_view customDescription, bool showBuyCurrency,
                                        CustomPrice customSpeedupPrice, UIWindowBase* parentWindow) {
    const int price = GetPrice(getTimeLeft(), customSpeedupPrice);
    if (AllFree || price <= 0)
        return onConfirm();

    if (showBuyCurrency && InventoryManager::instance->Count(SpeedupItem()) < price) {
        const auto missing = [=] {
            const bool isOver = !onConfirm || (closeOnTimerEnd && getTimeLeft() <= 0);
            return isOver
                       ? 0
                       : GetPrice(getTimeLeft(), customSpeedupPrice) - InventoryManager::instance->Count(SpeedupItem());
        };
        if (const Ref popup = UIManager::instance->ActivatePopup<UiPopupCurrencyPurchase>(parentWindow)) {
            popup->SetContent(ItemPileState{SpeedupItem().Id, missing()});
            popup->StillMissing = missing;
        }
    } else if (const Ref popup = UIManager::instance->ActivatePopup<UIWindowSpeedupConfirm>(parentWindow)) {
        popup->SetContent(std::move(getTimeLeft), std::move(onConfirm), closeOnTimerEnd, customDescription,
                          std::move(customSpeedupPrice));
    }
}

}  // namespace game
