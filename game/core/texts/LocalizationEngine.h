#pragma once

#include <span>
#include <string>
#include <string_view>
#include <vector>

#include "engine/core/Event.h"
#include "game/core/texts/FormatText.h"
#include "game/core/texts/Localization.h"

/// Gives all that the player reads, by key (in any letter case) and in the player's language. The text table is read at
/// the first look-up. A `Text` that was given a term follows a change of language by itself.
namespace game::LocalizationEngine {

/// The text of a key, with its placeholders filled (see `FormatText`). A key without a text comes back as it is.
std::string GetTerm(std::string_view key, std::span<const std::string> parameters = {});
/// The text of a record, with its placeholders filled. Null, or a record without a text, gives a complaint to be seen.
std::string GetTerm(const Localization* record, std::span<const std::string> parameters = {});

/// Fills placeholders with texts and numbers as they are: `GetTerm("Menu_level", 5)`.
template <class Key, class First, class... Rest>
requires(!std::convertible_to<const First&, std::span<const std::string>>) std::string
    GetTerm(const Key& key, const First& first, const Rest&... rest) {
    return GetTerm(key, TextParameters(first, rest...));
}

/// The text of a key without markup. A text longer than `maxLength` characters is cut, and ends in "...".
std::string GetTermWithLimit(std::string_view key, int maxLength);
/// The same for a text.
std::string WithLimit(std::string_view marked, int maxLength);
/// The text without its markup.
std::string WithoutTags(std::string_view text);
// These two give a record's text with its placeholders as they are, in the current language or in another one.
const std::string& GetLocalizedTerm(const Localization& record);
const std::string& GetLocalizedTerm(const Localization& record, LocalizationLanguage language);
/// The record of a key. For a key that the table lacks, it says the key in every language.
Localization GetLocalization(std::string_view key);

bool HasLocale(std::string_view key);
/// Whether the key is there and none of its three texts is empty.
bool HasAllLanguages(std::string_view key);
/// What is wrong with the files of the text table, one line each.
std::vector<std::string> Problems();

LocalizationLanguage CurrentLanguage();
/// Changes the language. The choice is remembered beyond the end of the program.
void SetLanguage(LocalizationLanguage language);
Event<>& OnLanguageChanged();
/// The language that the player chose, else `DefaultLang`.
LocalizationLanguage GetLanguage();
/// The language of the game that suits the system's language best.
LocalizationLanguage DefaultLang();

bool IsLoaded();
/// Reads the text table now, unless it has been read.
void InitLocalization();
/// Reads the text table again, now.
void ReloadData();
/// Goes back to the language of `GetLanguage`, and reads the text table again.
void LoadDefault();
/// To be called when other content was mounted: table and language are read anew, and every `Text` with a term follows.
void ResetTermMap();

}  // namespace game::LocalizationEngine
