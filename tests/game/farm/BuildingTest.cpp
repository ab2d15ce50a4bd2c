#include "game/community/MailManager.h"
#include "game/configuration/DB.h"
#include "game/configuration/documents/SceneObjects.h"
#include "game/configuration/documents/Shop.h"
#include "game/configuration/documents/Workers.h"
#include "game/core/EventAggregator.h"
#include "game/farm/BuildingsManager.h"
#include "game/farm/edit/Commands.h"
#include "game/farm/models/ConstructionSpot.h"
#include "game/farm/scene/ObjectCounts.h"
#include "game/farm/shop/ShopManager.h"
#include "game/people/jobs/FarmHouse.h"
#include "game/people/workers/FarmWorker.h"
#include "game/production/ProductionObjectBase.h"
#include "tests/support/PatchedContent.h"
#include "tests/support/StandingFarm.h"

namespace tests {
namespace {

using namespace std::chrono_literals;

const cfg::ShopItem& ShopEntry(std::string_view buildingId) {
    const auto entries = DB::instance->GameData.GetShopItems();
    return *std::ranges::find_if(entries, [&](const auto& entry) { return entry.PreviewSceneObject.Id == buildingId; });
}

ActivateResult StartBuilding(std::string_view id, Sources source = Sources::FromShop) {
    const cfg::ShopItem& entry = ShopEntry(id);
    const auto zone = Document(id).Zones.Has(cfg::SceneZone::City) ? cfg::SceneZone::City : cfg::SceneZone::Farm;
    return BuildingsManager::instance->TryActivateSceneObject(*entry.SceneObject, id, source, zone,
                                                              source == Sources::FromShop ? &entry : nullptr);
}

void PressEditButton(std::string_view command) {
    CommandsFactory::Create(command).value().Execute();
}

TEST(Building, RefusesForTheLimitThenForPlacesThenForMoney) {
    struct Case {
        int Level, FreePlaces, Coins;
        Sources Source;
        ActivateResult Result;
    };
    // The farm begins with one of these houses, and a second is allowed from level 5 on.
    for (const Case& c : {
             Case{4, 0, 0, Sources::FromShop, ActivateResult::LimitReached},
             Case{4, 1, 0, Sources::FromStorage, ActivateResult::LimitReached},
             Case{5, 0, 0, Sources::FromShop, ActivateResult::NeedsCommunalPlaces},
             Case{5, 1, 0, Sources::FromShop, ActivateResult::TooExpensive},
             Case{5, 1, 99'999, Sources::FromShop, ActivateResult::Started},
             Case{5, 0, 0, Sources::FromStorage, ActivateResult::Started},
         }) {
        SCOPED_TRACE(testing::Message() << "level " << c.Level << ", " << c.FreePlaces << " places, " << c.Coins);
        StandingFarm farm(c.Level);
        farm->State.BuildingsState.CommunalCapacity = farm->State.BuildingsState.CommunalCount + c.FreePlaces;
        farm.Give("Coin", c.Coins);
        EXPECT_EQ(StartBuilding("House_02_small", c.Source), c.Result);
        EXPECT_EQ(farm.Scene().Edit().IsBuilding(), c.Result == ActivateResult::Started);
        EXPECT_EQ(farm.Holds("Coin"), c.Coins);
    }
}

TEST(Building, TheShopKeepsAPlaceFreeForAGift) {
    StandingFarm farm(5);
    farm->State.BuildingsState.CommunalCapacity = farm->State.BuildingsState.CommunalCount + 1;
    farm.Give("Coin", 99'999);
    MailManager::instance->AddLocalRewardSceneObject("House_02_small");
    EXPECT_EQ(StartBuilding("House_02_small"), ActivateResult::LimitReached);
    EXPECT_EQ(StartBuilding("House_02_small", Sources::FromStorage), ActivateResult::Started);
}

TEST(Building, ARequirementComesFirstAndAnItemRaisesTheLimit) {
    PatchContent(R"("SceneObject": {"House_02_small": {"AdditionalCapResource": "Planks", "AmountData": [
        {"Id": "first"}, {"Id": "second", "BuildingRequirement": [{"Id": 1, "Item": "Nails", "Count": 2}]}]}})");
    const std::tuple<int, int, ActivateResult> cases[] = {{1, 0, ActivateResult::RequirementNotMet},
                                                          {2, 0, ActivateResult::LimitReached},
                                                          {2, 1, ActivateResult::Started}};
    for (const auto& [nails, planks, result] : cases) {
        StandingFarm farm;
        farm.Give("Nails", nails);
        farm.Give("Planks", planks);
        EXPECT_EQ(StartBuilding("House_02_small", Sources::FromStorage), result) << nails << " nails, " << planks;
    }
}

TEST(Building, TheLimitStepsWithTheLevel) {
    cfg::SceneObject building;
    EXPECT_FALSE(ObjectCounts::LevelForCount(building, 3));
    for (const auto& [level, count] : {std::pair{9, 4}, {1, 1}, {5, 3}}) {
        building.LevelRequirements.emplace_back().Level = level;
        building.LevelRequirements.back().Count = count;
    }
    const std::tuple<int, LevelLimit, LevelLimit> cases[] = {
        {0, {0, 0}, {1, 1}}, {4, {1, 1}, {3, 5}}, {5, {3, 5}, {4, 9}}, {12, {4, 9}, {4, 9}}};
    for (const auto& [level, current, next] : cases) {
        EXPECT_EQ(ObjectCounts::LevelForCount(building, level)->Current, current) << level;
        EXPECT_EQ(ObjectCounts::LevelForCount(building, level)->Next, next) << level;
    }
}

TEST(Building, HasAPriceForEachCopy) {
    const StandingFarm farm;  // on which one kitchen stands
    const cfg::ShopItem& kitchen = ShopEntry("EggFabric");
    ASSERT_EQ(kitchen.Price.size(), 3);
    for (const int copy : {1, 2, 2}) {
        EXPECT_EQ(ShopManager::GetCurrentPrice(kitchen), &kitchen.Price[copy]);
        PutOnFarm("EggFabric");
    }
}

TEST(Building, IsPaidOnceAndOnlyWhenItIsPutDown) {
    struct Case {
        const char* Name;
        Sources Source;
        void (*Meanwhile)(StandingFarm& farm);
        const char* Button;
        bool Stands, IsPaid;
        GameMode Mode;
    };
    const auto nothing = [](StandingFarm&) {};
    const auto ontoAHouse = [](StandingFarm& farm) {
        farm.Scene().Edit().PreviewModel()->State().Position =
            farm.Scene().GetObjectById(FarmHouse::FirstHouseId)->Position();
    };
    const auto spendAll = [](StandingFarm& farm) { farm.Give("Coin", 0); };
    const auto leave = [](StandingFarm& farm) { farm.Scene().SetGameMode(GameMode::Game); };
    for (const Case& c : {
             Case{"bought", Sources::FromShop, nothing, "BuyNewSceneObject", true, true, GameMode::Game},
             Case{"a gift", Sources::FromStorage, nothing, "SetNewSceneObject", true, false, GameMode::Game},
             Case{"cancelled", Sources::FromShop, nothing, "RemovePreviewSceneObjectCommand", false, false,
                  GameMode::Game},
             Case{"left", Sources::FromShop, leave, "BuyNewSceneObject", false, false, GameMode::Game},
             Case{"no room", Sources::FromShop, ontoAHouse, "BuyNewSceneObject", false, false, GameMode::BuildFromShop},
             Case{"no money", Sources::FromShop, spendAll, "BuyNewSceneObject", false, false, GameMode::BuildFromShop},
         }) {
        SCOPED_TRACE(c.Name);
        StandingFarm farm;
        farm.Give("Coin", 9999);
        const int price = ShopManager::GetCurrentPrice(ShopEntry("House_01_small"))->Count;
        const int places = farm->State.BuildingsState.CommunalCount;
        ASSERT_EQ(StartBuilding("House_01_small", c.Source), ActivateResult::Started);
        const int id = farm.Scene().Edit().PreviewModel()->Id();
        c.Meanwhile(farm);
        const int coins = farm.Holds("Coin");

        PressEditButton(c.Button);
        PressEditButton(c.Button);
        EXPECT_EQ(farm.Scene().CurrentGameMode(), c.Mode);
        farm.Reopen();
        EXPECT_EQ(farm.Scene().IsBuiltByPlayer(id), c.Stands);
        EXPECT_EQ(farm.Holds("Coin"), coins - c.IsPaid * price);
        EXPECT_EQ(farm->State.BuildingsState.CommunalCount, places + c.Stands);
        EXPECT_THAT(FarmDisagreements(), testing::IsEmpty());
    }
}

TEST(Building, OnlyAFinishedBuildingIsAnnouncedAsFinished) {
    for (const auto& [id, announced] : {std::pair{"FlowerBed", 1}, {"Windmill", 0}}) {
        StandingFarm farm(2);
        int finished = 0;
        EventAggregator::instance->OnFinishEvolve.Add(farm.operator->(), [&] { ++finished; });
        ASSERT_EQ(StartBuilding(id, Sources::FromStorage), ActivateResult::Started);
        PressEditButton("SetNewSceneObject");
        EXPECT_EQ(finished, announced) << id;
    }
}

TEST(Building, ASiteGoesOnWhileTheGameIsClosedAndKeepsASpeedUp) {
    for (const bool spedUp : {false, true}) {
        SCOPED_TRACE(spedUp);
        StandingFarm farm;
        const int id = PutOnFarm("Construction_Bakery", FreeFarmTile, RotationType::Right).Id();
        const auto site = [&] { return dynamic_cast<ConstructionSpot*>(farm.Scene().GetObjectById(id)); };
        const int seconds = site()->Data().ConstructionData->Time.count();
        farm->Time.Advance(std::chrono::seconds(seconds / 2));
        farm.Reopen();
        EXPECT_NEAR(site()->Progress(), 0.5, 0.01);
        EXPECT_FALSE(site()->IsReady());
        EXPECT_EQ(ObjectCounts::IsConstructionSpotExist(cfg::SceneObjectType::Factory, nullptr, false),
                  &site()->Data());

        const int production = ObjectCounts::GetProductionBuildingsCount();
        if (spedUp) {
            farm->State.TutorialState.IsTutorialCompleted = true;  // the first lessons skip it for nothing
            farm.Give("Boost", 0);
            EXPECT_EQ(site()->TrySpeedUp(), ConstructionPayment::TooExpensive);
            farm.Give("Boost", 99);
            EXPECT_EQ(site()->TrySpeedUp(), ConstructionPayment::Paid);
            EXPECT_EQ(site()->TrySpeedUp(), ConstructionPayment::NotDue);
        } else {
            farm->Time.Advance(std::chrono::seconds(seconds));
        }
        farm.Reopen();
        ASSERT_TRUE(site()->IsReady());
        site()->Complete(spedUp);
        farm.Reopen();
        EXPECT_EQ(farm.Scene().GetObjectById(id)->DataId(), "Bakery");
        EXPECT_EQ(farm.Scene().GetObjectById(id)->Footprint().Size(), (Point{3, 4}));
        EXPECT_EQ(ObjectCounts::GetProductionBuildingsCount(), production);
    }
}

TEST(Building, AFinishedSiteStaysSoWhenALaterVersionBuildsMoreSlowly) {
    StandingFarm farm;
    const int id = PutOnFarm("Construction_Bakery").Id();
    farm->Time.Advance(10s);
    farm.Reopen([id](PlayerState& saved) {
        SceneObjectState& site = *saved.ScenesState.ScenesDiff["Farm"].SceneObjects.at(id);
        dynamic_cast<ConstructionSlotState&>(site).TimerState.SetTargetWithoutResetPause(5, true);
    });
    EXPECT_TRUE(dynamic_cast<ConstructionSpot*>(farm.Scene().GetObjectById(id))->IsReady());
}

TEST(Building, EachStageTakesItsTimeAndItsWholePriceOnce) {
    StandingFarm farm;
    const int places = BuildingsManager::instance->CommunalLimit();
    const int id = PutOnFarm("Construction_Barbershop_1").Id();
    const auto stage = [&] { return dynamic_cast<SocialConstructionBase*>(farm.Scene().GetObjectById(id)); };
    for (const bool isFinal : {false, true}) {
        ASSERT_TRUE(stage() && stage()->IsStarted());
        EXPECT_EQ(stage()->IsFinal(), isFinal);
        const std::vector<cfg::ItemPile>& price = stage()->CurrentCost();
        for (const cfg::ItemPile& pile : price)
            farm.Give(pile.Item.Id, 2 * pile.Count);
        EXPECT_EQ(stage()->TryFinishConstruction(), ConstructionPayment::NotDue) << "before its time";

        farm->Time.Advance(24h);
        farm.Give(price.back().Item.Id, 0);
        EXPECT_EQ(stage()->TryFinishConstruction(), ConstructionPayment::TooExpensive);
        farm.Give(price.back().Item.Id, 2 * price.back().Count);
        EXPECT_EQ(stage()->TryFinishConstruction(), ConstructionPayment::Paid);
        farm.Reopen();
        EXPECT_EQ(stage()->TryFinishConstruction(), ConstructionPayment::NotDue) << "it is paid";
        EXPECT_EQ(farm.Holds(price.front().Item.Id), price.front().Count);
        stage()->FinishConstruction();
    }
    const int withBarber = places + Document("Barbershop").CommunalData->CommunalCapacity;
    farm.Reopen();
    EXPECT_EQ(BuildingsManager::instance->CommunalLimit(), withBarber);
    // As it was saved when his shop gave no room for houses yet.
    farm.Reopen([places](PlayerState& saved) { saved.BuildingsState.CommunalCapacity = places; });
    EXPECT_EQ(BuildingsManager::instance->CommunalLimit(), withBarber);
}

TEST(Building, OnlyAHouseInWhichSomebodyLivesIsExtended) {
    StandingFarm farm;
    EXPECT_FALSE(PutOnFarm("House_01_small").CanStartUpgrade());
    auto& home = dynamic_cast<FarmHouse&>(*farm.Scene().GetObjectById(FarmHouse::FirstHouseId));
    EXPECT_TRUE(home.CanStartUpgrade());
    EXPECT_EQ(&home.CurrentCost(), &home.Data().SocialConstructionData->StartCost);
    const float seconds = home.TimeLeft();
    farm->Time.Advance(24h);
    EXPECT_FALSE(home.IsReady());

    home.StartUpgrade();
    farm->Time.Advance(60s);
    EXPECT_FALSE(home.CanStartUpgrade());
    EXPECT_NEAR(home.TimeLeft(), seconds - 60, 0.1);
}

TEST(Building, AWorkerSetsThePaceAndIsSavedWithTheBuilding) {
    StandingFarm farm;
    auto& bakery = dynamic_cast<ProductionObjectBase&>(PutOnFarm("Bakery"));
    WorkerState hired;
    hired.id = 7;
    FarmWorker worker(hired);
    worker.BonusEfficiency = 0.2f;
    int changes = 0;
    bakery.OnWorkerChanged.Add(&bakery, [&] { ++changes; });

    bakery.RegisterWorker(worker, 0);
    EXPECT_THAT(bakery.BuildingWorkerIds(), testing::ElementsAre(7));
    EXPECT_FLOAT_EQ(bakery.WorkerTimeMod(), 0.8f);
    EXPECT_FALSE(bakery.WorkerHasPerk());

    hired.Skills.push_back({bakery.CachedNeedSkill()->Id, 2});
    bakery.HandleWorkerLeveled(worker);
    EXPECT_LT(bakery.WorkerTimeMod(), 0.8f);
    EXPECT_TRUE(bakery.WorkerHasPerk());

    bakery.SetWorkerFree(worker, true);
    EXPECT_THAT(bakery.BuildingWorkerIds(), testing::IsEmpty());
    EXPECT_EQ(bakery.WorkerTimeMod(), 1);
    EXPECT_EQ(changes, 1);
}

TEST(Building, ALaterCopyHasItsOwnSlotPrices) {
    const StandingFarm farm;
    for (const size_t copy : {0, 1}) {
        const auto& field = dynamic_cast<ProductionObjectBase&>(PutOnFarm("Field"));
        const std::vector<cfg::ItemPile>& prices = *DB::instance->GetBuildingSlotPrices(field.Data(), copy);
        EXPECT_EQ(field.GetSlotBuyPrice(1), &prices[1]);
        EXPECT_EQ(field.GetSlotBuyPrice(99), &prices.back());
    }
}

}  // namespace
}  // namespace tests
