#include "game/economy/spending/UIWindowSpeedupConfirm.h"

#include "engine/scene/ComponentClass.h"
#include "game/economy/InventoryManager.h"
#include "game/economy/SpeedupManager.h"
#include "game/economy/spending/MissingItems.h"

namespace game {

COMPONENT(UIWindowSpeedupConfirm)

void UIWindowSpeedupConfirm::Initialize() {
    UIPopupBase::Initialize();
    WindowName = "SpeedUpConfirm";
    _yesButton->OnClick.Add(this, &UIWindowSpeedupConfirm::HandleOkClick);
}

void UIWindowSpeedupConfirm::SetContent(std::function<float()> getTimeLeft, Callback<> onConfirm, bool closeOnTimerEnd,
                                        std::string_view customDescription,
                                        std::function<int(int)> customSpeedupPrice) {
    _getTimeLeft = std::move(getTimeLeft);
    _customSpeedupPrice = std::move(customSpeedupPrice);
    _onConfirm = std::move(onConfirm);
    _closeOnTimerEnd = closeOnTimerEnd;
    _desc->SetTerm(customDescription.empty() ? "Menu_confirm_speedup_desc" : customDescription);
    UpdatePriceCaption();
}

void UIWindowSpeedupConfirm::UpdatePriceCaption() {
    if (!IsShowing())
        return;
    if (!_onConfirm)
        return Close();
    const float time = _getTimeLeft();
    if (time <= 0 && _closeOnTimerEnd)
        return Close();
    const int price = SpeedupManager::GetPrice(time, _customSpeedupPrice);
    if (std::exchange(_cachedPrice, price) != price)
        _yesButton->SetPrice(price);
}

void UIWindowSpeedupConfirm::HandleOkClick() {
    UpdatePriceCaption();
    if (!IsShowing())
        return;
    if (InventoryManager::instance->Count(InventoryManager::HardCurrency()) < _cachedPrice)
        return OfferGems(PrevWindow::SpeedUp);
    std::exchange(_onConfirm, {})();
    if (!_onConfirm)
        Close();
}

}  // namespace game
