#pragma once

#include <functional>

#include "engine/core/Object.h"
#include "game/Game.h"
#include "game/network/ServerRecords.h"

/// The social login, by which a farm follows its player to another device. Where the server has a farm for the login
/// already, the player chooses between the two. For any network but the first, nothing happens.
namespace game::SocialEngine {

using game::SocialLinkTypes;

/// At each start, once the hub exists: when the player gets control, a farm that is further on is offered.
void Initialize(SocialLinkTypes socialType);
/// The game has come to the front again.
void ActivateApp();

/// Calls back whenever this login changes what `IsLoggedIn` says; a cancelled one calls nothing.
void Login(const Object* owner, SocialLinkTypes socialType, std::function<void()> authCallback);
void LogOut(SocialLinkTypes socialType);
bool IsLoggedIn(SocialLinkTypes socialType);

/// Offers the choice between the login's farm and the device's; with `checkPlayerLevel` only if that is further on.
void CheckServerProgress(bool checkPlayerLevel);
/// Tells the player that the server has not done it, and that their farm is safe.
void ShowFailure();

}  // namespace game::SocialEngine
