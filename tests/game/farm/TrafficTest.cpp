#include "game/farm/spare/FarmTruckView.h"
#include "tests/support/TestFarm.h"

namespace tests {
namespace {

/// From the gate a short way and a long one lead to the bay, which is backed into; nothing leads to the island.
constexpr const char* Roads = R"(
    <WayPointMap>
      <WayPoint name="Gate">
        <WayPointCurve name="Curves" WayPoint="#Bay" CachedPoints="-9 0 0, -9 0 4, 3 0 4" CachedDistance="25"/>
        <WayPointCurve name="Curves" WayPoint="#Corner" CachedPoints="1 0 0, 3 0 0" CachedDistance="3"/>
      </WayPoint>
      <WayPoint name="Corner" position="3 0 0">
        <WayPointCurve name="Curves" WayPoint="#Bay" CachedPoints="3 0 4" CachedDistance="4" Backwards="true"/>
      </WayPoint>
      <WayPoint name="Bay" position="3 0 4" Type="Parking"/>
      <WayPoint name="Island" position="20 0 0"/>
    </WayPointMap>)";

TEST(WayPointNavigator, TakesTheShortWayAndSaysOnceThatItHasArrived) {
    struct Case {
        Vec3 Destination;
        bool IsForced;
        Vec3 End, Facing;
        int Arrivals;
    };
    for (const Case& c :
         {Case{{3, 0, 5}, false, {3, 0, 4}, {0, 0, -1}, 1}, Case{{3, 0, 8}, true, {3, 0, 8}, {0, 0, 1}, 1},
          Case{{20, 0, 0}, false, {0, 0, 0}, {1, 0, 0}, 0}, Case{{1, 0, 0}, true, {1, 0, 0}, {1, 0, 0}, 0}}) {
        SCOPED_TRACE(testing::PrintToString(c.Destination));
        TestFarm farm;
        Build(Roads);
        Node* truck = Build("<WayPointNavigator/>");
        RunFrames();
        auto* navigator = truck->Get<WayPointNavigator>();
        int arrivals = 0;
        navigator->OnNavigateFinish.Add(truck, [&] { ++arrivals; });
        navigator->NavigateTo(c.Destination, 4, false, c.IsForced);
        RunSeconds(5);
        EXPECT_THAT(truck->Position(), IsNear(c.End));
        EXPECT_THAT(truck->Forward(), IsNear(c.Facing, 0.01f));
        EXPECT_EQ(arrivals, c.Arrivals);
        EXPECT_FALSE(navigator->IsMoving());
    }
}

TEST(FarmTruckView, GivesWayToTheEarlierTruckForASecond) {
    TestFarm farm;
    Build(Roads);
    RunFrames();
    FarmTruckView* trucks[2];
    for (FarmTruckView*& truck : trucks) {
        truck = Build(R"(<FarmTruckView><Add.WayPointNavigator/>
                           <FarmTruckVisual><Add.Animator><Bool name="Shown"/><State name="on"/></Add.Animator></FarmTruckVisual>
                         </FarmTruckView>)")
                    ->Get<FarmTruckView>();
        truck->Navigator().NavigateTo({3, 0, 4}, 4);
    }
    trucks[1]->TimeOrder = 1;
    RunFrames(2);
    trucks[0]->HandleTriggerStay(*trucks[1]);
    trucks[1]->HandleTriggerStay(*trucks[0]);
    RunSeconds(3.2f);
    EXPECT_TRUE(trucks[0]->HasArrived);
    EXPECT_FALSE(trucks[1]->HasArrived);
    RunSeconds(1);
    EXPECT_TRUE(trucks[1]->HasArrived);
}

}  // namespace
}  // namespace tests
