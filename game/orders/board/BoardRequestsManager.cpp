/*
 * Runs the orders through their slots in the player's state: a slot is filled, its order ends, the
 * slot waits and is filled again. `Initialize` tidies the stored slots and must come before
 * `PostInitialize`, which fills them. From then on the half-second tick, level-ups, skipped waits
 * and ended orders lead to `UpdateRequests`, which fills open, empty slots whose timer is done.
 * Orders for goods end in `TryCompleteRequest`, those for a video through `TryWatchVideo`, and
 * both kinds can be cancelled. A slot and its configuration belong together by index.
 */
#include "game/orders/board/BoardRequestsManager.h"

#include <algorithm>

#include "game/configuration/DB.h"
#include "game/configuration/documents/Leaderboards.h"
#include "game/configuration/documents/Orders.h"
#include "game/configuration/documents/Requests.h"
#include "game/core/EventAggregator.h"
#include "game/core/utils/Sequences.h"
#include "game/economy/InventoryManager.h"
#include "game/economy/SpeedupManager.h"
#include "game/economy/rewards/RewardManager.h"
#include "game/farm/SceneManager.h"
#include "game/interface/UIManager.h"
#include "game/orders/OrderBoardView.h"
#include "game/orders/board/OrderGenerator.h"
#include "game/orders/window/UIWindowRequestList.h"
#include "game/player/PlayerState.h"
#include "game/scripting/LuaExtension.h"
#include "game/store/videos/AdManager.h"

