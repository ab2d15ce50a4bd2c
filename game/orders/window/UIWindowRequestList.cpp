#include "game/orders/window/UIWindowRequestList.h"

#include <algorithm>

#include "engine/input/Input.h"
#include "engine/motion/NodeTweens.h"
#include "engine/motion/clips/Animator.h"
#include "engine/scene/ComponentClass.h"
#include "game/camera/FarmCamera.h"
#include "game/configuration/DB.h"
#include "game/configuration/documents/Orders.h"
#include "game/configuration/documents/Presentation.h"
#include "game/core/EventAggregator.h"
#include "game/economy/items/UIItemTooltip.h"
#include "game/economy/items/UITooltipReward.h"
#include "game/economy/rewards/RewardManager.h"
#include "game/economy/rewards/RewardPopups.h"
#include "game/economy/spending/MissingItems.h"
#include "game/interface/UIManager.h"
#include "game/interface/controls/bars/UIProgressBar.h"
#include "game/interface/controls/buttons/UIButton.h"
#include "game/interface/display/UIHelper.h"
#include "game/interface/overlays/WindowsRootController.h"
#include "game/interface/popups/Questions.h"
#include "game/orders/board/BoardRequestsManager.h"
#include "game/orders/window/OrderDetails.h"
#include "game/player/state/OrderStates.h"
#include "game/production/ProductionManager.h"
#include "game/tutorial/TutorialManager.h"

