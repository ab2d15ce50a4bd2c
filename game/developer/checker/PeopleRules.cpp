// What workers, heroes, quests and events take for granted. A feature that has no documents yet is left in peace.

#include <algorithm>
#include <set>

#include "engine/core/Parse.h"
#include "game/configuration/ContentChecker.h"
#include "game/configuration/GameDataExtensions.h"
#include "game/configuration/documents/Fair.h"
#include "game/configuration/documents/Heroes.h"
#include "game/configuration/documents/Hiring.h"
#include "game/configuration/documents/Leaderboards.h"
#include "game/configuration/documents/Mail.h"
#include "game/configuration/documents/Quests.h"
#include "game/configuration/documents/SceneObjects.h"
#include "game/configuration/documents/Trucks.h"
#include "game/configuration/documents/Workers.h"
#include "game/configuration/files/Durations.h"
#include "game/core/utils/ParseUtils.h"
#include "game/developer/checker/Conditions.h"
#include "game/production/models/ItemProductionInfo.h"

namespace game {
namespace {

using cfg::DocumentType;

/// If there are such documents at all, there is one for each number from `first` to `last`.
template <class T>
void NeedEach(ContentChecker& check, ReadOnlyList<T> documents, int T::*number, std::string_view what, int first,
              int last) {
    for (int needed = first; needed <= last && !documents.empty(); ++needed) {
        if (std::ranges::count(documents, needed, number) == 0)
            return check.Report(fmt::format("configuration/: the game needs a {} {}", what, needed));
    }
}

/// What stands at one position among the parameters of a goal or perk.
enum class Parameter { Any, Whole, Decimal, Flag, Item, Object, ObjectOrAny, Recipe, Source };

bool Fits(const GameData& documents, Parameter parameter, const std::string& value) {
    try {
        switch (parameter) {
            case Parameter::Any: break;
            case Parameter::Whole: ParseAs<int>(value); break;
            case Parameter::Decimal: ParseAs<float>(value); break;
            case Parameter::Flag: ParseAs<bool>(ToLower(value)); break;
            case Parameter::Item: return documents.HasItem(value);
            case Parameter::Object: return documents.HasSceneObject(value);
            case Parameter::ObjectOrAny: return value.empty() || documents.HasSceneObject(value);
            case Parameter::Recipe: return documents.HasRecipe(value);
            case Parameter::Source: return ParseUtils::EnumeratorNamed<SourceType>(value).has_value();
        }
        return true;
    } catch (const ContentError&) {
        return false;
    }
}

void CheckParameters(ContentChecker& check, const cfg::Data& holder, std::span<const cfg::ParameterString> given,
                     std::span<const Parameter> needed) {
    constexpr const char* Names[] = {"text",        "whole number", "number", "truth value",   "Item",
                                     "SceneObject", "SceneObject",  "Recipe", "way to produce"};
    if (given.size() < needed.size())
        return check.Report({holder, "Parameters"}, fmt::format("its type needs {} of them", needed.size()));
    for (size_t index = 0; index < needed.size(); ++index) {
        if (const std::string& value = given[index].Value; !Fits(check.Documents(), needed[index], value))
            check.Report({given[index], "Value"},
                         fmt::format("'{}' is no {}", value, Names[static_cast<int>(needed[index])]));
    }
}

std::vector<Parameter> ParametersOf(cfg::ConditionType goal) {
    using enum cfg::ConditionType;
    using enum Parameter;
    switch (goal) {
        case Have:
        case Get:
        case Give: return {Item, Whole};
        case Start:
        case Finish: return {ObjectOrAny, Whole};
        case HaveBuilt: return {Object, Whole, Flag};
        case StartProduction: return {Object, Recipe, Whole};
        case UpgradeBuilding: return {ObjectOrAny, Whole, Whole, Flag};
        case GetProductionItems: return {Source, Whole};
        case HaveAnimals:
        case Level:
        case MiniGameStart:
        case CompleteAdWatch:
        case UnlockExpansion: return {Any, Whole};
        case UpgradeHero:
        case UpgradeWorker:
        case UpgradeAnimal: return {Any, Whole, Whole};
        default: return {Whole};
    }
}

std::vector<Parameter> ParametersOf(const cfg::WorkerPerk& perk) {
    using enum cfg::WorkerPerkType;
    using enum Parameter;
    switch (perk.Type) {
        case MoneyBonus: return {Decimal, Decimal};
        case BonusEfficiency: return {Decimal};
        case AdditionalReward: break;
        default: return {Whole};
    }
    std::vector<Parameter> groups;
    do {
        groups.insert(groups.end(), {Item, Decimal, Flag});
    } while (groups.size() < perk.Parameters.size());
    return groups;
}

const ContentRule goalsAndPerksCanBeBuilt([](ContentChecker& check) {
    for (const cfg::QuestGoal& goal : check.Documents().GetQuestGoals()) {
        if (goal.Type == cfg::ConditionType::AssignWorker)
            check.Report({goal, "Type"}, "there is no such goal");
        else
            CheckParameters(check, goal, goal.Parameters, ParametersOf(goal.Type));
    }
    for (const cfg::WorkerPerk& perk : check.Documents().GetWorkerPerks()) {
        if (perk.Type == cfg::WorkerPerkType::None)
            check.Report({perk, "Type"}, "there is no such perk");
        else
            CheckParameters(check, perk, perk.Parameters, ParametersOf(perk));
    }
});

const ContentRule workersCanBeMade([](ContentChecker& check) {
    for (const cfg::WorkerSkill& skill : check.Documents().GetWorkerSkills()) {
        for (const cfg::ParameterString& building : skill.Buildings)
            check.NeedDocument({building, "Value"}, DocumentType::SceneObject, building.Value);
    }
    const auto isServed = [&](const cfg::SceneObject& workplace) {
        return std::ranges::any_of(check.Documents().GetWorkerSkills(), [&](const cfg::WorkerSkill& skill) {
            return std::ranges::count(skill.Buildings, workplace.Id, &cfg::ParameterString::Value) > 0;
        });
    };
    for (const cfg::SceneObject& object : check.Documents().GetSceneObjects()) {
        const bool isWorkplace = object.FactoryData || object.FieldData || object.PastureData;
        check.Expect(!isWorkplace || isServed(object), object,
                     "no WorkerSkill serves it, so nobody can learn to work here");
    }
    // A new game's first worker takes the third name that suits.
    for (const cfg::GenderType gender : {cfg::GenderType::Male, cfg::GenderType::Female}) {
        const auto suits = [&](const cfg::WorkerName& name) {
            return name.Gender->Type == gender || name.Gender->Type == cfg::GenderType::Unisex;
        };
        if (std::ranges::count_if(check.Documents().GetWorkerNames(), suits) < 3)
            check.Report(fmt::format("configuration/: the game needs at least 3 of WorkerName for {}", NameOf(gender)));
    }
    const cfg::WorkerGenerator& generator = check.Documents().WorkerGenerator();
    const auto& bands = generator.SettingsByLevels;
    check.Expect(bands.empty() || bands.front().Levels->Min <= 1, {generator, "SettingsByLevels"},
                 "must begin at level 1");
});

const ContentRule heroesHaveWork([](ContentChecker& check) {
    const GameData& documents = check.Documents();
    std::set<int> places;
    for (const cfg::Hero& hero : documents.GetHeros()) {
        check.Expect(hero.Chibi.Id.empty() || hero.Chibi.Id == hero.Id, {hero, "Chibi"}, "must have the hero's own id");
        check.Expect(places.insert(hero.Order).second, {hero, "Order"}, "another hero has this place too");
    }
    NeedEach(check, documents.GetHeroLevels(), &cfg::HeroLevel::LevelNum, "HeroLevel with LevelNum", 1,
             static_cast<int>(documents.GetHeroLevels().size()));

    // An order is offered at exactly its level, and the player can rise one above the last row.
    if (const ReadOnlyList<cfg::HeroTaskOrder> orders = documents.GetHeroTaskOrders(); !orders.empty()) {
        const auto level = &cfg::HeroTaskOrder::LevelRequirement;
        NeedEach(check, orders, level, "HeroTaskOrder with LevelRequirement",
                 *std::ranges::min_element(orders, {}, level).*level, TopLevel(documents));
    }
});

const ContentRule heroesGetJobsAtEachLevel([](ContentChecker& check) {
    const cfg::HeroesSettings& settings = check.Documents().HeroesSettings();
    for (int level = 1; level <= TopLevel(check.Documents()); ++level) {
        const auto covers = [&](const cfg::HeroTaskSettingData& pace) {
            return pace.Level->Min <= level && level <= pace.Level->Max;
        };
        const auto pace = std::ranges::find_if(settings.TaskGeneration, covers);
        if (pace == settings.TaskGeneration.end() || pace->MaxTaskCount <= 0)
            return check.Report({settings, "TaskGeneration"}, fmt::format("gives no jobs at level {}", level));
    }
});

/// Without times that can be read, no notification is planned at all.
const ContentRule notificationsHaveTheirTimes([](ContentChecker& check) {
    const cfg::NotificationSettings& settings = check.Documents().NotificationSettings();
    for (const auto* marks : {&settings.RetentionNotificationTimeMarks, &settings.StaticNotificationTimeMarks}) {
        for (const cfg::ParameterString& mark : *marks)
            check.Expect(cfg::ParseDuration(mark.Value).has_value(), {mark, "Value"},
                         fmt::format("'{}' is no time of day", mark.Value));
    }
    float earlier = 0;
    for (const cfg::ParameterString& mark : settings.DynamicNotificationTimeMarks) {
        const std::optional<float> minutes = NumberIn<float>(mark.Value);
        check.Expect(minutes && *minutes > earlier, {mark, "Value"},
                     fmt::format("'{}' must be a number of minutes, more than before", mark.Value));
        earlier = minutes.value_or(earlier);
    }
});

const ContentRule contestsOfLettersExist([](ContentChecker& check) {
    for (const cfg::StartMail& letter : check.Documents().GetStartMails())
        check.Expect(IsContest(letter.LeaderboardId), {letter, "LeaderboardId"},
                     fmt::format("there is no contest '{}'", letter.LeaderboardId));
});

const ContentRule cleanUpHasRoom([](ContentChecker& check) {
    // Some points are always taken by buildings, or were cleared just now.
    constexpr int Spare = 5;
    const cfg::LeaderboardCleanSettings& settings = check.Documents().LeaderboardCleanSettings();
    for (const cfg::CustomEventCleanSettings& event : settings.SettingsByLeaderBoards) {
        int64_t needed = Spare;
        for (const cfg::EventCleanObject& object : event.Objects)
            needed += object.ObjectType->Limit;
        check.Expect(std::ssize(settings.SpawnPoints) >= needed, {settings, "SpawnPoints"},
                     fmt::format("'{}' needs {} of them", event.Id, needed));
    }
});

const ContentRule eventsAreComplete([](ContentChecker& check) {
    const GameData& documents = check.Documents();
    NeedEach(check, documents.GetFairDays(), &cfg::FairDays::Num, "FairDays with Num", 0, 6);
    std::set<int> weekdays;
    for (const cfg::FairDays& day : documents.GetFairDays()) {
        check.Expect(day.Num >= 0 && day.Num <= 6 && weekdays.insert(day.Num).second, {day, "Num"},
                     "must be a number from 0 to 6 that no other day has");
        check.Expect(day.Minigame == "All" ||
                         std::ranges::count(documents.GetFairGames(), day.Minigame, &cfg::FairGames::Name) > 0,
                     {day, "Minigame"}, "is neither 'All' nor the name of a FairGames");
    }
    for (const cfg::FairDaySettings& step : documents.GetFairDaySettings()) {
        check.Expect(!step.TokenType || step.TokenType->Id.find_last_of("012") == step.TokenType->Id.size() - 1,
                     {step, "TokenType"}, "its id must end in 0, 1 or 2");
    }

    const ReadOnlyList<cfg::DirectorEventReward> barrels = documents.GetDirectorEventRewards();
    if (!barrels.empty() && std::ranges::count(barrels, "", &cfg::DirectorEventReward::Condition) < 3)
        check.Report("configuration/: the game needs at least 3 of DirectorEventReward without a Condition");
    NeedEach(check, documents.GetBotScores(), &cfg::BotScores::CompletedRequests, "BotScores with CompletedRequests", 0,
             documents.LeaderboardSettings().TutorialRequestsLimit);
});

}  // namespace
}  // namespace game
