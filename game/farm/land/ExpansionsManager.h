#pragma once

#include <optional>
#include <string>
#include <vector>

#include "game/core/BaseManager.h"
#include "game/core/Grid.h"
#include "game/farm/land/Expansion.h"

namespace cfg {
struct ExpansionCostEntry;
}

namespace game {

struct SceneData;
struct SceneDiffState;

/// Keeps the plots of land: which are still locked, and what the next one costs. `SceneManager` makes it.
class ExpansionsManager : public BaseManager<ExpansionsManager> {
public:
    using BaseManager::Initialize;
    void Initialize(SceneDiffState& state, const SceneData& sceneData);
    /// Once the farm's objects stand.
    void Load();

    bool IsUnlocked(const std::string& id) const;
    /// Whether the tile lies in a locked plot.
    bool ExpansionContains(Point point) const;
    /// The plot of the first of these tiles, column by column, that lies in one.
    std::optional<std::string> FindExpansion(Area tiles, bool searchInUnlocked) const;
    /// The plots that name this one among those that they require.
    std::vector<int> ExpansionsUnlockedByExpansion(int expansion) const;

    /// The same for every plot: it rises with the number of those that are unlocked.
    const std::vector<cfg::ItemPile>& GetCost() const;

    void HandleExpansionClick(const std::string& id);

private:
    const cfg::ExpansionCostEntry* GetDataByAmount() const;

    SceneDiffState* _sceneState = nullptr;
    const SceneData* _sceneData = nullptr;
};

}  // namespace game
