#include "game/community/cleanup/LeaderboardControllerClean.h"

#include <algorithm>

#include "game/community/cleanup/CleanObjectVisual.h"
#include "game/configuration/DB.h"
#include "game/configuration/documents/Leaderboards.h"
#include "game/core/EventAggregator.h"
#include "game/economy/rewards/RewardManager.h"
#include "game/farm/SceneManager.h"
#include "game/interface/UIManager.h"

namespace game {
namespace {

/// The things of a contest's clean-up week. Null if it has none.
const cfg::CustomEventCleanSettings* FindEvent(std::string_view subtype) {
    const auto& events = DB::instance->GameData.LeaderboardCleanSettings().SettingsByLeaderBoards;
    const auto event = std::ranges::find(events, subtype, &cfg::CustomEventCleanSettings::Id);
    return event != events.end() ? &*event : nullptr;
}

}  // namespace

void LeaderboardControllerClean::Init(const std::string& /*lbId*/, const std::string& subtype,
                                      Callback<int> onGetPoints, Callback<> onInitComplete) {
    const cfg::CustomEventCleanSettings* event = FindEvent(subtype);
    if (!event)
        return;
    _onGetPoints = std::move(onGetPoints);
    _onInitComplete = std::move(onInitComplete);
    _cleanObjectsController =
        Make<CleanObjectsController>(DB::instance->GameData.LeaderboardCleanSettings().SpawnPoints, *event);
    BeginOnceTheFarmStands();
}

void LeaderboardControllerClean::BeginOnceTheFarmStands() {
    EventAggregator& hub = *EventAggregator::instance;
    if (!SceneManager::instance->HasSceneObjectsLoaded()) {
        hub.OnSceneObjectsLoaded.AddOnce(this, &LeaderboardControllerClean::BeginOnceTheFarmStands);
    } else if (!UIManager::instance->HaveComponentsFound()) {
        hub.OnUIComponentsFound.AddOnce(this, &LeaderboardControllerClean::BeginOnceTheFarmStands);
    } else {
        _cleanObjectsController->Init(
            _state, {this, [this](const cfg::CleanEventObjectType& kind) { _onGetPoints(kind.Points); }});
        _onInitComplete();
    }
}

void LeaderboardControllerClean::TearDown() {
    if (_cleanObjectsController)
        _cleanObjectsController->TearDown();
    _cleanObjectsController.Reset();
}

void LeaderboardControllerClean::PayForHeroes(const CleanObjectsState& state, std::string_view subtype) {
    const cfg::CustomEventCleanSettings* event = FindEvent(subtype);
    if (!event)
        return;
    std::vector<ItemPileState> paid;
    for (const cfg::EventCleanObject& entry : event->Objects) {
        for (const Own<CleanObjectState>& object : state.Objects) {
            const bool wasHeroSent = object->Status == CleanObjectStatus::Cleaning ||
                                     object->Status == CleanObjectStatus::WaitToCollectReward;
            if (object->Type != entry.ObjectType->Id || !wasHeroSent)
                continue;
            const std::vector<ItemPileState> reward = ItemPileState::Create(entry.Reward);
            RewardManager::instance->AddReward(RewardObject(reward), CurrencySource::FinishClear, object->Type);
            std::ranges::copy(reward, std::back_inserter(paid));
            EventAggregator::instance->HandleCleanObject(&*entry.ObjectType);
        }
    }
    RewardManager::instance->ShowGivenUnasked(paid);
}

std::vector<Ref<CleanObjectVisual>> LeaderboardControllerClean::GetCleanObjects() const {
    return _cleanObjectsController ? _cleanObjectsController->Visuals() : std::vector<Ref<CleanObjectVisual>>();
}

}  // namespace game
