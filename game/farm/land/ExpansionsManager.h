#pragma once

#include <map>
#include <optional>
#include <string>
#include <vector>

#include "engine/time/Clock.h"
#include "game/core/BaseManager.h"
#include "game/core/Grid.h"
#include "game/farm/land/Expansion.h"

namespace engine {
class Node;
}

namespace cfg {
struct Expansion;
struct ExpansionCostEntry;
}  // namespace cfg

namespace game {

class ExpansionHighlightsAnimator;
class ExpansionView;
struct SceneData;
struct SceneDiffState;

/// What became of an attempt to unlock a plot. Only `Unlocked` has changed anything.
enum class UnlockResult {
    Unlocked,
    /// No locked plot has that id.
    NotLocked,
    NeedsOtherPlots,
    TooExpensive,
    /// The buyer lacks what he must own, and would keep.
    RequirementNotMet,
};

/// Keeps the plots of land: which are still locked, which are for sale, and what the next one costs. A plot's key is
/// its id as a text. `SceneManager` makes it.
class ExpansionsManager : public BaseManager<ExpansionsManager> {
public:
    struct LockedPlot {
        Own<Expansion> Model;
        Ref<ExpansionView> View;  ///< none in a farm without a scene
    };

    using BaseManager::Initialize;
    void Initialize(SceneDiffState& state, const SceneData& sceneData);
    void PostInitialize() override;
    /// Once the farm's objects stand: gives the land that the player is owed, and shows the rest below `root`, if
    /// there is one.
    void Load(Node* root);

    const std::map<std::string, LockedPlot>& Expansions() const { return _expansions; }
    const std::string& TutorialExpansion() const;
    bool IsUnlocked(const std::string& id) const;
    /// Whether the tile lies in a locked plot.
    bool ExpansionContains(Point point) const;
    /// The plot of the first of these tiles, column by column, that lies in one.
    std::optional<std::string> FindExpansion(Area tiles, bool searchInUnlocked) const;
    /// The plots that name this one among those that they require.
    std::vector<int> ExpansionsUnlockedByExpansion(int expansion) const;

    /// Whether the player owns all plots of one of the ways that lead to this one, or it needs none.
    bool HasPrerequisite(const cfg::Expansion& data) const;
    /// Whether the plot's condition holds.
    static bool CheckRequirement(const SceneExpansionData& data);
    /// Whether the plot is for sale: it has its prerequisites, and its condition holds.
    bool IsReadyToUnlock(const Expansion& expansion) const;

    /// The price of the next plot, whichever that is. It rises with the number of plots that are unlocked.
    const std::vector<cfg::ItemPile>& GetCost() const;
    /// What the buyer of the next plot must own, and keeps.
    const std::vector<cfg::ItemPile>& GetRequirement() const;
    bool CheckPrice() const;
    bool CheckRequirementByAmount() const;

    /// Sells a plot, or gives it away: one that is free needs nothing but to be locked.
    UnlockResult UnlockExpansion(const std::string& id, bool free);
    /// Offers a locked plot, or tells what it needs.
    void HandleExpansionClick(const std::string& id);

    /// Finds the plot of each thing below the scene's `ExpansionTrashHolder`, and hides those on unlocked land.
    void InitializeTrash();

private:
    const cfg::ExpansionCostEntry& GetDataByAmount() const;
    ExpansionView* FindView(int expansion) const;

    void UnlockExpansionsByVersion();
    void UnlockExpansionsByPurchased();
    void GenerateExpansions(Node* root);

    /// Shows in the next frame what is for sale now, however often it is called in this one.
    void RequestUpdate();
    void UpdateExpansionHighlights();
    void UpdateZoneNeighbours(const Expansion& expansion);

    SceneDiffState* _sceneState = nullptr;
    const SceneData* _sceneData = nullptr;
    std::map<std::string, LockedPlot> _expansions;
    std::map<std::string, std::vector<Ref<Node>>> _trashByExpansions;
    Ref<ExpansionHighlightsAnimator> _highlightsAnimator;
    PendingCall _update;
};

}  // namespace game
