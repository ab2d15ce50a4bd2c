#pragma once

#include <cstdint>
#include <map>
#include <string>
#include <string_view>
#include <vector>

#include <boost/describe.hpp>

// What the game server tells and is told. The members are spelled as they are on the wire.

namespace game {

enum class ResultCode {
    None = -1,  ///< no answer came, or none that could be read
    Ok = 0,
    ServerLocked = 1,
    InvalidRequest = 2,
    SessionNotFound = 3,
    LoginFailed = 5,
    RefTypeNotFound = 6,
    ProfileNotFound = 7,
    AuthenticationFailed = 8,
    ApplicationNotFound = 9,
    UnsupportedPlatform = 10,
    LeaderBoardNotFound = 11,
    UnsupportedLinkType = 12,
    UnsupportedResolveMethod = 13,
    LinkNotFound = 14,
    FriendNotFound = 15,
    UserNotRegistered = 16,
    UnsupportedIncomeType = 17,
    UserAlreadyRegistered = 31,
    RefCodeNotFound = 51,
    RefCodeCantBeUsedByOwner = 52,
    RefCodeUseLimitExceeded = 53,
    RefCodeLifetimeExpired = 54,
    RefCodeCantBeReused = 55,
    UserAlreadyUsedInviteRefCode = 56,
    ExclusiveNotFound = 60,
    ExclusiveNotAvailable = 61,
    ExclusiveIsOver = 63,
    OfferOutOfStock = 64,
    OfferNotFound = 65,
    StorageNotFound = 70,
    StorageNotRead = 71,
    InvalidPayment = 80,
    PaymentAlreadyVerified = 81,
    PaymentOfAnotherPlayer = 82,
    InvalidLinkCommit = 90,
    DuplicateIncome = 100,
    OverLimitDailyGiftPerUser = 101,
    ReceiverHasTooMuchUnacceptedIncomes = 102,
    ServerError = 500,
};
BOOST_DESCRIBE_ENUM(ResultCode, None, Ok, ServerLocked, InvalidRequest, SessionNotFound, LoginFailed, RefTypeNotFound,
                    ProfileNotFound, AuthenticationFailed, ApplicationNotFound, UnsupportedPlatform,
                    LeaderBoardNotFound, UnsupportedLinkType, UnsupportedResolveMethod, LinkNotFound, FriendNotFound,
                    UserNotRegistered, UnsupportedIncomeType, UserAlreadyRegistered, RefCodeNotFound,
                    RefCodeCantBeUsedByOwner, RefCodeUseLimitExceeded, RefCodeLifetimeExpired, RefCodeCantBeReused,
                    UserAlreadyUsedInviteRefCode, ExclusiveNotFound, ExclusiveNotAvailable, ExclusiveIsOver,
                    OfferOutOfStock, OfferNotFound, StorageNotFound, StorageNotRead, InvalidPayment,
                    PaymentAlreadyVerified, PaymentOfAnotherPlayer, InvalidLinkCommit, DuplicateIncome,
                    OverLimitDailyGiftPerUser, ReceiverHasTooMuchUnacceptedIncomes, ServerError)

BOOST_DEFINE_ENUM_CLASS(AppPlatform, none, android, ios);
/// Who may vouch for a player. The game links only with the first.
BOOST_DEFINE_ENUM_CLASS(SocialLinkTypes, facebook, google, apple, amazon, device_id);
/// Whose farm is kept: this device's, or that of the account which the social login belongs to.
BOOST_DEFINE_ENUM_CLASS(SocialResolveMethod, mine, theirs);

using TextsByName = std::map<std::string, std::string>;
using CountsByItem = std::map<std::string, int>;

struct PaymentOption {
    std::string currency;
    std::string type;
    int price = 0;
    std::string productId;
    bool enabled = false;
    CountsByItem drop;
};
BOOST_DESCRIBE_STRUCT(PaymentOption, (), (currency, type, price, productId, enabled, drop))

/// An announcement. Its attribute "type" is one of `NetworkEngine::PresetTypes`, and "data" holds the rest as JSON.
struct PresetInfo {
    int id = 0;
    int64_t sinceStartedMillis = 0;
    int64_t durationMillis = 0;
    TextsByName attributes;
};
BOOST_DESCRIBE_STRUCT(PresetInfo, (), (id, sinceStartedMillis, durationMillis, attributes))

struct OfferBasicInfo {
    int id = 0;
    int useCount = 0;
    int totalCount = 0;
};
BOOST_DESCRIBE_STRUCT(OfferBasicInfo, (), (id, useCount, totalCount))

struct OfferExtendedInfo : OfferBasicInfo {
    TextsByName attributes;
    TextsByName localizedStrings;
};
BOOST_DESCRIBE_STRUCT(OfferExtendedInfo, (OfferBasicInfo), (attributes, localizedStrings))

/// Offers that run for a time.
struct ExclusiveInfo {
    int id = 0;
    std::string name;
    int64_t sinceStartedMillis = 0;
    int64_t durationMillis = 0;
    std::vector<OfferExtendedInfo> offers;
    TextsByName attributes;
    TextsByName localizedStrings;
};
BOOST_DESCRIBE_STRUCT(ExclusiveInfo, (),
                      (id, name, sinceStartedMillis, durationMillis, offers, attributes, localizedStrings))

struct ProfileResponsePayload {
    std::string inviteRefcode;
    /// A copy on the server that is to replace the device's farm.
    std::string forceLoadStorageId;
    int paymentsMade = 0;
    int paidTotal = 0;
    int sessionsCount = 0;
    int giftsForFakeFriendAvailable = 0;
    std::string country;
    int sinceRegistration = 0;
};
BOOST_DESCRIBE_STRUCT(ProfileResponsePayload, (),
                      (inviteRefcode, forceLoadStorageId, paymentsMade, paidTotal, sessionsCount,
                       giftsForFakeFriendAvailable, country, sinceRegistration))

struct SettingsResponsePayload : ProfileResponsePayload {
    std::vector<ExclusiveInfo> exclusives;
};
BOOST_DESCRIBE_STRUCT(SettingsResponsePayload, (ProfileResponsePayload), (exclusives))

/// A gift that waits on the server.
struct IncomeInfo {
    std::string id;
    std::string msg;
    std::string Type;
    CountsByItem items;
    int64_t sinceCreatedMillis = 0;
    /// Never on the wire: the mail works it out from the age.
    int64_t CreationDate = 0;
};
BOOST_DESCRIBE_STRUCT(IncomeInfo, (), (id, msg, Type, items, sinceCreatedMillis))

/// What the places `from` to `to` win.
struct OstrevanLeaderboardInterval {
    int from = 0;
    int to = 0;
    CountsByItem rewards;
};
BOOST_DESCRIBE_STRUCT(OstrevanLeaderboardInterval, (), (from, to, rewards))

struct OstrevanLeaderboardInfo {
    std::string id;
    std::string type;
    std::string status;
    int64_t sinceStarted = 0;  ///< in seconds, as is the duration
    int64_t duration = 0;
    TextsByName attributes;
    TextsByName localizedStrings;
    std::vector<OstrevanLeaderboardInterval> intervals;
};
BOOST_DESCRIBE_STRUCT(OstrevanLeaderboardInfo, (),
                      (id, type, status, sinceStarted, duration, attributes, localizedStrings, intervals))

struct OstrevanScoreInfo {
    int position = 0;
    std::string userId;
    std::string name;
    int score = 0;
    int metricValue = 0;  ///< the player's level
};
BOOST_DESCRIBE_STRUCT(OstrevanScoreInfo, (), (position, userId, name, score, metricValue))

/// Saved while it waits to be sent, and so declared with the saved state.
struct OstrevanLeaderboardScoreDiff;

}  // namespace game
