#include "game/player/save/SavedValue.h"

#include <cmath>
#include <cstring>

#include <fmt/format.h>
#include <nlohmann/json.hpp>

#include "engine/core/Strings.h"
#include "game/configuration/files/Durations.h"
#include "game/player/save/Encoders.h"
#include "game/player/save/IsoDate.h"

namespace game::SaveFormat {
namespace {

using nlohmann::json;

/// Reading is recursive, and a task's ingredients can be nested without an end.
constexpr int DeepestValue = 100;
constexpr DateTime MaxDateTime = std::chrono::sys_days(std::chrono::year(9999) / 12 / 31) + std::chrono::days(1);

/// The JSON library reads BSON too, but refuses its dates. Here they become milliseconds since 1970.
class BsonDecoder {
public:
    explicit BsonDecoder(std::string_view bytes) : _rest(bytes) {}

    json TakeContainer(Container container, int depth) {
        if (depth > DeepestValue)
            throw Damaged("The BSON is nested too deeply.");
        BsonDecoder inner(TakeBytes(int64_t{Take<int32_t>()} - int64_t{sizeof(int32_t)}));

        json result = container == Container::Array ? json::array() : json::object();
        for (BsonType type; (type = inner.Take<BsonType>()) != BsonType::End;) {
            const std::string name(inner.TakeText(static_cast<int64_t>(inner._rest.find('\0') + 1)));
            (container == Container::Array ? result.emplace_back() : result[name]) = inner.TakeValue(type, depth);
        }
        if (!inner._rest.empty())
            throw Damaged("A BSON document ends before its length.");
        return result;
    }

private:
    json TakeValue(BsonType type, int depth) {
        switch (type) {
            case BsonType::Object: return TakeContainer(Container::Object, depth + 1);
            case BsonType::Array: return TakeContainer(Container::Array, depth + 1);
            case BsonType::Null: return nullptr;
            case BsonType::Bool: return Take<char>() != 0;
            case BsonType::Int32: return Take<int32_t>();
            case BsonType::Int64:
            case BsonType::Date: return Take<int64_t>();
            case BsonType::Text: return TakeText(Take<int32_t>());
            case BsonType::Double: {
                const auto number = Take<double>();
                return std::isfinite(number) ? json(number) : json();
            }
            default: throw Damaged("The BSON has an element of an unknown kind.");
        }
    }

    std::string_view TakeBytes(int64_t count) {
        if (count < 1 || count > std::ssize(_rest))
            throw Damaged("The BSON is cut short.");
        const std::string_view bytes = _rest.substr(0, count);
        _rest.remove_prefix(count);
        return bytes;
    }

    /// `length` counts the zero at its end.
    std::string_view TakeText(int64_t length) { return TakeBytes(length).substr(0, length - 1); }

    template <class T>
    T Take() {
        T value;
        std::memcpy(&value, TakeBytes(sizeof value).data(), sizeof value);
        return value;
    }

    std::string_view _rest;
};

}  // namespace

SavedValue::SavedValue(const json& json, const SavedValue* parent, std::string_view name)
    : _json(&json), _parent(parent), _name(name), _depth(parent ? parent->_depth + 1 : 0) {
    if (_depth > DeepestValue)
        throw Error("is nested too deeply");
}

void SavedValue::ParseBson(std::string_view bytes, const Visit& visit) {
    const json root = BsonDecoder(bytes).TakeContainer(Container::Object, 0);
    visit(SavedValue(root, nullptr, "The save"));
}

void SavedValue::ParseJson(std::string_view text, const Visit& visit) {
    const json root = json::parse(text, nullptr, /*allow_exceptions=*/false);
    if (root.is_discarded())
        throw Damaged("The text is no JSON.");
    visit(SavedValue(root, nullptr, "The save"));
}

bool SavedValue::IsNull() const {
    return _json->is_null();
}

bool SavedValue::Bool() const {
    Require(_json->is_boolean(), "truth value");
    return _json->get<bool>();
}

int64_t SavedValue::Integer(int64_t min, int64_t max) const {
    Require(_json->is_number_integer(), "whole number");
    const auto number = _json->get<int64_t>();
    if (number < min || number > max || (number < 0 && _json->is_number_unsigned()))
        throw Error("is out of range");
    return number;
}

double SavedValue::Number() const {
    Require(_json->is_number(), "number");
    return _json->get<double>();
}

const std::string& SavedValue::Text() const {
    Require(_json->is_string(), "text");
    return _json->get_ref<const std::string&>();
}

DateTime SavedValue::Date() const {
    if (!_json->is_string()) {
        const auto millis = [](DateTime date) { return date.time_since_epoch() / std::chrono::milliseconds(1); };
        return DateTime(std::chrono::milliseconds(Integer(millis(MinDateTime), millis(MaxDateTime) - 1)));
    }
    const std::optional<DateTime> date = ParseIsoDate(Text());
    Require(date.has_value(), "date");
    // The earliest date, written in a time zone, lies a few hours before itself.
    return std::clamp(*date, MinDateTime, MaxDateTime - Ticks(1));
}

TimeSpan SavedValue::Span() const {
    const std::optional<TimeSpan> span = cfg::ParseDuration(Text());
    Require(span.has_value(), "time span");
    return *span;
}

CustomValue SavedValue::Any() const {
    if (IsNull())
        return {};
    if (_json->is_boolean())
        return Bool();
    if (_json->is_number_integer())
        return Integer(INT64_MIN, INT64_MAX);
    if (_json->is_number())
        return Number();
    return Text();
}

std::optional<SavedValue> SavedValue::Member(std::string_view name) const {
    Require(_json->is_object(), "object");
    const auto& members = _json->get_ref<const json::object_t&>();
    auto found = members.find(name);
    if (found == members.end())
        found = std::ranges::find_if(members,
                                     [name](const auto& member) { return EqualsIgnoringCase(member.first, name); });
    if (found == members.end())
        return std::nullopt;
    return SavedValue(found->second, this, found->first);
}

void SavedValue::VisitMembers(const Visit& visit) const {
    Require(_json->is_object(), "object");
    for (const auto& [name, value] : _json->get_ref<const json::object_t&>()) {
        // JSON can spell such a name, but BSON cannot: the next save would be unreadable.
        if (name.find('\0') != name.npos)
            throw Error("has a key with a zero in it");
        visit(SavedValue(value, this, name));
    }
}

void SavedValue::VisitElements(const Visit& visit) const {
    Require(_json->is_array(), "list");
    for (const json& element : *_json)
        visit(SavedValue(element, this, {}));
}

Damaged SavedValue::Error(std::string_view fault) const {
    return Damaged(fmt::format("{} {}.", Place(), fault));
}

void SavedValue::Require(bool holds, std::string_view kind) const {
    if (!holds)
        throw Error(fmt::format("is no {}", kind));
}

std::string SavedValue::Place() const {
    if (_depth <= 1)
        return std::string(_name);
    return _parent->Place() + (_name.empty() ? "[]" : ".") + std::string(_name);
}

}  // namespace game::SaveFormat
