#include "game/orders/window/UIRequestListItem.h"

#include "engine/core/Random.h"
#include "engine/motion/NodeTweens.h"
#include "engine/scene/ComponentClass.h"
#include "engine/ui/paint/Image.h"
#include "game/configuration/AssetPaths.h"
#include "game/configuration/DB.h"
#include "game/configuration/documents/Leaderboards.h"
#include "game/configuration/documents/Workers.h"
#include "game/core/EventAggregator.h"
#include "game/core/SoundEngine.h"
#include "game/core/texts/GroupDigits.h"
#include "game/core/time/TimeUtils.h"
#include "game/economy/SpeedupManager.h"
#include "game/interface/Fades.h"
#include "game/interface/ShowCopies.h"
#include "game/interface/UIManager.h"
#include "game/interface/controls/Sprites.h"
#include "game/interface/controls/bars/ProgressBar.h"
#include "game/interface/controls/buttons/UISpeedupButton.h"
#include "game/orders/board/BoardRequestsManager.h"
#include "game/orders/window/RequestItems.h"
#include "game/player/state/OrderStates.h"
#include "game/store/videos/AdManager.h"

namespace game {

COMPONENT(UIRequestListItem)

void UIRequestListItem::Initialize() {
    UIComponentBase::Initialize();
    _speedupButton->OnClick.Add(this, &UIRequestListItem::HandleSpeedupClick);
}

void UIRequestListItem::Enabled() {
    UIComponentBase::Enabled();
    _ticking = EventAggregator::instance->OnHalfSecondTick.Add(this, &UIRequestListItem::UpdateTimer);
    _following = EventAggregator::instance->OnInventoryItemsChanged.Add(this, &UIRequestListItem::UpdateCanAccept);
}

void UIRequestListItem::Disabled() {
    UIComponentBase::Disabled();
    _ticking.Remove();
    _following.Remove();
}

void UIRequestListItem::PointerClicked() {
    SoundEngine::PlaySound("request_select");
    OnItemClick.Raise(this);
}

RequestSlot* UIRequestListItem::Slot() const {
    return _slot;
}

const RequestState* UIRequestListItem::Request() const {
    return _slot ? _slot->Request.Get() : nullptr;
}

const RequestState* UIRequestListItem::CachedRequest() const {
    return _cachedRequest;
}

void UIRequestListItem::SetSlot(RequestSlot* slot) {
    _slot = slot;
    _cachedRequest = nullptr;
}

bool UIRequestListItem::IsEnough() const {
    return Request() && BoardRequestsManager::CanCompleteRequest(*Request());
}

void UIRequestListItem::UpdateContent() {
    const RequestState* order = _cachedRequest = Request();
    _orderGroup->SetActive(order != nullptr);
    _shadow->SetActive(order != nullptr);
    _emptyGroup->SetActive(!order && _slot && !_slot->timerUntilNext.IsDone());
    if (!order)
        return UpdateTimer();

    _adGroup->SetActive(IsAd(order));
    _stickersParent->SetActive(!IsAd(order));
    if (!IsAd(order)) {
        _portrait->SetPicture(GetListIconPath(DB::instance->GameData.GetWorker(order->Requester)));
        ShowCopies(*_stickerPrefab, *_stickersParent, InOrderOfShowing(order->RewardItems));
        Appear();
    }
    UpdateCanAccept();
}

void UIRequestListItem::Appear() {
    constexpr float Seconds = 0.3f, FromScale = 2.5f;
    FinishTweens(_scaleNode);
    SetOpacity(_scaleNode, 0);
    _scaleNode->SetLocalScale(Vec3(FromScale));
    Fade(this, _scaleNode, 1, Seconds);
    _scaling.Stop();
    _scaling = TweenScale(this, _scaleNode, RestingScale(), Seconds);
}

void UIRequestListItem::UpdateCanAccept() {
    const RequestState* order = Request();
    if (!order)
        return;
    const bool canAccept = IsAd(order) ? AdManager::instance->IsRewardedAdAvailable() : IsEnough();
    _completionMark->SetActive(canAccept);
    SetShown(_progressBar, !canAccept);
    _progressBar->SetProgress(static_cast<float>(BoardRequestsManager::FullnessRequest(*order)) / 100);
    for (UIRequestItemSticker* sticker : _stickersParent->GetAllBelow<UIRequestItemSticker>(Search::All))
        sticker->SetEnough(canAccept);

    const cfg::LeaderboardRequestSettings* contest = BoardRequestsManager::RequestHasLeaderboardScore(*order);
    _readyPin->SetActive(canAccept && !contest);
    _leaderboardBack->SetActive(contest != nullptr);
    if (contest)
        _leaderboardScore->SetText("+" + GroupDigits(contest->LeaderboardScore));
}

void UIRequestListItem::UpdateTimer() {
    if (!_slot || !_emptyGroup->IsActive())
        return;
    const float seconds = _slot->timerUntilNext.Remaining();
    _emptyGroup->SetActive(seconds > 0);  // nothing may be there to follow
    _timerText->SetText(TimeUtils::GetTimeCaption(seconds, 1));
    _speedupButton->SetPrice(SpeedupManager::GetPriceVisual(seconds));
}

void UIRequestListItem::HandleSpeedupClick() {
    constexpr float ShortestWaitToSkip = 0.5f;
    RequestSlot* slot = _slot;
    if (!slot || slot->timerUntilNext.Remaining() < ShortestWaitToSkip)
        return;
    SpeedupManager::instance->ShowSpeedupConfirm([slot] { return slot->timerUntilNext.Remaining(); },
                                                 {slot, [slot] { BoardRequestsManager::instance->TrySkipWait(*slot); }},
                                                 true, "", true, {}, UIManager::instance->TopWindow());
}

void UIRequestListItem::SetSelected(bool value) {
    constexpr float Seconds = 0.5f;
    _isSelected = value;
    _selectedMark->SetActive(value);
    _scaling.Stop();
    _scaling = TweenScale(this, _scaleNode, RestingScale(), Seconds);
    StopTweens(_shadow);
    TweenLocalPosition(this, _shadow, Vec3(value ? _selectedShadowOffset : Vec2(0), 0), Seconds);
    TweenScale(this, _shadow, value ? _selectedShadowScale : 1, Seconds);
    if (value)
        GetNode()->SetAsLastSibling();
}

void UIRequestListItem::SetAngle(int index) {
    constexpr float Degrees[] = {5, 0, -5, 0, 0, 0, 2, 0, -2};
    _turnNode->SetLocalEuler({0, 0, index < std::ssize(Degrees) ? Degrees[index] : 0});
}

void UIRequestListItem::RandomizeVisual() {
    constexpr float MostDegrees = 3.5f;
    GetNode()->SetLocalEuler({0, Random::Shared().Chance(0.5f) ? 180 : 0, 0});
    _scaleNode->SetLocalEuler({0, 0, Random::Shared().Range(-MostDegrees, MostDegrees)});
}

}  // namespace game
