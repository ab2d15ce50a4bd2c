#pragma once

#include <cstdint>
#include <map>
#include <mutex>
#include <set>
#include <string>

#include "server/Catalogue.h"
#include "server/Database.h"

namespace server {

/// Thrown to refuse a request. The numbers are the protocol's.
enum class Refusal {
    ServerLocked = 1,  ///< for now: the game tries again soon
    InvalidRequest = 2,
    SessionNotFound = 3,
    LoginFailed = 5,
    ProfileNotFound = 7,
    AuthenticationFailed = 8,
    LeaderBoardNotFound = 11,
    UnsupportedLinkType = 12,
    UnsupportedResolveMethod = 13,
    UserNotRegistered = 16,
    UserAlreadyRegistered = 31,
    OfferOutOfStock = 64,
    OfferNotFound = 65,
    StorageNotFound = 70,
    StorageNotRead = 71,  ///< another user has stored a farm that the sender doesn't know
    InvalidPayment = 80,
    PaymentAlreadyVerified = 81,
    PaymentOfAnotherPlayer = 82,
    InvalidLinkCommit = 90,
    ServerError = 500,
};

/// What a login gives to sign requests with. It is kept in memory only, because it is needed in the clear.
struct Token {
    std::string Text;
    int64_t Expiry = 0;
    /// The latest time that a request was signed with, in milliseconds since the player's game was started.
    int64_t NewestTime = 0;
    /// A farm that was sent before this time comes too late: a later one has been stored, or the user has met another's
    /// since. 0 while none does.
    int64_t NewestFarm = 0;
};

struct Session {
    Token Current;
    /// The token of the login before, which goes on for a minute: a save that was signed with it may be on its way.
    Token Former;
    /// The storages of other users that a check of a social login has opened to this one.
    std::set<std::string> ReadableStorages;
};

/// A password as the database keeps it.
struct HashedPassword {
    std::string Salt;
    int Rounds = 0;
    std::string Hash;
};

/// One request, with all that its endpoint may need.
struct Call {
    Database& Db;
    const Catalogue& Content;
    std::map<std::string, Session>& Sessions;  ///< by user
    int HashRounds;
    int64_t Now;  ///< milliseconds since 1970

    const Json& Request;
    /// The user that the sender claims to be. That is proven before any endpoint is called that needs a login.
    std::string User;
    /// The whole reply, for the rare member that stands beside the payload.
    Json& Reply;
    /// The token that the request is signed with; empty where no login is needed.
    std::string SigningToken = {};
    /// The request's password, hashed with the user's salt; empty for a user that doesn't exist.
    HashedPassword Password = {};

    // The payload and its texts. What is missing or of another kind throws, and the request is refused as invalid.
    const Json& Payload() const { return Request.at("payload"); }
    const std::string& Text(const char* name) const { return Payload().at(name).get_ref<const std::string&>(); }

    /// The sender's id, the request's time and the token: what signatures and score checks begin with.
    std::string SignedPrefix() const;
    int64_t Time() const { return Request.at("time").get<int64_t>(); }
    int64_t RegistrationTime() const;
};

/// Reads what a client has written, and refuses what no real one writes: deep nesting, which would exhaust the stack,
/// fractions, which may not fit into a whole number, and thousands of names, each of which is compared with all before.
Json ParseRequest(const std::string& text);

/// Refuses unless the request is signed with the token of the sender's session.
void Authenticate(Call& call);

/// Hashes the request's password, for those endpoints that work with it. That may take long, so the server goes on
/// meanwhile.
void HashPassword(Call& call, std::unique_lock<std::mutex>& server);

/// Where a user's farm is kept, which several devices may share; empty for a user that doesn't exist.
std::string StorageOf(const Call& call, const std::string& user);

/// Puts a gift into one user's mailbox. However often it is sent under this id, it comes once.
void SendIncome(const Call& call, const std::string& user, const std::string& id, const std::string& type,
                const Json& items);
/// Puts what the sender has won on boards that are over into the mailbox.
void SendLeaderboardRewards(const Call& call);
/// Lets a farm that takes another's place bring its points along. Where both have some, the better result counts.
void BringScores(const Call& call, const std::string& from, const std::string& to);

// The endpoints. Each returns its reply's payload, if there is one.

// Accounts.cpp
Json CreateUser(Call& call);
Json Register(Call& call);
Json LogIn(Call& call);
Json GetProfile(Call& call);
Json ReportState(Call& call);
Json WriteLog(Call& call);

// Storages.cpp
Json PutStorage(Call& call);
Json GetStorageOfOwner(Call& call);
Json GetStorageById(Call& call);
Json GetStorageDigest(Call& call);
Json CheckLink(Call& call);
Json CommitLink(Call& call);

// Store.cpp
Json ListProducts(Call& call);
Json VerifyPayment(Call& call);
Json ListExclusives(Call& call);
Json BuyOffer(Call& call);
Json GetSettings(Call& call);

// Incomes.cpp
Json ListPresets(Call& call);
Json ListIncomes(Call& call);
Json AcceptIncomes(Call& call);

// Community.cpp
Json ListLeaderboards(Call& call);
Json GetTopScores(Call& call);
Json GetOwnScore(Call& call);
Json SubmitScores(Call& call);

}  // namespace server
