#include "game/economy/spending/UIPopupSlotBuy.h"

#include "engine/scene/ComponentClass.h"
#include "game/economy/spending/MissingItems.h"

namespace game {

COMPONENT(UIPopupSlotBuy)

void UIPopupSlotBuy::Initialize() {
    UIPopupBase::Initialize();
    _accept->OnClick.Add(this, &UIPopupSlotBuy::HandleAcceptClick);
}

void UIPopupSlotBuy::SetContent(int cost, std::function<bool()> tryBuy) {
    _tryBuy = std::move(tryBuy);
    _accept->SetPrice(cost);
}

void UIPopupSlotBuy::HandleAcceptClick() {
    if (_tryBuy && !_tryBuy())
        return OfferGems(PrevWindow::Device);
    _tryBuy = {};
    Close();
}

}  // namespace game
