#include "game/orders/trucks/window/UISalesTruckLane.h"

#include <algorithm>

#include "engine/input/Input.h"
#include "engine/motion/NodeTweens.h"
#include "engine/motion/clips/Animator.h"
#include "engine/scene/ComponentClass.h"
#include "engine/ui/RectFrame.h"
#include "engine/ui/text/Text.h"
#include "game/configuration/DB.h"
#include "game/configuration/documents/Trucks.h"
#include "game/core/EventAggregator.h"
#include "game/core/SoundEngine.h"
#include "game/core/texts/GroupDigits.h"
#include "game/core/time/TimeManager.h"
#include "game/core/utils/Sequences.h"
#include "game/economy/LevelManager.h"
#include "game/economy/SpeedupManager.h"
#include "game/economy/items/GameDataItemWrapper.h"
#include "game/economy/rewards/RewardManager.h"
#include "game/economy/spending/MissingItems.h"
#include "game/economy/spending/UIWindowResourcesBuy.h"
#include "game/interface/UIManager.h"
#include "game/interface/controls/buttons/UISpeedupButton.h"
#include "game/interface/display/UIHelper.h"
#include "game/interface/flights/FlyAnimationsManager.h"
#include "game/orders/trucks/SalesTruckManager.h"
#include "game/orders/trucks/window/FlipClock.h"
#include "game/orders/trucks/window/SalesBoxes.h"
#include "game/orders/trucks/window/UISalesItemContext.h"
#include "game/orders/trucks/window/UITruckVideoAdButton.h"
#include "game/orders/trucks/window/UIWindowSalesLoad.h"
#include "game/store/videos/AdManager.h"

