/*
 * Turns an order pattern into a finished order, taking into account what already hangs on the
 * board. A fixed pattern is copied and one for a video gets rolled rewards, while a generated one
 * is planned, has its goods drawn by weight, and gets their counts from OrderFilling. The survey
 * of the board comes first, since both the plan and the weights depend on it. The board itself is
 * only read; putting the order into a slot is left to the caller.
 */
#include "game/orders/board/OrderGenerator.h"

#include <algorithm>
#include <limits>

#include "game/configuration/DB.h"
#include "game/configuration/GameDataExtensions.h"
#include "game/configuration/documents/Leaderboards.h"
#include "game/configuration/documents/Orders.h"
#include "game/configuration/documents/Requests.h"
#include "game/configuration/documents/Store.h"
#include "game/configuration/documents/Workers.h"
#include "game/core/utils/WeightedRollUtils.h"
#include "game/economy/InventoryManager.h"
#include "game/economy/LevelManager.h"
#include "game/orders/Drops.h"
#include "game/orders/board/BoardRequestsManager.h"
#include "game/orders/board/OrderFilling.h"
#include "game/player/state/OrderStates.h"
#include "game/production/ProductionManager.h"
#include "game/production/models/TimeCounterContext.h"
#include "game/scripting/LuaExtension.h"
#include "game/store/BillingManager.h"

