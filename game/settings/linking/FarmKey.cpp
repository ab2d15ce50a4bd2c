#include "game/settings/linking/FarmKey.h"

#include <algorithm>
#include <cctype>

#include <spdlog/spdlog.h>

#include "engine/core/Digest.h"
#include "engine/device/Preferences.h"
#include "game/interface/UIManager.h"
#include "game/settings/linking/UIPopupFarmKey.h"

namespace game {
namespace {

constexpr const char* KeyPreference = "farmkey";
constexpr const char* LoggedInPreference = "farmkeyLoggedIn";

constexpr std::string_view KeyLetters = "0123456789ABCDEFGHJKMNPQRSTVWXYZ";
constexpr size_t SecretLetters = 16;
constexpr size_t LettersInGroup = 4;

std::string Capitals(std::string text) {
    std::ranges::transform(text, text.begin(), [](unsigned char letter) { return std::toupper(letter); });
    return text;
}

std::string CheckGroupOf(std::string_view secret) {
    return Capitals(Digest::Sha256(fmt::format("check {}", secret)).substr(0, LettersInGroup));
}

std::string InGroups(std::string letters) {
    for (size_t place = LettersInGroup; place < letters.size(); place += LettersInGroup + 1)
        letters.insert(place, "-");
    return letters;
}

}  // namespace

std::string FarmKey::Generate() {
    const std::string secret = Digest::SecretText(SecretLetters, KeyLetters);
    return InGroups(secret + CheckGroupOf(secret));
}

std::optional<std::string> FarmKey::Read(std::string_view typed) {
    std::string letters = Capitals(std::string(typed));
    std::erase_if(letters, [](char letter) { return letter == '-' || letter == ' '; });
    // No key has these letters, which look like digits.
    for (const auto& [letter, digit] : {std::pair('O', '0'), std::pair('I', '1'), std::pair('L', '1')})
        std::ranges::replace(letters, letter, digit);

    const std::string secret = letters.substr(0, SecretLetters);
    if (secret.size() < SecretLetters || letters != secret + CheckGroupOf(secret))
        return std::nullopt;
    return InGroups(letters);
}

void FarmKey::Use(const std::string& key) {
    Preferences::SetText(KeyPreference, key);
    Preferences::SetInt(LoggedInPreference, true);
}

void FarmKey::ActivateApp() {
    LogAppEvent("activate_app");
}

void FarmKey::LogAppEvent(std::string_view name) {
    spdlog::debug("A social network would be told of {}", name);
}

void FarmKey::LogIn(std::span<const std::string_view> /*readPermissions*/, Callback<> onLoggedIn) {
    const Ref<UIPopupFarmKey> popup = UIManager::instance->ActivatePopup<UIPopupFarmKey>();
    const auto logIn = [onLoggedIn](const std::string& key) {
        Use(key);
        onLoggedIn();
    };
    // The key is kept at once, since the player may write it down and connect only later.
    if (!Preferences::Has(KeyPreference))
        Preferences::SetText(KeyPreference, Generate());
    if (popup)
        popup->SetContent(Preferences::GetText(KeyPreference), {popup, logIn});
}

void FarmKey::LogOut() {
    Preferences::Remove(LoggedInPreference);
}

std::optional<SocialNetwork::AccessToken> FarmKey::CurrentAccessToken() const {
    const std::optional<std::string> key = Read(Preferences::GetText(KeyPreference));
    if (!key || !Preferences::GetInt(LoggedInPreference))
        return std::nullopt;
    const std::string token = Digest::Sha256(*key);
    return AccessToken{.UserId = Digest::Sha256(token), .Text = token};
}

}  // namespace game
