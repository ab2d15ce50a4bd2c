#include "engine/core/Random.h"
#include "game/settings/linking/FarmKey.h"
#include "tests/support/Support.h"

namespace tests {
namespace {

using game::FarmKey;

TEST(FarmKey, ForgivesTheSpellingButNoSlipAndNoInvention) {
    const std::string key = "7KQ2-M9XA-44TR-C0P1-7E90";
    const std::pair<std::string, bool> cases[] = {
        {key, true},        {" 7kq2 m9xa44tr-copl 7e90", true}, {"8" + key.substr(1), false},
        {key + "0", false}, {key.substr(0, 19), false},         {"AAAA-AAAA-AAAA-AAAA-AAAA", false},
        {"", false},
    };
    for (const auto& [typed, isKey] : cases)
        EXPECT_EQ(FarmKey::Read(typed), isKey ? std::optional(key) : std::nullopt) << typed;

    const std::string fresh = FarmKey::Generate();
    EXPECT_EQ(FarmKey::Read(fresh), fresh);
    Random::Shared().Seed(1);
    EXPECT_NE(FarmKey::Generate(), fresh);
}

}  // namespace
}  // namespace tests
