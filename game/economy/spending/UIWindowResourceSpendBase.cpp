#include "game/economy/spending/UIWindowResourceSpendBase.h"

#include <algorithm>

#include "game/configuration/GameDataExtensions.h"
#include "game/configuration/documents/Items.h"
#include "game/core/EventAggregator.h"
#include "game/economy/InventoryManager.h"
#include "game/economy/spending/MissingItems.h"
#include "game/interface/controls/Sprites.h"
#include "game/interface/display/UIHelper.h"

namespace game {
namespace {

std::vector<GameDataItemWrapper> RowsOf(const SpendCost& cost) {
    std::vector<GameDataItemWrapper> rows;
    for (const std::vector<ItemPileState>* piles : {&cost.Price, &cost.Requirement}) {
        for (const ItemPileState& pile : *piles)
            rows.push_back(GameDataItemWrapper::Of(pile));
    }
    if (cost.Houses.Count > 0)
        rows.insert(rows.begin() + (rows.empty() ? 0 : 1), UICostItem::Communal(cost.Houses.Count));
    return rows;
}

}  // namespace

void UIWindowResourceSpendBase::Initialize() {
    UIPopupBase::Initialize();
    HideHudType = HideHudTypes::BottomHideAnimated;
    // The tooltip may stand out beyond the paper, and a press on it is none beside the popup.
    BackgroundTargets.emplace_back(_popup->GetNode());
    _yesButton->OnClick.Add(this, &UIWindowResourceSpendBase::HandleSpendClick);
    for (UICostItem* row : _items) {
        row->OnResourceBuyClick.Add(this, &UIWindowResourceSpendBase::HandleResourceItemBuyClick);
        row->OnDragStart.Add(this, &UIWindowResourceSpendBase::ShowPopup);
    }
}

void UIWindowResourceSpendBase::Opened() {
    EventAggregator::instance->OnInventoryItemsChanged.Add(WhileOpen(), [this] { RefreshCostItems(); });
}

void UIWindowResourceSpendBase::SetupCost(SpendCost cost, Callback<> onSpendClick, Callback<> onManuallyClose) {
    _cost = std::move(cost);
    _onSpendClick = std::move(onSpendClick);
    _onManuallyClose = std::move(onManuallyClose);
    _popup->Hide();
    SetUpCostItems();
}

void UIWindowResourceSpendBase::SetUpCostItems() {
    const std::vector<GameDataItemWrapper> rows = RowsOf(_cost);
    for (size_t i = 0; i < _items.size(); ++i) {
        SetShown(_items[i], i < rows.size());
        _items[i]->CountHouses = _cost.Houses.Built;
        if (i < rows.size())
            _items[i]->SetContent(rows[i]);
    }
}

void UIWindowResourceSpendBase::RefreshCostItems() {
    // While it closes, what was just paid must not show as missing.
    if (!IsShowing() || _isSpending)
        return;
    for (UICostItem* row : _items) {
        if (row->IsVisible())
            row->RefreshCount();
    }
}

void UIWindowResourceSpendBase::SetLocaleParameters(const std::vector<OptionalParam>& values) {
    std::vector<std::string> parameters;
    for (const OptionalParam& value : values)
        parameters.push_back(value.Value);
    if (_upgradeValue)
        _upgradeValue->SetParameters(std::move(parameters));
}

void UIWindowResourceSpendBase::SetLabel(std::string_view label) {
    _label->SetTerm(label);
    _label->GetNode()->Parent()->SetActive(!label.empty());
}

bool UIWindowResourceSpendBase::RequirementCheck() const {
    return InventoryManager::instance->CanTake(_cost.Requirement);
}

bool UIWindowResourceSpendBase::IsAllowed() const {
    return RequirementCheck() && (_cost.Houses.Count == 0 || _cost.Houses.Built() >= _cost.Houses.Count);
}

bool UIWindowResourceSpendBase::CanSpend() const {
    return InventoryManager::instance->CanTake(_cost.Price) && IsAllowed();
}

void UIWindowResourceSpendBase::HandleSpendClick() {
    if (!IsShowing())
        return;
    if (CanSpend())
        Spend();
    else
        Refuse();
}

void UIWindowResourceSpendBase::Spend() {
    _isSpending = true;
    _onSpendClick();
    _isSpending = false;
    RefreshCostItems();
    _onSpendClickPersistent.Raise();
}

void UIWindowResourceSpendBase::Refuse() {
    const std::vector<ItemPileState> missing = InventoryManager::instance->GetMissingResources(_cost.Price);
    const bool lacksCurrency = std::ranges::any_of(missing, IsCurrency, &ItemPileState::Item);
    if (IsAllowed() && !lacksCurrency)
        return OfferToBuy(_cost.Price);
    if (IsAllowed() && missing.size() == 1)
        return OfferMissing(_cost.Price);

    UIHelper::ShowNotEnoughResourcesUI();
    if (RequirementCheck() || lacksCurrency || missing.size() > 1)
        return;
    const std::string& rating = InventoryManager::CityRating().Id;
    const std::vector<ItemPileState> needed = InventoryManager::instance->GetMissingResources(_cost.Requirement);
    if (std::ranges::count(needed, rating, &ItemPileState::ItemName) > 0)
        ShowRatingHint();
    else
        OfferToBuy(_cost.Requirement);
}

void UIWindowResourceSpendBase::OfferToBuy(const std::vector<ItemPileState>& price) {
    OfferMissing(price,
                 {.Parent = this, .Retry = {WhileOpen(), [this] { HandleResourcesBought(); }}, .WithBubble = false});
}

void UIWindowResourceSpendBase::HandleResourceItemBuyClick(UICostItem* row) {
    if (!row->IsCommunal())
        return OfferToBuy({{row->ItemId(), row->Item().Count}});
    const Callback<> find = _cost.Houses.Find;
    CloseSpend();
    find();
}

void UIWindowResourceSpendBase::HandleResourcesBought() {
    if (!IsShowing() || !CanSpend())
        return;
    _onManuallyClose = {};
    Spend();
    CloseSpend();
}

void UIWindowResourceSpendBase::ShowPopup(UIResourceItem* view) {
    _popup->Show(view, IsTruckItem(view->ItemId()));
}

void UIWindowResourceSpendBase::Close() {
    const Callback<> onManuallyClose = std::exchange(_onManuallyClose, {});
    UIPopupBase::Close();
    // An opener that closes it after paying has not given up.
    if (!_isSpending)
        onManuallyClose();
}

void UIWindowResourceSpendBase::CloseSpend() {
    _onManuallyClose = {};
    Close();
}

void UIWindowResourceSpendBase::HandleDeactivationStarted() {
    _onSpendClick = _onManuallyClose = {};
    UIPopupBase::HandleDeactivationStarted();
}

}  // namespace game
