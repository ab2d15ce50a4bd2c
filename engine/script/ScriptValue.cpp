#include "engine/script/ScriptValue.h"

#include <cmath>
#include <limits>

#include "engine/core/Errors.h"
#include "engine/core/Strings.h"

namespace engine {
namespace {

ContentError Mismatch(std::string_view expected, const ScriptValue& value) {
    return ContentError("expected {}, got {:.60}", expected, value.ToText());
}

}  // namespace

std::string ScriptValue::ToText() const {
    struct Writer {
        std::string operator()(Nil) const { return "nil"; }
        std::string operator()(bool value) const { return value ? "true" : "false"; }
        std::string operator()(double number) const { return fmt::format("{:.14g}", number); }
        std::string operator()(const std::string& text) const { return text; }
        std::string operator()(const List& values) const {
            std::vector<std::string> texts;
            for (const ScriptValue& value : values)
                texts.push_back(value.ToText());
            return fmt::format("{{{}}}", fmt::join(texts, ", "));
        }
    };
    return std::visit(Writer{}, Value);
}

bool ScriptValue::AsBool() const {
    if (const bool* value = std::get_if<bool>(&Value))
        return *value;
    throw Mismatch("true or false", *this);
}

int ScriptValue::AsInt() const {
    const double whole = std::trunc(AsNumber());
    if (whole >= std::numeric_limits<int>::min() && whole <= std::numeric_limits<int>::max())
        return static_cast<int>(whole);
    throw Mismatch("a number of 32 bits", *this);
}

double ScriptValue::AsNumber() const {
    if (const double* number = std::get_if<double>(&Value))
        return *number;
    if (const auto* text = std::get_if<std::string>(&Value)) {
        if (const std::optional<double> number = NumberIn<double>(*text))
            return *number;
    }
    throw Mismatch("a number", *this);
}

std::string ScriptValue::AsText() const {
    if (IsNil() || std::holds_alternative<List>(Value))
        throw Mismatch("a text", *this);
    return ToText();
}

const ScriptValue::List& ScriptValue::AsList() const {
    if (const List* values = std::get_if<List>(&Value))
        return *values;
    throw Mismatch("a table", *this);
}

}  // namespace engine