namespace game {
namespace {

bool HoldsAd(const RequestSlot& slot) {
    return IsAd(slot.Request.Get());
}

// Orders for a video share the slots, but cannot be delivered, so counting and delivering pass
// them over.
bool AsksForGoods(const RequestSlot& slot) {
    return slot.Request && !HoldsAd(slot);
}

}  // namespace

// Null gives false, so the request of an empty slot can be passed as it is.
bool IsAd(const RequestState* request) {
    return dynamic_cast<const AdRequest*>(request) != nullptr;
}

void BoardRequestsManager::Initialize(PlayerState& state) {
    _state = &state.requestManagerState;
    PruneAdRequests();
    for (const Own<RequestSlot>& slot : _state->RequestSlots) {
        // Nobody could ever deliver an item that is no more.
        if (slot->Request && !std::ranges::all_of(slot->Request->RequestItems, &ItemPileState::Item))
            slot->SetWaiting(0);
        // Asked again, since the step above may have emptied the slot.
        if (slot->Request)
            OrderGenerator::FindRequester(*slot->Request);
    }
    EventAggregator::instance->OnLevelUp.Add(this, &BoardRequestsManager::HandleLevelUp);
    EventAggregator::instance->OnHalfSecondTick.Add(this, &BoardRequestsManager::UpdateRequests);
}

// The slots are filled only here, since their conditions may ask any manager.
void BoardRequestsManager::PostInitialize() {
    ResumeProgress();
    // The order matters: slots must exist before their conditions are tested, and must be open
    // before they can be filled.
    UpdateSlotsCount();
    UpdateSlotsAvailable();
    UpdateRequests();
}

void BoardRequestsManager::HandleLevelUp() {
    // Slots opened by the new level come first, so that they are filled in this same call.
    UpdateSlotsAvailable();
    UpdateRequests();
}

OrderBoardView* BoardRequestsManager::BoardWorldView() {
    const std::vector<OrderBoardView*> boards = SceneManager::instance->GetObjectViewsByType<OrderBoardView>();
    return ElementAt(boards, 0);
}

void BoardRequestsManager::ShowRequestList() {
    UIManager::instance->EnqueueWindow<UIWindowRequestList>(PrevWindow::MainScreen);
}

// The slots

RequestSlot* BoardRequestsManager::GetSlot(int index) const {
    // Null past the last slot, which `GetCompletableRequestsPos` uses to end its loop.
    return ElementAt(_state->RequestSlots, index);
}

const cfg::OrderSlot* BoardRequestsManager::GetSlotConfig(int index) {
    return ElementAt(DB::instance->GameData.GetOrderSlots(), index);
}

const cfg::OrderSlot* BoardRequestsManager::GetSlotConfig(const RequestSlot& slot) const {
    // The slot is found by its address, so it must be one of the state's own and not a copy.
    return GetSlotConfig(FindIndex(_state->RequestSlots, [&](const auto& other) { return other.Get() == &slot; }));
}

void BoardRequestsManager::UpdateSlotsCount() {
    // The list only grows. If the configuration has fewer slots than the state, those left over
    // have no configuration and `UpdateSlotsAvailable` closes them.
    while (_state->RequestSlots.size() < DB::instance->GameData.GetOrderSlots().size())
        _state->RequestSlots.push_back(Make<RequestSlot>());
}

void BoardRequestsManager::UpdateSlotsAvailable() {
    bool hasChanged = false;
    for (const Own<RequestSlot>& slot : _state->RequestSlots) {
        const cfg::OrderSlot* config = GetSlotConfig(*slot);
        const bool isOpen = config && LuaExtension::IsTrue(config->UnlockCondition);
        // The new value is stored for each slot, even after a change has been found. A slot that
        // closes keeps its order.
        hasChanged |= std::exchange(slot->Available, isOpen) != isOpen;
    }
    if (hasChanged)
        EventAggregator::instance->HandleAvailableRequestSlotChange();
}

void BoardRequestsManager::UpdateRequests() {
    for (const Own<RequestSlot>& slot : _state->RequestSlots) {
        if (slot->Available && !slot->Request && slot->timerUntilNext.IsDone())
            TryFillSlot(*slot);
    }
}

void BoardRequestsManager::TryFillSlot(RequestSlot& slot) {
    const cfg::OrderSlot* config = GetSlotConfig(slot);
    // If no order fits, the slot stays empty and the next tick tries again.
    if (Own<RequestState> request = config ? GetNew(*config) : nullptr) {
        // Counted before the event goes out, so that listeners find the new number.
        ++_state->CreatedRequestCount;
        SetRequestToSlot(slot, std::move(request));
    }
}

void BoardRequestsManager::SetRequestToSlot(RequestSlot& slot, Own<RequestState> request) {
    slot.Request = std::move(request);
    // `HandleBoardShown` may still withdraw an order that has not been shown.
    slot.HasShownRequest = false;
    EventAggregator::instance->HandleNewBoardRequest(&slot);
}

OrderResult BoardRequestsManager::TrySkipWait(RequestSlot& slot) {
    TimerState& wait = slot.timerUntilNext;
    // Tested before paying, so that nothing is charged when there is no wait.
    if (wait.IsDone())
        return OrderResult::NotWaiting;
    if (!SpeedupManager::TrySpeedUp(wait.Remaining(), "", SpeedUpTypes::BoardOrder))
        return OrderResult::CannotPay;
    wait.ForceComplete();
    // Fills the slot now instead of at the next tick.
    UpdateRequests();
    return OrderResult::Done;
}

Own<RequestState> BoardRequestsManager::GetNew(const cfg::OrderSlot& slot) {
    std::vector<const cfg::Order*> candidates;
    for (const cfg::Order& order : DB::instance->GameData.GetOrders()) {
        // The order must name this slot and be below its limit; one for a video also needs the
        // board to have no other. The script condition comes last and runs only for orders that
        // passed the rest.
        if (std::ranges::count(order.Slots, &slot, &cfg::AnyReference::Target) > 0 && !IsOrderLimitReached(order) &&
            (order.ContentType != cfg::OrderContentType::Ad ||
             (!RequestHasAd() && AdManager::instance->CanCreateAdRequest())) &&
            LuaExtension::IsTrue(order.Condition))
            candidates.push_back(&order);
    }
    const cfg::Order* order = OrderGenerator::GetRandomOrder(candidates);
    Own<RequestState> request = order ? OrderGenerator::Create(*order, *_state) : nullptr;
    // Orders for a video do not use up a generation limit.
    if (request && order->ContentType != cfg::OrderContentType::Ad)
        RecordOrderGenerated(*order);
    return request;
}

bool BoardRequestsManager::IsOrderLimitReached(const cfg::Order& order) const {
    const auto uses = _state->GeneratedOrders.find(order.Id);
    // A limit of 0 means no limit. With a limit of 3, an order can still come after two uses, but
    // not after three.
    return order.GenerationLimit > 0 && uses != _state->GeneratedOrders.end() && uses->second >= order.GenerationLimit;
}

void BoardRequestsManager::RecordOrderGenerated(const cfg::Order& order) {
    // Orders without a limit are not recorded, so a limit that is set later starts counting from
    // zero.
    if (order.GenerationLimit > 0)
        ++_state->GeneratedOrders[order.Id];
}

// The orders

int BoardRequestsManager::CreatedRequests() const {
    return _state->CreatedRequestCount;
}

int BoardRequestsManager::CompletedRequests() const {
    return _state->CompletedRequestCount;
}

bool BoardRequestsManager::HasRequest(std::string_view requestId) const {
    return std::ranges::any_of(_state->RequestSlots,
                               [&](const auto& slot) { return slot->Request && slot->Request->OrderId == requestId; });
}

bool BoardRequestsManager::CanCompleteRequest(const RequestState& request) {
    return InventoryManager::instance->CanTake(request.RequestItems);
}

int BoardRequestsManager::FullnessRequest(const RequestState& request) {
    int64_t held = 0, asked = 0;
    for (const ItemPileState& pile : request.RequestItems) {
        // A surplus does not count: 9 held of 4 and 0 held of 4 give 4 * 100 / 8 = 50.
        held += std::min(InventoryManager::instance->Count(pile.ItemName), pile.Count);
        asked += pile.Count;
    }
    // The sums are 64 bits wide so that the multiplication has room. The division rounds down, so
    // 199 of 200 gives 99, and 100 means that nothing is lacking.
    return asked > 0 ? static_cast<int>(held * 100 / asked) : 0;
}

bool BoardRequestsManager::HasCompletableRequest() const {
    return GetCompletableRequestsCount() > 0;
}

int BoardRequestsManager::GetAvailableRequestsCount() const {
    const auto isOpenOrder = [](const auto& slot) { return slot->Available && AsksForGoods(*slot); };
    // Before `Initialize` there is no state, and the answer is 0.
    return _state ? static_cast<int>(std::ranges::count_if(_state->RequestSlots, isOpenOrder)) : 0;
}

int BoardRequestsManager::GetCompletableRequestsCount() const {
    return static_cast<int>(GetCompletableRequestsPos().size());
}

std::vector<int> BoardRequestsManager::GetCompletableRequestsPos() const {
    std::vector<int> numbers;
    for (int number = 0; _state && GetSlot(number); ++number) {
        if (const RequestSlot& slot = *GetSlot(number); AsksForGoods(slot) && CanCompleteRequest(*slot.Request))
            numbers.push_back(number);
    }
    return numbers;
}

OrderReward BoardRequestsManager::TryCompleteRequest(RequestSlot& slot) {
    if (!AsksForGoods(slot))
        return {OrderResult::NothingThere};
    RequestState& order = *slot.Request;
    // This both tests and pays. If it fails, the order stays in its slot and can be tried again.
    if (!InventoryManager::instance->Take(order.RequestItems))
        return {OrderResult::MissingItems};

    // The rewards are copied, since they are returned after the order has left the slot.
    OrderReward reward{.Piles = order.RewardItems};
    if (const cfg::LeaderboardRequestSettings* grade = RequestHasLeaderboardScore(order))
        reward.Score = {{InventoryManager::LeaderboardScore().Id, grade->LeaderboardScore}};
    for (const std::vector<ItemPileState>& piles : {reward.Piles, reward.Score})
        RewardManager::instance->AddReward(RewardObject(piles), CurrencySource::Request, order.OrderId);
    // The score stops at the target until the gift is taken: if 5 orders are needed, the fifth
    // makes it ready and a sixth adds nothing.
    if (CurrentProgress() && !RewardReady())
        ++_state->CurrentProgressScore;
    // Must come before the slot is emptied, since `order` refers to the request inside it.
    // Listeners therefore still see the old number of completed orders.
    EventAggregator::instance->HandleRequestCompleted(&order);

    // Counted before the board is filled: the conditions of slots and orders may be waiting for this delivery.
    slot.SetWaiting(0);
    ++_state->CompletedRequestCount;
    // Slots that this delivery opens can then be filled by the next call.
    UpdateSlotsAvailable();
    UpdateRequests();
    return reward;
}

OrderResult BoardRequestsManager::HandleRequestCancelled(RequestSlot& slot, bool byPlayer) {
    if (!slot.Request)
        return OrderResult::NothingThere;
    // `CanDecline` binds the player only; the board can withdraw any order.
    if (byPlayer && !slot.Request->CanDecline)
        return OrderResult::MustStay;

    // Asked before the move below, after which the slot would seem to hold no video.
    const bool isAd = HoldsAd(slot);
    // The order is off the board, but lives until all have heard of its end.
    const Own<RequestState> removed = std::move(slot.Request);
    slot.SetWaiting(removed->DeclineCooldown);
    // This empties the slots that still hold a video. The present one has lost its request
    // already, so the cooldown just set is not overwritten with 0.
    if (isAd)
        RemoveAdRequests(byPlayer);
    EventAggregator::instance->HandleRequestCancel(removed.Get());
    UpdateRequests();
    return OrderResult::Done;
}

// The orders for a video

bool BoardRequestsManager::RequestHasAd() const {
    return std::ranges::any_of(_state->RequestSlots, [](const auto& slot) { return HoldsAd(*slot); });
}

// False for an empty slot and for an order that asks for goods.
bool BoardRequestsManager::LacksItsVideo(const RequestState* request) {
    return IsAd(request) && !AdManager::instance->IsRewardedAdAvailable();
}

OrderResult BoardRequestsManager::TryWatchVideo(RequestSlot& slot) {
    if (!HoldsAd(slot))
        return OrderResult::NothingThere;
    if (LacksItsVideo(slot.Request.Get()))
        return OrderResult::NoVideo;
    // After a video that fails, the order counts as new.
    slot.HasShownRequest = false;
    const auto fillAnew = [this, &slot] {
        // The slot may have changed while the video ran, so it is asked again before its order is
        // dropped.
        if (HoldsAd(slot)) {
            slot.SetWaiting(0);
            UpdateRequests();
        }
    };
    AdManager::instance->ShowRequestBoardAd(slot.Request->RewardItems, {&slot, fillAnew});
    // `Done` tells that the video was requested, not that it was watched; until the callback runs,
    // the order stays.
    return OrderResult::Done;
}

void BoardRequestsManager::HandleBoardShown() {
    for (const Own<RequestSlot>& slot : _state->RequestSlots) {
        if (!slot->Available)
            continue;
        // Only an order not shown before is withdrawn for want of a video. One the player has seen
        // stays, and `TryWatchVideo` then answers `NoVideo`.
        if (!slot->HasShownRequest && LacksItsVideo(slot->Request.Get()))
            HandleRequestCancelled(*slot, false);
        // Empty slots are marked too; `SetRequestToSlot` clears the mark when an order comes.
        slot->HasShownRequest = true;
    }
}

void BoardRequestsManager::RemoveAdRequests(bool byPlayer) {
    AdManager::instance->RequestAdWasDeclined(byPlayer);
    PruneAdRequests();
}

void BoardRequestsManager::PruneAdRequests() {
    for (const Own<RequestSlot>& slot : _state->RequestSlots) {
        // No cooldown here, unlike an order that is declined.
        if (HoldsAd(*slot))
            slot->SetWaiting(0);
    }
}

// The orders' contest

void BoardRequestsManager::ConvertRequestsToLeaderboard() {
    const GameData& documents = DB::instance->GameData;
    std::vector<RequestState*> orders;
    for (const Own<RequestSlot>& slot : _state->RequestSlots) {
        if (!slot->Request || HoldsAd(*slot))  // a video is never delivered, and so could not score
            continue;
        orders.push_back(slot->Request.Get());
        if (std::ssize(orders) >= documents.LeaderboardSettings().MaximumLeaderboardRequests)
            break;
    }
    std::vector<const cfg::LeaderboardRequestSettings*> grades;
    for (const cfg::LeaderboardRequestSettings& grade : documents.List<cfg::LeaderboardRequestSettings>())
        grades.push_back(&grade);

    // Both lists rise, so the order of least value gets the grade with the lowest modifier. Values
    // 50, 20, 90 and modifiers 1, 2 pair 20 with 1 and 50 with 2, and the order worth 90 stays as
    // it was. Equal values keep the order of their slots.
    std::ranges::stable_sort(orders, {}, &RequestState::ActualValue);
    std::ranges::stable_sort(grades, {}, &cfg::LeaderboardRequestSettings::ExperienceMod);
    for (size_t i = 0; i < std::min(orders.size(), grades.size()); ++i) {
        orders[i]->Type = OrderType::Leaderboard;
        orders[i]->LeaderboardRequestId = grades[i]->Id;
    }
}

const cfg::LeaderboardRequestSettings* BoardRequestsManager::RequestHasLeaderboardScore(const RequestState& request) {
    // The id stays on the order when the contest ends, so the contest itself must be asked too, or
    // late deliveries would still score.
    if (request.LeaderboardRequestId.empty() || !instance->IsContestRunning())
        return nullptr;
    return DB::instance->GameData.FindLeaderboardRequestSettings(request.LeaderboardRequestId);
}

}  // namespace game
