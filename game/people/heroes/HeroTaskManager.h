#pragma once

#include <optional>
#include <vector>

#include "game/configuration/Catalogue.h"
#include "game/core/BaseManager.h"
#include "game/core/EventPayloads.h"
#include "game/player/state/HeroStates.h"

namespace game {

enum class JobRewardResult;

/// Makes up the requests with which houses and communal buildings turn to the heroes. Each building saves its own
/// request, and the time until the next. A request is open from its making until it is rewarded or declined.
class HeroTaskManager : public BaseManager<HeroTaskManager> {
public:
    void Initialize(PlayerState& state) override;

    // The pace of the requests. For a player's level without settings, both figures are 0.

    static const cfg::HeroTaskSettingData* GetCurrentSetting();
    /// The seconds between two requests of one building.
    static float GetTaskGenerationTime();
    /// How many requests can be open at a time.
    static int GetMaxTaskCount();

    // How many requests are open

    int GetTotalAvailableTasks() const;
    /// Counts those that ask for what the hero has learnt.
    int GetHeroAvailableTasks(const cfg::Hero& hero) const;

    /// Whether `GenerateNewTask` is worth trying. It may still come to nothing.
    bool NewTaskAvailable(const SceneObjectBase& source) const;
    /// Makes up a request, for the building to save.
    std::optional<HeroTaskRequestState> GenerateNewTask(const SceneObjectBase& source);

    // What becomes of a building's request

    /// Drops it unless a hero has taken it. The wait for the next one begins.
    static bool TryDecline(IHeroTaskState& building);
    /// Ends the work of a hero who is at it, for gems.
    static bool TrySpeedUp(const IHeroTaskTarget& building);
    /// Gives the player the reward, and the hero his experience. After a speed-up, a full storage is no obstacle.
    static JobRewardResult TryReward(IHeroTaskTarget& building, bool fromSpeedup);

    // Nothing calls this at present.

    /// Counts those that no hero has taken yet, and whose price the player has.
    int GetReadyToExecuteTaskCount() const;

private:
    void RefreshHouses();
    void LetBuildingsAsk();
    int CountRequests(const auto& fits) const;
    bool HasRoomFor(const cfg::HeroTaskPool& pool) const;
    const cfg::HeroTaskMessageData* GetAvailableTaskMessage(const cfg::HeroTaskPool& taskPool);

    HeroTaskManagerState* _state = nullptr;
    /// The buildings that can have a request. Empty until the farm is loaded.
    std::optional<std::vector<Ref<const SceneObjectBase>>> _buildings;
};

}  // namespace game
