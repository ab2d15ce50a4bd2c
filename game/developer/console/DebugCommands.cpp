/*
 * Turns a typed line into script calls and planned notifications. The line is cut at its blanks,
 * the first word picks commands by id, and each of them gets the remaining words. Taking wraps an
 * action in a check that reads those words into its parameter types, so it runs only if their
 * number and form fit. Hence two commands can share an id: levelup 5 is refused by the one without
 * arguments and runs leveluptarget(5) through the other.
 */
#include "game/developer/console/DebugCommands.h"

#include <cmath>
#include <tuple>

#include <boost/describe/enum_from_string.hpp>
#include <spdlog/spdlog.h>

#include "game/configuration/documents/Mail.h"
#include "game/reports/notifications/NotificationRegistration.h"
#include "game/scripting/LuaExtension.h"

namespace game {
namespace {

bool TryRead(std::string_view word, std::string_view& text) {
    text = word;
    return true;
}

// A word that cannot be read leaves the number as it was. The finite check also turns down
// infinity and NaN for floats.
template <class Number>
bool TryRead(std::string_view word, Number& number) {
    const std::optional<Number> read = engine::NumberIn<Number>(word);
    number = read.value_or(number);
    return read && std::isfinite(number);
}

template <class... Args>
DebugCommand Taking(std::string_view id, std::string_view description, auto action) {
    const auto tryRun = [action](DebugCommand::Arguments words) {
        auto word = words.begin();
        // Reads left to right and stops at the first word that fails. It does not look for the end
        // of the words, so the size test below must come first.
        const auto readAll = [&](Args&... values) { return (TryRead(*word++, values) && ...); };
        std::tuple<Args...> arguments;
        if (words.size() != sizeof...(Args) || !std::apply(readAll, arguments))
            return false;
        std::apply(action, arguments);
        return true;
    };
    return {id, description, tryRun};
}

// The {:?} quotes and escapes the id into a string literal: put with Coin and 5 becomes
// put("Coin", 5). The function name is kept as a view, so its text must outlive the command.
auto ChangeHoldings(std::string_view scriptFunction) {
    return [scriptFunction](std::string_view itemId, int amount) {
        LuaExtension::TryRun(fmt::format("{}({:?}, {})", scriptFunction, itemId, amount));
    };
}

void PlanNotification(std::string_view type, float minutes) {
    using enum cfg::NotificationEvent;
    NotificationRegistration& plan = *NotificationRegistration::instance;
    if (type == "test_range") {
        for (const cfg::NotificationEvent event : {FairCompleted, VazezaziArrived, FieldNoSpace})
            plan.CreateNotification(event, minutes);
        plan.CreateNotifications();
    } else if (cfg::NotificationEvent event{}; boost::describe::enum_from_string(std::string(type).c_str(), event)) {
        plan.RegisterNotification(event, minutes);
    } else {
        spdlog::error("cant parse type - {}", type);
    }
}

}  // namespace

std::vector<DebugCommand> DebugCommand::InitializeCommands() {
    using Word = std::string_view;
    return {
        Taking<Word, int>("add", "add item to inventory <itemId> <amount>", ChangeHoldings("put")),
        Taking<Word, int>("remove", "remove item from inventory <itemId> <amount>", ChangeHoldings("remove")),
        Taking<>("levelup", "up one level", [] { LuaExtension::TryRun("levelup(1)"); }),
        Taking<int>("levelup", "level up <target level>",
                    [](int level) { LuaExtension::TryRun(fmt::format("leveluptarget({})", level)); }),
        Taking<>("notification", "register Retention notification", [] { PlanNotification("None", 0); }),
        Taking<Word, float>(
            "notification",
            "register notification <type> - (VazezaziArrived, FactoryNoSpace ...) <time> - (delay in minutes)",
            PlanNotification),
    };
}

bool DebugCommand::TryRunLine(std::span<const DebugCommand> commands, std::string_view line) {
    // Two blanks in a row have an empty word between them.
    std::vector<std::string_view> words;
    // The <= gives an empty line one empty word, so front() below is valid. In "add Coin 5", of
    // length 10, words start at 0, 4 and 9; the next start, 11, ends the loop.
    for (size_t start = 0; start <= line.size(); start += words.back().size() + 1)
        words.push_back(line.substr(start, line.find(' ', start) - start));

    bool hasRun = false;
    for (const DebugCommand& command : commands) {
        if (words.front().find(command.CommandId) != std::string_view::npos)
            hasRun |= command.TryRun(std::span(words).subspan(1));
    }
    return hasRun;
}

DebugCommand DebugCommand::WithoutArguments(std::string_view id, std::string_view description,
                                            std::function<void()> action) {
    return Taking<>(id, description, std::move(action));
}

}  // namespace game
