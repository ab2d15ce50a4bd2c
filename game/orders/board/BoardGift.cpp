// The gift for a run of delivered orders.

#include <cmath>

#include "game/configuration/DB.h"
#include "game/configuration/documents/Orders.h"
#include "game/core/utils/WeightedRollUtils.h"
#include "game/economy/InventoryManager.h"
#include "game/economy/LevelManager.h"
#include "game/economy/rewards/RewardManager.h"
#include "game/orders/board/BoardRequestsManager.h"
#include "game/player/state/OrderStates.h"
#include "game/scripting/LuaExtension.h"

namespace game {
namespace {

/// What one unit costs in gems.
float WorthInGift(const cfg::Item& item) {
    // Coins have a price of their own in the order settings, used in place of their
    // `PurchaseCost`.
    if (&item == &InventoryManager::SoftCurrency())
        return DB::OrderSettings().CoinPurchaseCost;
    // A gem gets 1 on top of its purchase cost, so one with a cost of 0 is still worth 1.
    return static_cast<float>(item.PurchaseCost + (&item == &InventoryManager::HardCurrency() ? 1 : 0));
}

/// Draws one thing after the other, and of each as many as the stage's budget has room for, but at least one.
std::vector<ItemPileState> GenerateProgressRewards(const cfg::OrdersProgress& stage) {
    std::vector<const cfg::OrdersProgressItems*> candidates;
    for (const cfg::OrdersProgressItems& gift : DB::instance->GameData.GetOrdersProgressItems()) {
        // The limit itself is excluded: at a maximum of 20, an item that costs 19 may be drawn and
        // one that costs 20 may not.
        if (gift.Item->PurchaseCost < stage.MaxPurchaseCost && LuaExtension::IsTrue(gift.Condition))
            candidates.push_back(&gift);
    }

    const auto budget = static_cast<float>(stage.MaxPurchaseCost);
    float spent = 0;
    std::vector<ItemPileState> piles;
    while (std::ssize(piles) < stage.MaxUniqueItems) {
        const auto* gift = WeightedRollUtils::WeightedRoll(candidates, &cfg::OrdersProgressItems::Weight);
        // The candidates can run out before `MaxUniqueItems` is reached, and the gift is then
        // smaller.
        if (!gift)
            break;
        // What has been drawn leaves the pool, so a gift does not hold the same entry twice.
        std::erase(candidates, gift);

        const auto worthOf = [unit = WorthInGift(*gift->Item)](int count) { return unit * static_cast<float>(count); };
        int count = 1;
        // With a budget of 20 and a unit worth 6, the count stops at 3, since 4 would cost 24. A
        // second thing worth 6 is still given once, which takes the sum to 24 and ends the draw.
        while (count < gift->MaxCount && spent + worthOf(count + 1) <= budget)
            ++count;
        piles.push_back({gift->Item.Id, count});
        // Rounding up ends the draw when less than one unit of worth is left, as at 19.2 of 20.
        if (std::ceil(spent + worthOf(count)) >= budget)
            break;
        // For the budget of the things that follow, any number of gems counts as one.
        spent += gift->Item.Target == &InventoryManager::HardCurrency() ? 1 : worthOf(count);
    }
    return piles;
}

}  // namespace

// Null when the stored id names no stage, which `ResumeProgress` takes as the sign to begin one.
const cfg::OrdersProgress* BoardRequestsManager::CurrentProgress() const {
    return DB::instance->GameData.FindOrdersProgress(_state->CurrentProgressId);
}

int BoardRequestsManager::CurrentProgressScore() const {
    return _state->CurrentProgressScore;
}

const std::vector<ItemPileState>& BoardRequestsManager::CurrentProgressRewards() const {
    return _state->CurrentProgressRewards;
}

bool BoardRequestsManager::RewardReady() const {
    const cfg::OrdersProgress* stage = CurrentProgress();
    return stage && CurrentProgressScore() >= stage->OrdersCount;
}

std::vector<ItemPileState> BoardRequestsManager::GiveProgressReward() {
    if (!RewardReady())
        return {};
    // The gift is taken out before `SetupProgress` puts the next one in its place.
    std::vector<ItemPileState> gift = std::exchange(_state->CurrentProgressRewards, {});
    RewardManager::instance->AddReward(RewardObject(gift), CurrencySource::RequestProgress);
    SetupProgress();
    // These piles have been handed to `RewardManager` above, so the caller must not add them
    // again.
    return gift;
}

void BoardRequestsManager::ResumeProgress() {
    if (!CurrentProgress())
        SetupProgress();
    else if (_state->CurrentProgressRewards.empty())
        _state->CurrentProgressRewards = GenerateProgressRewards(*CurrentProgress());
}

void BoardRequestsManager::SetupProgress() {
    const cfg::OrdersProgress* highest = nullptr;
    for (const cfg::OrdersProgress& stage : DB::instance->GameData.GetOrdersProgresses()) {
        // Among stages of equal level the first one stays. The choice is made when a run begins,
        // so a level gained during it counts from the next run.
        if (LevelManager::IsUnlocked(stage.Level) && (!highest || stage.Level > highest->Level))
            highest = &stage;
    }
    // With no stage unlocked, the stored progress is left as it is.
    if (!highest)
        return;
    _state->CurrentProgressId = highest->Id;
    _state->CurrentProgressScore = 0;
    // The gift is drawn at the start of the run and stored, so what `CurrentProgressRewards` shows
    // is what will be given.
    _state->CurrentProgressRewards = GenerateProgressRewards(*highest);
}

}  // namespace game
