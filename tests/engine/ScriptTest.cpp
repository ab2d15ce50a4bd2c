#include "engine/core/Random.h"
#include "engine/script/Script.h"
#include "tests/support/Support.h"

namespace tests {
namespace {

using testing::HasSubstr;
using testing::ThrowsMessage;

struct Scripts : testing::Test {
    Scripts() {
        Lua.Register("add", [](int a, std::optional<float> b) { return a + b.value_or(100); });
        Lua.Register("twice", [](const std::string& text) { return std::tuple(text + text, true); });
        Lua.Register("texts", [](std::vector<std::string> texts) { return texts; });
        Lua.Register("same", [](ScriptValue value) { return value; });
        Lua.Register("unless", [](bool flag) { return flag ? std::nullopt : std::optional(1); });
        Lua.Register("refuse", [] { throw std::runtime_error("no such building"); });
        Lua.Register("run", [this](const std::string& code) { return Lua.Run(code, "inner"); });
    }

    Script Lua{{.Instructions = 100'000, .Seconds = 0.25, .Bytes = 1 << 20}};
};

TEST_F(Scripts, ValuesTravelBothWays) {
    Lua.SetGlobal("crops", std::vector{"wheat", "corn"});
    const std::pair<const char*, const char*> cases[] = {
        {"add(-2.9, 0.5)", "-1.5"},
        {"'level ' .. add('5')", "level 105"},
        {"{twice(12)}", "{1212, true}"},
        {"texts({'Egg', 3, false, named = 1})", "{Egg, 3, false}"},
        {"same({1, {crops}})", "{1, {{wheat, corn}}}"},
        {"{unless(true) == nil, unless(false)}", "{true, 1}"},
        {"run('return add(1, 1)') + 1", "3"},
        {"{('level 12 of 40'):match('(%a+) (%d+)')}", "{level, 12}"},
        {"(function(t) table.sort(t) return table.concat(t, '-') end) {3, 1, 2}", "1-2-3"},
        {"{pcall(refuse)}", "{false, refuse: no such building}"},
        {"{xpcall(error, string.upper, 'oh')}", "{false, OH}"},
        {"io or os or debug or package or require or load or loadfile or dofile or coroutine or ('').dump", "nil"},
    };
    for (const auto& [expression, result] : cases)
        EXPECT_EQ(Lua.Evaluate(expression, "test").ToText(), result) << expression;
}

TEST_F(Scripts, OnlyTrueAndItsNameAreTrue) {
    for (const char* expression : {"1 < 2", "'TRUE'"})
        EXPECT_TRUE(Lua.IsTrue(expression, "test")) << expression;
    for (const char* expression : {"1 > 2", "1", "'yes'", "unknown", "{true}"})
        EXPECT_FALSE(Lua.IsTrue(expression, "test")) << expression;
}

TEST_F(Scripts, ABrokenOneGivesOneMessageAndHarmsNoOther) {
    const std::pair<const char*, const char*> cases[] = {
        {"\nx = = 1", "bad.lua:2: unexpected symbol"},
        {"\n\nrefuse()", "bad.lua:3: refuse: no such building"},
        {"add(1, {})", "bad.lua:1: add: argument 2: expected a number, got {}"},
        {"add(0/0)", "bad.lua:1: add: argument 1: expected a number of 32 bits"},
        {"twice()", "bad.lua:1: twice: argument 1: expected a text, got nil"},
        {"error({})", "bad.lua: an error without a message"},
        {"\x1bLua", "bad.lua: attempt to load a binary chunk"},
        {"while true do end", "bad.lua:1: the script runs too long"},
        {"while true do pcall(function() while true do end end) end", "runs too long"},
        {"local function spin() while true do end end xpcall(spin, spin)", "runs too long"},
        {"while true do pcall(run, 'x = 1') end", "runs too long"},
        {"setmetatable({}, {__gc = function() while true do end end})", "bad.lua:1: attempt to call a nil value"},
        {"string.rep('', 1e18)", "bad.lua:1: rep would run too long"},
        {"string.rep('long', 1e6)", "not enough memory"},
        {"('a'):rep(40):find(('a*'):rep(20) .. 'b')", "bad.lua:1: find would run too long"},
        {"('a'):rep(40):gsub(('a?'):rep(40) .. 'b', '')", "bad.lua:1: gsub would run too long"},
        {"table.move({}, math.mininteger // 2, math.maxinteger // 2, 1)", "bad.lua:1: move would run too long"},
        {"local t = {} for i = 50, 0, -1 do t[1 << i] = 1 end table.insert(t, 1, 1)", "insert would run too long"},
        {"local text = ('a'):rep(3000) while true do text:find('a*b') end", "runs too long"},
        {"local text = 'x' while true do text = text .. text end", "bad.lua: not enough memory"},
        {"local t = {} t[1] = t return t", "bad.lua: tables are nested too deeply"},
        {"local t = {} for i = 1, 12 do t = {t, t, t, t, t, t} end same(t)", "bad.lua:1: same: the value is too large"},
    };
    for (const auto& [code, message] : cases) {
        EXPECT_THAT([&] { Lua.Run(code, "bad.lua"); }, ThrowsMessage<ContentError>(HasSubstr(message))) << code;
        EXPECT_EQ(Lua.Run("local n = 0 for i = 1, 1000 do n = n + 1 end return n", "good.lua"), 1000) << code;
    }
}

TEST_F(Scripts, CheckingRunsNothing) {
    Lua.Check("refuse()", "test");
    Lua.CheckExpression("refuse() > 1", "test");
    EXPECT_THROW(Lua.CheckExpression("level() >", "test"), ContentError);
}

TEST_F(Scripts, RandomNumbersFollowTheSharedSeed) {
    const auto draw = [&] {
        Random::Shared().Seed(7);
        return Lua.Evaluate("{math.random(), math.random(1000000), math.random(4, 4)}", "test");
    };
    EXPECT_EQ(draw(), draw());
    EXPECT_EQ(draw().As<std::vector<int>>().back(), 4);
}

}  // namespace
}  // namespace tests
