#include "game/orders/trucks/window/UISalesItemContext.h"

#include <algorithm>

#include "engine/scene/ComponentClass.h"
#include "engine/ui/text/Text.h"
#include "game/configuration/documents/Items.h"
#include "game/core/EventAggregator.h"
#include "game/core/texts/GroupDigits.h"
#include "game/economy/InventoryManager.h"
#include "game/interface/controls/UIMultiIcon.h"
#include "game/interface/controls/buttons/UIButton.h"
#include "game/orders/trucks/SalesTruckManager.h"
#include "game/orders/trucks/window/SalesBoxes.h"

namespace game {

COMPONENT(UISalesItemContext)

void UISalesItemContext::Initialize() {
    UIItemPopup::Initialize();
    FillButton->OnClick.Add(this, [this] { _onFillClick(); });
    EventAggregator::instance->OnInventoryItemsChanged.Add(this, [this] {
        if (IsVisible())
            UpdateCounts();
    });
}

void UISalesItemContext::Show(SalesBoxIcon& view, Callback<> onFillClick) {
    _onFillClick = std::move(onFillClick);
    _pile = view.Pile();
    _icon->SetContent(_pile.Item(), 1);
    const std::vector<ItemPileState> pay = SalesTruckManager::PayForBox(_pile, view.Exp());
    const auto coins = std::ranges::find(pay, InventoryManager::SoftCurrency().Id, &ItemPileState::ItemName);
    _coinsGroup->SetActive(coins != pay.end());
    if (coins != pay.end())
        _coins->SetText(GroupDigits(coins->Count));
    _experience->SetText(GroupDigits(view.Exp()));
    UpdateCounts();
    UIItemPopup::Show(&view);
}

void UISalesItemContext::Hide() {
    UIItemPopup::Hide();
    _onFillClick = {};
}

void UISalesItemContext::ListenMissclicks(float /*deltaTime*/) {
    if (CloseOnMissclick && IsPressedBeside(GetNode()))
        Hide();
}

void UISalesItemContext::UpdateCounts() {
    const int held = InventoryManager::instance->Count(_pile.ItemName);
    _count->SetText(fmt::format("<color={}>{}</color><color=#7F5151>/{}</color>",
                                held < _pile.Count ? "#ef4307" : "#7F5151", GroupDigits(held),
                                GroupDigits(_pile.Count)));
}

}  // namespace game
