#pragma once

#include <span>
#include <string>
#include <string_view>
#include <vector>

#include "engine/core/Event.h"
#include "game/core/texts/FormatText.h"
#include "game/core/texts/Localization.h"

/// All that the player reads, by key (in any letter case) and in the player's language. The table is read at the first
/// look-up. A `Text` that was given a term follows a change of language by itself.
namespace game::LocalizationEngine {

/// The text with its placeholders filled (see `FormatText`). A key without a text comes back as it is.
std::string GetTerm(std::string_view key, std::span<const std::string> parameters = {});
/// The same for a record, which may be none.
std::string GetTerm(const Localization* record, std::span<const std::string> parameters = {});

/// With texts and numbers as they are: `GetTerm("Menu_level", 5)`.
template <class Key, class First, class... Rest>
requires(!std::convertible_to<const First&, std::span<const std::string>>) std::string
    GetTerm(const Key& key, const First& first, const Rest&... rest) {
    return GetTerm(key, TextParameters(first, rest...));
}

/// Without markup, and cut to so many characters and "..." if it is longer.
std::string GetTermWithLimit(std::string_view key, int maxLength);
std::string WithoutTags(std::string_view text);
/// The record's text as it is, in the current language.
const std::string& GetLocalizedTerm(const Localization& record);
const std::string& GetLocalizedTerm(const Localization& record, LocalizationLanguage language);
/// For a key that the table lacks, a record that says the key in every language.
Localization GetLocalization(std::string_view key);

bool HasLocale(std::string_view key);
/// Whether the key is there and none of its three texts is empty.
bool HasAllLanguages(std::string_view key);
/// What is wrong with the table's files, one line each.
std::vector<std::string> Problems();

LocalizationLanguage CurrentLanguage();
/// Remembers the choice beyond the end of the program.
void SetLanguage(LocalizationLanguage language);
Event<>& OnLanguageChanged();
/// The language that the player chose, else `DefaultLang`.
LocalizationLanguage GetLanguage();
/// The one that suits the system's language best.
LocalizationLanguage DefaultLang();

bool IsLoaded();
/// Reads the table now, unless it has been read.
void InitLocalization();
/// Reads the table again, now.
void ReloadData();
/// The same, after going back to `GetLanguage`.
void LoadDefault();
/// For when other content was mounted: table and language are read anew, and every `Text` with a term follows.
void ResetTermMap();

}  // namespace game::LocalizationEngine
