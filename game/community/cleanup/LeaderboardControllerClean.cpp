#include "game/community/cleanup/LeaderboardControllerClean.h"

#include <algorithm>

#include "game/community/cleanup/CleanObjectVisual.h"
#include "game/configuration/DB.h"
#include "game/configuration/documents/Leaderboards.h"
#include "game/core/EventAggregator.h"
#include "game/farm/SceneManager.h"
#include "game/interface/UIManager.h"

namespace game {

void LeaderboardControllerClean::Init(const std::string& /*lbId*/, const std::string& subtype,
                                      Callback<int> onGetPoints, Callback<> onInitComplete) {
    const cfg::LeaderboardCleanSettings& settings = DB::instance->GameData.LeaderboardCleanSettings();
    const auto event = std::ranges::find(settings.SettingsByLeaderBoards, subtype, &cfg::CustomEventCleanSettings::Id);
    if (event == settings.SettingsByLeaderBoards.end())
        return;
    _onGetPoints = std::move(onGetPoints);
    _onInitComplete = std::move(onInitComplete);
    _cleanObjectsController = Make<CleanObjectsController>(settings.SpawnPoints, *event);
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

std::vector<Ref<CleanObjectVisual>> LeaderboardControllerClean::GetCleanObjects() const {
    return _cleanObjectsController ? _cleanObjectsController->Visuals() : std::vector<Ref<CleanObjectVisual>>();
}

}  // namespace game
