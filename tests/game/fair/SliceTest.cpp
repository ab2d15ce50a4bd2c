#include <gtest/gtest.h>

#include "engine/core/Random.h"
#include "game/fair/slice/SliceRun.h"

namespace game::slice {
namespace {

const Tuning Kitchen{.Knife = {.CutTimeBase = 0.2f},
                     .Combo = {{10, 30}, 40, 1, 5, 0.1f},
                     .Shapes = {{.Length = 1, .PartsCount = 5},
                                {.ElementType = TableElementType::SoftBlocker, .Length = 1},
                                {.ElementType = TableElementType::HardBlocker, .Length = 1},
                                {.ElementType = TableElementType::Bonus, .Length = 1, .PartsCount = 5},
                                {.ElementType = TableElementType::Finish, .Length = 1}}};

/// A run that is a hundred tomatoes long, at two a second.
std::unique_ptr<SliceRun> RunWithBlockers(int softRate, int hardRate) {
    LevelData level;
    level.LoseReward = 50;
    level.BonusRate = 100;
    level.Vegetables = {VegetableType::Tomato};
    level.Stages = {{100, 2, softRate, hardRate}};
    Random::Shared().Seed(7);
    auto run = std::make_unique<SliceRun>(level, Kitchen);
    run->GetTable().GenerateLevel();
    return run;
}

TEST(Slicing, ShortEndsFallWithACut) {
    struct Case {
        std::vector<int> Cuts, LastFallen;
    };
    for (const Case& c : {Case{{2}, {2, 1, 0}}, Case{{4}, {4}}, Case{{3}, {3, 4}}, Case{{0, 1}, {1}}, Case{{2, 1}, {}},
                          Case{{0, 3}, {3, 2, 1, 4}}}) {
        std::vector<bool> isCut(5);
        std::vector<int> fallen;
        for (const int part : c.Cuts)
            fallen = CutSettings().Cut(isCut, part);
        EXPECT_EQ(fallen, c.LastFallen);
    }
}

TEST(Slicing, TheComboRisesWithSlicesAndFallsWithout) {
    EXPECT_EQ(Kitchen.Combo.GetProgress(20), 0.5f);
    const auto run = RunWithBlockers(0, 0);
    run->Advance(5, true);
    EXPECT_EQ(run->Combo.Value(), 3);
    run->Advance(0.9f, false);
    EXPECT_EQ(run->Combo.Value(), 3);
    run->Advance(1, false);
    EXPECT_EQ(run->Combo.Value(), 1);
}

TEST(Slicing, ARunIsTheSameAtAnyFrameRate) {
    const auto scoreAt = [](int rate) {
        const auto run = RunWithBlockers(30, 0);
        for (int frame = 0; frame < 60 * rate; ++frame)
            run->Advance(1.0f / rate, true);
        EXPECT_EQ(run->State.Value(), GameState::GameComplete);
        EXPECT_GT(run->SoftBlockerHitAmount(), 0);
        return run->CurrentScore();
    };
    EXPECT_EQ(scoreAt(7), scoreAt(144));
}

TEST(Slicing, EachHardBlockerStopsTheRunOnceAndTheBonusPaysOnce) {
    const auto run = RunWithBlockers(0, 100);
    int blockers = 0, bonuses = 0;
    for (const TableItem& item : run->GetTable().Items())
        blockers += item.Shape.ElementType == TableElementType::HardBlocker;
    run->GetTable().OnPlaced.Add(
        run.get(), [&](const TableItem& item) { blockers += item.Shape.ElementType == TableElementType::HardBlocker; });
    run->OnBonusCollected.Add(run.get(), [&] { ++bonuses; });

    for (run->Advance(60, true); run->State.Value() == GameState::GameOver; run->Advance(60, true)) {
        EXPECT_EQ(run->CurrentScore(), static_cast<int>(run->Score.Value() / 2));
        run->PlayOn();
    }
    EXPECT_EQ(run->HardBlockerHitAmount(), blockers);
    EXPECT_EQ(bonuses, 1);
    EXPECT_EQ(run->CurrentScore(), run->Score.Value());
}

}  // namespace
}  // namespace game::slice
