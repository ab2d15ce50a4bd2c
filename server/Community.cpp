// Leaderboards.

#include <algorithm>

#include <fmt/format.h>

#include "engine/core/Digest.h"
#include "server/Call.h"

namespace server {
namespace {

/// All players share a board's rounds, and each round is a board of its own.
std::string BoardId(const Json& entry, const Round& round) {
    return fmt::format("{}_num{}", entry.at("id").get<std::string>(), round.Number);
}

/// The latest round of the board, if that has this id.
std::optional<Round> FindBoard(const Call& call, const std::string& id) {
    for (const Json& entry : call.Content.Leaderboards) {
        if (const Round round = Round::Of(entry, 0, call.Now); BoardId(entry, round) == id)
            return round;
    }
    return std::nullopt;
}

Json RankedScores(const Call& call) {
    const std::string& board = call.Text("leaderboardId");
    const auto rows = call.Db.Run(
        "SELECT user, name, score, level FROM scores JOIN users ON users.id = user WHERE board = ? "
        "ORDER BY score DESC, scores.rowid",
        board);
    if (rows.empty() && !FindBoard(call, board))
        throw Refusal::LeaderBoardNotFound;

    Json scores = Json::array();
    for (const Database::Row& row : rows) {
        scores.push_back({{"position", scores.size() + 1},
                          {"userId", row.Texts[0]},
                          {"name", row.Texts[1]},
                          {"score", row.Number(2)},
                          {"metricValue", row.Number(3)}});
    }
    return scores;
}

void AddPoints(const Call& call, const Json& change) {
    const std::string board = change.at("lb"), check = change.at("check");
    if (const std::optional<Round> round = FindBoard(call, board); !round || !round->IsRunning())
        throw Refusal::LeaderBoardNotFound;

    const int64_t points = std::clamp<int64_t>(change.at("points").get<int64_t>(), INT32_MIN, INT32_MAX);
    const auto row = call.Db.Find("SELECT score FROM scores WHERE board = ? AND user = ?", board, call.User);
    const int64_t score = row ? row->Number(0) : 0;
    const auto startsFrom = [&](int64_t before) {
        return check == engine::Digest::Md5(fmt::format("{}{}{}", call.SignedPrefix(), before, points));
    };
    if (startsFrom(score)) {
        call.Db.Run("REPLACE INTO scores VALUES (?, ?, ?, ?)", board, call.User, change.at("name").get<std::string>(),
                    std::clamp<int64_t>(score + points, 0, INT32_MAX));
    } else if (!startsFrom(score - points)) {  // sent again because its answer was lost
        throw Refusal::InvalidRequest;
    }
}

}  // namespace

Json ListLeaderboards(Call& call) {
    Json boards = Json::array();
    for (const Json& entry : call.Content.Leaderboards) {
        const Round round = Round::Of(entry, 0, call.Now);
        boards.push_back({{"id", BoardId(entry, round)},
                          {"type", entry.at("type")},
                          {"status", round.IsRunning()        ? "available"
                                     : round.SinceStarted < 0 ? "awaiting"
                                                              : "finished"},
                          {"sinceStarted", round.SinceStarted / 1000},
                          {"duration", round.Duration / 1000},
                          {"attributes", AttributesOf(entry)},
                          {"localizedStrings", TextsOf(entry, call.Text("locale"))},
                          {"intervals", entry.value("intervals", Json::array())}});
    }
    return {{"leaderboards", std::move(boards)}};
}

Json GetTopScores(Call& call) {
    return {{"scores", RankedScores(call)}};
}

Json GetOwnScore(Call& call) {
    for (const Json& score : RankedScores(call)) {
        if (score["userId"] == call.User)
            return score;
    }
    return {};
}

Json SubmitScores(Call& call) {
    for (const Json& change : call.Payload().at("scores"))
        AddPoints(call, change);
    return {};
}

}  // namespace server
