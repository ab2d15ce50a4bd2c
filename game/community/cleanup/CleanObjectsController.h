#pragma once

#include <string_view>
#include <vector>

#include "engine/core/Callback.h"
#include "game/player/state/LeaderboardState.h"

namespace cfg {
struct CleanEventObjectType;
struct CustomEventCleanSettings;
struct EventCleanObject;
struct Vector;
}  // namespace cfg

namespace game {

class CleanObjectVisual;

/// Strews the farm with neglected things during the clean-up week. When a hero has seen to a thing, the player collects
/// its reward, and after a while another thing of its kind turns up somewhere. All timers run on while the game is
/// closed.
class CleanObjectsController : public Object {
public:
    CleanObjectsController(const std::vector<cfg::Vector>& spawnPoints, const cfg::CustomEventCleanSettings& settings)
        : _cfgSpawnPoints(spawnPoints), _settings(settings) {}

    /// Places the things. The farm and its interface must be there. `onCleanObject` is called for each thing that was
    /// seen to, once its reward is in the inventory.
    void Init(CleanObjectsState& state, Callback<const cfg::CleanEventObjectType&> onCleanObject);
    /// Takes all things off the farm, and lets the heroes go.
    void TearDown();

    /// The things on the farm, the oldest first.
    const std::vector<Ref<CleanObjectVisual>>& Visuals() const { return _visuals; }

    /// A hero begins to see to a thing.
    void StartClean(CleanObjectVisual& visual);
    /// Ends the hero's work for gems. The thing goes, and its reward is in the storage, however full that is. False if
    /// the work has ended meanwhile, or the player lacks the gems.
    bool TrySpeedUp(CleanObjectVisual& visual);
    /// Gives the reward for a thing that was seen to, and takes it away. False if the storage has no room for the
    /// reward, which is no obstacle where the player has paid for the end.
    bool TryCollect(CleanObjectVisual& visual, bool wasSpedUp = false);

private:
    const cfg::EventCleanObject* GetObjectCustomSettings(std::string_view kind) const;
    CleanObjectState& CreateObject(const cfg::CleanEventObjectType& kind);
    bool TryPlace(CleanObjectState& object) const;
    /// Gives a thing that nobody has begun to see to a better place, if it is hidden or in the way where it is.
    void KeepInReach(CleanObjectState& object) const;
    void BringBackIntoReach();
    void CreateVisual(CleanObjectState& object);
    void HandleHalfSecondTick();
    void Replace(CleanObjectVisual& visual);

    const std::vector<cfg::Vector>& _cfgSpawnPoints;
    const cfg::CustomEventCleanSettings& _settings;
    CleanObjectsState* _state = nullptr;
    std::vector<Ref<CleanObjectVisual>> _visuals;
    Callback<const cfg::CleanEventObjectType&> _onCleanObject;
};

}  // namespace game