namespace game::OrderGenerator {
namespace {

using WeightedRollUtils::WeightedRoll;

constexpr float AnyTime = std::numeric_limits<float>::max();
/// A good is fit for a time-capped order only if so many of it alone would make the order's worth.
constexpr float TimeCappedMinimumItems = 1, TimeCappedMaximumItems = 20;

/// What the open orders ask for already.
struct BoardSurvey {
    IdMap<int> ItemsOnBoard;
    /// How many units of factory goods are asked for.
    int TotalProduction = 0;
    /// An order asks for nothing but one good from a field or pasture.
    bool SoloFarmPresent = false;
    bool SimplePresent = false;
    int LeaderboardRequests = 0;
};

/// What an order is meant to be, before its goods are drawn.
struct OrderPlan {
    OrderType Type = OrderType::Default;
    float Experience = 0;
    int UniqueCount = 1;
    const cfg::TimeCappedOrders* TimeCap = nullptr;
    const cfg::LeaderboardRequestSettings* Grade = nullptr;
};

// A locked slot keeps its order, but that order counts for nothing here, as the player can't see
// to it now.
BoardSurvey QueryBoard(const RequestManagerState& board) {
    BoardSurvey survey;
    for (const Own<RequestSlot>& slot : board.RequestSlots) {
        if (!slot->Available || !slot->Request)
            continue;
        const RequestState& order = *slot->Request;
        for (const ItemPileState& pile : order.RequestItems) {
            survey.ItemsOnBoard[pile.ItemName] += pile.Count;
            if (ComesFromFactory(pile.ItemName))
                survey.TotalProduction += pile.Count;
            else if (order.RequestItems.size() == 1)
                survey.SoloFarmPresent = true;
        }
        survey.SimplePresent |= order.Type == OrderType::Simple;
        survey.LeaderboardRequests += order.Type == OrderType::Leaderboard;
    }
    return survey;
}

// Planning

bool IsStorageCrowded() {
    // Either share is enough. With 50 places and a SimpleSpaceThreshold of 0.8, the storage is
    // crowded from 41 used places on.
    const InventoryManager& storage = *InventoryManager::instance;
    const auto exceeds = [&](int count, float share) {
        return static_cast<float>(count) > share * static_cast<float>(storage.TotalSpace());
    };
    return exceeds(storage.UsedSpace(), DB::OrderSettings().SimpleSpaceThreshold) ||
           exceeds(ProductionManager::instance->CountItemFromSources({SourceType::Farm, SourceType::Pasture}),
                   DB::OrderSettings().SimpleBasicsThreshold);
}

/// A simple order prefers what lies in the storage, and comes only when that is getting full.
OrderType TypeRoll(bool ignoreSimpleCheck) {
    // With weights of 70 for default, 20 for timed and 10 for simple, a roll up to 70 gives
    // Default and one below 90 TimeCapped. The rest gives Simple in a crowded storage, and Default
    // otherwise. When simple orders are ruled out their part is 0, and a roll at the very top
    // still ends as Default.
    const cfg::OrderSettings& settings = DB::OrderSettings();
    const float usualOrTimed = settings.DefaultOrderWeight + settings.TimedOrderWeight;
    const float simple = ignoreSimpleCheck ? 0 : static_cast<float>(settings.SimpleOrderChance);
    const float roll = Random::Shared().Range(0.0f, usualOrTimed + simple);
    if (roll <= settings.DefaultOrderWeight)
        return OrderType::Default;
    if (roll < usualOrTimed)
        return OrderType::TimeCapped;
    return !ignoreSimpleCheck && IsStorageCrowded() ? OrderType::Simple : OrderType::Default;
}

int RollUniqueCount() {
    const cfg::OrderUniqueItems* row = nullptr;
    // The last unlocked row wins, so the rows have to run from the earliest unlock to the latest.
    // The first row serves even while it is locked, and without any row the order asks for one
    // good.
    for (const cfg::OrderUniqueItems& next : DB::instance->GameData.GetOrderUniqueItems()) {
        if (!row || LevelManager::IsUnlocked(next.Id))
            row = &next;
    }
    const cfg::WeightedNumber* drawn = row ? WeightedRoll(row->NumberOfUniques, &cfg::WeightedNumber::Weight) : nullptr;
    return drawn ? std::max(drawn->Number, 1) : 1;
}

OrderPlan PlanOrder(float expMod, const BoardSurvey& board) {
    const GameData& documents = DB::instance->GameData;
    // The base experience is scaled differently by type. With a base of 200 and an `expMod` of
    // 0.5, a default order aims at 100, a contest order whose grade has an ExperienceMod of 1.5 at
    // 150, and a simple or time-capped one at the full 200.
    OrderPlan plan{.Experience = LevelManager::instance->ExperiencePerOrder()};
    if (BoardRequestsManager::instance->IsContestRunning() &&
        board.LeaderboardRequests < documents.LeaderboardSettings().MaximumLeaderboardRequests)
        plan.Grade = GetRandomItem(documents.List<cfg::LeaderboardRequestSettings>());

    // A contest order takes precedence over the type roll. While an open slot holds a simple
    // order, no second one is rolled.
    plan.Type = plan.Grade ? OrderType::Leaderboard : TypeRoll(board.SimplePresent);
    if (plan.Grade)
        plan.Experience *= plan.Grade->ExperienceMod * expMod;
    else if (plan.Type == OrderType::Default)
        plan.Experience = expMod > 0 ? plan.Experience * expMod : 1;
    plan.UniqueCount = RollUniqueCount();
    if (plan.Type == OrderType::TimeCapped)
        plan.TimeCap = WeightedRoll(documents.List<cfg::TimeCappedOrders>(), &cfg::TimeCappedOrders::Weight);
    return plan;
}

// Choosing the goods

/// The goods that may be asked for. Those worth no experience are left out: no number of them would fill an order.
WeightedItems EligibleGoods() {
    WeightedItems goods;
    for (const cfg::RequestOrderData& good : DB::instance->GameData.GetRequestOrderDatas()) {
        // The check for a value above 0 also protects the later divisions by Value, in FitsTimeCap
        // and in OrderFilling.
        const int value = GetExp(good);
        if (value > 0 && LuaExtension::IsTrue(good.TargetItem->Requirement) &&
            LuaExtension::IsTrue(good.SpecialCondition))
            goods.push_back({.Item = &good, .Value = value});
    }
    return goods;
}

// Judges the good as if it had to fill the order alone. With 100 experience, a good worth 30
// passes the count check and is timed for 3 units, while one worth 4 would take 25 and is refused.
// Without a time cap nothing fits, which makes Generate fall back to a default order.
bool FitsTimeCap(const WeightedItem& good, const OrderPlan& plan) {
    const float units = plan.Experience / static_cast<float>(good.Value);
    if (!plan.TimeCap || units < TimeCappedMinimumItems || units > TimeCappedMaximumItems)
        return false;
    TimeCounterContext stock;
    const float seconds = good.SecondsFor(static_cast<int>(units), &stock);
    return plan.TimeCap->MinTime.count() <= seconds && seconds <= plan.TimeCap->TimeCap.count();
}

/// How likely the good is drawn; 0 if the order cannot ask for it.
float WeightOf(const WeightedItem& good, const OrderPlan& plan, const BoardSurvey& board) {
    const cfg::OrderSettings& settings = DB::OrderSettings();
    const bool isFactoryMade = ComesFromFactory(good.Id());
    // It would take too many of a cheap good to fill an order, unless that is to make room in the storage.
    const bool makesRoom = plan.Type == OrderType::Simple && InventoryManager::instance->Count(good.Id()) > 0;
    // With a MinimumItemValue of 0.05 and an order of 200 experience, goods worth less than 10
    // drop out.
    if (!makesRoom && static_cast<float>(good.Value) < settings.MinimumItemValue * plan.Experience)
        return 0;
    // Keeps a second order for a single farm good off the board while one hangs there.
    if (!isFactoryMade && board.SoloFarmPresent && plan.UniqueCount == 1)
        return 0;
    if (plan.Type == OrderType::TimeCapped && !FitsTimeCap(good, plan))
        return 0;

    float weight = 1;
    if (plan.Type == OrderType::Simple && InventoryManager::instance->Count(good.Id()) == 0)
        weight = isFactoryMade ? settings.SimpleProductionWeightReduction : settings.SimpleBasicWeightReduction;
    // The more units of a good the open orders want, the rarer it is drawn: 4 units asked for
    // leave a quarter of its weight.
    if (const auto asked = board.ItemsOnBoard.find(good.Id()); asked != board.ItemsOnBoard.end())
        weight /= static_cast<float>(std::max(asked->second, 1));
    // Factory goods give way as the board asks for more of them, whichever they are. With a basic
    // reduction of 1, an additional one of 0.1 and 10 units on the board, the weight is halved.
    if (isFactoryMade) {
        weight /= settings.BasicProductionReduction +
                  settings.AdditionalProductionReduction * static_cast<float>(board.TotalProduction);
    }
    return weight;
}

/// Keeps the goods that have a weight. Of two documents for one item, the later takes the place of the earlier.
WeightedItems AssignWeights(const WeightedItems& goods, const OrderPlan& plan, const BoardSurvey& board) {
    WeightedItems pool;
    // Weighs a copy, so that Generate can weigh the same goods again after it has given up a time
    // cap.
    for (WeightedItem good : goods) {
        good.Weight = WeightOf(good, plan, board);
        if (good.Weight <= 0)
            continue;
        if (const auto twin = std::ranges::find(pool, good.Id(), &WeightedItem::Id); twin != pool.end())
            *twin = good;
        else
            pool.push_back(good);
    }
    return pool;
}

/// The drawn good leaves the pool, and what else its building makes becomes less likely.
void ApplyWeightChanges(WeightedItems& pool, const WeightedItem& drawn) {
    std::erase_if(pool, [&](const WeightedItem& good) { return good.Item == drawn.Item; });
    const std::vector<std::string> siblings = ProductionManager::instance->ProductionOnSameBuildingAsItem(drawn.Id());
    for (WeightedItem& good : pool) {
        if (std::ranges::count(siblings, good.Id()) > 0)
            good.Weight *= DB::OrderSettings().SameProductionReduction;
    }
}

// Gives fewer goods than `count` when the pool runs out, and none for an empty pool. The chosen
// goods keep the weight they were drawn with, and FillToExp goes on to use it.
WeightedItems DrawGoods(WeightedItems pool, int count) {
    WeightedItems chosen;
    while (std::ssize(chosen) < count) {
        const WeightedItem* drawn = WeightedRoll(pool, &WeightedItem::Weight);
        if (!drawn)
            break;
        // The good is copied before the pool changes, because `drawn` points into the pool and
        // erasing there would invalidate it.
        chosen.push_back(*drawn);
        ApplyWeightChanges(pool, chosen.back());
    }
    return chosen;
}

// Writing the order

void AskFor(RequestState& order, const cfg::RequestOrderData& good, int count) {
    order.RequestItems.push_back({good.TargetItem.Id, count});
    // The reward is set per unit: 3 units of a good that pays 2 coins bring 6.
    for (const cfg::ItemPile& pay : good.Reward)
        ItemPileUtils::AddRewardToPileList(order.RewardItems, ItemPileState{pay.Item.Id, pay.Count * count});
}

void AddAdditionalReward(RequestState& order, const cfg::Order& pattern) {
    for (const cfg::ItemPile& extra : pattern.AdditionalItems) {
        if (LuaExtension::IsTrue(extra.Item->Requirement))
            ItemPileUtils::AddRewardToPileList(order.RewardItems, extra);
    }
}

// Null only if no good is eligible at all. `maxTime` bears on orders without a time cap; a capped
// one takes its limits from the plan instead.
Own<RequestState> Generate(float expMod, float maxTime, const RequestManagerState& board) {
    const WeightedItems goods = EligibleGoods();
    if (goods.empty())
        return nullptr;
    const BoardSurvey survey = QueryBoard(board);
    OrderPlan plan = PlanOrder(expMod, survey);

    WeightedItems pool = AssignWeights(goods, plan, survey);
    // No good suits the time cap, so the order becomes a default one. The cap has to go along with
    // the type, since the code below chooses the way of filling by `TimeCap`.
    if (pool.empty() && plan.Type == OrderType::TimeCapped) {
        plan.Type = OrderType::Default;
        plan.TimeCap = nullptr;
        pool = AssignWeights(goods, plan, survey);
    }
    WeightedItems chosen = DrawGoods(std::move(pool), plan.UniqueCount);
    // Every good was ruled out by its weight, so any eligible one will do. It comes from the
    // unweighed list and still has the default weight of 1, so FillToExp can grow it.
    if (chosen.empty())
        chosen = {*GetRandomItem(goods)};

    // A simple order asks for no more than the storage holds: with 5 in stock the count stops at
    // 5. A good that is not in stock stays at one unit.
    if (plan.Type == OrderType::Simple) {
        for (WeightedItem& good : chosen)
            good.MostCount = std::max(InventoryManager::instance->Count(good.Id()), 1);
    }

    auto order = Make<RequestState>();
    order->Type = plan.Type;
    // The predicted value is the player's plain experience per order, before the plan's modifiers.
    // ActualValue below is what the goods come to.
    order->PredictedValue = static_cast<int>(LevelManager::instance->ExperiencePerOrder());
    order->LeaderboardRequestId = plan.Grade ? plan.Grade->Id : "";
    if (plan.TimeCap) {
        order->TimeMin = static_cast<float>(plan.TimeCap->MinTime.count());
        order->TimeMax = static_cast<float>(plan.TimeCap->TimeCap.count());
        order->GeneratedTime = FillToExpTimeCapped(chosen, plan.Experience, order->TimeMin, order->TimeMax);
    } else {
        const float timeBudget = DB::OrderSettings().GlobalAverageTimeModifier * maxTime;
        order->GeneratedTime = FillToExp(chosen, plan.Experience, timeBudget);
    }
    order->ActualValue = ValueOf(chosen);
    // FillToExpTimeCapped may have brought a good down to 0, and such a good must not appear in
    // the order.
    for (const WeightedItem& good : chosen) {
        if (good.Count > 0)
            AskFor(*order, *good.Item, good.Count);
    }
    return order;
}

Own<RequestState> GenerateRequest(const cfg::Order& pattern, const RequestManagerState& board) {
    // A negative average time means no limit. The order still stores the number as the pattern has
    // it.
    const float maxTime = pattern.AverageTimeToComplete < 0 ? AnyTime : pattern.AverageTimeToComplete;
    Own<RequestState> order = Generate(pattern.GenerationExpMod, maxTime, board);
    if (order)
        order->AverageTime = pattern.AverageTimeToComplete;
    return order;
}

Own<RequestState> CreateFixed(const cfg::Order& pattern) {
    auto order = Make<RequestState>();
    for (const cfg::RequestOrderPile& pile : pattern.Content)
        AskFor(*order, *pile.OrderItem, pile.Count);
    return order;
}

Own<RequestState> CreateAd() {
    auto order = Make<AdRequest>();
    order->RewardItems = ItemPileState::Create(DB::AdsSettings().GuaranteedDrop);
    // The rolled reward goes in front of the guaranteed ones.
    order->RewardItems.insert(order->RewardItems.begin(), PoolRollHelper::Roll(DB::AdsSettings().RequestAdRewardPool));
    return order;
}

}  // namespace

const cfg::Order* GetRandomOrder(const std::vector<const cfg::Order*>& orders) {
    // With a weight of 10 and a modifier of 0.5, an order for a video counts as 5 for a paying
    // player. Other orders keep their weight.
    return WeightedRoll(orders, [](const cfg::Order* order) {
        const bool isRarer = order->ContentType == cfg::OrderContentType::Ad && BillingManager::instance->IsPaying();
        return order->Weight * (isRarer ? DB::AdsSettings().PayingPlayerRequestWeightMod : 1);
    });
}

// Fills in only what is missing: a requester that is still a known worker stays, as does a
// background already set. An order can therefore pass through here more than once.
void FindRequester(RequestState& order) {
    const GameData& documents = DB::instance->GameData;
    if (!documents.FindWorker(order.Requester))
        order.Requester = GetRandomItem(documents.GetWorkers())->Id;
    if (order.RequesterBg.empty())
        order.RequesterBg = GetRandomItem(documents.RequestVisualSettings().PortraitBackgrounds)->Value;
}

// Null for a pattern without content, or when no good is eligible for a generated order.
Own<RequestState> Create(const cfg::Order& pattern, const RequestManagerState& board) {
    Own<RequestState> order;
    switch (pattern.ContentType) {
        case cfg::OrderContentType::None: break;
        case cfg::OrderContentType::Fixed: order = CreateFixed(pattern); break;
        case cfg::OrderContentType::Generated: order = GenerateRequest(pattern, board); break;
        // Returns at once, so an order for a video gets none of the pattern's extras, id, cooldown
        // or requester set below.
        case cfg::OrderContentType::Ad: return CreateAd();
    }
    if (!order)
        return nullptr;
    // This asks for the final type, so an order that lost its time cap in Generate does get the
    // additional reward.
    if (order->Type != OrderType::TimeCapped)
        AddAdditionalReward(*order, pattern);
    order->OrderId = pattern.Id;
    order->CanDecline = pattern.CanCancel;
    order->DeclineCooldown = static_cast<float>(pattern.CancelCooldown.count());
    FindRequester(*order);
    return order;
}

// Uses no pattern, so the order has no additional reward and its OrderId is not set. The board
// still influences the result, as it does for a real order.
Own<RequestState> GenerateDebug(const RequestManagerState& board) {
    Own<RequestState> order = Generate(1, AnyTime, board);
    if (order)
        FindRequester(*order);
    return order;
}

}  // namespace game::OrderGenerator
