#include "game/economy/InventoryManager.h"
#include "game/economy/LevelManager.h"
#include "game/scripting/LuaExtension.h"
#include "tests/support/InterfaceFarm.h"
#include "tests/support/PatchedContent.h"

namespace tests {
namespace {

TEST(Conditions, HoldOnlyWhenEmptyOrPlainlyTrue) {
    PatchContent(R"("Aliases": {"tests": {"AliasesList": [{"Id": "rich", "Lua": "count('Coin') > 9"},
                                                          {"Id": "wealthy", "Lua": "rich"}]}})");
    TestFarm farm;
    InventoryManager::instance->Put("Coin", 10);
    for (const char* condition : {"", " \t", "'TRUE'", "level('player')   == 1 and level('Player') == 0", "((rich))"})
        EXPECT_TRUE(LuaExtension::IsTrue(condition)) << condition;
    for (const char* condition : {"1", "'yes'", "unknown", "wealthy", "1 <", "not rank()", "not have_building('Moon')",
                                  "(function() while true do end end)()", "#('x'):rep(1e12) > 0"})
        EXPECT_FALSE(LuaExtension::IsTrue(condition)) << condition;

    InventoryManager::instance->Take("Coin", 1);
    EXPECT_FALSE(LuaExtension::IsTrue("((rich))"));
}

TEST(Conditions, SeeWhatTheEconomysStatementsDid) {
    const std::pair<const char*, const char*> cases[] = {
        {"put('wheat', 3.9) take('wheat', 1) remove('wheat', 1) put('', 1)", "count('Wheat') == 2"},
        {"put('Wheat', 1) fail() put('Wheat', 1)", "count('Wheat') == 1"},
        {"giveReward({'Wheat', 'Nails'}) giveReward({'Moon', 'Wheat'})", "count('Wheat') + count('Nails') == 4"},
        {"putAll()", "count('Wheat') > 0 and count('Coin') == 0"},
        {"put('Coin', 5) put('Wheat', 5) clearStorage()", "count('Wheat') == 0 and count('Coin') == 5"},
        {"addNewInventorySpace() almostfullstorage('Wheat')", "count('Wheat') == 100"},
        {"levelup(0) levelup(-1) levelup(1.5)", "level('player') == 3"},
        {"leveluptarget(1e9)", "level('player') > 10 and expRequired() == 0"},
        {"almostlevelup()", "level('player') == 1 and expRequired() == 1"},
    };
    for (const auto& [statements, condition] : cases) {
        InterfaceFarm farm;
        LuaExtension::TryRun(statements);
        EXPECT_TRUE(LuaExtension::IsTrue(condition)) << statements;
    }
}

}  // namespace
}  // namespace tests
