#include <gtest/gtest.h>

#include "engine/input/Input.h"
#include "game/camera/FarmCamera.h"
#include "game/core/EventAggregator.h"
#include "game/farm/construction/EvolvableView.h"
#include "game/farm/edit/EditSession.h"
#include "game/farm/edit/TilesController.h"
#include "game/farm/hints/UIWindowLocked.h"
#include "game/farm/models/EvolvableSceneObject.h"
#include "game/farm/scene/GroundPoints.h"
#include "game/farm/views/components/MovableComponentView.h"
#include "game/farm/views/components/SkinSelectableComponentView.h"
#include "game/interface/UIManager.h"
#include "game/orders/trucks/TruckOrbs.h"
#include "game/orders/visitor/EventDirectorTruckView.h"
#include "tests/support/PatchedContent.h"
#include "tests/support/ShownFarm.h"
#include "tests/support/StandingFarm.h"

namespace tests {
namespace {

using namespace std::chrono_literals;

template <class View = SceneObjectView>
View& ViewOf(int id) {
    return dynamic_cast<View&>(*SceneManager::instance->GetObjectViewById(id));
}

}  // namespace

TEST(FarmInHand, HoldingLiftsNothingWithASecondFingerOrWhereThatIsForbidden) {
    struct Case {
        const char* Name;
        void (*Before)();
        bool Lifts;
    };
    for (const Case& c :
         {Case{"plain", [] {}, true},
          Case{"second finger",
               [] {
                   Input::PressFinger(1, {200, 450});
               }},
          Case{"no long taps", [] { SceneManager::instance->LongTapEnabled = false; }},
          Case{"no clicks", [] { UIManager::instance->SetBlockEverything(UIManager::instance, true); }}}) {
        SCOPED_TRACE(c.Name);
        ShownFarm farm;
        const SceneObjectView& house = *PutOnFarm("House_01_small", farm.Lot).View();
        c.Before();
        Input::PressFinger(0, Middle);
        RunSeconds(1.5f);
        EXPECT_EQ(house.CurrentState() == EditObjectState::Flying, c.Lifts);
        Input::CancelAll();
        RunFrames(2);
    }
}

TEST(FarmInHand, APressTooLongForATapOpensNothing) {
    ShownFarm farm;
    int opened = 0;
    PutOnFarm("CityHall", farm.Lot).View()->OnTryEnterUi.Add(&farm, [&] { ++opened; });
    for (const float seconds : {0.7f, 0.2f}) {
        Input::PressFinger(0, Middle);
        RunSeconds(seconds);
        Input::LiftFinger(0, Middle);
        RunFrames(2);
        EXPECT_EQ(opened, seconds < 0.5f ? 1 : 0);
    }
}

TEST(FarmInHand, AWindowThatComesUpEndsThePress) {
    for (const float seconds : {0.1f, 1.5f}) {
        SCOPED_TRACE(seconds);
        ShownFarm farm;
        SceneObjectView& hall = *PutOnFarm("CityHall", farm.Lot).View();
        hall.OnTryEnterUi.Add(&farm, [] { ADD_FAILURE() << "it counted as a tap"; });
        Input::PressFinger(0, Middle);
        RunFrames(2);
        UIManager::instance->ActivatePopup<UIWindowLocked>();
        RunSeconds(seconds);
        Input::LiftFinger(0, Middle);
        RunFrames(2);
        EXPECT_EQ(hall.CurrentState(), EditObjectState::Landed);
    }
}

TEST(FarmInHand, AClosedBuildingWithAPictureTellsOfItselfUnlessItsLandIsLocked) {
    PatchContent(R"("SceneObject": [{"Id": "Haystack", "TooltipData": {"Id": "Closed", "CloseTooltip": true,
                     "Description": "Buildings_Fair_description", "Icon": "Sprites/Shop/decor"}}])");
    constexpr Point OnLockedPlot{222, 190};
    for (const bool isLocked : {false, true}) {
        SCOPED_TRACE(isLocked);
        ShownFarm farm;
        SceneObjectBase& stack = *SceneManager::instance->GetObjectByDataId("Haystack");
        if (isLocked)
            stack.Reposition(OnLockedPlot);
        stack.View()->OnPointerClick({});
        RunSeconds(0.5f);
        EXPECT_EQ(UIManager::instance->IsTopPopup<UIWindowLocked>(), !isLocked);
    }
}

TEST(FarmInHand, AnObjectThatGoesWhileItIsDraggedLetsGoOfTheCamera) {
    ShownFarm farm;
    SceneObjectBase& house = PutOnFarm("House_01_small", farm.Lot);
    Input::PressFinger(0, Middle);
    RunSeconds(1.2f);
    Input::MoveFinger(0, {10, 450});
    RunFrames(5);
    ASSERT_TRUE(FarmCamera::Instance->IsLocked());

    SceneManager::instance->RemoveObject(house);
    const Vec3 view = FarmCamera::Instance->Position();
    RunFrames(5);
    Input::LiftFinger(0, {10, 450});
    RunFrames(2);
    EXPECT_FALSE(FarmCamera::Instance->IsLocked());
    EXPECT_EQ(FarmCamera::Instance->Position(), view);
}

