// The farms' copies, and the social logins by which several users share one.

#include <algorithm>

#include "engine/core/Digest.h"
#include "server/Call.h"

namespace server {
namespace {

/// Refuses a bucket that the game doesn't send: a farm, which a request's length limits, and a few figures beside it.
/// Otherwise one player could fill the disk.
void RequireKnown(const std::string& bucket, const std::string& data) {
    constexpr std::string_view Figures[] = {"level", "exp", "soft", "hard"};
    constexpr size_t LongestFigure = 40;
    if (bucket != "save" && (std::ranges::count(Figures, bucket) == 0 || data.size() > LongestFigure))
        throw Refusal::InvalidRequest;
}

/// The token that the request is signed with.
Token& SigningToken(const Call& call) {
    Session& session = call.Sessions.at(call.User);
    return call.SigningToken == session.Current.Text ? session.Current : session.Former;
}

/// From now on a farm that the user has sent before this request comes too late.
void RefuseEarlierFarms(const Call& call) {
    int64_t& newestFarm = SigningToken(call).NewestFarm;
    newestFarm = std::max(newestFarm, call.Time());
}

/// From now on the user may store a farm in place of the one that is there. Where nobody has stored any since the
/// server takes notes, everybody may.
void NoteReader(const Call& call, const std::string& storage) {
    const int64_t changes = call.Db.ChangesSoFar();
    call.Db.Run("INSERT OR IGNORE INTO farm_readers SELECT storage, ?, 0 FROM farm_readers WHERE storage = ? LIMIT 1",
                call.User, storage);
    if (call.Db.ChangesSoFar() != changes)
        RefuseEarlierFarms(call);  // which were sent by somebody who didn't know this one
}

/// Whether the farm there is the user's own; empty where the server has taken no notes, or another has stored one that
/// the user hasn't read.
std::optional<bool> IsOwnFarm(const Call& call, const std::string& storage) {
    const auto reader =
        call.Db.Find("SELECT is_own FROM farm_readers WHERE storage = ? AND user = ?", storage, call.User);
    return reader ? std::optional(reader->Number(0) != 0) : std::nullopt;
}

/// The buckets that the request names; empty where nothing was ever stored.
std::optional<Json> ReadBuckets(const Call& call, const std::string& storage) {
    const auto wanted = call.Payload().at("bucketIds").get<std::set<std::string>>();
    const auto rows = call.Db.Run("SELECT id, data, updated FROM buckets WHERE storage = ?", storage);
    if (rows.empty())
        return std::nullopt;

    Json buckets = Json::array();
    int64_t updated = 0;
    for (const Database::Row& row : rows) {
        updated = std::max(updated, row.Number(2));
        if (wanted.contains(row.Texts[0]))
            buckets.push_back({{"id", row.Texts[0]}, {"data", row.Texts[1]}});
    }
    return Json{{"storageId", storage}, {"updated", updated}, {"buckets", std::move(buckets)}};
}

Json ReadIfAllowed(const Call& call, const std::string& storage) {
    // A foreign storage is refused, but never as "not found": to the client that means that there is no farm to lose.
    if (storage != StorageOf(call, call.User) && !call.Sessions.at(call.User).ReadableStorages.contains(storage))
        throw Refusal::AuthenticationFailed;
    std::optional<Json> record = ReadBuckets(call, storage);
    if (!record)
        throw Refusal::StorageNotFound;
    NoteReader(call, storage);
    // The device asks its player whether to go on with another's farm, as often as it takes to get an answer.
    if (const std::optional<bool> isOwn = IsOwnFarm(call, storage))
        (*record)["isOthers"] = !*isOwn;
    return std::move(*record);
}

/// A social id opens a farm, so only its digest is kept.
std::string SocialDigest(const Call& call) {
    if (call.Text("linkType") != "facebook")
        throw Refusal::UnsupportedLinkType;
    return engine::Digest::Sha256(call.Text("socialId"));
}

std::string OwnerOfLink(const Call& call) {
    const auto link = call.Db.Find("SELECT owner FROM links WHERE social_digest = ?", SocialDigest(call));
    return link ? link->Texts[0] : "";
}

/// The sender's own logins stay with the farm that they were made for while anybody else plays it. Otherwise they move
/// along with it, or end where it is given up.
void MoveToStorage(const Call& call, const std::string& storage, bool bringsFarm) {
    const std::string left = StorageOf(call, call.User);
    if (left == storage)
        return;
    RefuseEarlierFarms(call);  // which are copies of the one that is left
    if (bringsFarm)
        BringScores(call, left, storage);
    call.Db.Run("UPDATE users SET storage = ? WHERE id = ?", storage, call.User);
    if (const auto heir = call.Db.Find("SELECT id FROM users WHERE storage = ?", left))
        call.Db.Run("UPDATE links SET owner = ? WHERE owner = ?", heir->Texts[0], call.User);
    else if (!bringsFarm)
        call.Db.Run("DELETE FROM links WHERE owner = ?", call.User);
    if (!call.Db.Find("SELECT 1 FROM users WHERE storage = ?", left))
        call.Db.Run("DELETE FROM farm_scores WHERE storage = ?", left);  // a village without a player is no rival
}

}  // namespace

std::string StorageOf(const Call& call, const std::string& user) {
    const auto row = call.Db.Find("SELECT storage FROM users WHERE id = ?", user);
    return row ? row->Texts[0] : "";
}

Json PutStorage(Call& call) {
    const std::string storage = StorageOf(call, call.User);
    call.Reply["storageId"] = storage;
    const Token &token = SigningToken(call), &current = call.Sessions.at(call.User).Current;
    // Requests may overtake each other, and an older farm is not to replace the one that was sent after it.
    if (call.Time() < token.NewestFarm || (&token != &current && current.NewestFarm > 0))
        return {};
    if (!IsOwnFarm(call, storage) && call.Db.Find("SELECT 1 FROM farm_readers WHERE storage = ?", storage))
        throw Refusal::StorageNotRead;

    for (const Json& bucket : call.Payload().at("buckets")) {
        const auto& id = bucket.at("id").get_ref<const std::string&>();
        const auto& data = bucket.at("data").get_ref<const std::string&>();
        RequireKnown(id, data);
        call.Db.Run("REPLACE INTO buckets VALUES (?, ?, ?, ?)", storage, id, data, call.Now);
    }
    call.Db.Run("DELETE FROM farm_readers WHERE storage = ? AND user != ?", storage, call.User);
    call.Db.Run("REPLACE INTO farm_readers VALUES (?, ?, 1)", storage, call.User);
    RefuseEarlierFarms(call);
    return {};
}

Json GetStorageOfOwner(Call& call) {
    return ReadIfAllowed(call, StorageOf(call, call.Text("ownerId")));
}

Json GetStorageById(Call& call) {
    return ReadIfAllowed(call, call.Text("id"));
}

Json GetStorageDigest(Call& call) {
    const std::optional<Json> record = ReadBuckets(call, StorageOf(call, call.User));
    return record ? Json::array({*record}) : Json::array();
}

Json CheckLink(Call& call) {
    const std::string owner = OwnerOfLink(call);
    if (!owner.empty())
        call.Sessions.at(call.User).ReadableStorages.insert(StorageOf(call, owner));
    return {{"ownerId", owner}};
}

Json CommitLink(Call& call) {
    const std::string owner = OwnerOfLink(call);
    const std::string& method = call.Text("resolveMethod");
    if (method != "mine" && method != "theirs")
        throw Refusal::UnsupportedResolveMethod;
    // There is no social network to ask: the id of the game's own login is the digest of its token.
    const auto token = call.Payload().at("params").at("accessToken").get<std::string>();
    if (!engine::Digest::AreEqual(engine::Digest::Sha256(token), call.Text("socialId")))
        throw Refusal::InvalidLinkCommit;

    // Whichever farm was chosen, the owner's copy stays until the device sends its own.
    if (owner.empty())
        call.Db.Run("INSERT INTO links VALUES (?, ?)", SocialDigest(call), call.User);
    else
        MoveToStorage(call, StorageOf(call, owner), method == "mine");
    const std::string storage = StorageOf(call, call.User);
    if (method == "mine")
        NoteReader(call, storage);
    else
        call.Db.Run("UPDATE farm_readers SET is_own = 1 WHERE storage = ? AND user = ?", storage, call.User);
    return Json::object();
}

}  // namespace server
