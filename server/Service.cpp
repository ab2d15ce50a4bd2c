#include "server/Service.h"

#include <algorithm>

#include <spdlog/spdlog.h>

namespace server {
namespace {

enum class Access { Anybody, WithPassword, LoggedIn };

struct Endpoint {
    std::string_view Path;
    Json (*Answer)(Call&);
    Access OpenTo = Access::LoggedIn;
};

constexpr Endpoint Endpoints[] = {
    {"/uuid/create", CreateUser, Access::Anybody},
    {"/register", Register, Access::WithPassword},
    {"/login", LogIn, Access::WithPassword},
    {"/time/current", [](Call& call) { return Json(call.Now); }, Access::Anybody},
    {"/ping", [](Call&) { return Json(); }},
    {"/settings/get", GetSettings},
    {"/profile/get", GetProfile},
    {"/report/state", ReportState},
    {"/log", WriteLog},
    {"/storage/put", PutStorage},
    {"/storage/get", GetStorageOfOwner},
    {"/storage/id", GetStorageById},
    {"/storage/digest", GetStorageDigest},
    {"/link/check", CheckLink},
    {"/link/commit", CommitLink},
    {"/android-payment/list", ListProducts},
    {"/android-payment/verify", VerifyPayment},
    {"/exclusive/list", ListExclusives},
    {"/offer/buy", BuyOffer},
    {"/preset/list", ListPresets},
    {"/income/list", ListIncomes},
    {"/income/accept", AcceptIncomes},
    {"/leaderboard/list", ListLeaderboards},
    {"/leaderboard/top", GetTopScores},
    {"/leaderboard/score", GetOwnScore},
    {"/leaderboard/submit", SubmitScores},
};

}  // namespace

Json ParseRequest(const std::string& text) {
    constexpr int DeepestNesting = 8, MostNames = 200, MostSteps = 10'000;
    return Json::parse(text, [names = 0, steps = 0](int depth, Json::parse_event_t event, const Json& value) mutable {
        names += event == Json::parse_event_t::key;
        if (depth > DeepestNesting || names > MostNames || ++steps > MostSteps || value.is_number_float())
            throw Refusal::InvalidRequest;
        return true;
    });
}

bool Service::TakesLong(const std::string& path) {
    const auto endpoint = std::ranges::find(Endpoints, path, &Endpoint::Path);
    return endpoint != std::end(Endpoints) && endpoint->OpenTo == Access::WithPassword;
}

std::optional<std::string> Service::Answer(const std::string& path, const std::string& body, int64_t now) {
    const auto endpoint = std::ranges::find(Endpoints, path, &Endpoint::Path);
    if (endpoint == std::end(Endpoints))
        return std::nullopt;

    Json reply = {{"code", 0}, {"msg", ""}, {"requestTime", now}};
    const auto refuse = [&](Refusal refusal) { reply = {{"code", refusal}, {"msg", ""}, {"requestTime", now}}; };
    try {
        const Json request = ParseRequest(body);
        std::unique_lock lock(_mutex);
        Call call{_database, _content, _sessions, _hashRounds, now, request, request.at("userId"), reply};
        if (endpoint->OpenTo == Access::LoggedIn)
            Authenticate(call);
        else if (endpoint->OpenTo == Access::WithPassword)
            HashPassword(call, lock);
        const int64_t changes = _database.ChangesSoFar();
        _database.AsOneChange([&] {
            if (Json payload = endpoint->Answer(call); !payload.is_null())
                reply["payload"] = std::move(payload);
        });
        const bool hasChanged = _database.ChangesSoFar() != changes;
        lock.unlock();
        if (hasChanged)
            _database.Flush();
    } catch (Refusal refusal) {
        refuse(refusal);
    } catch (const Json::exception& error) {
        // The error is named only by its number, because its text may quote a password.
        spdlog::info("The server refuses {} as malformed (JSON error {})", path, error.id);
        refuse(Refusal::InvalidRequest);
    } catch (const std::exception& error) {
        spdlog::warn("The server cannot answer {}: {}", path, error.what());
        refuse(Refusal::ServerError);
    }
    return reply.dump(-1, ' ', false, Json::error_handler_t::replace);
}

}  // namespace server
