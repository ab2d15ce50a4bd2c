#include "engine/script/Script.h"

#include <cmath>
#include <cstdlib>
#include <ctime>
#include <limits>
#include <list>

#include <lua.hpp>

#include "engine/core/Random.h"
#include "engine/core/Strings.h"

namespace engine {
namespace {

constexpr int InstructionsPerCount = 100;
constexpr int DeepestTable = 16;

// Lua counts no instructions in message handlers, so an endless loop there could not be ended.
constexpr std::string_view Sandbox = R"(
    load, loadfile, dofile, string.dump, math.randomseed = nil
    math.random, random = random, nil

    local pcall = pcall
    local function handled(handler, ok, ...)
        if ok then return true, ... end
        return false, (handler(...))
    end
    function xpcall(call, handler, ...) return handled(handler, pcall(call, ...)) end
)";

// Nothing can stop a library function once it runs. Most do no more work than their arguments and results take memory;
// the others are refused beforehand where they could take long.
constexpr std::string_view LibraryLimits = R"(
    local error, tonumber, tostring, type, gsub, min = error, tonumber, tostring, type, string.gsub, math.min
    local rawlen, select = rawlen, select
    local MostElements, MostMatchingSteps = 1e6, 1e8
    -- With a metatable a list could lie about its length, or loop in a finaliser, where nothing is counted.
    collectgarbage, getmetatable, setmetatable = nil

    local function limit(library, name, most, work)
        local plain = library[name]
        library[name] = function(...)
            if work(...) > most then error(name .. " would run too long", 2) end
            return plain(...)
        end
    end
    local function number(value) return (tonumber(value) or 0) + 0.0 end
    local function length(list) return type(list) == "table" and rawlen(list) or 0 end

    limit(string, "rep", MostElements, function(_, count) return number(count) end)
    limit(table, "move", MostElements, function(_, from, to) return number(to) - number(from) end)
    limit(table, "insert", MostElements, length)
    limit(table, "remove", MostElements, length)

    -- At worst, the text is shared out in every possible way among the start and the parts that repeat.
    local function matchingSteps(text, pattern)
        local size = #tostring(text)
        pattern = tostring(pattern)
        local function count(what) return select(2, gsub(pattern, what, "")) end
        local steps = (#pattern + 1) * 2.0 ^ count("%?")
        for part = 1, min(1 + count("[*+-]") + count("%%[b%d]"), 200) do steps = steps * (size + part) / part end
        return steps
    end
    for _, name in ipairs {"find", "match", "gmatch", "gsub"} do limit(string, name, MostMatchingSteps, matchingSteps) end

    -- Comparisons made in Lua are counted.
    local sort = table.sort
    function table.sort(list, isLess)
        sort(list, function(a, b) if isLess then return isLess(a, b) else return a < b end end)
    end
)";

double RandomNumber(std::optional<int> first, std::optional<int> second) {
    constexpr int Steps = 1 << 30;
    if (!first)
        return Random::Shared().Range(0, Steps) / double{Steps};
    const int min = second ? *first : 1;
    const int max = second.value_or(*first);
    if (min > max || max == std::numeric_limits<int>::max())
        throw ContentError("cannot draw from {} to {}", min, max);
    return Random::Shared().Range(min, max + 1);
}

double ThreadSeconds() {
    timespec now{};
    clock_gettime(CLOCK_THREAD_CPUTIME_ID, &now);
    return static_cast<double>(now.tv_sec) + static_cast<double>(now.tv_nsec) / 1e9;
}

/// Gives a variable another value until the end of the scope.
template <class T>
class Override {
public:
    Override(T& variable, T value) : _variable(variable), _before(std::exchange(variable, value)) {}
    ~Override() { _variable = _before; }

private:
    T& _variable;
    T _before;
};

void Push(lua_State* lua, const ScriptValue& value) {
    struct Pusher {
        lua_State* Lua;

        void operator()(ScriptValue::Nil) const { lua_pushnil(Lua); }
        void operator()(bool flag) const { lua_pushboolean(Lua, flag); }
        void operator()(const std::string& text) const { lua_pushlstring(Lua, text.data(), text.size()); }
        void operator()(double number) const {
            // Whole numbers go in as such, or a script would write "level 5.0".
            if (lua_Integer whole = 0; number == std::trunc(number) && lua_numbertointeger(number, &whole))
                lua_pushinteger(Lua, whole);
            else
                lua_pushnumber(Lua, number);
        }
        void operator()(const ScriptValue::List& values) const {
            lua_newtable(Lua);
            for (lua_Integer key = 0; const ScriptValue& element : values) {
                Push(Lua, element);
                lua_rawseti(Lua, -2, ++key);
            }
        }
    };
    luaL_checkstack(lua, 2, nullptr);
    std::visit(Pusher{lua}, value.Value);
}

/// Copies values out of Lua. A small table that holds itself, or another many times over, would have a copy without
/// end.
class ValueReader {
public:
    ValueReader(lua_State* lua, size_t bytes) : _lua(lua), _bytesLeft(bytes) {}

