#include "game/farm/land/ExpansionsManager.h"

#include "game/configuration/DB.h"
#include "game/configuration/documents/Expansions.h"
#include "game/core/NotYet.h"
#include "game/farm/land/AreaExtensions.h"
#include "game/player/state/SceneStates.h"

namespace game {

void ExpansionsManager::Initialize(SceneDiffState& state, const SceneData& sceneData) {
    _sceneState = &state;
    _sceneData = &sceneData;
}

void ExpansionsManager::Load() {
    NotYet("land: show the locked plots");
}

bool ExpansionsManager::IsUnlocked(const std::string& id) const {
    return _sceneState->UnlockedExpansions.contains(id);
}

bool ExpansionsManager::ExpansionContains(Point point) const {
    return FindExpansion({point.X, point.Y, 1, 1}, false).has_value();
}

std::optional<std::string> ExpansionsManager::FindExpansion(Area tiles, bool searchInUnlocked) const {
    std::optional<std::string> found;
    Point firstTile;
    for (const auto& [id, plot] : _sceneData->Expansions) {
        const Area shared = plot.Area.Intersection(tiles);
        if (shared.IsEmpty() || (!searchInUnlocked && IsUnlocked(id)) || (found && firstTile <= shared.Position()))
            continue;
        found = id;
        firstTile = shared.Position();
    }
    return found;
}

std::vector<int> ExpansionsManager::ExpansionsUnlockedByExpansion(int expansion) const {
    std::vector<int> waiting;
    for (const auto& [id, plot] : _sceneData->Expansions) {
        if (std::ranges::count(GetRequiredExpansions(plot.Document()), expansion, &cfg::Expansion::Id) > 0)
            waiting.push_back(plot.Id);
    }
    return waiting;
}

const std::vector<cfg::ItemPile>& ExpansionsManager::GetCost() const {
    static const std::vector<cfg::ItemPile> nothing;
    const cfg::ExpansionCostEntry* step = GetDataByAmount();
    return step ? step->Cost : nothing;
}

const cfg::ExpansionCostEntry* ExpansionsManager::GetDataByAmount() const {
    const cfg::ExpansionCostEntry* reached = nullptr;
    for (const cfg::ExpansionCostEntry& step : DB::instance->GameData.ExpansionSettings().CostGroups) {
        if (step.Count <= std::ssize(_sceneState->UnlockedExpansions) && (!reached || step.Count >= reached->Count))
            reached = &step;
    }
    return reached;
}

void ExpansionsManager::HandleExpansionClick(const std::string& /*id*/) {
    NotYet("land: offer a plot");
}

}  // namespace game
