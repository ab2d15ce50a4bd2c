#include "game/settings/SocialEngine.h"

#include "game/core/NotYet.h"

namespace game::SocialEngine {

void Initialize(SocialLinkTypes /*socialType*/) {
    NotYet("settings: start the social login");
}

void ActivateApp() {
    NotYet("settings: tell the social network that the game is in front");
}

void Login(const Object* /*owner*/, SocialLinkTypes /*socialType*/, std::function<void()> /*authCallback*/) {
    NotYet("settings: log in to the social network");
}

void LogOut(SocialLinkTypes /*socialType*/) {
    NotYet("settings: log out of the social network");
}

bool IsLoggedIn(SocialLinkTypes /*socialType*/) {
    NotYet("settings: is there a social login");
    return false;
}

}  // namespace game::SocialEngine
