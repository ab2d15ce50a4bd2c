// Follows the story from its first quest to its last chapter, and names the places where a player would be stuck.

#include <algorithm>
#include <regex>
#include <set>

#include "engine/core/Parse.h"
#include "game/configuration/ContentChecker.h"
#include "game/configuration/documents/Expansions.h"
#include "game/configuration/documents/Fair.h"
#include "game/configuration/documents/Heroes.h"
#include "game/configuration/documents/Levels.h"
#include "game/configuration/documents/Quests.h"
#include "game/configuration/documents/SceneObjects.h"
#include "game/configuration/documents/Trucks.h"
#include "game/configuration/documents/Workers.h"
#include "game/developer/balance/Progression.h"

namespace game {
namespace {

/// The most that a farm of some level can count for a goal.
class GoalLimits {
public:
    GoalLimits(const GameData& documents, const Progression& progression, int level)
        : _documents(documents), _progression(progression), _level(level) {}

    bool CanReach(const cfg::QuestGoal& goal) const {
        const auto text = [&](size_t place) {
            return place < goal.Parameters.size() ? goal.Parameters[place].Value : "";
        };
        const auto number = [&](size_t place) { return ParseAs<int>(text(place)); };

        using enum cfg::ConditionType;
        switch (goal.Type) {
            case Have:
            case Get:
            case Give: return CanGet(_documents.GetItem(text(0)));
            case StartProduction: return CanMake(text(0), *_documents.GetRecipe(text(1)).Result);
            case Start:
            case Finish:
            case HaveBuilt: return text(0).empty() || number(1) <= Copies(_documents.GetSceneObject(text(0)));
            case HaveAnimals: return number(1) <= Animals(text(0));
            case BuyFieldSlots:
            case HaveFieldSlots: return number(0) <= Cells();
            case Level: return EqualsIgnoringCase(text(0), "farm") && number(1) - 1 <= _progression.TopLevel();
            case BuyTruck:
                return number(0) <= std::ranges::count(_documents.SalesConfiguration().TruckSettings, false,
                                                       &cfg::TruckSettings::UnlockedAtStart);
            case UnlockExpansion:
                return text(0).empty() ? number(1) <= std::ssize(_documents.GetExpansions())
                                       : std::ranges::count(_documents.GetExpansions(), number(0), &cfg::Expansion::Id);
            case UpgradeHero: return IsHeroOrAny(text(0)) && number(2) <= std::ssize(_documents.GetHeroLevels());
            case TaskCompleted: return IsHeroOrAny(text(1)) || EnumByName<cfg::Specialization>(text(1));
            case MiniGameStart:
                return text(0).empty() || std::ranges::count(_documents.GetFairGames(), text(0), &cfg::FairGames::Name);
            default: return true;
        }
    }

private:
    /// Materials cannot be made, but a level hands out the first of each.
    bool CanGet(const cfg::Item& item) const {
        const auto gives = [&](const cfg::Level& level) {
            const auto isIt = [&](const cfg::ItemPile& pile) { return pile.Item.Id == item.Id; };
            return level.LevelNum <= _level && std::ranges::any_of(level.Reward, isIt);
        };
        return _progression.LevelOf(item) <= _level || std::ranges::any_of(_documents.GetLevels(), gives) ||
               IsSpeciality(item);
    }

    /// Only a trained worker makes it, of what the farm has.
    bool IsSpeciality(const cfg::Item& item) const {
        return std::ranges::any_of(_documents.GetWorkerSkills(), [&](const cfg::WorkerSkill& skill) {
            return std::ranges::any_of(skill.AdditionalRecipesByLevel, [&](const cfg::UniqueRecipes& step) {
                return step.Recipe && step.Recipe->Result == &item;
            });
        });
    }

    bool CanMake(std::string_view building, const cfg::Item& item) const {
        return std::ranges::any_of(_progression.Goods(), [&](const Good& good) {
            return good.Item == &item && good.Building->Id == building && good.Level <= _level;
        });
    }

    /// Sites and what is repaired are not sold under their own names, and get the benefit of the doubt.
    int Copies(const cfg::SceneObject& building) const {
        const bool isKnown = std::ranges::count(_progression.Buildings(), &building) > 0;
        return isKnown ? _progression.CopiesAt(building, _level) : 1;
    }

    int Animals(std::string_view animal) const {
        int animals = 0;
        for (const cfg::SceneObject* building : _progression.Buildings()) {
            if (building->PastureData && EqualsIgnoringCase(building->PastureData->AnimalId, animal))
                animals += Copies(*building) * building->PastureData->MaxAnimals;
        }
        return animals;
    }

    int Cells() const {
        int cells = 0;
        for (const cfg::SceneObject* building : _progression.Buildings()) {
            if (building->FieldData)
                cells += Copies(*building) * static_cast<int>(building->FieldData->FieldCells.size());
        }
        return cells;
    }

