/*
 * Looks up keys in a text table, picks the text of the current language and fills its
 * placeholders. Table and language are shared by all functions here and stay empty until they are
 * first needed. A change of language keeps the table and tells the listeners; a reset empties
 * both, so that the next look-up reads them again.
 */
#include "game/core/texts/LocalizationEngine.h"

#include <optional>

#include <spdlog/spdlog.h>

#include "engine/core/Strings.h"
#include "engine/device/Device.h"
#include "engine/device/Preferences.h"
#include "engine/ui/text/Terms.h"
#include "game/core/texts/TextTable.h"

namespace game::LocalizationEngine {
namespace {

using enum LocalizationLanguage;

constexpr const char* LanguagePreference = "lang";

std::optional<TextTable> table;
std::optional<LocalizationLanguage> currentLanguage;

const TextTable& Table() {
    InitLocalization();
    return *table;
}

}  // namespace

std::string GetTerm(std::string_view key, std::span<const std::string> parameters) {
    const Localization* record = key.empty() ? nullptr : Table().Find(key);
    // The text is empty only if English is empty too, as `In` falls back on it. The key then comes
    // back without its parameters.
    if (!record || GetLocalizedTerm(*record).empty())
        return std::string(key);
    return GetTerm(record, parameters);
}

std::string GetTerm(const Localization* record, std::span<const std::string> parameters) {
    if (!record)
        return "!Requested localization is null!";
    const std::string& text = GetLocalizedTerm(*record);
    return text.empty() ? "!Error finding locale for " + record->Id : FormatText(text, parameters);
}

std::string WithoutTags(std::string_view text) {
    std::string plain;
    while (!text.empty()) {
        // A tag has to close on its own line; otherwise its "<" is copied as plain text.
        // "<b>Hi</b>" gives "Hi".
        const size_t end = text.starts_with('<') ? text.find_first_of(">\n") : text.npos;
        const bool isTag = end != text.npos && text[end] == '>';
        if (!isTag)
            plain += text.front();
        text.remove_prefix(isTag ? end + 1 : 1);
    }
    return plain;
}

std::string GetTermWithLimit(std::string_view key, int maxLength) {
    return WithLimit(GetTerm(key), maxLength);
}

std::string WithLimit(std::string_view marked, int maxLength) {
    std::string text = WithoutTags(marked);
    int characters = 0;
    for (size_t at = 0; at < text.size(); ++at) {
        // Cuts only where a character begins, so none of several bytes is split. With a limit of
        // 3, "abcd" becomes "abc...": the dots come on top of the limit.
        if (BeginsCharacter(text[at]) && ++characters > maxLength)
            return text.substr(0, at) + "...";
    }
    return text;
}

const std::string& GetLocalizedTerm(const Localization& record) {
    return GetLocalizedTerm(record, CurrentLanguage());
}

const std::string& GetLocalizedTerm(const Localization& record, LocalizationLanguage language) {
    return record.In(language);
}

Localization GetLocalization(std::string_view key) {
    const Localization* record = Table().Find(key);
    const std::string id = ToLower(key);
    return record ? *record : Localization{id, id, id, id};
}

bool HasLocale(std::string_view key) {
    return Table().Find(key) != nullptr;
}

bool HasAllLanguages(std::string_view key) {
    const Localization* record = Table().Find(key);
    return record && !record->Ru.empty() && !record->En.empty() && !record->De.empty();
}

std::vector<std::string> Problems() {
    return Table().Problems();
}

LocalizationLanguage CurrentLanguage() {
    if (!currentLanguage)
        currentLanguage = GetLanguage();
    return *currentLanguage;
}

void SetLanguage(LocalizationLanguage language) {
    if (language == CurrentLanguage())
        return;
    // Has to be set before the notices below, because look-ups made in answer to them read it.
    currentLanguage = language;
    Preferences::SetText(LanguagePreference, NameOf(language));
    Terms::HandleChanged();
    OnLanguageChanged().Raise();
}

Event<>& OnLanguageChanged() {
    static Event<> event;
    return event;
}

LocalizationLanguage GetLanguage() {
    const std::string stored = Preferences::GetText(LanguagePreference);
    for (const LocalizationLanguage language : {en, ru, de}) {
        // A stored number counts as well as a name: "1" is ru. The order of the enum therefore
        // matters to stored choices.
        if (stored == NameOf(language) || stored == std::to_string(static_cast<int>(language)))
            return language;
    }
    return DefaultLang();
}

LocalizationLanguage DefaultLang() {
    // Several system languages may share one of the game's: "uk" gets ru. A code that isn't
    // listed, such as "fr", gets en.
    constexpr std::pair<std::string_view, LocalizationLanguage> Languages[] = {
        {"ru", ru}, {"uk", ru}, {"be", ru}, {"de", de}};
    const std::string system = Device::SystemLanguage();
    for (const auto& [code, language] : Languages) {
        if (code == system)
            return language;
    }
    return en;
}

bool IsLoaded() {
    return table.has_value();
}

void InitLocalization() {
    if (!table)
        ReloadData();
}

void LoadDefault() {
    // Unlike SetLanguage, this neither stores the choice nor raises OnLanguageChanged.
    currentLanguage = GetLanguage();
    ReloadData();
}

void ReloadData() {
    // Replaces the old table, so pointers to its records must not be kept beyond this call.
    // Problems are logged, but the table is used all the same.
    table = TextTable::FromContent();
    for (const std::string& problem : table->Problems())
        spdlog::warn(problem);
}

void ResetTermMap() {
    // Both are emptied before SetTable, so that a look-up it brings about can't meet the old
    // content.
    table.reset();
    currentLanguage.reset();
    // Static, so that the owner handed to SetTable lives until the program ends.
    static const Object process;
    Terms::SetTable(&process, [](std::string_view key, auto parameters) { return GetTerm(key, parameters); });
}

}  // namespace game::LocalizationEngine
