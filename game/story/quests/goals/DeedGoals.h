/*
 * Builds each goal on `OutOfGoal`: member initializers read the wanted id or type from the
 * parameters, `OnEnable` subscribes to the hub with `WhileEnabled()` as owner, and a matching
 * event calls `Advance`, which stores the count and completes the goal once it is reached. The
 * initializers run after the base has bound the saved record, so a required parameter that is
 * missing throws while the goal is being made. Ids are not compared alike: some comparisons ignore
 * case, some are exact, and some let an empty id match anything.
 */
#pragma once

#include "engine/core/Parse.h"
#include "engine/core/Strings.h"
#include "game/configuration/Evolution.h"
#include "game/configuration/documents/Heroes.h"
#include "game/configuration/documents/Quests.h"
#include "game/configuration/documents/SceneObjects.h"
#include "game/core/EventAggregator.h"
#include "game/core/utils/ParseUtils.h"
#include "game/economy/InventoryManager.h"
#include "game/people/heroes/FarmCharacter.h"
#include "game/people/heroes/IHeroTaskTarget.h"
#include "game/player/state/OrderStates.h"
#include "game/production/ProductionManager.h"
#include "game/production/ProductionObjectBase.h"
#include "game/story/quests/goals/AbstractGoal.h"

/// The goals that add up what the player does while their quest runs. Only GoalBuilder.cpp includes them.
namespace game::goals {

inline EventAggregator& Hub() {
    return *EventAggregator::instance;
}

/// An empty id stands for any.
inline bool Admits(std::string_view wanted, std::string_view id) {
    return wanted.empty() || wanted == id;
}

/// A goal that advances by one step whenever the hub raises an event.
template <auto HubEvent>
struct EventGoal : OutOfGoal {
    using OutOfGoal::OutOfGoal;

    void OnEnable() override {
        // The event's arguments are ignored, so it is one step per event, however much the event
        // stands for.
        CountOn(Hub().*HubEvent);
        // Completes the goal on enabling if the saved count already suffices or the required count
        // is 0; without it that would wait for the next event.
        ForceGoalCheck();
    }
};

using TruckRequestGoal = EventGoal<&EventAggregator::OnRequestCompleted>;
using SingleRequestGiveGoal = EventGoal<&EventAggregator::OnSingleRequestCompleted>;
using UseSalesGoal = EventGoal<&EventAggregator::OnSalesRewardReceived>;
using SendTruckGoal = EventGoal<&EventAggregator::OnSalesTruckSent>;
using HireGoal = EventGoal<&EventAggregator::OnHiringCompleted>;
using ClearTrashGoal = EventGoal<&EventAggregator::OnClearTrash>;
using BuyFieldSlotsGoal = EventGoal<&EventAggregator::OnFieldCellUnlock>;
using EventDirectorWatchGoal = EventGoal<&EventAggregator::OnEventDirectorWatch>;

struct LeaderboardCleanObjectGoal : EventGoal<&EventAggregator::OnCleanObject> {
    using EventGoal::EventGoal;

    std::optional<FindState> GetTarget() const override {
        // Asks for the whole required count, however far the goal has come.
        return FindState{{.Count = _required}, cfg::FindTarget::CleanObject};
    }
};

struct LeaderboardRequestGoal : OutOfGoal {
    using OutOfGoal::OutOfGoal;

    void OnEnable() override {
        Hub().OnRequestCompleted.Add(WhileEnabled(), [this](RequestState* order) {
            // Orders without a leaderboard id are completed through the same event and must not
            // count.
            if (!order->LeaderboardRequestId.empty())
                Advance();
        });
    }
};

/// To gain so many of an item. What the player loses again takes nothing away.
struct GetItemGoal : OutOfGoal {
    using OutOfGoal::OutOfGoal;
    const std::string _itemId = TextAt(0);

    void OnEnable() override {
        Hub().OnInventoryItemsChanged.Add(WhileEnabled(), [this](const InventoryItemsEvent& change) {
            if (!EqualsIgnoringCase(change.ItemId, _itemId))
                return;
            // Noted on losses too, so that the next enabling compares with the latest stock and
            // not with an earlier peak.
            _saved._wasLast = change.ItemCount;
            if (change.Type == InventoryItemsEvent::EventType::ItemAdded)
                Advance(change.DeltaCount);
        });
        // What came while the goal wasn't listening.
        const int held = InventoryManager::instance->Count(_itemId);
        // Makes up for gains while disabled. If 5 were noted and 8 are held, the goal advances by
        // 3; if only 2 are held, by 0. A negative note means that no stock was recorded yet, so
        // what the player already has doesn't count. Even an advance by 0 checks whether the goal
        // is done.
        const int before = std::exchange(_saved._wasLast, held);
        Advance(before < 0 ? 0 : std::max(held - before, 0));
    }
};

/// To gain so many of the things that fields make; or pastures, or factories.
struct GetProductionItemsGoal : OutOfGoal {
    GetProductionItemsGoal(SavedGoal& saved, size_t countAt, std::string_view counted)
        : OutOfGoal(saved, countAt, counted) {
        // `_sourceType` is declared below but set before this body runs, so an unknown name is
        // refused here and never reaches the comparison in `OnEnable`.
        if (!_sourceType)
            throw ContentError("Wrong source type");
    }
    const std::optional<SourceType> _sourceType = ParseUtils::EnumeratorNamed<SourceType>(TextAt(0));

