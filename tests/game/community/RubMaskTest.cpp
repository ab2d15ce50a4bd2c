#include <gtest/gtest.h>

#include "game/community/cleanup/RubMask.h"

namespace game {
namespace {

TEST(RubMask, AStrokeIsStampedShortOfItsEnd) {
    EXPECT_EQ(RubMask::StampsAlong({0, 5}, {100, 5}, 20), (std::vector<Vec2>{{0, 5}, {20, 5}, {40, 5}, {60, 5}}));
    EXPECT_EQ(RubMask::StampsAlong({7, 5}, {7, 5}, 20), (std::vector<Vec2>{{7, 5}}));
}

TEST(RubMask, AHigherMarkIsReachedSooner) {
    struct Case {
        float Mark, Brush;
        bool IsReached;
    };
    // A brush of 0.9 rubs 46 % of the mask, one of 1 rubs 57 %.
    for (const Case& c : {Case{0, 9, false}, Case{0.45f, 0.9f, false}, Case{0.45f, 1, true}, Case{0.9f, 0.05f, true}}) {
        RubMask mask;
        mask.Stamp({-3, 40}, Vec2(1));
        mask.Stamp(Vec2(0.5f), Vec2(c.Brush));
        EXPECT_EQ(mask.Reaches(c.Mark), c.IsReached) << c.Mark << " with a brush of " << c.Brush;
    }
}

TEST(RubMask, OnlyTheDirtyPartCounts) {
    RubMask mask([](Vec2 place) { return glm::distance(place, Vec2(0.5f)) < 0.2f; });
    EXPECT_FALSE(mask.Reaches(0.1f));
    mask.Stamp(Vec2(0.5f), Vec2(0.5f));
    EXPECT_TRUE(mask.Reaches(0.1f));
}

}  // namespace
}  // namespace game
