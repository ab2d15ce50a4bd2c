#include "game/economy/spending/MissingItems.h"

#include <algorithm>

#include "game/configuration/GameDataExtensions.h"
#include "game/economy/InventoryManager.h"
#include "game/economy/spending/UIWindowResourcesBuy.h"
#include "game/economy/spending/UiPopupCurrencyPurchase.h"
#include "game/interface/UIManager.h"
#include "game/interface/display/UIHelper.h"

namespace game {
namespace {

/// Of the currencies, only those of the fair can be had for gems.
bool IsSoldForGems(const ItemPileState& pile) {
    const cfg::Item* item = pile.Item();
    return item &&
           (!IsCurrency(item) || InventoryManager::IsFairToken(*item) || item == &InventoryManager::FairTicket());
}

void OfferGoods(const std::vector<ItemPileState>& missing, const std::vector<ItemPileState>& price,
                const MissingOffer& offer) {
    const Ref popup = UIManager::instance->ActivatePopup<UIWindowResourcesBuy>(offer.Parent);
    if (!popup)
        return;
    popup->SetContent(missing, offer.Type, offer.From, std::nullopt, offer.Find);
    popup->WholePrice = price;
    popup->OnFinished = {popup, [price, retry = offer.Retry, onlyBought = offer.RetryOnlyIfBought](bool isBought) {
                             if ((isBought || !onlyBought) && InventoryManager::instance->CanTake(price))
                                 retry();
                         }};
}

}  // namespace

void OfferMissing(const std::vector<ItemPileState>& price, MissingOffer offer) {
    const std::vector<ItemPileState> missing = InventoryManager::instance->GetMissingResources(price);
    if (missing.empty() || !UIManager::instance->Initialized())
        return;
    if (offer.WithBubble)
        UIHelper::ShowNotEnoughResourcesUI();
    if (std::ranges::all_of(missing, IsSoldForGems))
        return OfferGoods(missing, price, offer);

    const auto money = std::ranges::find_if(missing, UiPopupCurrencyPurchase::IsSoldInBank);
    if (money == missing.end())
        return;
    if (const Ref popup = UIManager::instance->ActivatePopup<UiPopupCurrencyPurchase>(offer.Parent))
        popup->SetContent(*money);
}

void OfferMissing(const std::vector<cfg::ItemPile>& price, MissingOffer offer) {
    OfferMissing(ItemPileState::Create(price), std::move(offer));
}

void OfferGems(PrevWindow from) {
    if (UIHelper::ShowBank(false, false, true, true, {}, from))
        UIHelper::ShowNotEnoughResourcesUI();
}

}  // namespace game
