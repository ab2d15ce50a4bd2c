#include <gtest/gtest.h>

#include "game/fair/tractor/HintArrows.h"
#include "game/fair/tractor/TractorRun.h"

namespace game::tractor {
namespace {

constexpr StateInfo EasyStage{
    .Duration = 10, .StarPoints = 10, .TracktorSpeed = 4, .RotationSpeed = 3, .BoosterItemWeight = -1};
constexpr TractorSettings Driving{.OffsetLength = 2, .FastSpeed = 8, .BoostTime = 2};

/// A ride through three stages of ten seconds on a square field, northwards from its middle.
TractorRun RideOn(float width, std::vector<Vec2> spawnPoints = {}, StateInfo stage = EasyStage, int haystacks = 1) {
    LevelInfo info;
    info.HaystackCount = haystacks;
    info.Stages.assign(3, stage);
    Level level;
    level.Size = Vec2(width);
    level.ItemSpawnPositions = std::move(spawnPoints);
    return TractorRun(info, level, {.Driving = Driving, .Respawn = {.RespawnTimeStep = 1}});
}

void DriveFor(Tractor& tractor, float seconds, Vec2 wish = Vec2(0)) {
    for (int step = 0; step < std::lround(seconds * 100); ++step)
        tractor.Drive(0.01f, wish, EasyStage);
}

TEST(HayRide, TheLastStagesCoverTheLastSeconds) {
    LevelInfo info;
    info.Stages.assign(3, EasyStage);
    const int cases[][3] = {{0, 21, 0}, {0, 20, 1}, {0, 3, 1}, {1, 25, 1}, {1, 11, 1}, {1, 10, 2}, {2, 0, 2}};
    for (const auto& [stage, secondsLeft, next] : cases)
        EXPECT_EQ(info.GetStateIndex(stage, secondsLeft), next) << stage << " with " << secondsLeft << " left";
}

TEST(HayRide, PlayingOnGrowsBeyondItsTable) {
    const PlayOnData data{{10, {1, 1.5f}, 0.5f}, 3, {10, 10}, 2.5f, {1, 1}};
    const PlayOnInfo wanted[] = {{10, 10, 1}, {10, 10, 1}, {15, 10, 1}, {20, 12, 1}, {25, 15, 1}};
    for (int index = -1; index < 4; ++index)
        EXPECT_EQ(data.GetPlayOnInfo(index), wanted[index + 1]) << index;
}

TEST(HayRide, BendsAndCrashesAreTheSameAtAnyFrameRate) {
    for (const int rate : {10, 60, 144}) {
        SCOPED_TRACE(rate);
        TractorRun run = RideOn(30);
        run.Start();
        for (int frame = 0; frame < 10 * rate; ++frame)
            run.Advance(1.0f / static_cast<float>(rate), {1, 0});
        EXPECT_EQ(run.State.Value(), GameState::TractorRespawning);
        EXPECT_EQ(run.TimeLeft.Value(), 27);
        run.PutBack();
        EXPECT_LT(glm::distance(run.GetTractor().GetPose().Position, {10.05f, 1.32f}), 0.1f);
    }
}

TEST(HayRide, TheLastHeartLosesAndTheLastSecondWins) {
    TractorRun run = RideOn(20);
    run.Start();
    for (int hearts : {2, 1, 0}) {
        run.Resume();
        run.Advance(5, Vec2(0));
        EXPECT_EQ(run.HP.Value(), hearts);
    }
    EXPECT_EQ(run.State.Value(), GameState::TractorBroken);
    EXPECT_FALSE(run.Win());

    run.PlayOn({.Timer = 10, .AddHP = 1});
    EXPECT_EQ(run.TotalDuration(), 38);
    for (int step = 0; step < 400; ++step)
        run.Advance(0.1f, -run.GetTractor().GetPose().Position);
    EXPECT_EQ(run.State.Value(), GameState::TimeExpired);
    EXPECT_TRUE(run.Win());
}

TEST(HayRide, FuelAddsSecondsWithinTheTank) {
    StateInfo stage = EasyStage;
    stage.BoosterItemWeight = 100;
    stage.BoosterItemStrength = 5;
    TractorRun run = RideOn(200, {{0, 28}}, stage, 0);
    run.Start();
    run.Advance(7.5f, Vec2(0));
    EXPECT_EQ(run.TimeLeft.Value(), 28);
    EXPECT_EQ(run.TotalDuration(), 30);
    EXPECT_TRUE(run.GetTractor().IsBoosted());
}

TEST(HayRide, ASecondCanDoesNotMakeTheBoostLast) {
    Tractor tractor(Driving, {});
    for (int can = 0; can < 2; ++can) {
        tractor.Axelerate();
        DriveFor(tractor, 2);
    }
    DriveFor(tractor, 2.1f);
    const float before = tractor.Driven();
    DriveFor(tractor, 1);
    EXPECT_NEAR(tractor.Driven() - before, EasyStage.TracktorSpeed, 0.01f);
}

TEST(HayRide, OnlyALongChainCanBeRunInto) {
    for (const auto& [trailers, isHit] : {std::pair{1, false}, {3, false}, {4, true}}) {
        Tractor tractor(Driving, {});
        for (int count = 0; count < trailers; ++count)
            tractor.AddTrailer();
        DriveFor(tractor, 3);
        EXPECT_NEAR(tractor.Trailers().back().Position.y, 12 - 2 * trailers, 0.01f);
        for (int step = 0; step < 300; ++step)
            tractor.Drive(0.01f, {tractor.GetPose().Heading.y, -tractor.GetPose().Heading.x}, EasyStage);
        EXPECT_EQ(tractor.TouchesTrailer(), isHit) << trailers;
    }
}

TEST(HayRide, ThingsAreLaidOnEmptyPointsAndInViewIfPossible) {
    const Vec2 underStone{0, 5}, farAway{40, 0}, left{-5, 0}, right{5, 0};
    Level level;
    level.Size = Vec2(100);
    level.Obstacles = {{underStone, 1}};
    level.ItemSpawnPositions = {underStone, farAway, left, right};
    level.IsOnScreen = [](Vec2 point) { return point.x < 20; };
    EXPECT_EQ(level.GetItemSpawnPosition(std::vector{right}), left);
    EXPECT_EQ(level.GetItemSpawnPosition({}), right);
    EXPECT_EQ(level.GetItemSpawnPosition(std::vector{left, right}), farAway);
    EXPECT_EQ(level.GetItemSpawnPosition(std::vector{left, right, farAway}), std::nullopt);
}

TEST(HayRide, ArrowsAtTheEdgeOfTheScreenKeepApart) {
    // Far from each other, all in one direction, and at a corner.
    for (const std::vector<Vec2>& ways : {std::vector<Vec2>{{1, 0}, {0, -1}, {-3, 0}},
                                          {{0, 1}, {0, 1}, {0.01f, 1}, {0, 2}},
                                          {{20, 10}, {20, 9.9f}, {19.9f, 10}}}) {
        const std::vector<Vec2> places = HintArrows::SpreadAlongEdge(ways, {2000, 1000}, 100);
        for (size_t index = 0; index < ways.size(); ++index) {
            const Vec2 shares = glm::abs(places[index]) / Vec2(1000, 500);
            EXPECT_NEAR(std::max(shares.x, shares.y), 1, 0.001f) << "on the edge";
            EXPECT_GT(glm::dot(glm::normalize(places[index]), glm::normalize(ways[index])), 0.9f) << "where it leads";
            for (size_t other = 0; other < index; ++other)
                EXPECT_GT(glm::distance(places[index], places[other]), 95);
        }
    }
}

}  // namespace
}  // namespace game::tractor
