#include "game/farm/land/ExpansionsManager.h"

#include "engine/scene/Scene.h"
#include "engine/scene/Template.h"
#include "game/configuration/DB.h"
#include "game/configuration/documents/Expansions.h"
#include "game/core/EventAggregator.h"
#include "game/economy/InventoryManager.h"
#include "game/farm/SceneManager.h"
#include "game/farm/land/AreaExtensions.h"
#include "game/farm/land/PlotOffer.h"
#include "game/farm/land/outlines/ExpansionHighlightsAnimator.h"
#include "game/farm/land/plot/ExpansionTrash.h"
#include "game/farm/land/plot/ExpansionView.h"
#include "game/player/state/SceneStates.h"
#include "game/scripting/LuaExtension.h"

namespace game {

void ExpansionsManager::Initialize(SceneDiffState& state, const SceneData& sceneData) {
    _sceneState = &state;
    _sceneData = &sceneData;
}

void ExpansionsManager::PostInitialize() {
    EventAggregator& hub = *EventAggregator::instance;
    hub.OnUIComponentsFound.Add(this, &ExpansionsManager::RequestUpdate);
    hub.OnExpansionUnlocked.Add(this, &ExpansionsManager::RequestUpdate);
    hub.OnLevelUp.Add(this, &ExpansionsManager::RequestUpdate);
    hub.OnArcCompleted.Add(this, &ExpansionsManager::RequestUpdate);
    hub.OnInventoryItemsChanged.Add(this, &ExpansionsManager::RequestUpdate);
    // A plot's condition may ask for any building.
    hub.OnSceneObjectViewCreated.Add(this, &ExpansionsManager::RequestUpdate);
    hub.OnGameModeChanged.Add(this, [this](GameMode mode) {
        if (_highlightsAnimator)
            _highlightsAnimator->GetNode()->SetActive(mode == GameMode::Game);
    });
}

// Loading

void ExpansionsManager::Load(Node* root) {
    UnlockExpansionsByVersion();
    UnlockExpansionsByPurchased();
    GenerateExpansions(root);
    InitializeTrash();
}

void ExpansionsManager::UnlockExpansionsByVersion() {
    for (const auto& [version, gifts] : _sceneData->UnlockExpansionsByVersion) {
        if (SceneManager::instance->UserInitialExpansionsVersion() < version)
            _sceneState->UnlockedExpansions.insert(gifts.begin(), gifts.end());
    }
}

void ExpansionsManager::UnlockExpansionsByPurchased() {
    for (const auto& [bought, gifts] : _sceneData->UnlockExpansionsByOldPurchase) {
        if (IsUnlocked(bought))
            _sceneState->UnlockedExpansions.insert(gifts.begin(), gifts.end());
    }
}

void ExpansionsManager::GenerateExpansions(Node* root) {
    for (const auto& [id, data] : _sceneData->Expansions) {
        if (!IsUnlocked(id))
            _expansions[id].Model = Make<Expansion>(id, data);
    }
    if (!root)
        return;

    for (auto& [id, plot] : _expansions) {
        plot.View = Instantiate<ExpansionView>("Scenes/ExpansionFrame.prefab", root);
        plot.View->Initialize(*plot.Model);
    }
    _highlightsAnimator = Instantiate<ExpansionHighlightsAnimator>("Scenes/highlights_animator.prefab", root);
    RequestUpdate();
}

void ExpansionsManager::InitializeTrash() {
    _trashByExpansions.clear();
    const ExpansionTrashHolder* holder = FindAnywhere<ExpansionTrashHolder>();
    if (!holder)
        return;
    for (const SceneExpansionTrashView* trash : holder->GetNode()->GetAllBelow<SceneExpansionTrashView>(Search::All)) {
        Node* node = trash->GetNode();
        const Vec2 place(node->Position().x, node->Position().z);
        const auto plot = std::ranges::find_if(
            _sceneData->Expansions, [place](const auto& entry) { return ToRect(entry.second.Area).Contains(place); });
        if (plot == _sceneData->Expansions.end())
            continue;
        _trashByExpansions[plot->first].push_back(node);
        if (IsUnlocked(plot->first))
            node->SetActive(false);
    }
}

// Where plots lie

const std::string& ExpansionsManager::TutorialExpansion() const {
    return _sceneData->TutorialExpansion;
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

// What they need

bool ExpansionsManager::HasPrerequisite(const cfg::Expansion& data) const {
    const auto isOwned = [this](const cfg::ExpansionList& way) {
        return std::ranges::all_of(way.Expansions,
                                   [this](const auto& plot) { return IsUnlocked(std::to_string(plot->Id)); });
    };
    return data.RequiredExpansions.empty() || std::ranges::any_of(data.RequiredExpansions, isOwned);
}

bool ExpansionsManager::CheckRequirement(const SceneExpansionData& data) {
    return LuaExtension::IsTrue(data.Requirement());
}

bool ExpansionsManager::IsReadyToUnlock(const Expansion& expansion) const {
    return HasPrerequisite(expansion.Data().Document()) && CheckRequirement(expansion.Data());
}

const std::vector<cfg::ItemPile>& ExpansionsManager::GetCost() const {
    return GetDataByAmount().Cost;
}

const std::vector<cfg::ItemPile>& ExpansionsManager::GetRequirement() const {
    return GetDataByAmount().Requirement;
}

bool ExpansionsManager::CheckPrice() const {
    return InventoryManager::instance->CanTake(GetCost());
}

bool ExpansionsManager::CheckRequirementByAmount() const {
    return InventoryManager::instance->CanTake(GetRequirement());
}

const cfg::ExpansionCostEntry& ExpansionsManager::GetDataByAmount() const {
    static const cfg::ExpansionCostEntry forNothing;
    const cfg::ExpansionCostEntry* reached = &forNothing;
    for (const cfg::ExpansionCostEntry& step : DB::instance->GameData.ExpansionSettings().CostGroups) {
        if (step.Count <= std::ssize(_sceneState->UnlockedExpansions) && step.Count >= reached->Count)
            reached = &step;
    }
    return *reached;
}

// Buying

void ExpansionsManager::HandleExpansionClick(const std::string& id) {
    const auto found = _expansions.find(id);
    if (found == _expansions.end() || SceneManager::instance->CurrentGameMode() != GameMode::Game)
        return;
    const Expansion& plot = *found->second.Model;
    if (!HasPrerequisite(plot.Data().Document()))
        return ShowPlotOffer(plot, PlotLock::Prerequisites);
    if (CheckRequirement(plot.Data()))
        return ShowPlotOffer(plot, PlotLock::None);
    if (_highlightsAnimator)
        _highlightsAnimator->ShowSelected(plot.Data().Area);
    ShowPlotOffer(plot, PlotLock::Requirement);
}

UnlockResult ExpansionsManager::UnlockExpansion(const std::string& id, bool free) {
    const auto found = _expansions.find(id);
    if (found == _expansions.end())
        return UnlockResult::NotLocked;
    if (!free) {
        if (!HasPrerequisite(found->second.Model->Data().Document()))
            return UnlockResult::NeedsOtherPlots;
        if (!CheckPrice())
            return UnlockResult::TooExpensive;
        if (!CheckRequirementByAmount())
            return UnlockResult::RequirementNotMet;
    }

    // Taken out before anybody hears of it: a listener may unlock land too.
    const LockedPlot plot = std::move(_expansions.extract(found).mapped());
    plot.Model->Unlock(free);

    if (plot.View)
        plot.View->Remove();
    if (_highlightsAnimator)
        _highlightsAnimator->UnlockSelected(plot.Model->Data().Area);
    for (Node* trash : _trashByExpansions[plot.Model->Id()]) {
        if (trash)
            trash->SetActive(false);
    }
    UpdateZoneNeighbours(*plot.Model);
    return UnlockResult::Unlocked;
}

// Showing what is for sale

ExpansionView* ExpansionsManager::FindView(int expansion) const {
    const auto found = _expansions.find(std::to_string(expansion));
    return found != _expansions.end() ? found->second.View.Get() : nullptr;
}

void ExpansionsManager::UpdateZoneNeighbours(const Expansion& expansion) {
    for (const int neighbour : ExpansionsUnlockedByExpansion(expansion.Data().Id)) {
        std::vector<int> changed = ExpansionsUnlockedByExpansion(neighbour);
        changed.push_back(neighbour);
        for (const int id : changed) {
            if (ExpansionView* view = FindView(id))
                view->UpdateCorners();
        }
    }
}

void ExpansionsManager::RequestUpdate() {
    if (_highlightsAnimator && !_update.IsPending())
        _update = NextFrameCall(this, [this] { UpdateExpansionHighlights(); });
}

void ExpansionsManager::UpdateExpansionHighlights() {
    if (!_highlightsAnimator)
        return;
    std::vector<Area> forSale;
    for (const auto& [id, plot] : _expansions) {
        if (!IsReadyToUnlock(*plot.Model))
            continue;
        plot.View->UpdateOrb();
        forSale.push_back(plot.Model->Data().Area);
    }
    if (!CheckPrice())
        forSale.clear();
    _highlightsAnimator->RebuildAvailable(forSale);
}

}  // namespace game