    bool IsHeroOrAny(const std::string& id) const { return id.empty() || _documents.HasHero(id); }

    const GameData& _documents;
    const Progression& _progression;
    int _level;
};

/// Starts each quest whose turn has come and takes it as done, until nothing more happens.
class StoryWalk {
public:
    StoryWalk(const DB& configuration, const Progression& progression)
        : _configuration(configuration), _progression(progression) {
        for (bool hasMoved = true; std::exchange(hasMoved, false);) {
            for (const cfg::Quest& quest : configuration.GameData.GetQuests()) {
                if (!quest.Disabled && !_done.contains(quest.Id) && WhatHoldsBack(quest).empty()) {
                    Complete(quest);
                    hasMoved = true;
                }
            }
        }
    }

    /// Empty for a quest that starts. Like `Progression`, it understands demands that are joined by "and".
    std::string WhatHoldsBack(const cfg::Quest& quest) const {
        static const std::regex demand(R"((quest|arc)Completed\(['"](\w+)['"]\))");
        static const std::regex notUnderstood(R"(\b(or|not)\b)");

        const std::string text = _configuration.ReplaceAliases(quest.UnlockCondition);
        if (_progression.LevelOfCondition(text) > _progression.TopLevel())
            return "a level above the top";
        if (std::regex_search(text, notUnderstood))
            return "";
        for (std::sregex_iterator match(text.begin(), text.end(), demand), end; match != end; ++match) {
            const std::string id = match->str(2);
            const cfg::NarrativeArc* arc = _configuration.GameData.FindNarrativeArc(id);
            if (match->str(1) == "quest" ? !_done.contains(id) : !arc || !Ends(*arc))
                return fmt::format("'{}', which is never completed", id);
        }
        return "";
    }

    bool Ends(const cfg::NarrativeArc& last) const {
        int64_t needed = 0;
        for (const cfg::NarrativeArc& arc : _configuration.GameData.GetNarrativeArcs()) {
            if (arc.Order <= last.Order && !arc.Milestones.empty())
                needed += arc.Milestones.back().CurrencyRequirement;
        }
        return _points >= needed;
    }

private:
    void Complete(const cfg::Quest& quest) {
        _done.insert(quest.Id);
        const std::string& point = _configuration.GameData.CurrencySettings().NarrativeCurrency.Id;
        for (const cfg::ItemPile* reward : RewardsOf(quest)) {
            if (reward->Item.Id == point)
                _points += reward->Count;
        }
    }

    const DB& _configuration;
    const Progression& _progression;
    std::set<std::string> _done;
    int64_t _points = 0;
};

const ContentRule questsStartAndChaptersEnd([](ContentChecker& check) {
    const Progression progression(check.Configuration());
    const StoryWalk walk(check.Configuration(), progression);
    for (const cfg::Quest& quest : check.Documents().GetQuests()) {
        if (const std::string obstacle = walk.WhatHoldsBack(quest); !quest.Disabled && !obstacle.empty())
            check.Report({quest, "UnlockCondition"}, "never holds: it waits for " + obstacle);
    }
    for (const cfg::NarrativeArc& arc : check.Documents().GetNarrativeArcs())
        check.Expect(walk.Ends(arc), {arc, "Milestones"}, "need more story points than the quests pay");
});

const ContentRule portraitsCanBeEarned([](ContentChecker& check) {
    const Progression progression(check.Configuration());
    for (const cfg::Portrait& portrait : check.Documents().GetPortraits()) {
        const int level = progression.LevelOfCondition(check.Configuration().ReplaceAliases(portrait.UnlockCondition));
        check.Expect(level <= progression.TopLevel(), {portrait, "UnlockCondition"}, "waits for a level above the top");
    }
});

const ContentRule questsCanEnd([](ContentChecker& check) {
    const GameData& documents = check.Documents();
    const Progression progression(check.Configuration());
    // A story quest can wait for the player to grow; a day's quest cannot.
    const GoalLimits atTheTop(documents, progression, progression.TopLevel());
    for (const cfg::Quest& quest : documents.GetQuests()) {
        for (const cfg::QuestGoal& goal : quest.Goals)
            check.Expect(quest.Disabled || atTheTop.CanReach(goal), {goal, "Parameters"}, "no farm can reach this");
    }
    for (const cfg::DailyQuest& day : documents.GetDailyQuests()) {
        const int level = static_cast<int>(day.Levels->Min);
        for (const auto& entry : day.Goals) {
            check.Expect(GoalLimits(documents, progression, level).CanReach(*entry->Goal), {day, "Goals"},
                         fmt::format("no farm of level {} can reach '{}'", level, entry->Id));
        }
    }
});

}  // namespace
}  // namespace game
