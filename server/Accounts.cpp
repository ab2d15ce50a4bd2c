// Who the players are: ids, passwords, sessions, and what they report.

#include <algorithm>
#include <utility>

#include <fmt/format.h>

#include "engine/core/Digest.h"
#include "server/Call.h"

namespace server {
namespace {

namespace Digest = engine::Digest;

constexpr int64_t Minute = 60 * 1000;
constexpr int64_t SessionMilliseconds = 24 * 60 * Minute;
constexpr int64_t UnregisteredUsersKept = 10'000;
constexpr int64_t LogLinesKept = 200, LoggedFarmsKept = 10, LongestLogLine = 4000;

std::string NewId() {
    return Digest::SecretText(20);
}

}  // namespace

std::string Call::SignedPrefix() const {
    return fmt::format("{}{}{}", User, Time(), SigningToken);
}

int64_t Call::RegistrationTime() const {
    return Db.Find("SELECT registered FROM users WHERE id = ?", User).value().Number(0);
}

void Authenticate(Call& call) {
    const auto session = call.Sessions.find(call.User);
    if (session == call.Sessions.end() || session->second.Current.Expiry <= call.Now)
        throw Refusal::SessionNotFound;
    const Json& signature = call.Request.at("signature");
    const int64_t time = call.Time();
    for (Token* token : {&session->second.Current, &session->second.Former}) {
        call.SigningToken = token->Text;
        // A signature holds for any request of its time, so whoever has seen one could use it for ever.
        if (token->Expiry > call.Now && time >= token->NewestTime - Minute && signature.is_string() &&
            Digest::AreEqual(Digest::Md5(call.SignedPrefix()), signature.get<std::string>())) {
            token->NewestTime = std::max(token->NewestTime, time);
            return;
        }
    }
    throw Refusal::AuthenticationFailed;
}

void HashPassword(Call& call, std::unique_lock<std::mutex>& server) {
    // Nobody finds so many random letters, however quickly each guess is tried. Earlier games made eleven.
    constexpr size_t BeyondGuessing = 20;
    const std::string& password = call.Text("pass");
    const auto user = call.Db.Find("SELECT salt, rounds FROM users WHERE id = ?", call.User);
    if (!user)
        return;
    if (const std::string& salt = user->Texts[0]; salt.empty())
        call.Password = {Digest::SecretText(24), password.size() < BeyondGuessing ? call.HashRounds : 1};
    else
        call.Password = {salt, static_cast<int>(user->Number(1))};

    server.unlock();
    call.Password.Hash = Digest::OfPassword(password, call.Password.Salt, call.Password.Rounds);
    server.lock();
}

Json CreateUser(Call& call) {
    const std::string id = NewId();
    call.Db.Run("INSERT INTO users (id, storage) VALUES (?, ?)", id, NewId());
    // The game registers its id at once. An id that nobody registers is forgotten after so many others.
    call.Db.Run("DELETE FROM users WHERE hash IS NULL AND rowid <= last_insert_rowid() - ?", UnregisteredUsersKept);
    return id;
}

Json Register(Call& call) {
    const auto user = call.Db.Find("SELECT hash FROM users WHERE id = ?", call.User);
    if (!user)
        throw Refusal::ProfileNotFound;
    if (!user->Texts[0].empty())
        throw Refusal::UserAlreadyRegistered;
    if (call.Text("pass").empty())
        throw Refusal::InvalidRequest;

    const auto& [salt, rounds, hash] = call.Password;
    call.Db.Run("UPDATE users SET salt = ?, rounds = ?, hash = ?, registered = ? WHERE id = ?", salt, rounds, hash,
                call.Now, call.User);
    return {};
}

Json LogIn(Call& call) {
    const auto user = call.Db.Find("SELECT hash FROM users WHERE id = ?", call.User);
    if (!user || user->Texts[0].empty())
        throw Refusal::UserNotRegistered;
    if (!Digest::AreEqual(user->Texts[0], call.Password.Hash))
        throw Refusal::LoginFailed;

    call.Db.Run("UPDATE users SET sessions = sessions + 1 WHERE id = ?", call.User);
    std::erase_if(call.Sessions, [&](const auto& each) { return each.second.Current.Expiry <= call.Now; });
    Session& session = call.Sessions[call.User];
    session.Former = std::exchange(session.Current, {Digest::SecretText(32), call.Now + SessionMilliseconds});
    session.Former.Expiry = std::min(session.Former.Expiry, call.Now + Minute);
    return {{"token", session.Current.Text}};
}

Json GetProfile(Call& call) {
    const auto sessions = call.Db.Find("SELECT sessions FROM users WHERE id = ?", call.User).value();
    const auto payments = call.Db.Find("SELECT count(*), sum(price) FROM payments WHERE user = ?", call.User).value();
    return {{"inviteRefcode", ""},
            {"forceLoadStorageId", ""},
            {"paymentsMade", payments.Number(0)},
            {"paidTotal", payments.Number(1)},
            {"sessionsCount", sessions.Number(0)},
            {"giftsForFakeFriendAvailable", 0},
            {"country", ""},
            {"sinceRegistration", (call.Now - call.RegistrationTime()) / 1000}};
}

Json ReportState(Call& call) {
    const auto number = [&](const char* name) { return call.Payload().at(name).get<int64_t>(); };
    call.Db.Run("UPDATE users SET coins = ?, crystals = ?, level = ? WHERE id = ?", number("coins"), number("crystals"),
                number("level"), call.User);
    return {};
}

Json WriteLog(Call& call) {
    const auto text = [&](const char* name) {
        const Json& value = call.Request.at(name);
        return value.is_null() ? "" : value.get<std::string>();
    };
    call.Db.Run("INSERT INTO logs (time, user, device, line, save) VALUES (?, ?, substr(?, 1, ?), substr(?, 1, ?), ?)",
                call.Now, call.User, text("device"), LongestLogLine, text("log"), LongestLogLine, text("gameSave"));
    call.Db.Run("DELETE FROM logs WHERE id <= last_insert_rowid() - ?", LogLinesKept);
    call.Db.Run("UPDATE logs SET save = '' WHERE id = last_insert_rowid() - ?", LoggedFarmsKept);
    return {};
}

}  // namespace server
