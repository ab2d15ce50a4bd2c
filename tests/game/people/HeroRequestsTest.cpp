#include "game/configuration/GameDataExtensions.h"
#include "game/configuration/documents/Heroes.h"
#include "game/configuration/documents/SceneObjects.h"
#include "game/core/EventAggregator.h"
#include "game/people/CharacterManager.h"
#include "game/people/heroes/HeroTaskManager.h"
#include "game/people/heroes/RequestGoods.h"
#include "game/people/jobs/FarmCommunal.h"
#include "game/people/jobs/FarmHouse.h"
#include "game/player/state/SceneStates.h"
#include "game/scripting/LuaExtension.h"
#include "tests/support/PatchedContent.h"
#include "tests/support/ShownFarm.h"
#include "tests/support/StandingFarm.h"

namespace tests {
namespace {

using namespace std::chrono_literals;

/// Puts up buildings, all on one spot, which doesn't matter here.
SceneObjectBase& AddAnywhere(std::string_view dataId) {
    SceneManager& scene = *SceneManager::instance;
    return scene.AddObject(scene.GetNextDynamicId(), Document(dataId), FreeTownTile, RotationType::Left);
}

TEST(HeroRequests, AtEveryLevelStayWithinTheirOrderAndCanBeDone) {
    for (int level = 3; level == 3 || level <= TopLevel(DB::instance->GameData); ++level) {
        SCOPED_TRACE(testing::Message() << "level " << level);
        StandingFarm farm(level);
        const GameData& data = DB::instance->GameData;
        EventAggregator::instance->HandleLevelUp(level);
        for (const char* building : {"Field", "Windmill", "Bakery", "Cowshed", "Cheesemaker", "Apiary"})
            AddAnywhere(building);
        const SceneObjectBase& house = AddAnywhere("House_01_small");

        IdSet specialKinds;
        for (int i = 0; i < 60; ++i) {
            farm->State.HeroTaskManagerState.UsedOrderCount.clear();
            const auto request = HeroTaskManager::instance->GenerateNewTask(house);
            ASSERT_TRUE(request);
            const auto& order = data.GetHeroTaskOrder(farm->State.HeroTaskManagerState.UsedOrderCount.begin()->first);
            ASSERT_EQ(order.LevelRequirement, level);
            ASSERT_GE(request->RequestTime, order.MinTime.count());
            ASSERT_LE(request->RequestTime, order.MaxTime.count());
            ASSERT_EQ(std::fmod(request->RequestTime, 60), 0);

            ASSERT_EQ(request->RequestItems.size(), 1);
            const ItemPileState& asked = request->RequestItems[0];
            const int worth = asked.Count * asked.Item()->HeroTaskOrderData->Value;
            ASSERT_TRUE(LuaExtension::IsTrue(asked.Item()->Requirement)) << asked.ItemName;
            ASSERT_GE(asked.Count, 1);
            ASSERT_LE(asked.Count, order.Generator->MaximumInUnique);
            ASSERT_LE(worth, order.Generator->Value->Max);
            ASSERT_GE(request->RewardItems.at(0).Count, worth);
            if (data.GetHeroSpecializationBySpecialization(request->Specialization).IsSpecial)
                specialKinds.insert(request->CfgId);
        }
        IdSet ofHeroesHere;
        for (const std::string& id : CharacterManager::instance->Heroes()) {
            if (const cfg::HeroSpecialization& kind = *data.GetHero(id).Sepcialization.at(0); kind.IsSpecial)
                ofHeroesHere.insert(kind.Id);
        }
        EXPECT_EQ(specialKinds, ofHeroesHere);
    }
}

TEST(HeroRequests, TheBudgetLeavesRoomForTheKindsStillToCome) {
    struct Case {
        const char* Group;
        int Kinds, Budget;
        std::set<std::string> Possible;
    };
    // Eggs, wheat, corn and milk are worth 2, 3, 5 and 8; the second group is the last two.
    const Case cases[] = {
        {"Four", 2, 10, {"Corn Egg", "Corn Wheat", "Egg Milk", "Egg Wheat"}},
        {"Four", 3, 10, {"Corn Egg Wheat"}},
        {"Two", 2, 9, {"Corn Milk"}},
        {"Two", 3, 99, {""}},
    };
    const auto good = [](const char* id, int value) {
        return fmt::format(R"({{"Id": "{}", "HeroTaskOrderData": {{"Value": {}, "Condition": "true", "Group": {}}}}})",
                           id, value, value < 5 ? R"([{"Id": "Four"}])" : R"([{"Id": "Four"}, {"Id": "Two"}])");
    };
    for (const Case& c : cases) {
        PatchContent(fmt::format(
            R"("OrderItemGroup": [{{"Id": "Four"}}, {{"Id": "Two"}}], "Item": [{0}, {1}, {2}, {3}],
               "OrderGenerator": [{{"Id": "Tested", "ItemGroup": {{"Id": "{4}"}}, "MaximumInUnique": 9,
                   "Value": {{"Id": 9001, "Min": {6}, "Max": {6}}},
                   "UniqueCount": {{"Id": 9002, "Min": {5}, "Max": {5}}}}}])",
            good("Egg", 2), good("Wheat", 3), good("Corn", 5), good("Milk", 8), c.Group, c.Kinds, c.Budget));
        TestFarm farm;
        std::set<std::string> drawn;
        for (int i = 0; i < 200; ++i) {
            IdSet kinds;
            int pieces = 0, worth = 0;
            for (const auto& pile :
                 RequestGoods::GenerateRequestItems(DB::instance->GameData.GetOrderGenerator("Tested"))) {
                kinds.insert(pile.ItemName);
                pieces += pile.Count;
                worth += pile.Count * pile.Item()->HeroTaskOrderData->Value;
            }
            EXPECT_TRUE(worth <= c.Budget || pieces == c.Kinds) << pieces << " pieces worth " << worth;
            drawn.insert(fmt::format("{}", fmt::join(kinds, " ")));
        }
        EXPECT_EQ(drawn, c.Possible) << c.Kinds << " of " << c.Group;
    }
}

TEST(HeroRequests, AFarmHoldsOnlySoManyAndRepeatsNoPhraseTooSoon) {
    StandingFarm farm(5);
    HeroTaskManager& tasks = *HeroTaskManager::instance;
    EXPECT_FALSE(tasks.NewTaskAvailable(AddAnywhere("House_01_small"))) << "the farm is still loading";
    EventAggregator::instance->HandleSceneObjectsLoaded();

    auto& house = dynamic_cast<FarmHouse&>(AddAnywhere("House_01_small"));
    IdMap<std::vector<std::string>> phrases;
    for (int i = 0; i < 40; ++i) {
        const HeroTaskRequestState request = tasks.GenerateNewTask(house).value();
        phrases[request.CfgId].push_back(request.Phrases);
    }
    for (auto& [pool, said] : phrases) {
        said.resize(DB::instance->GameData.GetHeroTaskPool(pool).Phrases.size());
        EXPECT_EQ(IdSet(said.begin(), said.end()).size(), said.size()) << pool;
    }

    for (int open = 0; open < tasks.GetMaxTaskCount(); ++open) {
        auto& another = dynamic_cast<FarmHouse&>(AddAnywhere("House_01_small"));
        ASSERT_TRUE(tasks.NewTaskAvailable(another));
        another.HouseState().TaskRequest = tasks.GenerateNewTask(another);
    }
    EXPECT_FALSE(tasks.NewTaskAvailable(house));
}

TEST(HeroRequests, EachBuildingHasItsTurn) {
    PlayerState state = ShownFarm::NewGame();
    state.LevelManagerState.Level = 5;
    ShownFarm farm(std::move(state));
    AddAnywhere("Field");  // for what they ask
    std::vector<FarmCommunal*> shops;
    while (shops.size() < 6)
        shops.push_back(&dynamic_cast<FarmCommunal&>(AddAnywhere("PetsShop")));

    std::set<FarmCommunal*> helped;
    for (size_t round = 0; round < shops.size(); ++round) {
        farm.Time.Advance(1h);
        EventAggregator::instance->OnHalfSecondTick.Raise(0.5f);
        for (FarmCommunal* shop : shops) {
            if (HeroTaskManager::TryDecline(shop->CommunalState()))
                helped.insert(shop);
        }
    }
    EXPECT_EQ(helped.size(), shops.size());
}

TEST(HeroRequests, ATownBuildingHasItsOwnTroubleAsOftenAsItsOrderAllows) {
    PatchContent(R"("HeroTaskOrder": [{"Id": "PetsShop_05", "Condition": "true", "MaxCount": 2, "IsFree": true}])");
    StandingFarm farm(5);
    HeroTaskManager& tasks = *HeroTaskManager::instance;
    EXPECT_FALSE(tasks.GenerateNewTask(AddAnywhere("CityHall")));

    const SceneObjectBase& shop = AddAnywhere("PetsShop");
    const HeroTaskRequestState request = tasks.GenerateNewTask(shop).value();
    EXPECT_EQ(request.StartPhrase, "Jobs_PetsShop_ask");
    EXPECT_TRUE(request.RequestItems.empty());
    EXPECT_FALSE(request.RewardItems.empty());
    EXPECT_TRUE(tasks.GenerateNewTask(shop));
    EXPECT_FALSE(tasks.GenerateNewTask(shop));
}

}  // namespace
}  // namespace tests
