/*
 * Plays through the levels visit by visit, entirely within the constructor, and writes down what
 * comes when. A round delivers orders, which may raise the level, then moves errands and scenes
 * until neither has news, and then looks at the letters. Conditions are put to the imagined farm,
 * whose answers read the current level, errands and scenes, so they change as the rounds go on.
 * Finished errands give story points, story points play scenes, and a chapter's last scene may
 * open further errands.
 */
#include "game/developer/balance/Calendar.h"

#include <algorithm>
#include <cmath>

#include <spdlog/fmt/fmt.h>

#include "engine/core/Parse.h"
#include "game/configuration/Evolution.h"
#include "game/configuration/documents/Levels.h"
#include "game/configuration/documents/Mail.h"
#include "game/configuration/documents/Quests.h"
#include "game/configuration/documents/SceneObjects.h"
#include "game/configuration/documents/Shop.h"

namespace game {
namespace {

constexpr int FirstLevel = 5;
constexpr int OrdersAVisit = 4;
constexpr double HoursBetweenVisits = 24.0 / Calendar::VisitsADay;

// The bounds are applied before the cast, so that even an infinite quotient becomes a number that
// fits. 10 orders at 4 a visit are 2.5 visits and give 3; nothing to do still gives 1.
int RoundedUp(double visits) {
    constexpr double Ages = 1000;
    return static_cast<int>(std::clamp(std::ceil(visits), 1.0, Ages));
}

}  // namespace

Calendar::Calendar(const DB& configuration, const Progression& progression)
    : _data(configuration.GameData), _progression(progression), _farm(configuration) {
    _farm.Answer("level", [this](const std::string&) { return _level; });
    _farm.Answer("arcCompleted", [this](const std::string& id) { return IsChapterOver(id); });
    _farm.Answer("questCompleted", [this](const std::string& id) {
        return std::ranges::any_of(_errands,
                                   [&](const auto& known) { return known.first->Id == id && known.second.IsDone; });
    });

    while (_level < _progression.TopLevel()) {
        // The visit is counted before the orders are delivered, so the round that reaches
        // `FirstLevel` still belongs to visit 0.
        _visit += IsFirstSitting() ? 0 : 1;
        DeliverOrders();
        // Scenes get their turn only when no errand has moved, and after a scene the errands are
        // asked again. It comes to an end because an errand begins once and ends once, and a scene
        // plays once.
        while (MoveStory() || PlayScenes()) {
        }
        ReceiveLetters();
    }
}

bool Calendar::IsFirstSitting() const {
    return _level < FirstLevel;
}

void Calendar::Enter(std::string news) {
    _entries.push_back({_visit, _level, std::move(news)});
}

void Calendar::DeliverOrders() {
    _orders += OrdersAVisit;
    // Orders left over count for the next level, and one visit may bring several levels. If this
    // level takes 3 orders and the next 5, then 4 orders raise the level once and leave 1. The
    // level is tested first to keep the row within the table.
    while (_level < _progression.TopLevel() && _orders >= _data.GetLevels()[_level].RequestsOnLevel) {
        _orders -= _data.GetLevels()[_level].RequestsOnLevel;
        ++_level;
        Enter(fmt::format("level {}", _level));
    }
}

bool Calendar::MoveStory() {
    bool hasMoved = false;
    for (const cfg::Quest& quest : _data.GetQuests()) {
        const auto known = _errands.find(&quest);
        if (known == _errands.end()) {
            if (quest.Disabled || !_farm.Holds(quest.UnlockCondition))
                continue;
            // Goals are pursued side by side, so the slowest sets the time. In the first sitting
            // an errand is due at once and may end on the next pass of the same visit.
            int visits = 0;
            for (const cfg::QuestGoal& goal : quest.Goals)
                visits = std::max(visits, IsFirstSitting() ? 0 : VisitsFor(goal));
            _errands[&quest] = {.Due = _visit + visits};
            Enter("errand " + quest.Id);
            hasMoved = true;
        } else if (!known->second.IsDone && HasEnded(quest, known->second)) {
            known->second.IsDone = true;
            if (!quest.CutsceneAtEnd.empty())
                Enter("scene " + quest.CutsceneAtEnd);
            for (const cfg::ItemPile* reward : RewardsOf(quest)) {
                if (reward->Item.Target == _data.CurrencySettings().NarrativeCurrency.Target)
                    _storyPoints += reward->Count;
            }
            hasMoved = true;
        }
    }
    return hasMoved;
}

bool Calendar::PlayScenes() {
    // A scene's requirement counts from the start of its chapter, so the last requirements of the
    // chapters before are added. If the first chapter ends at 30 points, a scene at 5 in the
    // second needs 35.
    int before = 0;
    for (const cfg::NarrativeArc& chapter : _data.GetNarrativeArcs()) {
        for (const cfg::NarrativeMilestone& scene : chapter.Milestones) {
            if (before + scene.CurrencyRequirement <= _storyPoints && _scenes.insert(&scene).second) {
                Enter(fmt::format("{} of {}", scene.Id, chapter.Id));
                return true;
            }
        }
        before += chapter.Milestones.empty() ? 0 : chapter.Milestones.back().CurrencyRequirement;
    }
    return false;
}

void Calendar::ReceiveLetters() {
    for (const cfg::UserProgressMessage& letter : _data.GetUserProgressMessages()) {
        // Those for being away, or for coming each day, say nothing new.
        if (letter.MailType == cfg::UserProgressMailType::None || letter.UserActivityRequirement)
            continue;
        const auto sent = _letters.find(&letter);
        // A letter takes two steps: the round in which its requirement first holds sets the due
        // visit, and a later round delivers it, if the requirement still holds then. A delay of 7
        // hours, with 6 between visits, becomes 2 visits.
        if (sent == _letters.end() && _farm.Holds(letter.Requirement)) {
            const double hours = letter.Delay ? letter.Delay->count() / 3600 : 0;
            _letters[&letter] = {.Due = _visit + static_cast<int>(std::ceil(hours / HoursBetweenVisits))};
        } else if (sent != _letters.end() && !sent->second.IsDone && sent->second.Due <= _visit &&
                   _farm.Holds(letter.Requirement)) {
            sent->second.IsDone = true;
            Enter("letter " + letter.Id);
        }
    }
}

/// Most is done by the next visit. What costs much, or can be done but a few times a visit, takes longer.
int Calendar::VisitsFor(const cfg::QuestGoal& goal) const {
    const auto number = [&](size_t place) { return ParseAs<int>(goal.Parameters.at(place).Value); };
    using enum cfg::ConditionType;
    switch (goal.Type) {
        case Request:
        case SingleRequest: return RoundedUp(1.0 * number(0) / OrdersAVisit);
        case SendTruck:
        case Sale: return number(0);
        case MiniGameStart: return number(1);
        case HaveBuilt:
            // The price is divided by what a visit's orders bring at the current level. At 300
            // coins an order, a visit earns 1200, so a price of 5000 takes 5 visits.
            return RoundedUp(PriceOf(goal.Parameters.at(0).Value, number(1)) /
                             (OrdersAVisit * _progression.CoinsOfOrder(_level)));
        default: return 1;
    }
}

bool Calendar::HasEnded(const cfg::Quest& quest, const Running& errand) const {
    // The goal counts one above the player's level.
    const auto waitsForLevel = [this](const cfg::QuestGoal& goal) {
        // A goal of 8 is met at level 7, since 8 - 1 is not above 7. Such an errand may stay open
        // long after it is due.
        return goal.Type == cfg::ConditionType::Level && ParseAs<int>(goal.Parameters.at(1).Value) - 1 > _level;
    };
    return errand.Due <= _visit && std::ranges::none_of(quest.Goals, waitsForLevel);
}

bool Calendar::IsChapterOver(const std::string& id) const {
    const cfg::NarrativeArc* chapter = _data.FindNarrativeArc(id);
    return chapter && !chapter->Milestones.empty() && _scenes.contains(&chapter->Milestones.back());
}

int Calendar::PriceOf(const std::string& building, int copies) const {
    int price = 0;
    for (const cfg::ShopItem& card : _data.GetShopItems()) {
        if (!card.SceneObject || card.Price.empty() || GetEndChildResult(*card.SceneObject).Id != building)
            continue;
        // Copies beyond the price list cost as much as its last entry. With prices of 100 and 250,
        // four copies cost 100 + 250 + 250 + 250 = 850.
        for (int owned = 0; owned < copies; ++owned)
            price += card.Price[std::min<size_t>(owned, card.Price.size() - 1)].Count;
    }
    return price;
}

}  // namespace game
