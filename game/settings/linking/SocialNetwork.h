#pragma once

#include <optional>
#include <span>
#include <string>
#include <string_view>

#include "engine/core/Callback.h"
#include "game/Game.h"

namespace game {

/// What the game needs of a service that knows who a player is, on whichever device.
class SocialNetwork {
public:
    struct AccessToken {
        std::string UserId;
        std::string Text;
    };

    virtual ~SocialNetwork() = default;

    virtual void ActivateApp() = 0;
    virtual void LogAppEvent(std::string_view name) = 0;

    /// Lets the player log in, and calls back only if they have done so.
    virtual void LogIn(std::span<const std::string_view> readPermissions, Callback<> onLoggedIn) = 0;
    virtual void LogOut() = 0;
    /// The player's token; none unless they are logged in. A login outlasts the program.
    virtual std::optional<AccessToken> CurrentAccessToken() const = 0;
};

}  // namespace game
