/*
 * Keeps one optional text per language, in a map whose order ignores letter case. Changes go
 * through `Writable`, which throws once the text is read-only. Removing a text empties its entry
 * but keeps the key, so the count and the order stay as they were. The current value is a copy, so
 * a later `Add` doesn't reach it until `SetLanguage` is called again.
 */
#include "game/configuration/spare/LocalizedString.h"

#include <algorithm>
#include <stdexcept>

#include "engine/core/Strings.h"

namespace cfg {

using engine::EqualsIgnoringCase, engine::ToLower;

bool LocalizedString::KeyComparer::operator()(std::string_view a, std::string_view b) const {
    return ToLower(a) < ToLower(b);
}

LocalizedString::LocalizedString() {
    for (const std::string_view languageId : DefaultLanguageIds)
        Add(languageId, std::nullopt);
}

LocalizedString LocalizedString::Create(const Texts& values) {
    LocalizedString created;
    for (const auto& [languageId, text] : values) {
        if (languageId != "notes")
            created.Add(languageId, text);
    }
    return created;
}

LocalizedString::Text LocalizedString::Value() const {
    const auto first = std::ranges::find_if(_texts, [](const auto& entry) { return entry.second.has_value(); });
    return _currentValue || first == _texts.end() ? _currentValue : first->second;
}

void LocalizedString::SetLanguage(std::string_view languageId) {
    // A missing language gives a string that is present, so `Value` returns it. A language whose
    // text was removed gives none, and `Value` falls back to the first text.
    _currentValue = ContainsKey(languageId) ? (*this)[languageId] : "";
    _currentLanguageId = languageId;
}

LocalizedString::Text LocalizedString::operator[](std::string_view languageId) const {
    const auto found = _texts.find(languageId);
    return found != _texts.end() ? found->second : std::nullopt;
}

void LocalizedString::Add(std::string_view languageId, Text text) {
    Writable()[std::string(languageId)] = std::move(text);
}

bool LocalizedString::Remove(std::string_view languageId) {
    // The read-only check comes first, so this throws even for a language that isn't there.
    const auto found = Writable().find(languageId);
    if (found == _texts.end())
        return false;
    found->second.reset();
    return true;
}

void LocalizedString::Clear() {
    for (auto& [languageId, text] : Writable())
        text.reset();
}

bool LocalizedString::operator==(const LocalizedString& other) const {
    // Comparing in pairs works because both maps have the same order. Two missing texts are equal;
    // a missing and a present one are not.
    return std::ranges::equal(_texts, other._texts, [](const auto& a, const auto& b) {
        return EqualsIgnoringCase(a.first, b.first) &&
               (a.second && b.second ? EqualsIgnoringCase(*a.second, *b.second) : a.second == b.second);
    });
}

LocalizedString::Texts& LocalizedString::Writable() {
    if (_isReadOnly)
        throw std::logic_error("This LocalizedString is read-only and can't be changed.");
    return _texts;
}

}  // namespace cfg
