#pragma once

#include "game/settings/linking/SocialNetwork.h"

namespace game {

/// The login of a game without a social network: a random key like "7KQ2-M9XA-44TR-C0PD-E81B", which the player takes
/// from one device to the next. The token is a digest of the key, and the id a digest of the token.
class FarmKey : public SocialNetwork {
public:
    /// A new random key.
    static std::string Generate();
    /// The key as it is shown, however it was typed. None for one that `Generate` cannot have made: its last group
    /// checks the others, so neither a slip nor a key that is easy to guess gets through.
    static std::optional<std::string> Read(std::string_view typed);
    /// Logs this device in with a key.
    static void Use(const std::string& key);

    void ActivateApp() override;
    void LogAppEvent(std::string_view name) override;
    /// Asks the player for the key, offering this device's last one or else a new one.
    void LogIn(std::span<const std::string_view> readPermissions, Callback<> onLoggedIn) override;
    void LogOut() override;
    std::optional<AccessToken> CurrentAccessToken() const override;
};

}  // namespace game
