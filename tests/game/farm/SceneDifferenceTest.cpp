#include "game/configuration/DB.h"
#include "game/configuration/documents/SceneObjects.h"
#include "game/core/EventAggregator.h"
#include "game/farm/BuildingsManager.h"
#include "game/farm/SceneManager.h"
#include "game/farm/land/ExpansionsManager.h"
#include "game/farm/scene/ObjectCounts.h"
#include "game/farm/scene/ScenesStateWrapper.h"
#include "game/people/jobs/FarmBlocker.h"
#include "game/people/jobs/FarmHouse.h"
#include "game/people/workers/WorkersManager.h"
#include "tests/support/StandingFarm.h"

namespace tests {
namespace {

using testing::IsEmpty;

TEST(SceneDifference, ANewFarmIsItsStartLayoutAndPaysItsRewardsOnce) {
    StandingFarm farm;
    const int rating = farm.Holds("CityRating"), capacity = BuildingsManager::instance->CommunalLimit();
    for (const StartSceneObject& start : farm.Scene().CurrentSceneData().StartObjects) {
        const SceneObjectBase* object = farm.Scene().GetObjectById(start.Id);
        ASSERT_TRUE(object) << start.Id;
        EXPECT_EQ(object->DataId(), start.SceneObject);
        EXPECT_EQ(object->Position(), start.Position);
        EXPECT_FALSE(farm.Scene().IsBuiltByPlayer(start.Id));
    }
    EXPECT_GT(rating, 0);
    EXPECT_EQ(farm.Holds("Experience"), farm->State.LevelManagerState.Experience);

    farm.Reopen();
    EXPECT_EQ(farm.Holds("CityRating"), rating);
    EXPECT_EQ(BuildingsManager::instance->CommunalLimit(), capacity);
    EXPECT_THAT(FarmDisagreements(), IsEmpty());
}

TEST(SceneDifference, AStartDecorationPaysOnceAndIsSavedFromItsFirstMove) {
    const TestFarm farm;
    SceneData layout{.StartIdForDynamicObjects = 100, .StartObjects = {{1, {0, 0}, "Bench"}, {2, {5, 0}, "Barn"}}};
    ScenesRegistry registry{"Yard"};
    registry.Scenes.emplace_back("Yard", layout);
    const cfg::SceneObject& bench = Document("Bench");
    PlayerState state;

    ScenesStateWrapper difference(state, registry);
    SceneObjectState* standing = difference.GetSceneObjects("Yard").front();
    const std::string afterFirstLoad = SaveFormat::ToJson(state);
    EXPECT_THAT(afterFirstLoad, testing::HasSubstr("CityRating"));
    ScenesStateWrapper(state, registry).GetSceneObjects("Yard");
    EXPECT_EQ(SaveFormat::ToJson(state), afterFirstLoad);
    EXPECT_EQ(difference.Count(bench), 0);

    standing->CurrentRotation = RotationType::Right;
    difference.MoveSceneObject("Yard", 1, {2, 3});
    EXPECT_EQ(difference.Count(bench), 0) << "nobody has bought it";
    const SceneObjectState& saved = *ScenesStateWrapper(state, registry).GetSceneObjects("Yard").front();
    EXPECT_EQ(&saved, standing);
    EXPECT_EQ(saved.Position, (Point{2, 3}));
    difference.RemoveSceneObject("Yard", 1);
    difference.AddNewSceneObject("Yard", 100, bench, {2, 3}, RotationType::Left);
    EXPECT_EQ(difference.Count(bench), 1);
}

TEST(SceneDifference, NoIdIsGivenTwice) {
    StandingFarm farm;
    const int reserved = farm.Scene().GetNextDynamicId();
    const int meanwhile = PutOnFarm("FlowerBed").Id();
    farm.Scene().AddObject(reserved, Document("FlowerBed"), FreeFarmTile, RotationType::Left);
    const int later = PutOnFarm("FlowerBed").Id();
    farm.Reopen([](PlayerState& saved) { saved.ScenesState.ScenesDiff["Farm"].LastDynamicSceneObjectId = -1; });
    const int afterDamage = PutOnFarm("FlowerBed").Id();

    EXPECT_EQ(reserved, farm.Scene().CurrentSceneData().StartIdForDynamicObjects);
    EXPECT_THAT((std::set{reserved, meanwhile, later, afterDamage}), testing::SizeIs(4));
    EXPECT_THAT(FarmDisagreements(), IsEmpty());
}

TEST(SceneDifference, AStartHouseEvolvesUnderANewIdAndKeepsItsWorkerAndLook) {
    StandingFarm farm;
    SceneObjectBase& house = *farm.Scene().GetObjectById(FarmHouse::FirstHouseId);
    const cfg::SceneObject& before = house.Data();
    const Point place = house.Position();
    house.State().SelectedSkin = "Blue";
    house.Evolve();
    house.Evolve();
    farm.Reopen();

    EXPECT_FALSE(farm.Scene().GetObjectById(FarmHouse::FirstHouseId));
    const auto extended = farm.Scene().GetObjectsByDataId<FarmHouse>(before.EvolutionObject.Id);
    ASSERT_EQ(extended.size(), 1);
    EXPECT_EQ(extended[0]->Position(), place);
    EXPECT_EQ(extended[0]->State().SelectedSkin, "Blue");
    EXPECT_EQ(extended[0]->State().ParentId, before.Id);
    EXPECT_TRUE(extended[0]->HasWorker());
    EXPECT_EQ(ObjectCounts::CountWithEvolve(before, false), 1);
    EXPECT_THAT(FarmDisagreements(), IsEmpty());
}

TEST(SceneDifference, AClearedObstacleNeverComesBack) {
    StandingFarm farm;
    PutOnFarm("Trash_Bush");
    const std::vector<FarmBlocker*> obstacles = farm.Scene().GetObjectsByType<FarmBlocker>();
    const int ofTheLayout = obstacles.front()->Id(), added = obstacles.back()->Id();
    obstacles.front()->Complete();
    obstacles.back()->Complete();
    farm.Reopen();
    EXPECT_FALSE(farm.Scene().GetObjectById(ofTheLayout));
    EXPECT_FALSE(farm.Scene().GetObjectById(added));
    EXPECT_THAT(FarmDisagreements(), IsEmpty());
}

TEST(SceneDifference, WhatCannotStandStaysInTheSaveAndTheRestLoads) {
    const std::pair<const char*, void (*)(SceneObjectState&)> damages[] = {
        {"lost from the content", [](SceneObjectState& state) { state.Key = "Zeppelin"; }},
        {"on no map", [](SceneObjectState& state) { state.Position.X = INT_MAX; }},
    };
    for (const auto& [name, damage] : damages) {
        SCOPED_TRACE(name);
        StandingFarm farm;
        const size_t others = farm.Scene().SceneObjects().size();
        const int id = PutOnFarm("Haystack").Id();
        damage(farm.Scene().GetObjectById(id)->State());

        const CaughtLog log;
        farm.Reopen();
        farm.Reopen();
        EXPECT_THAT(log.Lines, testing::Contains(testing::HasSubstr(std::to_string(id))));
        EXPECT_TRUE(farm.Scene().HasSceneObjectsLoaded());
        EXPECT_EQ(farm.Scene().SceneObjectsFailedToLoad(), 1);
        EXPECT_EQ(farm.Scene().SceneObjects().size(), others);
        EXPECT_TRUE(farm.Scene().ObjectStateExists(id));
    }
}

TEST(SceneDifference, AnObjectWhoseTypeHasChangedGetsAFreshStateInItsPlace) {
    StandingFarm farm;
    SceneObjectBase& decoration = PutOnFarm("Fountain", FreeTownTile, RotationType::Right);
    const int id = decoration.Id();
    decoration.State().Key = "House_01_small";
    farm.Reopen();

    const auto* house = dynamic_cast<FarmHouse*>(farm.Scene().GetObjectById(id));
    ASSERT_TRUE(house);
    EXPECT_FALSE(house->Upgrading());
    EXPECT_EQ(house->Position(), FreeTownTile);
    EXPECT_EQ(house->CurrentRotation(), RotationType::Right);
}

TEST(SceneDifference, TheRepairLeavesOnlyTheNewestOrderBoardAndRunsOnce) {
    StandingFarm farm;
    PutOnFarm("post_new");
    const int newest = PutOnFarm("post_new").Id();
    SceneObjectState& former = PutOnFarm("Haystack").State();
    former.Key = "OrderBoard";
    const int formerId = former.Id;
    farm.Reopen([](PlayerState& saved) { saved.ScenesState.NeedVerify = true; });
    EXPECT_FALSE(farm.Scene().ObjectStateExists(formerId));

    const int afterwards = PutOnFarm("post_new").Id();
    farm.Reopen();
    std::vector<int> boards;
    for (const SceneObjectBase* board : farm.Scene().GetObjectsByDataId("post_new"))
        boards.push_back(board->Id());
    EXPECT_THAT(boards, testing::ElementsAre(newest, afterwards));
}

}  // namespace
}  // namespace tests
