#include "game/core/texts/LocalizationEngine.h"
#include "game/scripting/RequirementStringBuilder.h"
#include "tests/support/TestFarm.h"

namespace tests {
namespace {

TEST(RequirementTexts, NameTheFirstPartThatDoesNotHold) {
    TestFarm farm;
    for (const auto& [condition, told] : {
             std::pair("level('player') >= 12", "Unlocks at level 12"),
             {"level('player') > 12", "Unlocks at level 13"},
             {"level('player') >= 1 and have_building('Knittery') and level('player') >= 9", "Requires: Knitting room"},
             {"'sand and candy' ~= '' and (true and true) and level('player') >= 3", "Unlocks at level 3"},
             {"level('player') >= 1", ""},
             {"", ""},
         }) {
        const auto result = RequirementStringBuilder::Build(condition);
        EXPECT_EQ(LocalizationEngine::GetTerm(result.Locale, result.Parameters), told) << condition;
    }
}

}  // namespace
}  // namespace tests
