#include "game/economy/spending/UIWindowResourcesBuy.h"

#include "engine/scene/ComponentClass.h"
#include "game/configuration/DB.h"
#include "game/configuration/documents/Items.h"
#include "game/configuration/documents/Quests.h"
#include "game/configuration/documents/Trucks.h"
#include "game/core/EventAggregator.h"
#include "game/core/texts/GroupDigits.h"
#include "game/economy/InventoryManager.h"
#include "game/economy/spending/UiPopupCurrencyPurchase.h"
#include "game/interface/UIManager.h"
#include "game/interface/controls/Sprites.h"
#include "game/interface/display/UIHelper.h"
#include "game/interface/finding/FindManager.h"

namespace game {
namespace {

/// What the keys of the popup's two texts begin with: they end in "_title" and "_desc". Empty for what has no texts.
std::string TermsFor(ResourceType type) {
    using enum ResourceType;
    switch (type) {
        case ProductionResources: return "Menu_buy_resources_production";
        case Materials: return "Menu_buy_resources_materials";
        case Animals: return "Menu_buy_resources_animals";
        case AnimalFood: return "Menu_buy_food_animals";
        case FieldCells: return "Menu_buy_resources_field_cells";
        case BuildingSkin: return "Menu_buy_building_skin";
        case FairToken: return "Menu_buy_fair_token";
        case FairTicket: return "Menu_buy_fair_ticket";
        case Worker: return "Menu_buy_premium_worker";
        case Truck:
        case Undefined: return "";
    }
    return "";
}

std::vector<GameDataItemWrapper> ThingsIn(const std::vector<ItemPileState>& piles) {
    std::vector<GameDataItemWrapper> things;
    std::ranges::transform(piles, std::back_inserter(things),
                           [](const ItemPileState& pile) { return GameDataItemWrapper::Of(pile); });
    return things;
}

}  // namespace

COMPONENT(UIWindowResourcesBuy)

void UIWindowResourcesBuy::Initialize() {
    UIPopupBase::Initialize();
    HideParentWindow = true;
    BackgroundTargets.emplace_back(_popup->GetNode());
    _yesButton->OnClick.Add(this, &UIWindowResourcesBuy::HandleOkClick);
    _findButton->OnClick.Add(this, &UIWindowResourcesBuy::FindReady);
    for (UIResourceItem* view : _items)
        view->OnDragStart.Add(this, &UIWindowResourcesBuy::ShowPopup);
}

void UIWindowResourcesBuy::SetContent(const std::vector<ItemPileState>& purchaseItems, ResourceType resourceType,
                                      PrevWindow openFrom, std::optional<ItemPileState> customPrice,
                                      Callback<const std::string&> customFindAction) {
    SetContent(ThingsIn(purchaseItems), resourceType, openFrom, std::move(customPrice), std::move(customFindAction));
}

void UIWindowResourcesBuy::SetContent(std::vector<GameDataItemWrapper> purchaseItems, ResourceType resourceType,
                                      PrevWindow openFrom, std::optional<ItemPileState> customPrice,
                                      Callback<const std::string&> customFindAction) {
    // Whoever had it open before must not be handed what the next one pays for.
    TryBuy = {};
    WholePrice = {};
    OnFinished = {};
    std::exchange(OnTransactionCompleted, {})(false);

    _purchase = {.Things = std::move(purchaseItems), .Type = resourceType};
    _purchase.Price = customPrice.value_or(GetPrice());
    _openFrom = openFrom;
    _customFindCallback = std::move(customFindAction);
    _isBought = _isStale = false;

    ShowThings();
    ShowTexts();
}

void UIWindowResourcesBuy::ShowThings() {
    for (size_t i = 0; i < _items.size(); ++i) {
        SetShown(_items[i], i < _purchase.Things.size());
        if (i < _purchase.Things.size())
            _items[i]->SetContent(_purchase.Things[i], "", _purchase.Type);
    }
    _popup->Hide();
    _findButton->Show(FirstReady());
    ShowPrice();
}

void UIWindowResourcesBuy::Opened() {
    EventAggregator::instance->OnInventoryItemsChanged.Add(WhileOpen(), [this] { _isStale = !_isBought; });
}

void UIWindowResourcesBuy::FrameUpdate(float /*deltaTime*/) {
    // As long as the bank or a box of rewards lies over it, more may come.
    if (!_isStale || UIManager::instance->GetTop() != this)
        return;
    _isStale = false;
    if (WholePrice.empty())
        return ShowPrice();
    const std::vector<ItemPileState> missing = InventoryManager::instance->GetMissingResources(WholePrice);
    if (missing.empty())
        return Close();
    _purchase.Things = ThingsIn(missing);
    _purchase.Price = GetPrice();
    ShowThings();
}

void UIWindowResourcesBuy::ShowPrice() {
    const ItemPileState& price = _purchase.Price;
    const bool isAffordable = InventoryManager::instance->Count(price.ItemName) >= price.Count;
    _costCaption->SetStyle(isAffordable ? "button-orange-main" : "price-too-high");
    _costCaption->SetText(GroupDigits(price.Count));
    _costIcon->SetPicture(GameDataItemWrapper::Of(price).IconPath);
}

void UIWindowResourcesBuy::ShowTexts() {
    if (_purchase.Type == ResourceType::Truck) {
        _title->SetTerm(DB::SalesConfiguration().UnlockTitle);
        _description->SetTerm(DB::SalesConfiguration().UnlockDescription);
        return;
    }
    const std::string terms = TermsFor(_purchase.Type);
    _title->SetTerm(terms.empty() ? "" : terms + "_title");
    _description->SetTerm(FirstReady() ? "Menu_buy_resources_ready_desc" : terms.empty() ? "" : terms + "_desc");
}

const GameDataItemWrapper* UIWindowResourcesBuy::FirstReady() const {
    const auto ready = std::ranges::find_if(_purchase.Things, LiesReady, &GameDataItemWrapper::Id);
    return CanBeFound(_purchase.Type) && ready != _purchase.Things.end() ? &*ready : nullptr;
}

void UIWindowResourcesBuy::FindReady() {
    const GameDataItemWrapper* ready = FirstReady();
    if (!ready)
        return;
    if (_customFindCallback)
        _customFindCallback(std::string(ready->Id));
    else
        FindManager::instance->FindTarget(cfg::FindTarget::Product, ready->Id);
}

ItemPileState UIWindowResourcesBuy::GetPrice() const {
    ItemPileState price{InventoryManager::HardCurrency().Id};
    for (const GameDataItemWrapper& thing : _purchase.Things)
        price.Count += thing.PurchaseCost * thing.Count;
    return price;
}

void UIWindowResourcesBuy::HandleOkClick() {
    if (_isBought || !IsShowing())
        return;
    // Set first, or the price would turn red as it is taken.
    _isBought = true;
    if (!(TryBuy ? TryBuy() : InventoryManager::instance->TryBuy(_purchase) == PurchaseResult::Bought)) {
        _isBought = false;
        return LeadToBank();
    }

    std::exchange(OnTransactionCompleted, {})(true);
    // The popup stays open if its opener has put the next offer into it.
    if (_isBought)
        Close();
}

void UIWindowResourcesBuy::LeadToBank() const {
    const ItemPileState& price = _purchase.Price;
    UIHelper::ShowNotEnoughResourcesUI();
    if (UiPopupCurrencyPurchase::IsSoldInBank(price))
        UIHelper::ShowBank(UiPopupCurrencyPurchase::IsSoft(price), false, true, true, {}, _openFrom);
}

void UIWindowResourcesBuy::ShowPopup(UIResourceItem* view) {
    _popup->Show(view, CanBeFound(_purchase.Type), _customFindCallback);
}

void UIWindowResourcesBuy::HandleDeactivationStarted() {
    if (_purchase.Type == ResourceType::FairTicket && !InventoryManager::instance->CanTake(WholePrice))
        EventAggregator::instance->HandlePurchaseGivenUp(PrevWindow::ResourceBuy);
    _customFindCallback = {};
    const Callback<bool> onTransactionCompleted = std::exchange(OnTransactionCompleted, {});
    const Callback<bool> onFinished = std::exchange(OnFinished, {});
    UIPopupBase::HandleDeactivationStarted();
    onTransactionCompleted(false);
    onFinished(_isBought);
}

}  // namespace game
