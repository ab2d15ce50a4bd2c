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

/// Who pays less than this part of what is usual, or so many times as much, is named.
constexpr double MostTimes = 3;

std::string Named(const cfg::Item& item, int count) {
    return fmt::format("{} {}", count, item.Id);
}

}  // namespace

// Materials can't be made, so their worth lies between what the storage gives for them and what they cost.
Balance::Worth Balance::WorthOf(const cfg::ItemPile& pile) const {
    const cfg::CurrencySettings& currencies = _data.CurrencySettings();
    const double coinsAGem = 1 / _data.OrderSettings().CoinPurchaseCost;
    const double count = pile.Count;
    if (pile.Item.Target == currencies.SoftCurrencyItem.Target)
        return {count, count};
    if (pile.Item.Target == currencies.HardCurrencyItem.Target)
        return {count * coinsAGem, count * coinsAGem};
    return {count * pile.Item->SalePrice, count * pile.Item->PurchaseCost * coinsAGem};
}

Balance::Worth Balance::WorthOf(std::span<const cfg::ItemPile> piles) const {
    Worth sum;
    for (const cfg::ItemPile& pile : piles)
        sum += WorthOf(pile);
    return sum;
}

bool Balance::CheckPay(std::string_view payer, std::string_view goods, Worth pay, Worth usual, Lines& faults) const {
    if (pay.Most * MostTimes >= usual.Least && pay.Least <= usual.Most * MostTimes)
        return true;
    const bool isTooLittle = pay.Most * MostTimes < usual.Least;
    faults.push_back(fmt::format("{} pays {:.0f} coins for {}, where {:.0f} are usual", payer,
                                 isTooLittle ? pay.Most : pay.Least, goods, isTooLittle ? usual.Least : usual.Most));
    return false;
}

void Balance::CheckPayers(Lines& faults) const {
    for (const Good& good : _progression.Goods()) {
        const double onBoard = OrderCoins(*good.Item), inStorage = good.Item->SalePrice;
        CheckPay("The storage", Named(*good.Item, 1), {inStorage, inStorage}, {onBoard, onBoard}, faults);
    }
    CheckTrucksPay(faults);
    CheckJobsPay(faults);
    CheckErrandsPay(faults);
}

// A box pays the same however much it holds, and brings one material.
void Balance::CheckTrucksPay(Lines& faults) const {
    const auto& policies = _data.GetTruckRequests();
    for (const cfg::TruckRequestData& box : _data.GetTruckRequestDatas()) {
        Worth pay = WorthOf(box.Reward), drops;
        double rates = 0;
        const size_t level = std::clamp<int>(AskedFromLevel(*box.Item, box.SpecialCondition), 1, policies.size());
        for (const cfg::DropPile& drop : policies[level - 1].Drop) {
            cfg::ItemPile pile;
            pile.Item = drop.Item;
            pile.Count = drop.Count;
            const Worth worth = WorthOf(pile);
            drops += {worth.Least * drop.Rate, worth.Most * drop.Rate};
            rates += drop.Rate;
        }
        if (rates > 0)
            pay += {drops.Least / rates, drops.Most / rates};
        const double onBoard = box.MaximumPerBox * OrderCoins(*box.Item);
        CheckPay("A truck", Named(*box.Item, box.MaximumPerBox), pay, {onBoard, onBoard}, faults);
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
void Balance::CheckJobsPay(Lines& faults) const {
    const auto check = [&](const cfg::HeroTaskOrder& job, std::string_view goods, Worth pay, double onBoard) {
        const double usual = std::max<double>(onBoard, JobWorth(job.LevelRequirement));
        return CheckPay(fmt::format("The job {}", job.Id), goods, pay, {usual, usual}, faults);
    };
    for (const cfg::HeroTaskOrder& job : _data.GetHeroTaskOrders()) {
        if (job.StrictRules && !job.StrictRules->Required.empty()) {
            double onBoard = 0;
            std::string goods;
            for (const cfg::ItemPile& pile : job.StrictRules->Required) {
                onBoard += pile.Count * OrderCoins(*pile.Item);
                goods += (goods.empty() ? "" : " and ") + Named(*pile.Item, pile.Count);
            }
            check(job, goods, WorthOf(job.StrictRules->Reward), onBoard);
        } else if (job.Generator) {
            for (const cfg::Item& item : _data.GetItems()) {
                const auto& terms = item.HeroTaskOrderData;
                if (!terms || terms->Value <= 0 || !_progression.MayHold(terms->Condition, job.LevelRequirement))
                    continue;
                const int count = std::clamp((job.Generator->Value->Min + terms->Value - 1) / terms->Value, 1,
                                             std::max(job.Generator->MaximumInUnique, 1));
                const Worth each = WorthOf(terms->Reward);
                if (!check(job, Named(item, count), {count * each.Least, count * each.Most}, count * OrderCoins(item)))
                    break;
            }
        }
    }
}

void Balance::CheckErrandsPay(Lines& faults) const {
    for (const cfg::Quest& quest : _data.GetQuests()) {
        double onBoard = 0;
        std::string goods;
        for (const cfg::QuestGoal& goal : quest.Goals) {
            if (goal.Type == cfg::ConditionType::Give) {
                const cfg::Item& item = _data.GetItem(goal.Parameters.at(0).Value);
                const int count = ParseAs<int>(goal.Parameters.at(1).Value);
                onBoard += count * OrderCoins(item);
                goods += (goods.empty() ? "" : " and ") + Named(item, count);
            }
        }
        Worth pay;
        for (const cfg::ItemPile* reward :
             std::initializer_list<const cfg::ItemPile*>{quest.Reward1, quest.Reward2, quest.Reward3}) {
            if (reward)
                pay += WorthOf(*reward);
        }
        // An errand is paid for the way, too, and never less than an order.
        const double order = _progression.CoinsOfOrder(_progression.LevelOfCondition(quest.UnlockCondition));
        if (!goods.empty())
            CheckPay("The errand " + quest.Id, goods, pay, {onBoard, std::max(onBoard, order)}, faults);
    }
}

}  // namespace game
