/*
 * Checks where walkers go on a navigation surface, and which ground of the shown farm is open to
 * them. The first tests share one yard: it makes the person, then the surface with its obstacles,
 * and runs frames until the target is reached, measuring the way. The last test instead asks the
 * current surface about single points while land is unlocked and buildings come and go.
 */
#include "engine/navigation/NavMeshSurface.h"
#include "game/farm/SceneManager.h"
#include "game/farm/land/ExpansionsManager.h"
#include "game/people/walking/NavMeshWalker.h"
#include "tests/support/FarmObjects.h"
#include "tests/support/ShownFarm.h"

namespace tests {
namespace {

/// One person beside a shed that reaches from -2 to 2.
struct Shedyard {
    explicit Shedyard(const std::string& attributes, std::vector<Outline> obstacles = {RectangleOutline(Vec2(4))})
        : Person(Build("<NavMeshWalker position='-6 0 0' " + attributes + "><Direction/></NavMeshWalker>")) {
        Build(R"(<NavMeshSurface size="16 16"/>)")->Get<NavMeshSurface>()->SetObstacles(obstacles);
        Walker.SetSpeed(2);
    }
    ~Shedyard() { Person->Destroy(); }

    /// Lets the person walk, and gives the length of the way and how much of it lay within the shed.
    std::pair<float, float> Finish() {
        // A step counts as inside by its starting point alone, so the one that crosses a wall
        // counts wholly or not at all; hence the tolerance of 0.1 in the callers. The limit of
        // 1200 frames turns a person who never arrives into a failure instead of an endless loop.
        float length = 0, inside = 0;
        for (int frame = 0; frame < 1200 && !Walker.IsReachTarget(); ++frame) {
            const Vec3 before = Person->Position();
            RunFrames();
            const float step = glm::distance(before, Person->Position());
            length += step;
            inside += std::max(std::abs(before.x), std::abs(before.z)) < 2 ? step : 0;
        }
        EXPECT_TRUE(Walker.IsReachTarget());
        return {length, inside};
    }

    Node* Person;
    // Must stay declared after Person, because its initializer reads that pointer.
    NavMeshWalker& Walker = *Person->Get<NavMeshWalker>();
};

TEST(Walker, StepsIntoABuildingOnlyFromTheNearestWallAndLeavesItThere) {
    Shedyard yard("free-walk='false'");
    yard.Walker.MoveTo({1, 5, 0});
    // From x = 1 the east wall at x = 2 is 1 away and the west wall 3, so the person goes round
    // the shed and enters from the east. The height of 5 in the target is dropped.
    EXPECT_NEAR(yard.Finish().second, 1, 0.1f);
    EXPECT_THAT(yard.Person->Position(), IsNear(Vec3(1, 0, 0)));
    EXPECT_LT(yard.Person->Children()[0]->Forward().x, -0.9f) << "it faces the way it went";

    yard.Walker.MoveTo({1, 0, 0});
    EXPECT_EQ(yard.Finish().first, 0) << "it is there already";
    yard.Walker.MoveTo({-6, 0, 0});
    EXPECT_NEAR(yard.Finish().second, 1, 0.1f);
}

TEST(Walker, WithAShortStepStaysOutOfBuildings) {
    // The target lies 1 from the nearest wall, more than the 0.5 allowed, so no step of the way
    // may begin inside.
    Shedyard yard("free-walk='false' longest-step='0.5'");
    yard.Walker.MoveTo({1, 0, 0});
    EXPECT_EQ(yard.Finish().second, 0);

    // Put down inside at z = 1, the person is moved out past the nearest wall, z = 2, to 2.25.
    yard.Walker.Warp({0, 0, 1});
    RunFrames(3);
    EXPECT_THAT(yard.Person->Position(), IsNear(Vec3(0, 0, 2.25f), 0.05f));
}

TEST(Walker, GoesOnToItsTargetAfterAStopAndIsPutWhereNoWayLeads) {
    // The obstacle is 20 deep and the surface only 16, so it cuts the yard in two and no way leads
    // across.
    Shedyard yard("free-walk='false'", {RectangleOutline({2, 20})});
    yard.Walker.MoveTo({6, 0, 3});
    RunSeconds(0.5f);
    yard.Walker.Stop();
    const Vec3 stopped = yard.Person->Position();
    RunSeconds(1);
    EXPECT_THAT(yard.Person->Position(), IsNear(stopped));
    EXPECT_FALSE(yard.Walker.IsReachTarget());

    yard.Walker.MoveToLastPosition();
    yard.Finish();
    EXPECT_THAT(yard.Person->Position(), IsNear(Vec3(6, 0, 3)));
}

TEST(Walker, StrollsOffWhenNobodyHasSentIt) {
    Shedyard yard("");
    RunSeconds(NavMeshWalker::FreeWalkIdleTime - 0.1f);
    EXPECT_FALSE(yard.Walker.HasPath());
    RunSeconds(0.2f);
    EXPECT_TRUE(yard.Walker.HasPath());
}

TEST(Walkways, FollowTheFarm) {
    ShownFarm farm;
    // The frames run first, so that the surface can take in what was just changed on the farm.
    const auto isOpen = [](float x, float z) {
        RunFrames(2);
        return NavMeshSurface::Current()->Contains({x, 0, z});
    };
    EXPECT_FALSE(isOpen(242, 219)) << "the pond";
    EXPECT_TRUE(isOpen(195, 212)) << "the road through locked land";

    EXPECT_FALSE(isOpen(222.5f, 195.5f)) << "a locked plot";
    ExpansionsManager::instance->UnlockExpansion("1", true);
    int openTiles = 0;
    for (const Point tile : Area{218, 193, 10, 3}.Tiles())
        openTiles += isOpen(tile.X + 0.5f, tile.Y + 0.5f);
    EXPECT_GT(openTiles, 10) << "of the plot once it is bought";

    SceneObjectBase& field = PutOnFarm("Field", Point{222, 198});
    EXPECT_TRUE(isOpen(223.5f, 199.5f)) << "a field";
    SceneManager::instance->RemoveObject(field);

    // Turned, its gate looks west.
    PutOnFarm("Henhouse", Point{202, 203}, RotationType::Right);
    EXPECT_TRUE(isOpen(203.5f, 204.5f)) << "the hens' yard";
    // This point is 0.1 in from the edge x = 202 and the fence point below is 0.1 in from the edge
    // at 203, so only the gate's side may be open.
    EXPECT_TRUE(isOpen(202.1f, 204.75f)) << "its gate";
    EXPECT_FALSE(isOpen(203.75f, 203.1f)) << "its fence";
    EXPECT_FALSE(isOpen(205.8f, 206.5f)) << "the coop";
}

}  // namespace
}  // namespace tests
