#pragma once

#include <string>
#include <string_view>
#include <vector>

#include "game/core/BaseManager.h"
#include "game/farm/edit/EditSession.h"

namespace game {

struct BuildingsState;
struct MailState;
struct WorkerManagerState;

/// Whether the player may look for a place for another copy of a building, or what speaks against it.
enum class ActivateResult { Started, RequirementNotMet, LimitReached, NeedsCommunalPlaces, TooExpensive };

/// Decides whether the player may start another copy of a building, and counts the town's communal places: communal
/// buildings provide them, and houses take them.
class BuildingsManager : public BaseManager<BuildingsManager> {
public:
    void Initialize(PlayerState& state) override;
    const BuildingsState& State() const { return *_state; }

    int CommunalLimit() const;
    bool HasCommunalCapacity(int forRequired) const;
    void IncrementCommunalCount(int byAmount);
    void IncrementCommunalCapacity(int byAmount);

    static bool IsProduction(const cfg::SceneObject& data);

    /// How many copies of the finished building the player may own now.
    static int Cap(const cfg::SceneObject& data);
    static bool IsMaxCount(const cfg::SceneObject& dataEndObject, const cfg::SceneObject& data);
    /// How many copies of the finished building wait in the mailbox. The shop keeps their places free.
    int CountGifts(const cfg::SceneObject& building) const;
    /// What the player must hold to get the next copy of what `sceneObject` builds. Null where nothing is asked.
    static const std::vector<cfg::ItemPile>* GetNextRequirement(const cfg::SceneObject& sceneObject);

    /// The first thing that speaks against another copy. `shopData` is given for a purchase: only that needs communal
    /// places and money.
    ActivateResult CheckSceneObject(const cfg::SceneObject& sceneObject, const cfg::ShopItem* shopData) const;
    /// Lets the player look for a place, unless something speaks against another copy. It is paid when it is put down.
    ActivateResult TryActivateSceneObject(const cfg::SceneObject& sceneObject, std::string_view previewId,
                                          Sources source, cfg::SceneZone priorityZone, const cfg::ShopItem* shopData);

    /// The path of the scaffolding that fits around a house. Empty where there is none of that size.
    static std::string GetScaffoldingBySize(Point size);
    /// Moves the farm camera there, unless the player still learns how to produce.
    static void LookAtBuilding(const SceneObjectView* building);

    // Nothing calls these at present.

    /// Whether there are as many production buildings as workers.
    bool IsProductionLimitReached() const;
    static int GetCurrentLevelMaxCount(const cfg::SceneObject& data);
    /// Always -1, for none: a level limits how many copies there may be, never a building as such.
    static int GetCurrentRequiredLevel(const cfg::SceneObject& /*data*/) { return -1; }

private:
    void AddRewardByFinishBuilding(SceneObjectBase* object);

    BuildingsState* _state = nullptr;
    const WorkerManagerState* _people = nullptr;
    const MailState* _mail = nullptr;
};

}  // namespace game
