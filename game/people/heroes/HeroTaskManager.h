#pragma once

#include <optional>
#include <vector>

#include "game/configuration/Catalogue.h"
#include "game/core/BaseManager.h"
#include "game/core/EventPayloads.h"
#include "game/player/state/HeroStates.h"

namespace game {

/// Makes up the requests with which houses and communal buildings turn to the heroes. The buildings keep them, and the
/// time until the next. A request is open from its making until it is rewarded or declined.
class HeroTaskManager : public BaseManager<HeroTaskManager> {
public:
    void Initialize(PlayerState& state) override;

    /// The pace at the player's level. Without one, the two figures are 0.
    static const cfg::HeroTaskSettingData* GetCurrentSetting();
    /// The seconds between two requests of one building.
    static float GetTaskGenerationTime();
    static int GetMaxTaskCount();

    /// The open requests: all; those that wait and can be paid for; those of a hero's own kinds.
    int GetTotalAvailableTasks() const;
    int GetReadyToExecuteTaskCount() const;
    int GetHeroAvailableTasks(const cfg::Hero& hero) const;

    /// Whether it is worth trying. The order that is then drawn may still give none.
    bool NewTaskAvailable(const SceneObjectBase& source) const;
    /// For the building to keep.
    std::optional<HeroTaskRequestState> GenerateNewTask(const SceneObjectBase& source);

private:
    void RefreshHouses();
    int CountRequests(const auto& fits) const;
    bool HasRoomFor(const cfg::HeroTaskPool& pool) const;
    const cfg::HeroTaskMessageData* GetAvailableTaskMessage(const cfg::HeroTaskPool& taskPool);

    HeroTaskManagerState* _state = nullptr;
    /// Among them are all that hold a request. None until the farm is loaded.
    std::optional<std::vector<Ref<const SceneObjectBase>>> _buildings;
};

}  // namespace game