    void OnEnable() override {
        Hub().OnInventoryItemsChanged.Add(WhileEnabled(), [this](const InventoryItemsEvent& change) {
            // Gains count by their size: 3 items in one event advance the goal by 3. Unlike
            // `GetItemGoal`, this one doesn't make up for what came while it was disabled.
            if (change.Type == InventoryItemsEvent::EventType::ItemAdded &&
                ProductionManager::instance->GetItemSource(change.ItemId) == _sourceType)
                Advance(change.DeltaCount);
        });
        ForceGoalCheck();
    }
};

/// To begin so many copies of a building, which the goal names by the building's id or by that of its site.
struct StartBuildingGoal : OutOfGoal {
    using OutOfGoal::OutOfGoal;
    const std::string _buildingId = TextAt(0);

    void OnEnable() override {
        Hub().OnSceneObjectBuy.Add(WhileEnabled(), [this](const cfg::SceneObject* bought) {
            // What is bought may be a site whose chain ends in the building. Comparing both the
            // bought id and the end of its chain lets the goal name either one.
            if (_buildingId.empty() || EqualsIgnoringCase(bought->Id, _buildingId) ||
                EqualsIgnoringCase(GetEndChildResult(*bought).Id, _buildingId))
                Advance();
        });
    }
    std::optional<FindState> GetTarget() const override {
        // Without an id there is no single building to point at, so the player is shown the shop
        // instead.
        if (_buildingId.empty())
            return FindState{{.Target = "Shop"}, cfg::FindTarget::OnHud};
        return FindState{{.Target = _buildingId, .Count = _required}, cfg::FindTarget::WorkerTargetWithSkill};
    }
};

struct FinishBuildingGoal : OutOfGoal {
    using OutOfGoal::OutOfGoal;
    const std::string _buildingId = TextAt(0);

    void OnEnable() override {
        Hub().OnFinishEvolve.Add(WhileEnabled(), [this](SceneObjectBase* object) {
            const cfg::SceneObject& data = object->Data();
            // An object that is the end of its own chain and no upgrade level. Without an id only
            // these count, so a site's stages and upgrades add nothing; a goal that names an id
            // counts that object whatever its stage.
            const bool isNewBuilding = &GetEndChildResult(data) == &data && !IsUpgradeLevel(data);
            if (_buildingId.empty() ? isNewBuilding : EqualsIgnoringCase(data.Id, _buildingId))
                Advance();
        });
    }
    std::optional<FindState> GetTarget() const override {
        return FindState{{.Target = _buildingId, .Count = _required}, cfg::FindTarget::Device};
    }
};

struct StartProductionGoal : OutOfGoal {
    using OutOfGoal::OutOfGoal;
    const std::string _deviceId = TextAt(0), _recipeId = TextAt(1);

    void OnEnable() override {
        Hub().OnAnyProductionStarted.Add(WhileEnabled(), [this](ProductionObjectBase* device, std::string recipe) {
            // Both ids must match exactly, case included, and an empty parameter is no wildcard
            // here.
            if (device->DataId() == _deviceId && recipe == _recipeId)
                Advance();
        });
        ForceGoalCheck();
    }
};

/// To let heroes help at houses so many times: whoever they are, one hero, or those of one specialization.
struct TaskCompletedGoal : OutOfGoal {
    using OutOfGoal::OutOfGoal;
    // The hero is optional: the size is checked first because `TextAt` throws for a missing
    // parameter.
    const std::string _heroName = _saved.Parameters.size() > 1 ? TextAt(1) : "";
    // Has to be declared after `_heroName`, since members are initialized in the order of their
    // declaration and this one reads it.
    const std::optional<cfg::Specialization> _specialization =
        ParseUtils::EnumeratorNamed<cfg::Specialization>(_heroName);

    void OnEnable() override {
        Hub().OnHeroTaskRewarded.Add(WhileEnabled(), [this](FarmCharacter* hero, IHeroTaskTarget* house) {
            const auto& job = house->TaskState().TaskRequest;
            // If the parameter names a specialization, the one that the house's task asks for
            // decides, not the hero's own, and a house without a request doesn't count. Otherwise
            // the parameter is compared with the hero's id.
            if (_specialization ? job && job->Specialization == _specialization
                                : Admits(_heroName, hero->SaveState->Id))
                Advance();
        });
        ForceGoalCheck();
    }
};

struct StartMiniGameGoal : OutOfGoal {
    using OutOfGoal::OutOfGoal;
    // The parameter may be empty, which admits every game, but it must be there, or the
    // constructor throws.
    const std::string _gameName = TextAt(0);

    void OnEnable() override {
        Hub().OnMiniGameStart.Add(WhileEnabled(), [this](std::string name, FairManager*) {
            if (Admits(_gameName, name))
                Advance();
        });
    }
};

/// To watch so many videos, either for a "truck" or for the order "board".
struct CompleteAdWatchGoal : OutOfGoal {
    CompleteAdWatchGoal(SavedGoal& saved, size_t countAt, std::string_view counted)
        : OutOfGoal(saved, countAt, counted) {
        // Tested apart from the wrong values, so that the message tells an empty type from an
        // unknown one.
        if (_place.empty())
            throw ContentError("Type is not defined");
        if (_place != "truck" && _place != "board")
            throw ContentError("Wrong ad type");
    }
    // Put into lower case once, so that "Truck" in the content passes the check and later picks
    // the right event.
    const std::string _place = ToLower(TextAt(0));

    // The constructor lets only two values through, so whatever isn't "truck" is "board".
    void OnEnable() override { CountOn(_place == "truck" ? Hub().OnTruckCompleteWatch : Hub().OnBoardCompleteWatch); }
};

}  // namespace game::goals