TEST(FarmInHand, TheSquaresFitTheTurnedFootprintAndShowOnlyWhereOneIsRed) {
    ShownFarm farm;
    PutOnFarm("Haystack", FreeFarmTile + Point{0, 3});
    RunSeconds(1);
    SceneObjectView& bakery = *PutOnFarm("Bakery", FreeFarmTile).View();
    const auto& tiles = SceneManager::instance->Edit().TileController().Tiles();
    const auto shown = [&] {
        std::string squares;
        for (const auto& [offset, tile] : tiles)
            squares += !tile->IsRunning() ? ' ' : tile->IsAvailable() ? '.' : 'X';
        return squares;
    };

    bakery.Pick();
    RunSeconds(0.5f);
    EXPECT_EQ(shown(), "            ");
    bakery.ChangeCurrentRotation(RotationType::Right);
    EXPECT_EQ(shown(), "...X........");
    EXPECT_EQ(tiles.rbegin()->first, (Point{2, 3}));
    EXPECT_EQ(bakery.OffsetTransform()->LocalPosition(), Vec3(1.5f, 0, 2));
    EXPECT_FALSE(bakery.TryPlace(true));
    EXPECT_EQ(shown(), "            ");
    EXPECT_EQ(bakery.GetCurrentRotation(), RotationType::Left);
}

TEST(FarmInHand, ALookThatWasOnlyTriedOnIsTakenOffAtTheDrop) {
    PatchContent(R"("BuildingSkin": [{"Id": "Mill", "Name": "x", "Icon": "Factory/Windmill", "Prefab": "Mill",
                                      "Cost": 0}],
                    "SceneObject": [{"Id": "Bakery", "SkinData": {"Id": "Looks", "AvailableSkins": ["Mill"]}}])");
    Files::MountText("SceneObjects/Skins/Mill.xml", R"(<Node name="Mill"><Node name="Geo"/></Node>)");
    ShownFarm farm;
    SceneObjectView& bakery = *PutOnFarm("Bakery", FreeFarmTile, RotationType::Right).View();
    auto& looks = *bakery.GetNode()->Get<SkinSelectableComponentView>();
    const cfg::BuildingSkin& mill = DB::instance->GameData.GetBuildingSkin("Mill");
    const Node& own = *bakery.OffsetTransform()->Find("Geo");
    int chosen = 0;
    EventAggregator::instance->OnObjectSelectSkin.Add(&farm, [&] { ++chosen; });

    bakery.Pick();
    looks.SetSkin(mill);
    EXPECT_FALSE(own.IsActive());
    EXPECT_EQ(bakery.FindRecursive("Mill")->Find("Geo")->LocalScale().x, -1);
    bakery.Place();
    EXPECT_TRUE(own.IsActive() && !bakery.FindRecursive("Mill"));

    bakery.Pick();
    looks.ApplySkin(mill, ApplySkinSources::EditMOde);
    bakery.Place();
    EXPECT_TRUE(bakery.FindRecursive("Mill"));
    EXPECT_EQ(looks.GetCurrentSkin(), "Mill");
    EXPECT_EQ(chosen, 1);
}

TEST(EventTruck, HasItsOrbOnlyWhileItIsParked) {
    PatchContent(R"("SceneObject": [{"Id": "House_03_medium", "Type": "EventDirectorTruck"}])");
    ShownFarm farm;
    auto& truck = ViewOf<EventDirectorTruckView>(PutOnFarm("House_03_medium").Id());
    FarmCamera::Instance->SetPosition(truck.GetNode()->Position());
    const Ref orb = truck.Orb;
    int arrivals = 0;

    truck.MoveIn({&farm, [&] { ++arrivals; }});
    RunSeconds(2);
    EXPECT_FALSE(orb->IsVisible());
    truck.MoveOut();
    RunSeconds(1);
    EXPECT_FALSE(orb->IsVisible());

    truck.MoveIn({&farm, [&] { ++arrivals; }});
    RunSeconds(3);
    EXPECT_TRUE(orb->IsVisible());
    EXPECT_EQ(arrivals, 1);

    SceneManager::instance->RemoveObject(truck.Model());
    EXPECT_FALSE(orb);
}

TEST(StagedConstruction, TakesThePriceForStartingWholeAndOnlyThen) {
    ShownFarm farm;
    SceneManager::instance->GetObjectByDataId("Fair_locked")->Evolve();
    auto& fair = ViewOf<EvolvableView>(SceneManager::instance->GetObjectByDataId("Construction_Fair")->Id());
    farm.Held()["Coin"] = 600;
    for (const int planks : {1, 2}) {
        farm.Held()["Planks"] = planks;
        fair.HandleConstructionPaid(nullptr);
        EXPECT_EQ(fair.Evolvable().IsStarted(), planks == 2);
        EXPECT_EQ(farm.Held()["Coin"], planks == 2 ? 100 : 600);
    }

    // Nothing is asked for finishing it, so a tap does that.
    farm.Time.Advance(1h);
    fair.HandleClick();
    RunSeconds(1);
    EXPECT_TRUE(SceneManager::instance->GetObjectByDataId("Fair"));
}

TEST(StagedConstruction, AStageThatWasPaidJustBeforeClosingIsFinishedAtTheNextStart) {
    std::string saved;
    int id = 0;
    {
        ShownFarm farm;
        id = PutOnFarm("Construction_Barbershop_1", farm.Lot).Id();
        farm.Held()["Planks"] = 5;
        farm.Held()["Bricks"] = 5;
        ViewOf<EvolvableView>(id).Evolvable().HandleSpeedup();
        ViewOf<EvolvableView>(id).HandleConstructionPaid(nullptr);
        saved = SaveFormat::ToBson(farm.State);
    }
    ShownFarm farm(SaveFormat::FromBson(saved));
    RunSeconds(3);
    EXPECT_EQ(ViewOf(id).Model().DataId(), "Construction_Barbershop_2");
    EXPECT_EQ(farm.Held()["Planks"], 3);
    EXPECT_THAT(FarmDisagreements(), testing::IsEmpty());
}

}  // namespace tests
