#include <gtest/gtest.h>

#include "game/orders/trucks/window/FlipClock.h"

namespace game {
namespace {

TEST(FlipClock, CountsABegunSecondAndTurnsToHoursWithItsDigits) {
    struct Case {
        float Seconds;
        std::array<int, 4> Digits;
        bool HasHours;
    };
    for (const Case& c : {Case{0, {0, 0, 0, 0}, false}, Case{0.2f, {0, 0, 0, 1}, false},
                          Case{3599, {5, 9, 5, 9}, false}, Case{3599.5f, {0, 1, 0, 0}, true},
                          Case{12 * 3600 + 34 * 60 + 56, {1, 2, 3, 4}, true}, Case{100 * 3600, {0, 0, 0, 0}, true}}) {
        SCOPED_TRACE(c.Seconds);
        EXPECT_EQ(UIFlipCounter::Read(c.Seconds).Digits, c.Digits);
        EXPECT_EQ(UIFlipCounter::Read(c.Seconds).HasHours, c.HasHours);
    }
}

}  // namespace
}  // namespace game
