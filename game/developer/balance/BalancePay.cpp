// Whether all who want the same goods pay alike.

#include <algorithm>

#include <spdlog/fmt/fmt.h>

#include "engine/core/Parse.h"
#include "game/configuration/documents/Heroes.h"
#include "game/configuration/documents/Orders.h"
#include "game/configuration/documents/Quests.h"
#include "game/configuration/documents/Trucks.h"
#include "game/developer/balance/Balance.h"

namespace game {
namespace {

/// Whoever pays less than this part of what is usual, or more than so many times as much, is named.
constexpr double MostTimes = 3;

}  // namespace

// Materials can't be made, so their worth lies between what the storage gives for them and what they cost.
Balance::Worth Balance::WorthOf(const cfg::Item& item, double count) const {
    const cfg::CurrencySettings& currencies = _data.CurrencySettings();
    const double coinsAGem = 1 / _data.OrderSettings().CoinPurchaseCost;
    if (&item == currencies.SoftCurrencyItem.Target)
        return {count, count};
    if (&item == currencies.HardCurrencyItem.Target)
        return {count * coinsAGem, count * coinsAGem};
    return {count * item.SalePrice, count * item.PurchaseCost * coinsAGem};
}

Balance::Worth Balance::WorthOf(std::span<const cfg::ItemPile> piles) const {
    Worth sum;
    for (const cfg::ItemPile& pile : piles)
        sum += WorthOf(*pile.Item, pile.Count);
    return sum;
}

void Balance::Load::Add(const cfg::Item& item, int count, int coins) {
    Goods += fmt::format("{}{} {}", Goods.empty() ? "" : " and ", count, item.Id);
    OnBoard += 1.0 * count * coins;
}

bool Balance::CheckPay(std::string_view payer, const Load& load, Worth pay, Worth usual, Lines& faults) const {
    const bool isTooLittle = pay.Most * MostTimes < usual.Least;
    if (!isTooLittle && pay.Least <= usual.Most * MostTimes)
        return true;
    faults.push_back(fmt::format("{} pays {:.0f} coins for {}, where {:.0f} are usual", payer,
                                 isTooLittle ? pay.Most : pay.Least, load.Goods,
                                 isTooLittle ? usual.Least : usual.Most));
    return false;
}

void Balance::CheckStoragePay(Lines& faults) const {
    for (const Good& good : _progression.Goods()) {
        Load load;
        load.Add(*good.Item, 1, OrderCoins(*good.Item));
        const double price = good.Item->SalePrice;
        CheckPay("The storage", load, {price, price}, {load.OnBoard, load.OnBoard}, faults);
    }
}

// A box pays the same however much it holds, and brings one material.
void Balance::CheckTruckPay(Lines& faults) const {
    const auto& loads = _data.GetTruckRequests();
    for (const cfg::TruckRequestData& box : _data.GetTruckRequestDatas()) {
        const int level = std::clamp<int>(AskedFromLevel(*box.Item, box.SpecialCondition), 1, loads.size());
        const std::vector<cfg::DropPile>& materials = loads[level - 1].Drop;
        double rates = 0;
        for (const cfg::DropPile& material : materials)
            rates += material.Rate;
        Worth pay = WorthOf(box.Reward);
        for (const cfg::DropPile& material : materials)
            pay += WorthOf(*material.Item, material.Count * material.Rate / rates);

        Load load;
        load.Add(*box.Item, box.MaximumPerBox, OrderCoins(*box.Item));
        CheckPay("A truck", load, pay, {load.OnBoard, load.OnBoard}, faults);
    }
}

int Balance::JobWorth(int level) const {
    for (const cfg::HeroTaskOrder& job : _data.GetHeroTaskOrders()) {
        if (job.LevelRequirement == level && job.Generator)
            return job.Generator->Value->Min;
    }
    return 0;
}

// A hero's time is paid, too: a job brings at least what is usual on its level, however little it asks for.
bool Balance::CheckJobPay(const cfg::HeroTaskOrder& job, const Load& load, Worth pay, Lines& faults) const {
    const double usual = std::max<double>(load.OnBoard, JobWorth(job.LevelRequirement));
    return CheckPay("The job " + job.Id, load, pay, {usual, usual}, faults);
}

void Balance::CheckJobsPay(Lines& faults) const {
    for (const cfg::HeroTaskOrder& job : _data.GetHeroTaskOrders()) {
        if (!job.StrictRules || job.StrictRules->Required.empty())
            continue;
        Load load;
        for (const cfg::ItemPile& pile : job.StrictRules->Required)
            load.Add(*pile.Item, pile.Count, OrderCoins(*pile.Item));
        CheckJobPay(job, load, WorthOf(job.StrictRules->Reward), faults);
    }

    // The other jobs draw their goods. One line for each good is enough.
    for (const cfg::Item& item : _data.GetItems()) {
        const auto& terms = item.HeroTaskOrderData;
        for (const cfg::HeroTaskOrder& job : _data.GetHeroTaskOrders()) {
            if (!job.Generator || !terms || terms->Value <= 0 ||
                !_progression.MayHold(terms->Condition, job.LevelRequirement))
                continue;
            const int forLeast = (job.Generator->Value->Min + terms->Value - 1) / terms->Value;
            const int count = std::clamp(forLeast, 1, std::max(job.Generator->MaximumInUnique, 1));
            Load load;
            load.Add(item, count, OrderCoins(item));
            const Worth each = WorthOf(terms->Reward);
            if (!CheckJobPay(job, load, {count * each.Least, count * each.Most}, faults))
                break;
        }
    }
}

// An errand is paid for the way, too, so it may bring what an order does, however little it takes.
void Balance::CheckErrandsPay(Lines& faults) const {
    for (const cfg::Quest& quest : _data.GetQuests()) {
        Load load;
        for (const cfg::QuestGoal& goal : quest.Goals) {
            if (goal.Type == cfg::ConditionType::Give) {
                const cfg::Item& item = _data.GetItem(goal.Parameters.at(0).Value);
                load.Add(item, ParseAs<int>(goal.Parameters.at(1).Value), OrderCoins(item));
            }
        }
        if (load.Goods.empty())
            continue;
        Worth pay;
        for (const cfg::ItemPile* reward : RewardsOf(quest))
            pay += WorthOf(*reward->Item, reward->Count);
        const double order = _progression.CoinsOfOrder(_progression.LevelOfCondition(quest.UnlockCondition));
        CheckPay("The errand " + quest.Id, load, pay, {load.OnBoard, std::max(load.OnBoard, order)}, faults);
    }
}

}  // namespace game
