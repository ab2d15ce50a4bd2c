/*
 * Turns the text of content files into values, on top of the splitting and number reading in
 * Strings. Each overload checks the text first and assigns last, so a text that throws leaves the
 * old value in place.
 */
#include "engine/core/Parse.h"

#include <cmath>

namespace engine {
namespace {

template <class Vector>
void ParseVector(std::string_view text, Vector& value) {
    const std::vector<std::string_view> numbers = Split(text);
    // This also refuses a blank text, which yields no pieces, before the modulo below would divide
    // by zero. With one piece the modulo gives index 0 for each axis, so "2" becomes (2, 2, 2).
    if (numbers.size() != 1 && std::ssize(numbers) != Vector::length())
        throw ContentError("'{}' is not {} numbers", text, Vector::length());
    Vector parsed;
    for (int axis = 0; axis < Vector::length(); ++axis)
        Parse(numbers[axis % numbers.size()], parsed[axis]);
    value = parsed;
}

}  // namespace

void Parse(std::string_view text, bool& value) {
    if (text != "true" && text != "false")
        throw ContentError("'{}' is neither true nor false", text);
    value = text == "true";
}

void Parse(std::string_view text, int& value) {
    const auto number = NumberIn<int>(Trim(text));
    if (!number)
        throw ContentError("'{}' is no whole number", text);
    value = *number;
}

void Parse(std::string_view text, float& value) {
    const auto number = NumberIn<float>(Trim(text));
    // `from_chars` accepts "inf" and "nan" as floats, so these must be refused here.
    if (!number || !std::isfinite(*number))
        throw ContentError("'{}' is no number", text);
    value = *number;
}

void Parse(std::string_view text, std::string& value) {
    value = text;
}

void Parse(std::string_view text, Vec2& value) {
    ParseVector(text, value);
}

void Parse(std::string_view text, Vec3& value) {
    ParseVector(text, value);
}

void Parse(std::string_view text, Vec4& value) {
    ParseVector(text, value);
}

void Parse(std::string_view text, Color& value) {
    const bool hasAlpha = text.size() == 9;
    const bool hasShape = text.starts_with('#') && (text.size() == 7 || hasAlpha);
    const auto digits = hasShape ? NumberIn<unsigned>(text.substr(1), 16) : std::nullopt;
    if (!digits)
        throw ContentError("'{}' is no colour like #7CC04F", text);
    // Eight digits carry the opacity in the lowest byte: "#7CC04F80" splits into 7CC04F and 0x80,
    // which is 128 / 255 or about 0.5.
    value = hasAlpha ? Color::FromHex(*digits >> 8, (*digits & 0xFF) / 255.0f) : Color::FromHex(*digits);
}

}  // namespace engine
