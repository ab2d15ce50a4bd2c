#pragma once

#include <filesystem>
#include <functional>
#include <optional>
#include <string>
#include <string_view>
#include <vector>

#include "engine/assets/Assets.h"
#include "engine/core/Event.h"
#include "engine/web/Web.h"
#include "game/Game.h"
#include "game/network/ServerRecords.h"

namespace engine {
class Texture;
}

/// The client of the game server.
///
/// Of an operation's two callbacks exactly one is called, in a later frame and within 30 seconds, unless their owner
/// has gone; the request goes out all the same. A refusal, no answer and an unreadable answer all count as failed.
/// Any callback may be empty.
namespace game::NetworkEngine {

using Action = std::function<void()>;
template <class T>
using Receiver = std::function<void(const T&)>;

// Who asks

const std::string& AppId();
std::string_view AppVersion();
/// The game speaks to the server as this platform, wherever it runs.
constexpr AppPlatform GetPlatform() {
    return AppPlatform::android;
}
std::string_view Platform();
const std::string& DeviceInfo();
void UpdateDeviceInfo();
/// What `DeviceInfo` is for such a device.
std::string DescribeDevice(std::string system, std::string_view model);

// The account

/// Begins a session: reads the account from the device, and makes a password where there is none. Nobody is logged in.
void LoadNetworkSettings();
/// Ends the session: no more pings, no more retries, no more callbacks. Requests that are on their way still arrive.
void EndSession();

/// Empty while the server doesn't know the player.
const std::string& UserId();
bool IsAuthenticated();
bool IsRegistred();
bool IsLoggedIn();
/// Whether the latest answer was a success. Inside a callback, that is the answer which the callback is about.
bool ServerLastReachable();

/// Gets a user id, registers it and logs in, as far as that is still needed. What fails is tried again after three
/// seconds, logins only while there are attempts left. Called during such a pause, it tries again at once.
void StartAuthSequence();
/// The sequence's latest request has failed, and no other is on its way.
bool HasAuthFailed();
bool HaveAttempts();
/// Logs in anew unless the latest answer was a success.
void RestoreSession();

/// Raised after each answer to a login, with what `IsLoggedIn` says.
Event<bool>& LoggedIn();

// Staying connected

/// Pings every 30 seconds from now on. After three failures in a row the player is asked to reconnect.
void StartPingingServer();
/// Asks the server for any answer. If the session has expired, it logs in first.
void PingRequest(const Object* owner, Action onSuccess, Action onFail);
/// Sets the game's clock.
void ServerTimeRequest(const Object* owner, Action callback, Action onFail);

/// Once a second: looks whether the device has a network, and logs in again when that comes back.
void Tick();
void HandleReachability(bool isReachable);
bool IsConnectedToInternet();
Event<bool>& ChangedInternetConnection();

// The farm's copy on the server

/// Tells coins, gems and level. Without a farm it does nothing at all.
void ReportStateRequest(const Object* owner = nullptr, Action onSuccess = {});
/// Sends the farm, with four of its figures in decimal. Fails while the copy is held.
void AppStoragePutRequest(std::string data, std::string level, std::string exp, std::string soft, std::string hard,
                          const Object* owner = nullptr, Action completed = {}, Action failed = {});
/// Fetches the owner's farm. The text is empty if the server says that it has no copy.
void AppStorageGetRequest(const Object* owner, const std::string& ownerId, Receiver<std::string> onSuccess,
                          Action failed);
void AppStorageGetByIdRequest(const Object* owner, const std::string& id, Receiver<std::string> onSuccess,
                              Action failed);
void AppStorageDigestRequest();
/// Whether the farm that was fetched last is another device's, which this one has neither taken nor replaced since.
/// Inside a callback, that is the farm which the callback is about. Empty if the server doesn't say.
std::optional<bool> IsOthersFarm();
/// Raised when the server has refused this device's farm: another's has come there that this one hasn't fetched yet.
Event<>& OthersFarmFound();
/// While the player may still choose the server's farm, this device must not write over it. Ends with the session.
void HoldServerCopy(bool isHeld);
/// From when the copy is held until this or its release, another device's farm may yet take the place of this one. What
/// the server and the store have for the player must wait, or it would go with the farm that he gives up.
void SettleFarm();
bool IsFarmSettled();
Event<>& FarmSettled();

// One farm on several devices. The social login is the one that was stored last.

void StoreSocialLogin(std::string_view socialId, std::string_view token);
/// This user was linked once, which no logout undoes: other devices may save to the same copy.
bool MayShareServerCopy();
/// Who the login belongs to: nobody, if the id is empty. `linked` says that its copy is this user's too.
void CheckSocialLink(const Object* owner, SocialLinkTypes linkType,
                     std::function<void(bool linked, const std::string& ownerId)> onCheck, Action failed);
/// Links this device's user with the login. For `mine` the farm is then sent to the server; for `theirs` the game
/// restarts with the farm of `ownerId`, right after `completed`. After a failure the device's farm is as it was.
void LinkSocial(const Object* owner, SocialLinkTypes linkType, SocialResolveMethod resolveMethod,
                const std::string& ownerId, Action completed, Action failed);

// What the server sells, announces and ranks

namespace PresetTypes {
constexpr std::string_view ForceUpdate = "client_version";
constexpr std::string_view RateApp = "RateUs";
constexpr std::string_view MailReward = "mail_reward";
constexpr std::string_view MailLetter = "mail_news";
}  // namespace PresetTypes

void GetPlayerProfile(const Object* owner, Receiver<ProfileResponsePayload> completed, Action failed);
void GetPlayerSettings(const Object* owner, Receiver<SettingsResponsePayload> completed, Action failed);
void GetPresets(const Object* owner, Receiver<std::vector<PresetInfo>> completed, Action failed);

void GetPaymentsListRequest(const Object* owner, Receiver<std::vector<PaymentOption>> completed, Action failed);
/// The keys are the store's signed data and its signature. With the code `None` the purchase is still undecided.
void VerifyPaymentRequest(const Object* owner, std::string_view from, std::string_view productId, std::string_view key1,
                          std::string_view key2, Receiver<std::string> completed,
                          std::function<void(ResultCode)> failed);
void GetExclusivesListRequest(const Object* owner, Receiver<std::vector<ExclusiveInfo>> completed, Action failed);
void BuyOfferRequest(int offerId);

void GetIncomes(const Object* owner, Receiver<std::vector<IncomeInfo>> completed, Action failed);
void SendIncomeReceived(const Object* owner, const std::vector<std::string>& incomeIds, Action completed,
                        Action failed);

void GetPlayerLeaderboards(const Object* owner, Receiver<std::vector<OstrevanLeaderboardInfo>> completed,
                           Action failed = {});
void GetLeaderboardParticipants(const Object* owner, const std::string& leaderboardId,
                                Receiver<std::vector<OstrevanScoreInfo>> completed, Action onFail);
void SendPlayerLeaderboardScores(const Object* owner, const std::vector<OstrevanLeaderboardScoreDiff>& scoreDiffs,
                                 Action completed, std::function<void(ResultCode)> onFail);

/// Writes a line into the server's log, with the whole farm if `logSave`.
void AppLogRequest(std::string_view message, bool logSave);

// The content server

Web::PendingRequest GetBundleListRequest(const Object* owner, Web::Answer answer);
/// Downloads a bundle. The file is replaced only by a whole answer of that size.
Web::PendingRequest GetBundleRequest(const Object* owner, std::string url, std::filesystem::path path, int64_t size,
                                     Web::Answer answer);

std::string GetTextureUrl(std::string_view path);
/// Loads a picture, at once if it is known already. It is empty if it cannot be had, and is asked for again next time.
void GetTexture(const Object* owner, std::string_view path, std::function<void(Asset<Texture>)> onLoaded);
void ReleaseCachedTexture(std::string_view path);

}  // namespace game::NetworkEngine