    ScriptValue Read(int index, int depth = 0) {
        Spend(sizeof(ScriptValue));
        switch (lua_type(_lua, index)) {
            case LUA_TBOOLEAN: return lua_toboolean(_lua, index) != 0;
            case LUA_TNUMBER: return lua_tonumber(_lua, index);
            case LUA_TSTRING: return ReadText(index);
            case LUA_TTABLE: return ReadList(lua_absindex(_lua, index), depth);
            default: return {};
        }
    }

private:
    void Spend(size_t bytes) {
        if (bytes > _bytesLeft)
            throw ContentError("the value is too large");
        _bytesLeft -= bytes;
    }

    ScriptValue ReadText(int index) {
        const size_t length = lua_rawlen(_lua, index);
        Spend(length);
        return std::string_view(lua_tostring(_lua, index), length);
    }

    ScriptValue ReadList(int index, int depth) {
        if (depth == DeepestTable || !lua_checkstack(_lua, 1))
            throw ContentError("tables are nested too deeply");
        ScriptValue list;
        auto& values = list.Value.emplace<ScriptValue::List>();
        for (; lua_rawgeti(_lua, index, std::ssize(values) + 1) != LUA_TNIL; lua_pop(_lua, 1))
            values.push_back(Read(-1, depth + 1));
        lua_pop(_lua, 1);
        return list;
    }

    lua_State* _lua;
    size_t _bytesLeft;
};

bool CountsAsTrue(const ScriptValue& value) {
    const bool* flag = std::get_if<bool>(&value.Value);
    return flag ? *flag : EqualsIgnoringCase(value.ToText(), "true");
}

std::string AsStatement(std::string_view expression) {
    return fmt::format("return {}", expression);
}

}  // namespace

struct Script::State {
    struct Registered {
        std::string Name;
        HostFunction Call;
    };

    ScriptLimits Limits;
    size_t BytesUsed = 0;
    int64_t InstructionsUsed = 0;
    /// The time at which a run ends. It is set at the first count, so that a short run never reads the clock.
    std::optional<double> Deadline;
    bool IsRunning = false;
    /// Memory is refused only where Lua catches the error: elsewhere it would end the program.
    bool IsProtected = false;
    std::list<Registered> Functions;
    std::unique_ptr<lua_State, decltype(&lua_close)> Lua{lua_newstate(Allocate, this), lua_close};

    static State& Of(lua_State* lua) {
        void* state = nullptr;
        lua_getallocf(lua, &state);
        return *static_cast<State*>(state);
    }

    static void* Allocate(void* self, void* block, size_t oldSize, size_t newSize) {
        State& state = *static_cast<State*>(self);
        const size_t bytes = state.BytesUsed - (block ? oldSize : 0) + newSize;
        if (state.IsProtected && bytes > state.BytesUsed && bytes > state.Limits.Bytes)
            return nullptr;
        if (newSize == 0)
            std::free(block);
        void* resized = newSize > 0 ? std::realloc(block, newSize) : nullptr;
        if (resized || newSize == 0)
            state.BytesUsed = bytes;
        return resized;
    }

    static void CountInstructions(lua_State* lua, lua_Debug*) {
        State& state = Of(lua);
        state.InstructionsUsed += InstructionsPerCount;
        const double now = ThreadSeconds();
        if (!state.Deadline)
            state.Deadline = now + state.Limits.Seconds;
        if (state.InstructionsUsed <= state.Limits.Instructions && now <= *state.Deadline)
            return;
        // From now on every instruction fails, also the one after a pcall that has caught this.
        lua_sethook(lua, CountInstructions, LUA_MASKCOUNT, 1);
        luaL_where(lua, 0);
        lua_pushliteral(lua, "the script runs too long");
        lua_concat(lua, 2);
        lua_error(lua);
    }

    static int CallHost(lua_State* lua) {
        State& state = Of(lua);
        const auto& function = *static_cast<Registered*>(lua_touserdata(lua, lua_upvalueindex(1)));
        Values results;
        try {
            const Override unprotected(state.IsProtected, false);
            ValueReader reader(lua, state.Limits.Bytes);
            Values arguments;
            for (int index = 1; index <= lua_gettop(lua); ++index)
                arguments.push_back(reader.Read(index));
            results = function.Call(arguments);
        } catch (const std::exception& error) {
            return luaL_error(lua, "%s: %s", function.Name.c_str(), error.what());
        }
        for (const ScriptValue& result : results)
            Push(lua, result);
        return static_cast<int>(results.size());
    }

