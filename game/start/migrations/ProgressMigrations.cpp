#include "game/configuration/DB.h"
#include "game/configuration/documents/Items.h"
#include "game/configuration/documents/Quests.h"
#include "game/configuration/documents/SceneObjects.h"
#include "game/economy/InventoryManager.h"
#include "game/people/jobs/FarmHouse.h"
#include "game/start/migrations/Migrations.h"

namespace game {

void MigrationV00562(OldSave& save) {
    if (save.State.TutorialState.IsTutorialCompleted) {
        save.Scenes.RemoveSceneObject(save.SceneId, FarmHouse::FirstHouseId);
        return;
    }
    PlayerState fresh = PlayerState::LoadDefault();
    fresh.Meta = save.State.Meta;
    save.State = std::move(fresh);
    save.HasStartedAnew = true;
}

void MigrationV00568(OldSave& save) {
    for (const SceneObjectState* object : save.Objects()) {
        const auto* construction = dynamic_cast<const SocialConstructionState*>(object);
        const cfg::SceneObject* data = object->SceneObject();
        if (!construction || !data || !data->SocialConstructionData)
            continue;
        if (construction->ConstructionTimer && construction->ConstructionTimer->TargetMillis() < 1)
            continue;
        for (const cfg::ItemPile& pile : data->SocialConstructionData->Cost)
            InventoryManager::AddToState(save.State.InventoryState, pile);
    }
}

void NarrativeMigration(OldSave& save) {
    constexpr int LevelOfTheStory = 5, MostProgress = 3;
    NarrativeState& story = save.State.NarrativeState;
    auto& inventory = save.State.InventoryState.Inventory;
    const std::string& progress = InventoryManager::NarrativeProgress().Id;

    story.FirstArcCreditsShown = true;
    if (save.State.LevelManagerState.Level >= LevelOfTheStory)
        story.IsActive = true;
    if (inventory.contains(progress) && inventory[progress] > MostProgress)
        inventory[progress] = MostProgress;

    const auto arcs = DB::instance->GameData.GetNarrativeArcs();
    if (arcs.empty())
        return;
    const cfg::NarrativeArc& first = *arcs.begin();
    const int milestones = static_cast<int>(first.Milestones.size());
    if (story.CurrentMilestone >= milestones) {
        story.CurrentMilestone = milestones;
        story.QueuedMilestones.clear();
        story.PreviousArcOrder = first.Order;
        story.CurrentArc.clear();
        inventory[progress] = 0;
    }
    if (std::ssize(story.QueuedMilestones) > milestones)
        story.QueuedMilestones.resize(milestones);
}

}  // namespace game
