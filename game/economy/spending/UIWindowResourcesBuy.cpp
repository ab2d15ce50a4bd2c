#include "game/economy/spending/UIWindowResourcesBuy.h"

#include <algorithm>

#include "engine/scene/ComponentClass.h"
#include "game/analytics/AnalyticsManager.h"
#include "game/configuration/DB.h"
#include "game/configuration/documents/Items.h"
#include "game/configuration/documents/Trucks.h"
#include "game/core/EventAggregator.h"
#include "game/core/texts/GroupDigits.h"
#include "game/economy/InventoryManager.h"
#include "game/economy/spending/UiPopupCurrencyPurchase.h"
#include "game/interface/controls/Sprites.h"
#include "game/interface/display/UIHelper.h"

namespace game {
namespace {

struct PurchaseKind {
    ResourceType Type;
    /// With "_title" and "_desc", the keys of the popup's texts.
    std::string_view Terms;
    CurrencySource Source;
    bool GoesIntoInventory;
};

const PurchaseKind& KindOf(ResourceType type) {
    using enum ResourceType;
    // clang-format off
    static constexpr PurchaseKind Kinds[] = {
        {ProductionResources, "Menu_buy_resources_production",  CurrencySource::BuyProduct,     true},
        {Materials,           "Menu_buy_resources_materials",   CurrencySource::BuyMaterial,    true},
        {Animals,             "Menu_buy_resources_animals",     CurrencySource::BuyAnimal,      false},
        {AnimalFood,          "Menu_buy_food_animals",          CurrencySource::BuyAnimalFood,  true},
        {FieldCells,          "Menu_buy_resources_field_cells", CurrencySource::BuyFieldCell,   false},
        {Truck,               "",                               CurrencySource::BuyTruck,       false},
        {BuildingSkin,        "Menu_buy_building_skin",         CurrencySource::SkinBuy,        false},
        {FairToken,           "Menu_buy_fair_token",            CurrencySource::BuyFairTokens,  true},
        {FairTicket,          "Menu_buy_fair_ticket",           CurrencySource::BuyFairTickets, true},
        {Worker,              "Menu_buy_premium_worker",        CurrencySource::BuyWorker,      false},
        {Undefined,           "",                               CurrencySource::Unidentified,   false},
    };
    // clang-format on
    return *std::ranges::find(Kinds, type, &PurchaseKind::Type);
}

}  // namespace

COMPONENT(UIWindowResourcesBuy)

void UIWindowResourcesBuy::Initialize() {
    UIPopupBase::Initialize();
    HideParentWindow = true;
    BackgroundTargets.emplace_back(_popup->GetNode());
    _yesButton->OnClick.Add(this, &UIWindowResourcesBuy::HandleOkClick);
    for (UIResourceItem* view : _items)
        view->OnDragStart.Add(this, &UIWindowResourcesBuy::ShowPopup);
}

void UIWindowResourcesBuy::SetContent(const std::vector<ItemPileState>& purchaseItems, ResourceType resourceType,
                                      PrevWindow openFrom, std::optional<ItemPileState> customPrice,
                                      Callback<const std::string&> customFindAction) {
    std::vector<GameDataItemWrapper> wrappers;
    for (const ItemPileState& pile : purchaseItems)
        wrappers.push_back(GameDataItemWrapper::Of(pile));
    SetContent(std::move(wrappers), resourceType, openFrom, std::move(customPrice), std::move(customFindAction));
}

void UIWindowResourcesBuy::SetContent(std::vector<GameDataItemWrapper> purchaseItems, ResourceType resourceType,
                                      PrevWindow openFrom, std::optional<ItemPileState> customPrice,
                                      Callback<const std::string&> customFindAction) {
    // Whoever had it open before must not be handed what the next one pays for.
    TryBuy = {};
    OnFinished = {};
    std::exchange(OnTransactionCompleted, {})(false);

    _purchaseItems = std::move(purchaseItems);
    _type = resourceType;
    _openFrom = openFrom;
    _price = customPrice.value_or(GetPrice());
    _customFindCallback = std::move(customFindAction);
    _isBought = false;

    for (size_t i = 0; i < _items.size(); ++i) {
        SetShown(_items[i], i < _purchaseItems.size());
        if (i < _purchaseItems.size())
            _items[i]->SetContent(_purchaseItems[i], "", _type);
    }
    _popup->Hide();
    ShowPrice();
    ShowTexts();
}

void UIWindowResourcesBuy::Opened() {
    EventAggregator::instance->OnInventoryItemsChanged.Add(WhileOpen(), [this] {
        if (!_isBought)
            ShowPrice();
    });
}

void UIWindowResourcesBuy::ShowPrice() {
    const bool isAffordable = InventoryManager::instance->Count(_price.ItemName) >= _price.Count;
    _costCaption->SetStyle(isAffordable ? "button-orange-main" : "price-too-high");
    _costCaption->SetText(GroupDigits(_price.Count));
    _costIcon->SetPicture(GameDataItemWrapper::Of(_price).IconPath);
}

void UIWindowResourcesBuy::ShowTexts() {
    if (_type == ResourceType::Truck) {
        _title->SetTerm(DB::SalesConfiguration().UnlockTitle);
        _description->SetTerm(DB::SalesConfiguration().UnlockDescription);
        return;
    }
    const std::string terms(KindOf(_type).Terms);
    _title->SetTerm(terms.empty() ? "" : terms + "_title");
    _description->SetTerm(terms.empty() ? "" : terms + "_desc");
}

ItemPileState UIWindowResourcesBuy::GetPrice() const {
    ItemPileState price{InventoryManager::HardCurrency().Id};
    for (const GameDataItemWrapper& item : _purchaseItems)
        price.Count += item.PurchaseCost * item.Count;
    return price;
}

void UIWindowResourcesBuy::HandleOkClick() {
    if (_isBought || !IsShowing())
        return;
    // Set first, or the price would turn red as it is taken.
    _isBought = true;
    if (!(TryBuy ? TryBuy() : TryPayAndDeliver())) {
        _isBought = false;
        UIHelper::ShowNotEnoughResourcesUI();
        if (UiPopupCurrencyPurchase::IsSoldInBank(_price))
            UIHelper::ShowBank(UiPopupCurrencyPurchase::IsSoft(_price), false, true, true, {}, _openFrom);
        return;
    }

    std::exchange(OnTransactionCompleted, {})(true);
    // Unless the opener has put the next offer in already.
    if (_isBought)
        Close();
}

bool UIWindowResourcesBuy::TryPayAndDeliver() const {
    if (!InventoryManager::instance->Take(_price))
        return false;
    if (KindOf(_type).GoesIntoInventory) {
        for (const GameDataItemWrapper& item : _purchaseItems)
            InventoryManager::instance->Put(item.Id, item.Count, true, false);
    }
    ReportSpending();
    return true;
}

// One record a thing, and together they make the price: the last takes what a custom price leaves.
void UIWindowResourcesBuy::ReportSpending() const {
    int left = _price.Count;
    for (const GameDataItemWrapper& item : _purchaseItems) {
        const int share = &item == &_purchaseItems.back() ? left : std::min(left, item.PurchaseCost * item.Count);
        AnalyticsManager::instance->SpendCurrency(_price.ItemName, KindOf(_type).Source, item.Id, share);
        left -= share;
    }
}

void UIWindowResourcesBuy::ShowPopup(UIResourceItem* view) {
    _popup->Show(view, CanBeFound(_type), _customFindCallback);
}

void UIWindowResourcesBuy::HandleDeactivationStarted() {
    if (!_isBought && _type == ResourceType::FairTicket)
        EventAggregator::instance->HandlePurchaseGivenUp(PrevWindow::ResourceBuy);
    _customFindCallback = {};
    const Callback<bool> onTransactionCompleted = std::exchange(OnTransactionCompleted, {});
    const Callback<> onFinished = std::exchange(OnFinished, {});
    UIPopupBase::HandleDeactivationStarted();
    onTransactionCompleted(false);
    onFinished();
}

}  // namespace game