    /// Compiles, and leaves the compiled code on the stack.
    void Compile(std::string_view code, std::string_view name) {
        const std::string chunkName = fmt::format("@{}", name);
        const Override protect(IsProtected, true);
        if (luaL_loadbufferx(Lua.get(), code.data(), code.size(), chunkName.c_str(), "t") != LUA_OK)
            throw TakeError(name);
    }

    /// Replaces the compiled code on the stack by its result.
    void Call(std::string_view name) {
        if (!IsRunning && Limits.Instructions > 0) {
            InstructionsUsed = 0;
            Deadline.reset();
            lua_sethook(Lua.get(), CountInstructions, LUA_MASKCOUNT, InstructionsPerCount);
        }
        const Override running(IsRunning, true);
        const Override protect(IsProtected, true);
        if (lua_pcall(Lua.get(), 0, 1, 0) != LUA_OK)
            throw TakeError(name);
    }

    ScriptValue TakeResult(std::string_view name) {
        const int below = lua_gettop(Lua.get()) - 1;
        try {
            ScriptValue result = ValueReader(Lua.get(), Limits.Bytes).Read(-1);
            lua_settop(Lua.get(), below);
            return result;
        } catch (const ContentError& error) {
            lua_settop(Lua.get(), below);
            throw ContentError("{}: {}", name, error.what());
        }
    }

    ContentError TakeError(std::string_view name) {
        const bool isText = lua_type(Lua.get(), -1) == LUA_TSTRING;
        const std::string message = isText ? lua_tostring(Lua.get(), -1) : "an error without a message";
        lua_pop(Lua.get(), 1);
        if (message.starts_with(fmt::format("{}:", name)))
            return ContentError("{}", message);
        return ContentError("{}: {}", name, message);
    }
};

Script::Script(ScriptLimits limits) : _state(std::make_unique<State>(limits)) {
    lua_State* lua = _state->Lua.get();
    if (!lua)
        throw std::bad_alloc();
    constexpr luaL_Reg Libraries[] = {{LUA_GNAME, luaopen_base},
                                      {LUA_MATHLIBNAME, luaopen_math},
                                      {LUA_STRLIBNAME, luaopen_string},
                                      {LUA_TABLIBNAME, luaopen_table}};
    for (const luaL_Reg& library : Libraries) {
        luaL_requiref(lua, library.name, library.func, true);
        lua_pop(lua, 1);
    }
    Register("random", RandomNumber);
    Run(Sandbox, "sandbox");
    if (limits.Instructions > 0)
        Run(LibraryLimits, "library");
}

Script::~Script() = default;

void Script::Add(std::string name, HostFunction function) {
    lua_State* lua = _state->Lua.get();
    State::Registered& registered = _state->Functions.emplace_back(std::move(name), std::move(function));
    lua_pushglobaltable(lua);
    lua_pushstring(lua, registered.Name.c_str());
    lua_pushlightuserdata(lua, &registered);
    lua_pushcclosure(lua, State::CallHost, 1);
    lua_rawset(lua, -3);  // past any metatable that a script gave the globals
    lua_pop(lua, 1);
}

void Script::SetGlobal(const std::string& name, const ScriptValue& value) {
    lua_State* lua = _state->Lua.get();
    lua_pushglobaltable(lua);
    lua_pushstring(lua, name.c_str());
    Push(lua, value);
    lua_rawset(lua, -3);
    lua_pop(lua, 1);
}

ScriptValue Script::Run(std::string_view code, std::string_view name) {
    _state->Compile(code, name);
    _state->Call(name);
    return _state->TakeResult(name);
}

ScriptValue Script::Evaluate(std::string_view expression, std::string_view name) {
    return Run(AsStatement(expression), name);
}

bool Script::IsTrue(std::string_view expression, std::string_view name) {
    return CountsAsTrue(Evaluate(expression, name));
}

Script::Expression Script::Compile(std::string_view expression, std::string_view name) {
    _state->Compile(AsStatement(expression), name);
    return {luaL_ref(_state->Lua.get(), LUA_REGISTRYINDEX), std::string(name)};
}

bool Script::IsTrue(const Expression& expression) {
    lua_rawgeti(_state->Lua.get(), LUA_REGISTRYINDEX, expression.Place);
    _state->Call(expression.Name);
    return CountsAsTrue(_state->TakeResult(expression.Name));
}

void Script::Check(std::string_view code, std::string_view name) {
    _state->Compile(code, name);
    lua_pop(_state->Lua.get(), 1);
}

void Script::CheckExpression(std::string_view expression, std::string_view name) {
    Check(AsStatement(expression), name);
}

}  // namespace engine
