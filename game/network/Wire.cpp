#include "game/network/Wire.h"

#include <fmt/format.h>

namespace game::Wire {

Json Parse(std::string_view text) {
    // Copying a value recurses, so a text of brackets alone could exhaust the stack.
    constexpr int DeepestNesting = 32;
    try {
        return Json::parse(text, [](int depth, Json::parse_event_t, const Json&) {
            if (depth > DeepestNesting)
                throw Malformed("nested too deeply");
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
