#include "game/economy/spending/UiPopupCurrencyPurchase.h"

#include <algorithm>

#include "engine/core/Strings.h"
#include "engine/scene/ComponentClass.h"
#include "game/configuration/AssetPaths.h"
#include "game/configuration/documents/Items.h"
#include "game/core/texts/GroupDigits.h"
#include "game/economy/InventoryManager.h"
#include "game/interface/display/UIHelper.h"

namespace game {

COMPONENT(UiPopupCurrencyPurchase)

bool UiPopupCurrencyPurchase::IsSoft(const ItemPileState& pile) {
    return EqualsIgnoringCase(pile.ItemName, InventoryManager::SoftCurrency().Id);
}

bool UiPopupCurrencyPurchase::IsSoldInBank(const ItemPileState& pile) {
    return IsSoft(pile) || EqualsIgnoringCase(pile.ItemName, InventoryManager::HardCurrency().Id);
}

void UiPopupCurrencyPurchase::Initialize() {
    UIPopupBase::Initialize();
    _toBankButton->OnClick.Add(this, &UiPopupCurrencyPurchase::GoToBank);
}

void UiPopupCurrencyPurchase::SetContent(const ItemPileState& currency) {
    if (!IsSoldInBank(currency)) {
        UIHelper::ShowNotEnoughResourcesUI();
        return Show(false);
    }
    StillMissing = {};
    _isSoft = IsSoft(currency);
    _title->SetTerm(_isSoft ? "Menu_not_enough_coins_title" : "Menu_not_enough_boost_title");
    _description->SetTerm(_isSoft ? "Menu_buy_coins_desc" : "Menu_buy_boost_desc");
    _currencyImage->SetPicture(
        GetIconPath(_isSoft ? InventoryManager::SoftCurrency() : InventoryManager::HardCurrency()));
    _amount->SetText(GroupDigits(currency.Count));
}

void UiPopupCurrencyPurchase::SetContent(const std::vector<cfg::ItemPile>& fullPrice) {
    const std::vector<ItemPileState> missing = InventoryManager::instance->GetMissingResources(fullPrice);
    if (const auto money = std::ranges::find_if(missing, IsSoldInBank); money != missing.end())
        SetContent(*money);
    else
        Show(false);
}

void UiPopupCurrencyPurchase::PerSecondUpdate(float /*deltaTime*/) {
    if (!StillMissing || !IsShowing())
        return;
    const int missing = StillMissing();
    if (missing <= 0)
        return Close();
    _amount->SetText(GroupDigits(missing));
}

void UiPopupCurrencyPurchase::GoToBank() {
    UIHelper::ShowBank(_isSoft, false, true, true, {}, PrevWindow::MainScreen);
    Close();
}

}  // namespace game