namespace game {
namespace {

/// Lets the last box settle before the truck moves.
constexpr float PauseBeforeClip = 0.4f;
constexpr float BoxDelay = 0.1f;
constexpr float ButtonGrowSeconds = 0.3f;
constexpr float VideoRefreshSeconds = 5;
constexpr float TimerBoostSeconds = 0.5f, SpeedEffectSeconds = 1.5f;

/// Stands a box on the floor of the hold, or on the others: the last ones are at the bottom, and many are smaller.
void Stack(Node* box, int index, int count) {
    constexpr float Gap = 6;
    const int columns = count > 4 ? 3 : 2;
    const int below = std::min(count, columns), above = count - below;
    const bool isAbove = index < above;
    const float column = isAbove ? index - (above - 1) / 2.0f : index - above - (below - 1) / 2.0f;

    RectFrame& frame = RectFrame::Of(box);
    const float scale = std::min(1.0f, RectFrame::Of(box->Parent()).Width() / (columns * (frame.Width() + Gap)));
    box->SetLocalScale(Vec3(scale));
    frame.SetAnchoredPosition(scale * Vec2(column * (frame.Width() + Gap), isAbove ? frame.Height() : 0));
}

}  // namespace

COMPONENT(UISalesTruckLane)

void UISalesTruckLane::Initialize() {
    UIComponentBase::Initialize();
    _speedupButton->OnClick.Add(this, &UISalesTruckLane::HandleSpeedupClick);
    _buyButton->OnClick.Add(this, &UISalesTruckLane::OfferTruck);
    _lockedPanelButton->OnClick.Add(this, [this] { _truckAnimator->Play("Lock_shake"); });
    _adButton->OnClick.Add(this, &UISalesTruckLane::HandleVideoAdClick);
    _truckAnimator->OnEvent.Add(this, &UISalesTruckLane::HandleClipEvent);
}

void UISalesTruckLane::Disabled() {
    UIComponentBase::Disabled();
    _view.Reset();
}

void UISalesTruckLane::SetContent(int index, UIWindowSalesLoad* parent) {
    _truckIndex = index;
    _parent = parent;
    UpdateVisual();
}

const SalesTruckState& UISalesTruckLane::Truck() const {
    return SalesTruckManager::instance->Truck(_truckIndex);
}

UISpeedupButton* UISalesTruckLane::SpeedupButton() const {
    return _speedupButton;
}

UITruckVideoAdButton* UISalesTruckLane::AdButton() const {
    return _adButton;
}

SalesBoxIcon* UISalesTruckLane::GetSaleBox(int index) const {
    return ElementAt(_saleBoxes, index);
}

SalesBoxReward* UISalesTruckLane::GetRewardBox(int index) const {
    return ElementAt(_rewardBoxes, index);
}

SalesBoxIcon* UISalesTruckLane::GetAvailableBox() const {
    const SalesTruckState& truck = Truck();
    for (int index = 0; index < truck.CurrentBoxCount(); ++index) {
        if (truck.Status == (truck.IsBoxEmpty(index) ? SalesStatus::Waiting : SalesStatus::Arrived))
            return GetSaleBox(index);
    }
    return nullptr;
}

// The four views

void UISalesTruckLane::UpdateVisual() {
    BeginChange();
    _isLocked = false;
    const SalesStatus status = Truck().Status;
    _buyPanel->SetActive(status == SalesStatus::Locked);
    _truckPanel->SetActive(status == SalesStatus::Waiting || status == SalesStatus::Arrived);
    _shuttersAnimator->Play(status == SalesStatus::OnRoad ? "shutters_closed" : "shutters_opened");
    switch (status) {
        case SalesStatus::Locked: UpdateBuyPanel(); return _truckAnimator->Play("Away");
        case SalesStatus::Waiting: UpdateBoxes(); return _truckAnimator->Play("Waiting");
        case SalesStatus::OnRoad: UpdateOnWayPanel(); return _truckAnimator->Play("Away");
        case SalesStatus::Arrived: UpdateBoxes(); return _truckAnimator->Play("RewardReady");
    }
}

void UISalesTruckLane::UpdateBuyPanel() {
    const cfg::TruckSettings& settings = DB::SalesConfiguration().TruckSettings.at(_truckIndex);
    const bool isForSale = LevelManager::IsUnlocked(settings.RequiredLevel);
    _levelLock->GetNode()->SetActive(!isForSale);
    _levelLock->SetParameters({std::to_string(settings.RequiredLevel)});

    const auto price = GameDataItemWrapper::Of(SalesTruckManager::instance->UnlockCost(_truckIndex));
    _buyButton->SetVisibility(isForSale);
    _buyButton->SetIcon(price.IconPath);
    _buyButton->SetText(GroupDigits(price.Count));
}

void UISalesTruckLane::OfferTruck() {
    const Ref popup = UIManager::instance->ActivatePopup<UIWindowResourcesBuy>();
    if (!popup)
        return;
    popup->SetContent({GameDataItemWrapper::Of(DB::SalesConfiguration().TruckSettings.at(_truckIndex))},
                      ResourceType::Truck, PrevWindow::SalesTruck,
                      ItemPileState::Create(SalesTruckManager::UnlockCost(_truckIndex)));
    popup->TryBuy = [truck = _truckIndex] {
        return SalesTruckManager::instance->TryUnlock(truck, false) != OrderResult::CannotPay;
    };
}

void UISalesTruckLane::UpdateBoxes() {
    const SalesTruckState& truck = Truck();
    const int count = truck.CurrentBoxCount();
    const bool hasRewards = truck.Status == SalesStatus::Arrived;
    _boxesParent->SetActive(!hasRewards);
    _rewardsParent->SetActive(hasRewards);
    for (int index = 0; index < SalesTruckState::MaxBoxCount; ++index) {
        SalesBoxIcon& box = *_saleBoxes.at(index);
        SalesBoxReward& reward = *_rewardBoxes.at(index);
        box.SetVisibility(index < count);
        reward.SetVisibility(index < count);
        if (index >= count)
            continue;

        // Both are stacked, so that a hand that points at a box finds the reward there.
        Stack(box.GetNode(), index, count);
        Stack(reward.GetNode(), index, count);
        if (hasRewards) {
            reward.SetContent(this, index, *truck.GetRewardPile(index));
            reward.ToggleReward(!truck.IsBoxEmpty(index), false);
        } else {
            box.SetContent(index, this, *truck.GetRequestPile(index), truck.GetRequestExp(index).value_or(0));
            truck.IsBoxEmpty(index) ? box.SetEmpty() : box.SetFilled(false);
            box.ToggleBox(true, false);
        }
    }
}

void UISalesTruckLane::UpdateOnWayPanel() {
    _speedupButton->SetEnabled(true);
    _speedupButton->GetNode()->SetLocalScale(Vec3(1));
    EventAggregator::instance->OnSecondTick.Add(_view.Get(), [this] { UpdateClock(); });
    TimeManager::instance->RepeatCall(_view.Get(), VideoRefreshSeconds, [this] { RefreshVideoAd(); });
    UpdateClock();
    RefreshVideoAd();
}

void UISalesTruckLane::UpdateClock() {
    if (!_isTimerBoost)
        _clock->SetTime(Truck().TimeLeft());
    UpdateSpeedUpPrice();
}

void UISalesTruckLane::UpdateSpeedUpPrice() {
    _speedupButton->SetPrice(SpeedupManager::GetPriceVisual(Truck().TimeLeft()));
}

// Loading and unloading

bool UISalesTruckLane::TakePress(SalesStatus status) const {
    if (Truck().Status != status)
        return false;
    SoundEngine::PlaySound("truck_box");
    return !_isLocked;
}

void UISalesTruckLane::HandleBoxClicked(int index) {
    _nextBox.Cancel();
    if (!TakePress(SalesStatus::Waiting) || !Truck().IsBoxEmpty(index))
        return;
    const auto load = [this, index] {
        _parent->ItemContext().Hide();
        LoadBox(index);
    };
    _parent->ItemContext().Show(*_saleBoxes[index], {this, load});
}

void UISalesTruckLane::LoadBox(int index) {
    const Vec3 place = _saleBoxes[index]->IconTransform()->Position();
    const OrderReward pay = SalesTruckManager::instance->TryFillBox(_truckIndex, index);
    if (pay.Result == OrderResult::MissingItems) {
        return OfferMissing(std::vector{*Truck().GetRequestPile(index)},
                            {.Type = ResourceType::ProductionResources,
                             .From = PrevWindow::SalesTruck,
                             .Retry = {this, [this, index] { LoadBox(index); }}});
    }
    if (pay.Piles.empty())
        return;
    RewardManager::ShowAnimatedResources(RewardObject(pay.Piles), {.From = place});
    SoundEngine::PlaySound("puddle_drop");
}

void UISalesTruckLane::HandleBoxFilled(int index) {
    _saleBoxes.at(index)->SetFilled(true);
    SoundEngine::PlaySound("roller_paint");
    _nextBox.Cancel();
    _nextBox = TimeManager::instance->DelayedCall(_view.Get(), 0, [this] {
        if (const int next = SalesTruckManager::instance->GetNextBox(_truckIndex); next >= 0) {
            HandleBoxClicked(next);
            UIManager::instance->ExpectNoSecondTap();
        }
    });
}

void UISalesTruckLane::HandleRewardClicked(int index) {
    if (Truck().IsBoxEmpty(index) || !TakePress(SalesStatus::Arrived))
        return;
    SalesBoxReward& box = *_rewardBoxes[index];
    const Vec3 place = box.IconTransform()->Position();
    const OrderReward reward = SalesTruckManager::instance->TryEmptyBox(_truckIndex, index);
    if (reward.Result == OrderResult::StorageFull)
        return UIHelper::ShowNotEnoughStorageUI();
    if (reward)
        box.ToggleReward(false, true);
    for (const ItemPileState& pile : reward.Piles)
        FlyAnimationsManager::instance->RunAddAnyItemAnimation(*pile.Item(), place, true);
}

// From one view to the next

void UISalesTruckLane::BeginChange() {
    _view = Make<Object>();
    _isLocked = true;
    _isTimerBoost = false;
    ShowSpeedEffects(false);
}

void UISalesTruckLane::HandleTruckUnlocked() {
    BeginChange();
    _buyButton->SetEnabled(false);
    _truckPanel->SetActive(true);
    UpdateBoxes();
    _truckAnimator->Play("Buy");
}

void UISalesTruckLane::Timeline_RemoveSilhouette() {
    _buyPanel->SetActive(false);
}

void UISalesTruckLane::SendToTown() {
    BeginChange();
    TimeManager::instance->DelayedCall(_view.Get(), PauseBeforeClip, [this] { _truckAnimator->Play("DriveOut"); });
}

void UISalesTruckLane::Timeline_TruckDeparted() {
    UpdateOnWayPanel();
    _truckPanel->SetActive(false);
    Timeline_ToggleShutters(1);
}

void UISalesTruckLane::HandleTruckArrived(TruckArrivedType type) {
    BeginChange();
    _hasShownAdButton = false;
    _clock->SetTime(0);
    _truckPanel->SetActive(true);
    UpdateBoxes();
    const bool isHurried = type != TruckArrivedType::Free;
    _truckAnimator->Play(isHurried ? "ArriveSpeedup" : "Arrive");
    if (isHurried)
        ShuttersSpeedupOpen();
}

void UISalesTruckLane::ShuttersSpeedupOpen() {
    _shuttersAnimator->Play("shutters_speedup");
}

void UISalesTruckLane::HandleClipEvent(const std::string& event) {
    const int number = std::stoi(event.substr(event.find(' ') + 1));
    if (event.starts_with("ToggleShutters"))
        Timeline_ToggleShutters(number);
    else if (event.starts_with("DropReward"))
        Timeline_DropReward(number);
}

void UISalesTruckLane::Timeline_ToggleShutters(int isOn) {
    // A truck that is back before it was out of sight finds them still open.
    if (isOn == 1)
        _shuttersAnimator->Play("shutters_close");
    else if (_shuttersAnimator->CurrentState().starts_with("shutters_close"))
        _shuttersAnimator->Play("shutters_open");
}

void UISalesTruckLane::Timeline_DropReward(int index) {
    if (!Truck().IsBoxEmpty(index))
        _rewardBoxes[index]->ToggleReward(true, true);
}

void UISalesTruckLane::HandleRewardCollected() {
    BeginChange();
    TimeManager::instance->DelayedCall(_view.Get(), PauseBeforeClip, [this] { _truckAnimator->Play("LoadReward"); });
}

/// The new boxes stay out of sight until they drop in.
void UISalesTruckLane::Timeline_TruckCollectedReward() {
    UpdateBoxes();
    for (SalesBoxIcon* box : _saleBoxes)
        box->ToggleBox(false, false);
}

void UISalesTruckLane::Timeline_RefreshFinished() {
    _isLocked = false;
    const int count = Truck().CurrentBoxCount();
    for (int index = 0; index < count; ++index) {
        TimeManager::instance->DelayedCall(_view.Get(), static_cast<float>(count - index) * BoxDelay,
                                           [this, index] { _saleBoxes[index]->ToggleBox(true, true); });
    }
}

// Shortening a trip

void UISalesTruckLane::HandleSpeedupClick() {
    const auto pay = [this] {
        if (SalesTruckManager::instance->TrySpeedup(_truckIndex) == OrderResult::CannotPay)
            UIHelper::ShowNotEnoughIngredientsUI();
    };
    SpeedupManager::instance->ShowSpeedupConfirm([this] { return Truck().TimeLeft(); }, {this, pay});
}

void UISalesTruckLane::UpdateVideoAdButton() {
    const SalesTruckManager& trucks = *SalesTruckManager::instance;
    const bool isReady = AdManager::instance->IsRewardedAdAvailable();
    const bool isAvailable = isReady && trucks.CanStartVideoAd(_truckIndex, false);
    if (isAvailable && !_adButton->IsVisible()) {
        _hasShownAdButton = true;
        _adButton->SetVisibility(true);
        _adButton->GetNode()->SetLocalScale(Vec3(0));
        TweenScale(this, _adButton->GetNode(), 1, ButtonGrowSeconds);
    } else if (!isAvailable && (isReady || !_hasShownAdButton)) {
        // A button that the player has seen stays, in grey, for as long as the next video loads.
        _adButton->SetVisibility(false);
    }
    _adButton->SetVisualEnabled(isAvailable);
    _adButton->SetTimeSkipText(trucks.GetVideoAdSkipTimeSeconds(_truckIndex));
}

void UISalesTruckLane::RefreshVideoAd() {
    if (!_isTimerBoost)
        UpdateVideoAdButton();
}

void UISalesTruckLane::HandleVideoAdClick() {
    if (_isTimerBoost)
        return;
    UpdateVideoAdButton();
    if (!AdManager::instance->IsRewardedAdAvailable())
        return UIHelper::ShowBubbleInfoUi(Input::PointerPosition(), "Menu_NoConnection");
    SalesTruckManager::instance->HandleVideoAdClick(_truckIndex);
    _hasShownAdButton = false;
}

void UISalesTruckLane::ReduceWaitingTimer() {
    _isTimerBoost = true;
    _speedupButton->SetEnabled(false);
    _speedupButton->GetNode()->SetLocalScale(Vec3(0));
    UpdateVideoAdButton();
    _clock->SetTime(Truck().TimeLeft());
    _clock->UpdateView();
    UpdateSpeedUpPrice();
    ShowSpeedEffects(true);
    TimeManager::instance->DelayedCall(_view.Get(), TimerBoostSeconds, [this] { _isTimerBoost = false; });
    TimeManager::instance->DelayedCall(_view.Get(), SpeedEffectSeconds, [this] { EndTimerBoost(); });
}

void UISalesTruckLane::EndTimerBoost() {
    ShowSpeedEffects(false);
    _speedupButton->SetEnabled(true);
    TweenScale(this, _speedupButton->GetNode(), 1, ButtonGrowSeconds);
    UpdateVideoAdButton();
    _clock->UpdateView();
}

/// Each effect plays from its start as it becomes active.
void UISalesTruckLane::ShowSpeedEffects(bool isOn) {
    for (Node* effect : _speedEffects) {
        effect->SetActive(false);
        effect->SetActive(isOn);
    }
}

}  // namespace game
