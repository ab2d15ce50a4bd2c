// Whether what the game promises can be had: workers for each trade, buyers for each good, and help from each offer.

#include <algorithm>
#include <set>

#include <spdlog/fmt/fmt.h>

#include "game/configuration/documents/Buildings.h"
#include "game/configuration/documents/Expansions.h"
#include "game/configuration/documents/Heroes.h"
#include "game/configuration/documents/Hiring.h"
#include "game/configuration/documents/Orders.h"
#include "game/configuration/documents/SceneObjects.h"
#include "game/configuration/documents/Store.h"
#include "game/configuration/documents/Trucks.h"
#include "game/configuration/documents/Workers.h"
#include "game/developer/balance/Balance.h"
#include "game/people/workers/WorkerGenerator.h"

namespace game {
namespace {

/// The trades of all who come to be hired at that level, in so many rounds that none is missing by chance.
std::set<std::string> TradesForHire(int level) {
    // Chance decides who comes, so a single round proves nothing about a trade that is missing
    // from it.
    constexpr int Rounds = 100;
    std::set<std::string> trades;
    for (int round = 0; round < Rounds; ++round) {
        WorkerManagerState people;
        for (int place = 0; place < WorkerGenerator::GetSettingsForLevel(level).HireSlotsNumber; ++place) {
            Own<WorkerHiringState> slot = Make<WorkerHiringState>();
            slot->WorkerPreview = Make<WorkerPreview>();
            slot->WorkerPreview->GeneratedSkills = WorkerGenerator::GenerateWorker(level, people).Skills;
            for (const WorkerSkillState& skill : slot->WorkerPreview->GeneratedSkills)
                trades.insert(skill.SkillId);
            // Filled slots stay in `people`, which is handed to the generator again for the next
            // place. The skills are read before this, because the move leaves `slot` empty.
            people.HiringSlots.push_back(std::move(slot));
        }
    }
    return trades;
}

}  // namespace

void Balance::CheckTrades(Lines& faults) const {
    // This set outlives the loop over levels, so a trade is named once, at the lowest level with a
    // gap. One that is missing at levels 4, 5 and 9 gives a single line, for level 4.
    std::set<std::string> missing;
    for (int level = 1; level <= _progression.TopLevel(); ++level) {
        const std::set<std::string> forHire = TradesForHire(level);
        for (const cfg::WorkerSkill& trade : _data.GetWorkerSkills()) {
            const auto hasWork = [&](const cfg::ParameterString& building) {
                // An id without a scene object counts as no work. A workplace that can't be had is
                // at `Never`, which is above all levels of the loop.
                const cfg::SceneObject* workplace = _data.FindSceneObject(building.Value);
                return workplace && _progression.LevelOf(*workplace) <= level;
            };
            // The insertion must come last. Put first, it would mark the trade as reported at
            // level 1, whether or not it had work there, and hide a gap at a later level.
            if (std::ranges::any_of(trade.Buildings, hasWork) && !forHire.contains(trade.Id) &&
                missing.insert(trade.Id).second)
                faults.push_back(fmt::format("Level {} has work for a {}, but none can be hired", level, trade.Id));
        }
    }
}

void Balance::CheckBuyers(Lines& faults) const {
    std::set<const cfg::Item*> wanted;
    for (const cfg::RequestOrderData& request : _data.GetRequestOrderDatas())
        wanted.insert(request.TargetItem);
    for (const cfg::TruckRequestData& request : _data.GetTruckRequestDatas())
        wanted.insert(request.Item);
    // An ingredient counts as wanted even if nobody asks for what is made of it; that good then
    // gets its own line below.
    for (const Good& good : _progression.Goods()) {
        for (const cfg::ItemPile& ingredient : good.Ingredients)
            wanted.insert(ingredient.Item);
    }
    for (const Good& good : _progression.Goods()) {
        if (!wanted.contains(good.Item))
            faults.push_back(fmt::format("Nobody asks for {}", good.Item->Id));
    }

    // What only a trained worker makes goes to the storage's counter.
    for (const cfg::WorkerSkill& trade : _data.GetWorkerSkills()) {
        for (const cfg::UniqueRecipes& secret : trade.AdditionalRecipesByLevel) {
            int ingredients = 0;
            // A missing recipe gives an empty list. The conditional yields a temporary vector,
            // which the loop keeps alive until it ends.
            for (const cfg::ItemPile& pile : secret.Recipe ? secret.Recipe->Content : std::vector<cfg::ItemPile>())
                ingredients += pile.Count * OrderCoins(*pile.Item);
            // Breaking even is named, too. With 3 pieces at 10 coins and 1 at 20, the ingredients
            // come to 50, so a result worth 50 is reported and one worth 51 is not.
            if (secret.Recipe && OrderCoins(*secret.Recipe->Result) <= ingredients)
                faults.push_back(fmt::format("{} pays no more than its ingredients", secret.Recipe->Result->Id));
        }
    }
}

// The sets returned are alternatives: an offer passes if it holds all items of at least one.
// Except for a hero's upgrade there is one set, so the prices of all upgrades, plots, objects or
// lessons are joined, and the offer must hold every item among them.
std::vector<Balance::Items> Balance::LackedAt(cfg::OfferTriggerTypeType moment) const {
    Items items;
    const auto add = [&items](std::span<const cfg::ItemPile> price) {
        for (const cfg::ItemPile& pile : price)
            items.insert(pile.Item);
    };
    const cfg::CurrencySettings& currencies = _data.CurrencySettings();
    using enum cfg::OfferTriggerTypeType;
    switch (moment) {
        case BankSoft: return {{currencies.SoftCurrencyItem}};
        case BankHard: return {{currencies.HardCurrencyItem}};
        case FairTickets: return {{currencies.FairTicketItem}};
        case StorageUpgrade:
            for (const cfg::InventoryUpgrade& upgrade : _data.GetInventoryUpgrades())
                add(upgrade.Price);
            break;
        case ExpansionSoft:
            for (const cfg::ExpansionCostEntry& plot : _data.ExpansionSettings().CostGroups)
                add(plot.Cost);
            break;
        case SocialBuild:
            for (const cfg::SceneObject& object : _data.GetSceneObjects()) {
                if (object.SocialConstructionData)
                    add(object.SocialConstructionData->Cost);
            }
            break;
        case WorkerUpgrade:
            for (const cfg::SkillLevelingCost& lesson : _data.WorkerSettings().SkillLevelingCost)
                add(lesson.LevelingCost);
            break;
        case HeroUpgrade: {
            // The offer waits for a hero who wants just these.
            std::vector<Items> meals;
            for (const cfg::HeroLevel& level : _data.GetHeroLevels()) {
                // `add` writes into `items`, so it is emptied here to keep one level's meal apart
                // from the next.
                items.clear();
                add(level.Required);
                if (!items.empty())
                    meals.push_back(items);
            }
            return meals;
        }
        // Other moments end with one empty set, which an offer covers whatever it holds, so
        // nothing is reported for them.
        default: break;
    }
    return {items};
}

void Balance::CheckOffers(Lines& faults) const {
    for (const cfg::TriggerOffer& offer : _data.GetTriggerOffers()) {
        Items held;
        for (const cfg::ItemPile& pile : offer.CustomPurchase->Reward->Items)
            held.insert(pile.Item);
        // This keeps the latest gap until a set is covered in full, which clears it. If heroes
        // want {A, B} or {C} and the offer holds C, the first set leaves A or B here and the
        // second wipes it out.
        std::string lacking;
        for (const Items& lacked : LackedAt(offer.TriggerType->Type)) {
            const auto missing = std::ranges::find_if(lacked, [&](const auto* item) { return !held.contains(item); });
            if (missing == lacked.end()) {
                lacking.clear();
                break;
            }
            lacking = (*missing)->Id;
        }
        if (!lacking.empty())
            faults.push_back(fmt::format("The offer {} may come for want of {}, and holds none", offer.Id, lacking));
    }
}

}  // namespace game
