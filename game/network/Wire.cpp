#include "game/network/Wire.h"

#include <fmt/format.h>

namespace game::Wire {

Json Parse(std::string_view text) {
    // Copying a value recurses, so a text of brackets alone could exhaust the stack. Each name is compared with all
    // before it, so a text of names alone would hold the game up for minutes.
    constexpr int DeepestNesting = 32, MostSteps = 20'000;
    try {
        return Json::parse(text, [steps = 0](int depth, Json::parse_event_t, const Json&) mutable {
            if (depth > DeepestNesting)
                throw Malformed("nested too deeply");
            if (++steps > MostSteps)
                throw Malformed("more values than any answer has");
            return true;
        });
    } catch (const Json::parse_error& error) {
        throw Malformed(fmt::format("no JSON at byte {}", error.byte));
    } catch (const Json::out_of_range&) {
        throw Malformed("a number out of all range");
    }
}

std::string ToText(const Json& value) {
    return value.dump(-1, ' ', false, Json::error_handler_t::replace);
}

const Json& Member(const Json& object, std::string_view name) {
    static const Json none;
    if (object.is_object()) {
        for (const auto& [key, value] : object.get_ref<const Json::object_t&>()) {
            if (EqualsIgnoringCase(key, name))
                return value;
        }
    }
    return none;
}

}  // namespace game::Wire
