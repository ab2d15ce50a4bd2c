/*
 * Checks the choice of migration steps and what they make of old saves. An old map is published
 * first, then a save is filled with states that need repair, migrated in one call and compared
 * piece by piece. Two further tests cover a step that fails and a player who had barely begun. The
 * content must be patched before the farm and the save are made, because both start from it.
 */
#include "game/configuration/documents/Expansions.h"
#include "game/economy/rewards/RewardManager.h"
#include "game/player/save/SaveEngine.h"
#include "game/start/migrations/MigrationManager.h"
#include "game/start/migrations/Migrations.h"
#include "tests/game/production/WorkingFarm.h"
#include "tests/support/PatchedContent.h"

namespace tests {
namespace {

constexpr Point MineTile = FreeFarmTile;
constexpr int MineId = 4000, StationId = 4001;

/// The game's content, with what only the old maps had.
void PublishOldMap() {
    PatchContent(R"(
        "SceneObject": {
            "Mine_abandoned": {"Type": "Decor", "Size": {"Width": 2, "Height": 2}},
            "GasStationAbandoned": {"Type": "Decor", "Size": {"Width": 1, "Height": 1}},
            "gasstation": {"Type": "Decor", "Size": {"Width": 1, "Height": 1}},
            "Gate": {"Type": "Decor", "Size": {"Width": 1, "Height": 1}, "EvolutionObject": "OpenGate"},
            "OpenGate": {"Type": "Decor", "Size": {"Width": 1, "Height": 1}}},
        "Expansion": {"3": {"UnlockSceneObject": "Gate"}},
        "NarrativeArc": {"A": {"Order": 0, "Milestones": [{"Id": "a", "CurrencyRequirement": 1},
                                                          {"Id": "b", "CurrencyRequirement": 2}]}})");
    // A copy is changed and then published together with game data read back from its written
    // form, so the published content is not altered in place.
    ScenesRegistry scenes = DB::instance->Scenes;
    scenes.Scenes.front().second.StartObjects.push_back({MineId, MineTile, "Mine_abandoned"});
    scenes.Scenes.front().second.StartObjects.push_back({StationId, {0, 0}, "GasStationAbandoned"});
    DB::Publish(GameData(WriteDocuments(DB::instance->GameData)), scenes);
}

// Takes the scene's next free id and the rotation Left. The cast throws if the kind does not
// produce the state asked for.
template <class State = SceneObjectState>
State& PutIntoSave(OldSave& save, std::string_view kind, Point position) {
    return dynamic_cast<State&>(save.Scenes.AddNewSceneObject(save.SceneId, save.Scenes.GetNextId(save.SceneId),
                                                              Document(kind), position, RotationType::Left));
}

WorkerState& AddOldWorker(PlayerState& state, std::vector<WorkerSkillState> skills) {
    WorkerState& worker = *state.WorkerState.Workers.emplace_back(Make<WorkerState>());
    // The worker gets the counter's old value and the counter moves on, so the next one cannot get
    // the same id.
    worker.id = state.WorkerState.WorkerCounter++;
    worker.Skills = std::move(skills);
    return worker;
}

TEST(Migrations, RunFromTheSavesVersionToTheGames) {
    struct Case {
        std::string Stamp;
        MetaVersion Layout;
        std::string Game, First;
        size_t Steps;
    };
    // Steps newer than the save's stamp run, up to the game's version: 0.0.560 still gets
    // MigrationV00562, 0.0.562 does not. The parts compare as numbers, so 0.0.1000 is newer than
    // 0.0.601. An unreadable stamp on the oldest layout gets all eight steps, while an empty one
    // on the newer layout gets none.
    for (const Case& c : {Case{"0.0.570", MetaVersion::V002, "0.0.601", "NarrativeMigration", 4},
                          Case{"0.0.560", MetaVersion::V002, "0.0.590", "MigrationV00562", 5},
                          Case{"0.0.562", MetaVersion::V002, "0.0.568", "CityRatingMigration", 2},
                          Case{"0.0.1000", MetaVersion::V002, "0.1.0", "", 0},
                          Case{"0.0.x", MetaVersion::V001, "0.1.0", "MigrationV00545", 8},
                          Case{"", MetaVersion::V002, "0.1.0", "", 0}}) {
        PlayerState state;
        state.Meta = {.Version = c.Layout, .BuildVersion = c.Stamp};
        const auto steps = MigrationManager::StepsFor(state, c.Game);
        EXPECT_EQ(steps.size(), c.Steps) << c.Stamp;
        EXPECT_EQ(steps.empty() ? "" : steps.front()->Name, c.First) << c.Stamp;
    }
}

TEST(Migrations, TakeAnOldSaveThroughAllSteps) {
    // Comes before the farm and the save, which need the old kinds to be known.
    PublishOldMap();
    TestFarm farm;
    OldSave save{PlayerState{}};
    PlayerState& state = save.State;
    save.Objects();
    state.Meta.Version = MetaVersion::V001;
    state.LevelManagerState.Level = 15;
    state.TutorialState.IsTutorialCompleted = true;
    state.TutorialState.ActivateSequence("TutorialSequenceWorkerPerkUp");
    // The content knows only a and b, so c must be dropped. The progress of 7 comes down to 3,
    // which is what a and b require together, 1 + 2.
    state.NarrativeState.QueuedMilestones = {{"a"}, {"b"}, {"c"}};
    state.InventoryState.Inventory = {{InventoryManager::NarrativeProgress().Id, 7}};
    save.Scenes.AddSceneToDiff(save.SceneId).UnlockedExpansions.insert("3");

    // Bakery and field are both laid on the tiles of the 2 by 2 mine, so both have to be moved.
    auto& bakery = PutIntoSave<FarmFactoryState>(save, "Bakery", MineTile + Point{0, 1});
    bakery.FinishedProducts = {"Bread", "Bread"};
    // He works in the bakery, so he keeps Baker at level 1 although Cook is at 5. The next worker
    // has no workplace and keeps his best skill, the first of two equals. The third has none and
    // must be given one.
    bakery.Slot.ActiveTaskController.WorkerId = AddOldWorker(state, {{"Cook", 5}, {"Baker", 1}}).id;
    AddOldWorker(state, {{"Cook", 2}, {"Herder", 5}, {"Baker", 5}});
    AddOldWorker(state, {});
    while (state.WorkerState.HiringSlots.size() < 12)  // the least skilled come for coins alone
        state.WorkerState.HiringSlots.emplace_back(Make<WorkerHiringState>())->WorkerPreview = Make<WorkerPreview>();
    const int bakeryId = bakery.Id, fieldId = PutIntoSave(save, "Field", MineTile).Id;
    PutIntoSave(save, "Construction_Barbershop_1", FreeTownTile);
    PutIntoSave(save, "gasstation", {1, 1});
    PutIntoSave(save, "Gate", {2, 2});

    MigrationManager::Migrate(state, "0.1.0");

    EXPECT_EQ(state.Meta.BuildVersion, "0.1.0");
    const auto& workers = state.WorkerState.Workers;
    for (const auto& worker : workers) {
        ASSERT_EQ(worker->Skills.size(), 1u);
        EXPECT_EQ(worker->Perks.size(), 1u);
    }
    EXPECT_EQ(workers[0]->Skills[0].SkillId, "Baker");
    EXPECT_EQ(workers[1]->Skills[0].SkillId, "Herder");
    const auto asksForReputation = [](const auto& slot) { return slot->WorkerPreview->Requirement.has_value(); };
    EXPECT_TRUE(std::ranges::any_of(state.WorkerState.HiringSlots, asksForReputation));
    EXPECT_TRUE(state.TutorialState.Sequences.empty());
    EXPECT_TRUE(state.NarrativeState.IsActive);
    EXPECT_EQ(state.NarrativeState.QueuedMilestones.size(), 2u);

    auto& holds = state.InventoryState.Inventory;
    EXPECT_EQ(holds[InventoryManager::NarrativeProgress().Id], 3);
    // The construction site is taken away and its price paid back in full, item by item.
    for (const cfg::ItemPile& paid : Document("Construction_Barbershop_1").SocialConstructionData->Cost)
        EXPECT_EQ(holds[paid.Item.Id], paid.Count);

    // Keeps one object for each kind, which is enough for the kinds looked up below. The rating is
    // summed over all objects and must match what the inventory holds.
    std::map<std::string, const SceneObjectState*> kinds;
    int rating = 0;
    for (const SceneObjectState* object : save.Objects()) {
        kinds[object->Key] = object;
        rating += RewardManager::GetCityRating(*object->SceneObject());
        EXPECT_NE(object->Id, 5017);
    }
    EXPECT_EQ(holds[InventoryManager::CityRating().Id], rating);
    for (const char* gone : {"gasstation", "GasStationAbandoned", "Gate"})
        EXPECT_FALSE(kinds.contains(gone)) << gone;
    // The gate of the unlocked expansion becomes its evolution and stays on its tile.
    EXPECT_EQ(kinds.at("OpenGate")->Position, (Point{2, 2}));
    EXPECT_EQ(dynamic_cast<const FarmFactoryState&>(*kinds.at("Bakery")).ProductWrappers.size(), 2u);

    const auto tilesOf = [](const SceneObjectState* object) {
        return FootprintOf(*object->SceneObject(), object->Position, object->CurrentRotation);
    };
    // Neither moved object may share a tile with any other, with rotation taken into account. Its
    // own id is skipped, as it would overlap itself.
    for (const int moved : {bakeryId, fieldId}) {
        const Area place = tilesOf(save.Scenes.AddSceneToDiff(save.SceneId).SceneObjects.at(moved).Get());
        for (const SceneObjectState* other : save.Objects())
            EXPECT_TRUE(other->Id == moved || place.Intersection(tilesOf(other)).IsEmpty()) << other->Key;
    }
}

TEST(Migrations, LeaveTheSaveUntouchedWhereAStepFails) {
    PatchContent(R"("Expansion": {"3": {"UnlockSceneObject": "Bakery"}})");
    TestFarm farm;
    OldSave save{PlayerState{}};
    // An old stamp, so that several steps succeed before the last one throws.
    save.State.Meta.BuildVersion = "0.0.565";
    save.Scenes.AddSceneToDiff(save.SceneId).UnlockedExpansions.insert("3");
    PutIntoSave(save, "Bakery", FreeFarmTile);  // evolves into nothing, which only the last step finds
    // The whole state is compared as text, so a change left behind by an earlier step would show.
    const std::string before = SaveFormat::ToJson(save.State);

    EXPECT_THROW(MigrationManager::Migrate(save.State, "0.1.0"), SaveEngine::LoadError);
    EXPECT_EQ(SaveFormat::ToJson(save.State), before);
}

TEST(Migrations, BeginAnewWithinTheFirstLessons) {
    TestFarm farm;
    PlayerState state;
    state.Meta = {.BuildVersion = "0.0.550", .UserId = "somebody"};
    // At level 2 with the tutorial unfinished the save is replaced by a new one: level back to 1,
    // the user id kept and the game's version stamped.
    state.LevelManagerState.Level = 2;

    MigrationManager::Migrate(state, "0.1.0");
    EXPECT_EQ(state.Meta.UserId, "somebody");
    EXPECT_EQ(state.Meta.BuildVersion, "0.1.0");
    EXPECT_EQ(state.LevelManagerState.Level, 1);
    EXPECT_FALSE(state.NarrativeState.FirstArcCreditsShown) << "the later steps leave a new farm alone";
}

}  // namespace
}  // namespace tests
