/*
 * Writes a save's values straight into `Bytes`, as BSON or as JSON. The caller opens a container
 * with `Begin`, puts values into it and closes it with `End`, in strict nesting. The stack `_open`
 * tells both encoders whether the current parent is an array or an object and how many values it
 * has so far.
 */
#include "game/player/save/Encoders.h"

#include <bit>
#include <cmath>
#include <cstring>

#include <fmt/format.h>

#include "game/configuration/files/DocumentWriter.h"
#include "game/player/save/IsoDate.h"

namespace game::SaveFormat {

static_assert(std::endian::native == std::endian::little, "BSON's numbers are copied as they lie in memory");

void BsonEncoder::Append(auto number) {
    Bytes.append(reinterpret_cast<const char*>(&number), sizeof number);
}

// Writes what precedes a value: its kind, its name and a zero byte. BSON names the elements of an
// array by their index, "0", "1" and so on, so the given name is dropped there. Needs an open
// container, which is why the outermost value has no head.
void BsonEncoder::Head(BsonType type, std::string_view name) {
    Bytes += static_cast<char>(type);
    if (OpenContainer& parent = _open.back(); parent.Kind == Container::Array)
        Bytes += std::to_string(parent.Count++);
    else
        Bytes += name;
    Bytes += '\0';
}

void BsonEncoder::Begin(std::string_view name, Container container) {
    if (!_open.empty())
        Head(container == Container::Array ? BsonType::Array : BsonType::Object, name);
    // Keeps an offset and not a pointer, because `Bytes` may move as it grows. It is taken before
    // the length is appended, so it points at the length itself.
    _open.push_back({container, Bytes.size()});
    Append(int32_t{0});  // its length, which only `End` knows
}

void BsonEncoder::End() {
    Append(BsonType::End);
    // The length counts its own 4 bytes and the closing zero: an empty object has 5.
    const auto length = static_cast<int32_t>(Bytes.size() - _open.back().Start);
    std::memcpy(&Bytes[_open.back().Start], &length, sizeof length);
    _open.pop_back();
}

void BsonEncoder::Null(std::string_view name) {
    Head(BsonType::Null, name);
}

void BsonEncoder::Put(std::string_view name, bool value) {
    Head(BsonType::Bool, name);
    Append(value);
}

void BsonEncoder::Put(std::string_view name, int32_t value) {
    Head(BsonType::Int32, name);
    Append(value);
}

void BsonEncoder::Put(std::string_view name, int64_t value) {
    Head(BsonType::Int64, name);
    Append(value);
}

void BsonEncoder::Put(std::string_view name, double value) {
    Head(BsonType::Double, name);
    Append(value);
}

void BsonEncoder::Put(std::string_view name, std::string_view value) {
    Head(BsonType::Text, name);
    // The length includes the closing zero, so "abc" is written with 4.
    Append(static_cast<int32_t>(value.size() + 1));
    Bytes += value;
    Bytes += '\0';
}

void BsonEncoder::Put(std::string_view name, DateTime value) {
    Head(BsonType::Date, name);
    // Rounds down, so a moment before 1970 goes to the earlier millisecond too.
    Append(int64_t{std::chrono::floor<std::chrono::milliseconds>(value).time_since_epoch().count()});
}

void JsonEncoder::Token(std::string_view name, std::string_view token) {
    if (!_open.empty()) {
        // The count rises with the first value as well, but only later ones get a comma before
        // them.
        if (_open.back().Count++ > 0)
            Bytes += ',';
        if (_open.back().Kind == Container::Object) {
            Bytes += Quoted(name);
            Bytes += ':';
        }
    }
    Bytes += token;
}

void JsonEncoder::Begin(std::string_view name, Container container) {
    // Must precede the push: comma and name belong to the parent, not to the container that opens
    // here.
    Token(name, container == Container::Array ? "[" : "{");
    _open.push_back({container, Bytes.size()});
}

void JsonEncoder::End() {
    Bytes += _open.back().Kind == Container::Array ? ']' : '}';
    _open.pop_back();
}

void JsonEncoder::Null(std::string_view name) {
    Token(name, "null");
}

void JsonEncoder::Put(std::string_view name, bool value) {
    Token(name, value ? "true" : "false");
}

void JsonEncoder::Put(std::string_view name, int32_t value) {
    Put(name, int64_t{value});
}

void JsonEncoder::Put(std::string_view name, int64_t value) {
    Token(name, fmt::format_int(value).c_str());
}

void JsonEncoder::Put(std::string_view name, double value) {
    // JSON has no spelling for infinity or NaN.
    if (!std::isfinite(value))
        return Null(name);
    // A value of 2 is spelled "2" and becomes "2.0", while "0.5" and "1e+20" stay as they are.
    const std::string digits = fmt::to_string(value);
    // Where any value may stand, only its spelling tells a fraction from a whole number.
    Token(name, digits.find_first_of(".e") == digits.npos ? digits + ".0" : digits);
}

void JsonEncoder::Put(std::string_view name, std::string_view value) {
    Token(name, Quoted(value));
}

void JsonEncoder::Put(std::string_view name, DateTime value) {
    Token(name, Quoted(FormatIsoDate(value)));
}

}  // namespace game::SaveFormat
