/*
 * Checks the reckoning with daily time marks, from local clock texts to UTC offsets and on to the
 * next moments in milliseconds, and pins the variants of some user ids.
 */
#include "game/core/time/DateUtils.h"
#include "game/network/UserIdHelper.h"
#include "tests/support/Support.h"

namespace tests {
namespace {

using namespace game;
using namespace std::chrono_literals;

// The zone names follow POSIX, where the number is what is added to local time to get UTC. EAST-3
// turns 01:00 into -2, which wraps to 22h; WEST+5 turns 19:00 into 24, which wraps to 0h.
// Unreadable times are dropped and the order of the rest is kept.
TEST(DateUtils, LocalTimesBecomeMarksInUtc) {
    const auto marksIn = [](const char* zone, std::vector<std::string> times) {
        const TimeZone there(zone);
        return DateUtils::GetTimeSpans(times);
    };
    EXPECT_THAT(marksIn("EAST-3", {"10:00", "noon", "01:00"}), testing::ElementsAre(7h, 22h));
    EXPECT_THAT(marksIn("WEST+5", {"22:00", "19:00"}), testing::ElementsAre(3h, 0h));
}

TEST(DateUtils, FindsTheMarksThatComeNext) {
    const auto at = [](int hour) { return int64_t{20'000 * 24 + hour} * 3'600'000; };
    struct Case {
        int Hour, Nearest, Retention;
    };
    // A mark that falls on the present moment counts as next. After the last mark, at 19, the
    // nearest one is tomorrow's 9, while the retention variant stays at today's 18.
    for (const Case& c : {Case{8, 9, 9}, Case{9, 9, 9}, Case{10, 18, 18}, Case{19, 24 + 9, 18}}) {
        EXPECT_EQ(DateUtils::GetNearestTimeStamp({18h, 9h}, at(c.Hour)), at(c.Nearest)) << c.Hour;
        EXPECT_EQ(DateUtils::GetNearestTimeStampRetention({18h, 9h}, at(c.Hour)), at(c.Retention)) << c.Hour;
    }
    EXPECT_EQ(DateUtils::GetNearestTimeStamp({9h}, at(10)), at(24 + 9));
    EXPECT_THAT(DateUtils::NextTimeMarks({9h, 13h, 18h}, at(10)), testing::ElementsAre(at(13), at(18), at(24 + 9)));
}

TEST(UserIdHelper, VariantsNeverChange) {
    // These numbers must stay as they are, because another result would move existing users to
    // other variants.
    for (const auto& [id, variant] : {std::pair{"", 150}, {"abc", 834}, {"user-42", 170}, {"Ёж🐔", 884}})
        EXPECT_EQ(UserIdHelper::GetVariant(id, 1000), variant) << id;
}

}  // namespace
}  // namespace tests
