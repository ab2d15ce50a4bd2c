#include "game/store/bank/SubscriptionElement.h"

#include "engine/scene/ComponentClass.h"
#include "game/configuration/AssetPaths.h"
#include "game/configuration/GameDataExtensions.h"
#include "game/configuration/documents/Store.h"
#include "game/core/EventAggregator.h"
#include "game/core/texts/GroupDigits.h"
#include "game/core/time/TimeManager.h"
#include "game/economy/rewards/RewardManager.h"
#include "game/interface/UIManager.h"
#include "game/store/BillingManager.h"
#include "game/store/SubscriptionManager.h"

namespace game {
namespace {

const SubscriptionState& StateOf(const cfg::Subscriptions& item) {
    return *SubscriptionManager::instance->GetItemState(item.Id);
}

void Subscribe(const cfg::Subscriptions& item) {
    BillingManager::instance->BuyProduct(GetStoreId(item), PurchaseSource::Subscription);
}

}  // namespace

COMPONENT(SubscriptionElement)
COMPONENT(SubscriptionTooltip)

void SubscriptionElement::SetContent(const cfg::Subscriptions& item) {
    _item = &item;
    GetNode()->SetName(item.Id);
    _caption->SetTerm(item.Name);
    _icon->SetPicture(GetIconPath(item));
    _buyButton->SetText(BillingManager::instance->GetPriceString(GetStoreId(item)));

    _buyButton->OnClick.Add(this, [&item] { Subscribe(item); });
    _getRewardButton->OnClick.Add(this, [this] {
        const RewardObject reward(SubscriptionManager::instance->CollectReward(*_item));
        if (reward.HasItems())
            RewardManager::ShowAnimatedResources(reward, {.From = GetNode()->Position(), .PerItemDelay = 0.1f});
    });
    _tooltipButton->OnClick.Add(this, [&item] {
        if (const Ref tooltip = UIManager::instance->ActivatePopup<SubscriptionTooltip>())
            tooltip->SetContent(item);
    });
    EventAggregator::instance->OnSubscriptionStatusChanged.Add(this, &SubscriptionElement::UpdateView);
    TimeManager::instance->RepeatCall(this, 0.1f, [this] { UpdateView(); });
    UpdateView();
}

void SubscriptionElement::UpdateView() {
    const SubscriptionState& state = StateOf(*_item);
    _canBuyView->SetActive(state.CanBuy());
    _activeView->SetActive(!state.CanBuy());
    _canCollectView->SetActive(state.CanCollect());
    _waitingView->SetActive(state.Status == SubscriptionStatus::WaitForNextReward);

    _totalReward->SetText(GroupDigits(SubscriptionManager::GetTotalReward(state)));
    for (Text* amount : _oneReward)
        amount->SetText(GroupDigits(SubscriptionManager::GetOneRewardAmount(state)));
    for (Text* timer : _timers)
        timer->SetText(TimeUtils::GetTimeCaption(state.NextRewardTimer.Remaining()));
    const int count = SubscriptionManager::GetRewardsCount(state);
    const int reached = std::min(count, SubscriptionManager::GetAmountCollectedRewards(state));
    _collected->SetTerm("SubscriptionBonusDescr", {std::to_string(reached), std::to_string(count)});
}

void SubscriptionTooltip::Initialize() {
    UIPopupBase::Initialize();
    _buyButton->OnClick.Add(this, [this] { Subscribe(*_item); });
}

void SubscriptionTooltip::Opened() {
    EventAggregator::instance->OnSubscriptionStatusChanged.Add(WhileOpen(), [this] { UpdateView(); });
}

void SubscriptionTooltip::SetContent(const cfg::Subscriptions& item) {
    _item = &item;
    UpdateView();
}

void SubscriptionTooltip::UpdateView() {
    const SubscriptionState& state = StateOf(*_item);
    _title->SetTerm(_item->Name);
    _description->SetTerm(_item->Tooltip->Description, {std::to_string(SubscriptionManager::GetRewardsCount(state))});
    _totalReward->SetText(GroupDigits(SubscriptionManager::GetTotalReward(state)));
    _oneReward->SetText(GroupDigits(SubscriptionManager::GetOneRewardAmount(state)));
    _buyButton->SetText(BillingManager::instance->GetPriceString(GetStoreId(*_item)));
    _buyButton->GetNode()->SetActive(state.CanBuy());
}

}  // namespace game