namespace game {
namespace {

void Fly(const std::vector<ItemPileState>& piles, const Node* from) {
    if (!piles.empty())
        RewardManager::ShowAnimatedResources(RewardObject(piles), {.From = from->Position(), .PerItemDelay = 0.1f});
}

}  // namespace

COMPONENT(UIWindowRequestList)

void UIWindowRequestList::Initialize() {
    UIWindowBase::Initialize();
    RowLength = std::max(RowLength, 1);
    _acceptButton->OnClick.Add(this, &UIWindowRequestList::HandleAcceptClick);
    _removeButton->OnClick.Add(this, &UIWindowRequestList::HandleRemoveClicked);
    _tooltipButton->OnClick.Add(this, &UIWindowRequestList::ActivateTooltip);
    _details->OnGoodsPressed.Add(this, &UIWindowRequestList::ShowItemHint);
}

void UIWindowRequestList::Opened() {
    _closed = false;
    if (FarmCamera::Instance)
        _zoomFactor = FarmCamera::Instance->ZoomFactor();

    UpdateListCount();
    UpdateProgress(false);
    UpdateStickersContent(false);
    _rewardTooltip->SetContent(BoardRequestsManager::instance->CurrentProgressRewards(), "");
    _clickBlocker->SetActive(false);
    SelectRequest();
    if (std::exchange(_opensOnContest, false))
        SelectContestOrder();

    EventAggregator& hub = *EventAggregator::instance;
    hub.OnNewBoardRequest.Add(WhileOpen(), [this](RequestSlot* slot) { HandleNewRequest(slot); });
    hub.OnAvailableRequestSlotChange.Add(WhileOpen(), [this] { UpdateListCount(); });
    hub.OnRequestCompleted.Add(WhileOpen(), [this] { UpdateProgress(!TutorialManager::instance->IsTeaching()); });
    BoardRequestsManager::instance->OnContestChange.Add(WhileOpen(), [this] { RefreshCards(false); });
}

/// A video may have come since, or gone.
void UIWindowRequestList::PerSecondUpdate(float /*deltaTime*/) {
    for (UIRequestListItem* card : Stickers) {
        if (IsAd(card->Request()))
            card->UpdateCanAccept();
    }
    _acceptButton->SetVisualEnabled(!BoardRequestsManager::LacksItsVideo(SelectedRequest()));
}

void UIWindowRequestList::Close() {
    _closed = true;
    UIWindowBase::Close();
}

void UIWindowRequestList::RestoreZoom() const {
    constexpr float Seconds = 0.5f;
    FarmCamera::Zoom(_zoomFactor, Seconds, Ease::OutQuad);
}

// The cards

void UIWindowRequestList::UpdateListCount() {
    for (int index = 0; RequestSlot* slot = BoardRequestsManager::instance->GetSlot(index); ++index) {
        UIRequestListItem* card = CardOf(slot);
        if (slot->Available && !card)
            AddCard(*slot, index);
        else if (!slot->Available && card)
            RemoveCard(*card);
    }
}

/// The card's place is not left to a grid, since the selected card changes its turn to lie above the others.
void UIWindowRequestList::AddCard(RequestSlot& slot, int index) {
    UIRequestListItem& card = *_cards.Get(true);
    RectFrame& frame = RectFrame::Of(&card);
    frame.SetAnchoredPosition(Vec2(index % RowLength, -(index / RowLength)) * (frame.Size() + _spacing));
    card.GetNode()->SetName(fmt::format("Order {}", index + 1));
    card.SetAngle(index);
    card.SetSlot(&slot);
    card.UpdateContent();
    card.OnItemClick.Add(this, [this](UIRequestListItem* tapped) {
        if (tapped != CurrentlySelected)
            Select(tapped);
    });
    Stickers.emplace_back(&card);
}

void UIWindowRequestList::RemoveCard(UIRequestListItem& card) {
    card.Clear();
    card.OnItemClick.RemoveAll(this);
    std::erase(Stickers, &card);
    _cards.Release(&card);
    if (CurrentlySelected == &card)
        SelectRequest();
}

UIRequestListItem* UIWindowRequestList::CardOf(const RequestSlot* slot) const {
    const auto card = std::ranges::find(Stickers, slot, [](const auto& sticker) { return sticker->Slot(); });
    return card == Stickers.end() ? nullptr : card->Get();
}

void UIWindowRequestList::UpdateStickersContent(bool force) {
    BoardRequestsManager::instance->HandleBoardShown();
    RefreshCards(force);
}

void UIWindowRequestList::RefreshCards(bool force) {
    for (UIRequestListItem* card : Stickers) {
        if (!force && card->Request() && card->Request() == card->CachedRequest())
            card->UpdateCanAccept();
        else
            card->UpdateContent();
    }
    OpenDetails();
}

void UIWindowRequestList::HandleNewRequest(RequestSlot* slot) {
    UIRequestListItem* card = CardOf(slot);
    if (!card)
        return;
    card->UpdateContent();
    if (card == CurrentlySelected)
        OpenDetails();
    else if (!CurrentlySelected)
        SelectRequest();
}

// The selected order

void UIWindowRequestList::SelectRequest(std::string_view id) {
    UIRequestListItem* first = nullptr;
    for (UIRequestListItem* card : Stickers) {
        if (card->IsEnough() && (id.empty() || card->Request()->OrderId == id))
            return Select(card);
        if (card->Request() && !first)
            first = card;
    }
    Select(first);
}

void UIWindowRequestList::ShowContestOrder() {
    if (IsShowing())
        SelectContestOrder();
    else
        _opensOnContest = true;
}

/// One that can be delivered comes first.
void UIWindowRequestList::SelectContestOrder() {
    UIRequestListItem* chosen = nullptr;
    for (UIRequestListItem* card : Stickers) {
        const bool scores = card->Request() && BoardRequestsManager::RequestHasLeaderboardScore(*card->Request());
        if (scores && (!chosen || (card->IsEnough() && !chosen->IsEnough())))
            chosen = card;
    }
    if (chosen)
        Select(chosen);
}

void UIWindowRequestList::Select(UIRequestListItem* card) {
    if (CurrentlySelected)
        CurrentlySelected->SetSelected(false);
    CurrentlySelected = card;
    OpenDetails();
    if (card)
        card->SetSelected(true);
}

void UIWindowRequestList::OpenDetails() {
    const RequestState* order = SelectedRequest();
    _details->Show(order != nullptr);
    _noneSelected->SetActive(!order);
    if (!order)
        return;
    _details->SetContent(*order);
    _removeButton->SetEnabled(order->CanDecline);
    _acceptButton->SetTerm(IsAd(order) ? "Orders_watch" : "Orders_deliver");
    _acceptButton->SetIcon(IsAd(order) ? _watchIcon : _deliverIcon);
    _acceptButton->SetVisualEnabled(!BoardRequestsManager::LacksItsVideo(order));
}

void UIWindowRequestList::ShowItemHint(UIResourceItem* view) {
    _itemTooltip->Show(view, true);
}

void UIWindowRequestList::FindProduction(const ItemPileState& goods) {
    ProductionManager::Find(goods.ItemName);
}

void UIWindowRequestList::HandleAcceptClick() {
    const RequestState* order = SelectedRequest();
    if (!order || _closed || UIManager::instance->WindowsRoot->IsOpenTransition())
        return;
    RequestSlot& slot = *CurrentlySelected->Slot();
    if (IsAd(order))
        WatchVideo(slot);
    else
        Deliver(slot);
}

void UIWindowRequestList::Deliver(RequestSlot& slot) {
    const OrderReward reward = BoardRequestsManager::instance->TryCompleteRequest(slot);
    if (reward.Result == OrderResult::MissingItems)
        return OfferGoods(slot);
    if (!reward)
        return;
    Fly(reward.Piles, _acceptButton->GetNode());
    Fly(reward.Score, _leaderboardFlightStart);
    // The next order is in the slot already, and a second tap must not take it. It doesn't count as shown: the window
    // closes before the player could look at it.
    _closed = true;
    RefreshCards(false);
    if (TutorialManager::instance->IsTeaching())
        Close();
}

void UIWindowRequestList::OfferGoods(RequestSlot& slot) {
    // The order is the owner of the retry: what was bought for it goes to no other.
    const auto retry = [window = Ref(this), &slot] {
        if (window && !window->_closed)
            window->Deliver(slot);
    };
    OfferMissing(slot.Request->RequestItems, {.Type = ResourceType::ProductionResources,
                                              .From = PrevWindow::OrderBoard,
                                              .Parent = this,
                                              .Retry = {slot.Request.Get(), retry}});
}

void UIWindowRequestList::WatchVideo(RequestSlot& slot) {
    if (BoardRequestsManager::instance->TryWatchVideo(slot) == OrderResult::Done)
        return Close();
    UIHelper::ShowBubbleInfoUi(Input::PointerPosition(), "Menu_NoConnection");
    CurrentlySelected->UpdateContent();
    OpenDetails();
}

void UIWindowRequestList::HandleRemoveClicked() {
    if (!SelectedRequest() || _closed)
        return;
    // The button stands beside the one that delivers.
    RequestSlot& slot = *CurrentlySelected->Slot();
    if (CurrentlySelected->IsEnough() && !IsAd(SelectedRequest()))
        AskBeforeRemoving(slot);
    else
        Remove(slot);
}

void UIWindowRequestList::AskBeforeRemoving(RequestSlot& slot) {
    const Ref question = UIManager::instance->ActivatePopup<UIPopupWaringConfirm>(this);
    if (!question)
        return;
    const auto remove = [this, question, &slot, order = Ref(slot.Request.Get())] {
        question->Close();
        if (order && !_closed)
            Remove(slot);
    };
    question->SetContent("Orders_remove_title", "Orders_remove_text", "Orders_remove", "Orders_keep", {this, remove},
                         {question, [question] { question->Close(); }});
}

void UIWindowRequestList::Remove(RequestSlot& slot) {
    if (BoardRequestsManager::instance->HandleRequestCancelled(slot, true) != OrderResult::Done)
        return;
    UpdateStickersContent(false);
    SelectRequest();
    UIManager::instance->ExpectNoSecondTap();
}

// The gift

void UIWindowRequestList::UpdateProgress(bool animated) {
    constexpr float BarSeconds = 0.7f;
    const BoardRequestsManager& board = *BoardRequestsManager::instance;
    const bool isFull = board.RewardReady();
    _rewardAnimator->SetBool("RewardReady", isFull);

    StopTweens(_shine);
    if (isFull)
        _shine->SetActive(true);
    const RunningTween growth =
        TweenScale(this, _shine, isFull ? 1 : 0, DB::UiSettings().ButtonScaleTime).OnComplete([this, isFull] {
            _shine->SetActive(isFull);
        });
    if (!animated)
        growth.Finish();

    const int target = board.CurrentProgress() ? board.CurrentProgress()->OrdersCount : 0;
    ProgressChange change{.KillPrevious = true};
    if (animated) {
        change.Time = BarSeconds;
        // The parcel is worth watching, but a gift that the player doesn't see is never taken.
        change.OnDone = {WhileOpen(), [this, isFull] {
                             if (isFull)
                                 _closed = false;
                             else
                                 Close();
                         }};
    }
    _progressBar->SetProgress(static_cast<float>(board.CurrentProgressScore()), static_cast<float>(target), change);
}

void UIWindowRequestList::ActivateTooltip() {
    constexpr float SecondsBeforeBox = 0.2f;
    if (BoardRequestsManager::instance->RewardReady()) {
        const RewardObject gift(BoardRequestsManager::instance->GiveProgressReward());
        if (gift.HasItems())
            DelayedCall(this, SecondsBeforeBox, [gift] { UILootBoxReward::Unpack(gift); });
        Close();
        _clickBlocker->SetActive(true);
    }
    _rewardTooltip->Show(_tooltipButton);
}

}  // namespace game
