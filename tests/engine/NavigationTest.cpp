#include "engine/core/Background.h"
#include "engine/navigation/NavMeshAgent.h"
#include "engine/navigation/NavMeshSurface.h"
#include "tests/support/Support.h"

namespace tests {
namespace {

using Progress = NavMeshAgent::Progress;

/// A square of land from -12 to 12, with walls that no agent may ever be in.
struct WalledLand {
    explicit WalledLand(std::vector<Rect> walls) { SetWalls(std::move(walls)); }

    void SetWalls(std::vector<Rect> walls) {
        Walls = std::move(walls);
        std::vector<Outline> outlines;
        for (const Rect& wall : Walls)
            outlines.push_back({wall.Min, {wall.Min.x, wall.Max.y}, wall.Max, {wall.Max.x, wall.Min.y}});
        Surface->SetObstacles(outlines);
    }

    NavMeshAgent& Send(Vec2 from, Vec2 to) {
        NavMeshAgent& agent = *Agents.emplace_back(Build(R"(<NavMeshAgent speed="2"/>)")->Get<NavMeshAgent>());
        agent.Warp({from.x, 0, from.y});
        agent.SetDestination({to.x, 0, to.y});
        return agent;
    }

    static Vec2 Place(const NavMeshAgent& agent) {
        return {agent.GetNode()->Position().x, agent.GetNode()->Position().z};
    }

    /// Runs frames until all stand, or for so long, and gives the seconds that it took.
    float Walk(float seconds, float frameTime = FrameTime) {
        const auto isWalking = [](const NavMeshAgent* agent) { return agent->GetProgress() == Progress::Walking; };
        float taken = 0;
        for (; taken < seconds && std::ranges::any_of(Agents, isWalking); taken += frameTime) {
            RunFrames(1, frameTime);
            for (const NavMeshAgent* agent : Agents) {
                if (std::ranges::any_of(Walls, [&](const Rect& wall) { return wall.Contains(Place(*agent)); })) {
                    ADD_FAILURE() << "in a wall at " << testing::PrintToString(Place(*agent));
                    return seconds;
                }
            }
        }
        return taken;
    }

