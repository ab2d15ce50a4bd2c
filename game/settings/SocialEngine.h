#pragma once

#include <functional>

#include "engine/core/Object.h"
#include "game/Game.h"
#include "game/network/ServerRecords.h"

namespace game {
struct PlayerState;
}

/// The social login, by which a farm follows its player to another device. If the server has a farm for the login
/// already, the player chooses between the two. Networks other than the first do nothing.
namespace game::SocialEngine {

using game::SocialLinkTypes;

/// Called at each start, once the hub exists. A farm that is further on, or was played on another device since, is then
/// offered as soon as the player gets control, and later as soon as the server refuses this device's.
void Initialize(SocialLinkTypes socialType);
/// Called when the game has come to the front again.
void ActivateApp();

/// Lets the player log in. Calls back whenever this login changes what `IsLoggedIn` says, and never if it is cancelled.
void Login(const Object* owner, SocialLinkTypes socialType, std::function<void()> authCallback);
void LogOut(SocialLinkTypes socialType);
bool IsLoggedIn(SocialLinkTypes socialType);

/// Offers the choice between the login's farm and the device's; with `checkPlayerLevel` only if the player would miss
/// something in the device's.
void CheckServerProgress(bool checkPlayerLevel);
/// Fetches the login's farm as it is now, and says whose it is.
void FetchLoginsFarm(const Object* owner,
                     std::function<void(const std::string& ownerId, const std::string& save)> found,
                     std::function<void()> failed);
/// Makes the chosen farm that of the login. The other one stays on this device as a file. `theirs` is the login's farm,
/// or null if it has none that can be read.
void ChooseFarm(const Object* owner, SocialResolveMethod choice, const std::string& ownerId, const PlayerState* theirs,
                std::function<void()> completed, std::function<void()> failed);
/// Tells the player that the server has not done it, and that their farm is safe.
void ShowFailure();

}  // namespace game::SocialEngine
