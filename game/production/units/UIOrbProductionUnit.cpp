#include "game/production/units/UIOrbProductionUnit.h"

#include "engine/input/Input.h"
#include "engine/ui/text/Text.h"
#include "game/configuration/AssetPaths.h"
#include "game/core/EventAggregator.h"
#include "game/core/time/TimeUtils.h"
#include "game/economy/SpeedupManager.h"
#include "game/interface/UIManager.h"
#include "game/interface/controls/Sprites.h"
#include "game/interface/controls/buttons/UISpeedupButton.h"
#include "game/interface/overlays/MissclickHelper.h"
#include "game/player/TimerState.h"
#include "game/production/ProductionObjectBase.h"

namespace game {

void UIOrbProductionUnit::Initialize() {
    UIOrbZooming::Initialize();
    _originalPriority = Priority;
    _speedUpButton->OnClick.Add(this, &UIOrbProductionUnit::HandleSpeedUp);
    _speedUpButton->SetCurrencyIcon(GetIconPath(SpeedupManager::SpeedupItem()));
    _timerGroup->SetActive(false);
}

UISpeedupButton* UIOrbProductionUnit::SpeedUpButton() const {
    return _speedUpButton;
}

void UIOrbProductionUnit::SetTimerUIGroupVisible(bool value, bool sortOrbs) {
    constexpr int OpenPriority = 11;
    if (value == _timerGroup->IsActive())
        return;
    _timerGroup->SetActive(value);
    Priority = value ? OpenPriority : _originalPriority;
    if (value) {
        _openingFrame = Clock::FrameNumber();
        _ticking = EventAggregator::instance->OnFrameTick.Add(this, &UIOrbProductionUnit::HandleFrameTick);
        HandleFrameTick(0);
    } else {
        _ticking.Remove();
        OnPopupClose.Raise(this);
    }
    if (sortOrbs)
        UIManager::instance->SortOrbs();
}

void UIOrbProductionUnit::SetTimerGroupActive(bool value) {
    _interactableGroup->SetActive(value);
    if (!value)
        SetTimerUIGroupVisible(false, true);
}

void UIOrbProductionUnit::HandleFrameTick(float /*deltaTime*/) {
    if (IgnoreMissclicks || !Input::WentDown() || Clock::FrameNumber() == _openingFrame)
        return;
    if (!MissclickHelper::IsHit(this, Input::PointerPosition()))
        SetTimerUIGroupVisible(false, true);
}

void UIOrbProductionUnit::ShowTimer(const TimerState& timer, const ProductionObjectBase& building) {
    _timerText->SetText(TimeUtils::GetTimeCaption(timer.Remaining()));
    SetFillAmount(*_timerFill, timer.Progress());
    const auto priceHere = [&](int price) { return building.ProcessSpeedupPrice(price); };
    _speedUpButton->SetPrice(SpeedupManager::GetPriceVisual(timer.Remaining(), priceHere));
}

}  // namespace game
