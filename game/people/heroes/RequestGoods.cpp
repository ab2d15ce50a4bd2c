#include "game/people/heroes/RequestGoods.h"

#include <algorithm>
#include <cmath>

#include "engine/core/Random.h"
#include "game/configuration/DB.h"
#include "game/configuration/documents/Heroes.h"
#include "game/core/utils/Sequences.h"
#include "game/scripting/LuaExtension.h"

namespace game::RequestGoods {
namespace {

using Goods = std::vector<const cfg::Item*>;

int ValueOf(const cfg::Item* item) {
    return item->HeroTaskOrderData->Value;
}

int RollIn(const cfg::RangeInteger& range) {
    return Random::Shared().Range(range.Min, range.Max + 1);
}

/// The cheapest come first.
Goods CandidatesOf(const cfg::OrderGenerator& generator) {
    Goods candidates;
    const auto isItsGroup = [&](const auto& group) { return group.Id == generator.ItemGroup.Id; };
    for (const cfg::Item& item : DB::instance->GameData.GetItems()) {
        const auto& data = item.HeroTaskOrderData;
        if (data && std::ranges::any_of(data->Group, isItsGroup) && LuaExtension::IsTrue(data->Condition))
            candidates.push_back(&item);
    }
    std::ranges::stable_sort(candidates, {}, ValueOf);
    return candidates;
}

/// Draws `count` kinds of goods, of which one piece each stays within the budget if that can be. Empty if there are too
/// few kinds.
Goods ChooseKinds(Goods rest, int count, int budget) {
    Goods chosen;
    for (int left = count; left > 0; --left) {
        if (rest.empty())
            return {};
        // Each pick leaves enough for the cheapest of those still to come.
        int most = budget;
        for (int i = 0; i < std::min<int>(left - 1, rest.size()); ++i)
            most -= ValueOf(rest[i]);
        const auto countUpTo = [&](int value) {
            return std::ranges::upper_bound(rest, value, {}, ValueOf) - rest.begin();
        };
        const int affordable = countUpTo(most);
        rest.resize(affordable > 0 ? affordable : std::clamp<int>(left, countUpTo(ValueOf(rest.front())), rest.size()));

        const cfg::Item* pick = chosen.emplace_back(GetRandomItem(rest));
        std::erase(rest, pick);
        budget -= ValueOf(pick);
    }
    return chosen;
}

}  // namespace

float GenerateRequestTime(const cfg::HeroTaskOrder& order) {
    if (order.StrictRules)
        return order.StrictRules->RequestTime.count();
    const float seconds = Random::Shared().Range(float(order.MinTime.count()), float(order.MaxTime.count()));
    return seconds - std::fmod(seconds, 60.0f);
}

std::vector<ItemPileState> GenerateRequestItems(const cfg::OrderGenerator& generator) {
    const Goods candidates = CandidatesOf(generator);
    if (generator.UniqueCount->Min > std::ssize(candidates))
        return {};
    const int kinds = std::min<int>(RollIn(*generator.UniqueCount), candidates.size());
    const int target = RollIn(*generator.Value);

    struct ItemPriceRoll {
        const cfg::Item* Item;
        float Proportion;
        int MaxAmount;
    };
    std::vector<ItemPriceRoll> rolls;
    float allProportions = 0;
    int spent = 0;
    for (const cfg::Item* item : ChooseKinds(candidates, kinds, generator.Value->Max)) {
        const int forTarget = static_cast<int>(std::ceil(static_cast<float>(target) / ValueOf(item)));
        rolls.push_back({item, Random::Shared().Range(0.0f, 1.0f), std::min(forTarget, generator.MaximumInUnique)});
        allProportions += rolls.back().Proportion;
        spent += ValueOf(item);
    }

    std::vector<ItemPileState> piles;
    for (const ItemPriceRoll& roll : rolls) {
        const float share = allProportions > 0 ? roll.Proportion / allProportions : 0;
        const int affordable = 1 + std::max(generator.Value->Max - spent, 0) / ValueOf(roll.Item);
        const int count = std::clamp(static_cast<int>(std::ceil(roll.MaxAmount * share)), 1, affordable);
        piles.push_back({roll.Item->Id, count});
        spent += count * ValueOf(roll.Item);
    }
    return piles;
}

std::vector<ItemPileState> GenerateRewardItems(const std::vector<ItemPileState>& goods, float seconds) {
    const cfg::HeroesSettings& settings = DB::HeroesSettings();
    const double factor = 1 + double{seconds} / settings.TaskRewardPeriod.count() * settings.TaskRewardMultiplier;
    std::vector<ItemPileState> reward;
    for (const ItemPileState& pile : goods) {
        if (!pile.Item() || !pile.Item()->HeroTaskOrderData)
            throw ContentError("HeroTaskOrderData not exists for `{}`. Task Generation Failed", pile.ItemName);
        for (const cfg::ItemPile& each : pile.Item()->HeroTaskOrderData->Reward) {
            const int count = static_cast<int>(factor * (pile.Count * each.Count));
            ItemPileUtils::AddRewardToPileList(reward, ItemPileState{each.Item.Id, count});
        }
    }
    return reward;
}

}  // namespace game::RequestGoods
