/*
 * Tests where objects may stand on the farm and how a place is found for them. The grid judges a
 * footprint against other objects, the ground and locked plots, and its searches widen ring by
 * ring from a start that ZonesManager may move. Other tests follow a turn or a bought plot through
 * Reopen, which rebuilds the farm from its save. References to objects do not carry over a Reopen,
 * so objects are looked up again by id.
 */
#include "game/configuration/DB.h"
#include "game/configuration/documents/SceneObjects.h"
#include "game/farm/land/AreaExtensions.h"
#include "game/farm/land/ExpansionsManager.h"
#include "game/farm/scene/TileGrid.h"
#include "game/farm/scene/ZonesManager.h"
#include "tests/support/StandingFarm.h"

namespace tests {
namespace {

constexpr RotationType Unturned = RotationType::Left, Turned = RotationType::Right;

TEST(Placement, NamesTheWeightiestReasonAgainstAPlace) {
    struct Case {
        const char* Name;
        Point Offset;
        RotationType Rotation;
        Placement Expected;
    };
    // The bakery is 4 by 3. A haystack stands 8 tiles up; to the right lies a path, and below a locked plot.
    for (const Case& c : {
             // An object never blocks itself. Turned, the bakery is 3 by 4: from row 5 it then
             // reaches row 8 and the haystack, where unturned it ended at row 7. One tile to the
             // right it covers columns 1 to 4 unturned and meets the path in column 4, but turned
             // it ends at column 3. Where path and locked plot both object, the plot is the reason
             // given.
             Case{"its own tiles", {0, 0}, Unturned, Placement::Free},
             Case{"up to the haystack", {0, 5}, Unturned, Placement::Free},
             Case{"turned onto the haystack", {0, 5}, Turned, Placement::Taken},
             Case{"on the path", {1, 0}, Unturned, Placement::WrongGround},
             Case{"turned off the path", {1, 0}, Turned, Placement::Free},
             Case{"in the town", FreeTownTile - FreeFarmTile, Unturned, Placement::WrongGround},
             Case{"on the path and the plot", {1, -1}, Unturned, Placement::LockedLand},
             Case{"off the map", {-400, 0}, Unturned, Placement::WrongGround},
         }) {
        SCOPED_TRACE(c.Name);
        StandingFarm farm;
        PutOnFarm("Haystack", FreeFarmTile + Point{0, 8});
        SceneObjectBase& bakery = PutOnFarm("Bakery", FreeFarmTile);
        bakery.SetCurrentRotation(c.Rotation);
        EXPECT_EQ(farm.Scene().Grid().JudgePlace(FreeFarmTile + c.Offset, bakery), c.Expected);
    }
}

TEST(Placement, ATurnIsSavedOnlyTogetherWithAPlace) {
    StandingFarm farm;
    const int id = PutOnFarm("Bakery", FreeFarmTile).Id();
    // Without a Reposition the turn is not saved, so the farm reopens with the bakery still 4 by
    // 3.
    farm.Scene().GetObjectById(id)->SetCurrentRotation(Turned);
    farm.Reopen();
    SceneObjectBase& bakery = *farm.Scene().GetObjectById(id);
    EXPECT_EQ(bakery.Footprint().Size(), (Point{4, 3}));

    bakery.SetCurrentRotation(Turned);
    bakery.Reposition(FreeFarmTile + Point{1, 4});
    // The move has to release the old tiles as well as claim the new ones.
    EXPECT_TRUE(farm.Scene().Grid().TailOnGreedIsFree(FreeFarmTile));
    EXPECT_THAT(FarmDisagreements(), testing::IsEmpty());
    farm.Reopen();
    EXPECT_EQ(farm.Scene().GetObjectById(id)->Footprint(), (Area{FreeFarmTile.X + 1, FreeFarmTile.Y + 4, 3, 4}));
}

TEST(Placement, SearchesRingByRingClockwiseFromTheLowerLeft) {
    StandingFarm farm;
    const Point start = FreeTownTile + Point{2, 2};
    const SceneObjectBase& seeker = PutOnFarm("Haystack", FreeFarmTile);
    // After the start itself come the lower left corner, up the left side, along the top, down the
    // right side and back along the bottom. Each place found is filled at once, which forces the
    // search on to the next.
    for (const Point offset : {Point{0, 0}, {-1, -1}, {-1, 0}, {-1, 1}, {0, 1}, {1, 1}, {1, 0}, {1, -1}, {0, -1}}) {
        ASSERT_EQ(farm.Scene().Grid().FindEmptyPlace(start, seeker, 1), start + offset);
        PutOnFarm("Haystack", start + offset);
    }
    // With all nine tiles filled a radius of 1 finds nothing, and a radius of 2 opens the next
    // ring, again at its lower left corner.
    EXPECT_EQ(farm.Scene().Grid().FindEmptyPlace(start, seeker, 1), std::nullopt);
    EXPECT_EQ(farm.Scene().Grid().FindEmptyPlace(start, seeker, 2), (start - Point{2, 2}));
}

TEST(Placement, KeepsClearOfWhatWouldHideItWhereItCan) {
    struct Case {
        Point Neighbour;
        bool Fits, Stays;
    };
    // Fits searches with radius 0, so it tells whether the place itself is acceptable: a neighbour
    // one tile away rules it out, one two tiles away does not. Stays allows a radius of 4, and
    // then a neighbour at two tiles is enough to make the search prefer another place. At three
    // tiles the object stays put.
    for (const Case& c : {Case{{1, 0}, false, false}, Case{{-1, -1}, false, false}, Case{{-2, 0}, true, false},
                          Case{{0, 2}, true, false}, Case{{-3, 0}, true, true}, Case{{0, 3}, true, true}}) {
        SCOPED_TRACE(testing::Message() << c.Neighbour.X << ", " << c.Neighbour.Y);
        StandingFarm farm;
        const Point place = FreeFarmTile + Point{2, 3};
        const SceneObjectBase& seeker = PutOnFarm("Haystack", FreeTownTile);
        PutOnFarm("Haystack", place + c.Neighbour);
        EXPECT_EQ(farm.Scene().Grid().FindRoomyPlace(place, seeker, 0).has_value(), c.Fits);
        EXPECT_EQ(farm.Scene().Grid().FindRoomyPlace(place, seeker, 4) == place, c.Stays);
    }
}

TEST(Placement, BeginsWhereThePlayerLooksUnlessThatIsTheWrongZone) {
    using Zone = cfg::SceneZone;
    const StandingFarm farm;
    const Point townSpot{235, 204};
    // A town house whose zone is City leaves the farm for a fixed spot in the town, but without a
    // zone it starts where the player looks. The bakery stays there even with City, so the zone
    // argument alone does not move the start.
    const std::tuple<const char*, Zone, Point, Point> cases[] = {
        {"House_01_small", Zone::City, FreeTownTile, FreeTownTile},
        {"House_01_small", Zone::City, FreeFarmTile, townSpot},
        {"House_01_small", Zone::None, FreeFarmTile, FreeFarmTile},
        {"Bakery", Zone::City, FreeFarmTile, FreeFarmTile},
    };
    for (const auto& [id, zone, looksAt, expected] : cases)
        EXPECT_EQ(ZonesManager::GetPositionForNewObject(Document(id), zone, looksAt), expected) << id;
}

TEST(Placement, APlotIsPaidOnceAndCanThenBeBuiltOn) {
    StandingFarm farm;
    const Point inPlot = FreeFarmTile - Point{0, 1};
    const std::string id = ExpansionsManager::instance->FindExpansion({inPlot.X, inPlot.Y, 1, 1}, false).value();
    const cfg::ItemPile& price = ExpansionsManager::instance->GetCost().front();
    {
        // Lives in its own block so that it is gone before Reopen builds the farm anew.
        Expansion plot(id, *farm.Scene().CurrentSceneData().Expansions.Find(id));
        farm.Give(price.Item.Id, price.Count - 1);
        EXPECT_FALSE(plot.Unlock(false));
        EXPECT_TRUE(ExpansionsManager::instance->ExpansionContains(inPlot));

        // Ten times the price, so a second charge would show: after both calls 9 times the price
        // must be left.
        farm.Give(price.Item.Id, 10 * price.Count);
        EXPECT_TRUE(plot.Unlock(false));
        EXPECT_FALSE(plot.Unlock(false));
        EXPECT_EQ(farm.Holds(price.Item.Id), 9 * price.Count);
    }
    farm.Reopen();
    EXPECT_EQ(PutOnFarm("Haystack", inPlot).GetParentExpansionId(), id);
}

TEST(Placement, MeasuresTheDistanceToAPlotsBorder) {
    // The near side of this area runs from (2, 3) to (6, 3). The point (4, 1) lies straight across
    // from it at 2, while (9, 7) lies past its end and is measured to (6, 3), 3 across and 4 up,
    // which gives 5.
    const LineSegment nearSide = GetSegments({2, 3, 4, 1}).front();
    EXPECT_FLOAT_EQ(PointSegmentDistance({4, 1}, nearSide), 2);
    EXPECT_FLOAT_EQ(PointSegmentDistance({9, 7}, nearSide), 5);
    // A segment without length counts as a point, which must not lead to a division by zero.
    EXPECT_FLOAT_EQ(PointSegmentDistance({3, 4}, {Vec2(0), Vec2(0)}), 5);
}

}  // namespace
}  // namespace tests