    NavMeshSurface* Surface = Build(R"(<NavMeshSurface size="24 24"/>)")->Get<NavMeshSurface>();
    std::vector<Rect> Walls;
    std::vector<NavMeshAgent*> Agents;
};

const Rect Shed{{-2, -2}, {2, 2}};
const std::vector<Rect> NarrowGate{{{-1, -12}, {1, 0}}, {{-1, 1}, {1, 12}}};

TEST(Navigation, AnAgentTakesAShortWayAsFarAsOneLeads) {
    struct Case {
        const char* What;
        std::vector<Rect> Walls;
        Vec2 To, End;
        Progress Result;
        float Length;
    };
    const Case cases[] = {
        {"over open land", {}, {9, 7}, {9, 7}, Progress::Arrived, 19.4f},
        {"round a shed", {Shed}, {9, 0}, {9, 0}, Progress::Arrived, 18.8f},
        {"through a gap of one unit", NarrowGate, {9, 8}, {9, 8}, Progress::Arrived, 21},
        {"to a wall, for a goal within", {Shed}, {1.5f, 0}, {2.25f, 0}, Progress::Arrived, 14},
        {"to the edge, for a goal beyond", {}, {500, 0}, {11.75f, 0}, Progress::Arrived, 20.8f},
        {"to a river without a bridge", {{{-1, -12}, {1, 12}}}, {9, 0}, {-1.25f, 0}, Progress::CutOff, 7.8f},
    };
    for (const float frameTime : {FrameTime, 0.25f}) {
        for (const Case& c : cases) {
            SCOPED_TRACE(testing::Message() << c.What << ", frames of " << frameTime);
            WalledLand land(c.Walls);
            const NavMeshAgent& agent = land.Send({-9, 0}, c.To);
            EXPECT_NEAR(land.Walk(30, frameTime), c.Length / agent.Speed + 0.4f, 0.7f);
            EXPECT_EQ(agent.GetProgress(), c.Result);
            EXPECT_THAT(land.Place(agent), IsNear(c.End, 0.2f));
            agent.GetNode()->Destroy();
        }
    }
}

TEST(Navigation, WaysFollowWhatIsPutDownAndTakenAway) {
    WalledLand land({{{8, -12}, {9, 12}}});
    const NavMeshAgent& walker = land.Send({-11, 0}, {11, 0});
    const NavMeshAgent& bystander = land.Send({1.5f, 1}, {1.5f, 1});
    land.Walk(2);

    land.SetWalls({Shed});
    EXPECT_FALSE(land.Surface->IsUpToDate());
    EXPECT_TRUE(land.Surface->Contains({0, 0, 0})) << "the old mesh holds until the new one is there";
    EXPECT_LT(land.Walk(30), 11);
    EXPECT_THAT(land.Place(walker), IsNear(Vec2(11, 0), 0.11f));
    EXPECT_THAT(land.Place(bystander), IsNear(Vec2(2.25f, 1), 0.05f));

    land.SetWalls({Shed});
    EXPECT_TRUE(land.Surface->IsUpToDate()) << "nothing is built where nothing has changed";

    land.SetWalls({{{-12, -12}, {12, 12}}});
    land.Agents[0]->SetDestination({0, 0, 0});
    RunFrames(2);
    EXPECT_EQ(land.Surface->ClosestPoint({0, 0, 0}), std::nullopt);
    EXPECT_EQ(walker.GetProgress(), Progress::CutOff);
}

TEST(Navigation, WhatIsTakenAwayStaysAwayHoweverLongItTookToPutDown) {
    NavMeshSurface* surface = Build(R"(<NavMeshSurface size="160 160"/>)")->Get<NavMeshSurface>();
    surface->SetObstacles({});
    std::vector<Outline> sheds;
    for (int shed = 0; shed < 400; ++shed) {
        const Vec2 corner(shed % 20 * 8 - 77, shed / 20 * 8 - 77);
        sheds.push_back({corner, corner + Vec2(0, 2), corner + Vec2(2, 2), corner + Vec2(2, 0)});
    }
    surface->SetObstacles(sheds);
    sheds.pop_back();
    surface->SetObstacles(sheds);
    while (!surface->IsUpToDate())
        Background::DeliverAnswers();
    EXPECT_TRUE(surface->Contains({76, 0, 76}));
    EXPECT_FALSE(surface->Contains({68, 0, 76}));
}

TEST(Navigation, NobodySticksInAGateAndWhoStandsThereIsNotPushed) {
    WalledLand land(NarrowGate);
    const NavMeshAgent& guard = land.Send({0, 0.5f}, {0, 0.5f});
    for (int row = -5; row <= 5; ++row) {
        land.Send({-6, row}, {8, -row});
        land.Send({6, row}, {-8, -row});
    }
    EXPECT_LT(land.Walk(40), 25);
    for (const NavMeshAgent* agent : land.Agents | std::views::drop(1))
        EXPECT_NEAR(std::abs(land.Place(*agent).x), 8, 0.9f);
    EXPECT_THAT(land.Place(guard), IsNear(Vec2(0, 0.5f)));
}

TEST(Navigation, AgentsPassEachOtherAndShareAGoal) {
    WalledLand land({});
    const NavMeshAgent& first = land.Send({-5, 0}, {5, 0});
    const NavMeshAgent& oncoming = land.Send({5, 0}, {-5, 0});
    const NavMeshAgent& late = land.Send({-11, 0}, {5, 0});
    float closest = 10;
    for (int frame = 0; frame < 600; ++frame) {
        RunFrames();
        for (const NavMeshAgent* other : {&oncoming, &late})
            closest = std::min(closest, glm::distance(land.Place(first), land.Place(*other)));
    }
    EXPECT_GT(closest, 0.5f);
    EXPECT_EQ(late.GetProgress(), Progress::Arrived);
    EXPECT_THAT(land.Place(late), IsNear(Vec2(5, 0), 0.9f));
}

}  // namespace
}  // namespace tests
