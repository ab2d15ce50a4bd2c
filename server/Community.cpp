// Leaderboards.

#include <algorithm>
#include <cmath>

#include <fmt/format.h>

#include "engine/core/Digest.h"
#include "server/Call.h"

namespace server {
namespace {

/// All players share a board's rounds, and each round is a board of its own.
std::string BoardId(const Json& entry, const Round& round) {
    return fmt::format("{}_num{}", entry.at("id").get<std::string>(), round.Number);
}

/// One round of a board of the catalogue.
struct Board {
    const Json& Entry;
    server::Round Round;
};

/// The latest round of a board, or an earlier one.
std::optional<Board> FindBoard(const Call& call, const std::string& id) {
    const int64_t number = std::atoll(&id[id.find_last_not_of("0123456789") + 1]);
    for (const Json& entry : call.Content.Leaderboards) {
        Round round = Round::Of(entry, 0, call.Now);
        if (number > round.Number)
            continue;
        round.SinceStarted += (round.Number - number) * entry.value("every", int64_t(0)) * 1000;
        round.Number = number;
        if (BoardId(entry, round) == id)
            return Board{entry, round};
    }
    return std::nullopt;
}

/// A made-up rival heads for about its "score", early in the round or late. Nothing is kept of it: its luck and its
/// pace follow from its name and the round.
int64_t ScoreOfRival(const Json& rival, const Board& board) {
    constexpr int Step = 5;
    const std::string dice =
        engine::Digest::Md5(BoardId(board.Entry, board.Round) + rival.at("name").get<std::string>());
    const auto roll = [&](size_t die) { return std::stoi(dice.substr(2 * die, 2), nullptr, 16) / 255.0; };
    const double luck = 0.8 + 0.4 * roll(0), pace = 0.7 + 0.6 * roll(1);
    const double passed = std::clamp(double(board.Round.SinceStarted) / double(board.Round.Duration), 0.0, 1.0);
    return int64_t(rival.at("score").get<double>() * luck * std::pow(passed, pace)) / Step * Step;
}

/// The game would read nothing of a board with a number that is larger than this allows.
int64_t Limited(int64_t number) {
    return std::clamp<int64_t>(number, 0, INT32_MAX);
}

/// Everybody on the board. Of the others' ids only digests are told: who knows an id can guess its password.
Json RankedScores(const Call& call, const std::string& id) {
    std::vector<Json> scores;
    const auto add = [&](const std::string& user, const std::string& name, int64_t score, int64_t level) {
        scores.push_back(
            {{"userId", user}, {"name", name}, {"score", Limited(score)}, {"metricValue", Limited(level)}});
    };
    const std::string own = StorageOf(call, call.User);
    for (const Database::Row& row :
         call.Db.Run("SELECT storage, name, score, level FROM farm_scores WHERE board = ? ORDER BY rowid", id))
        add(row.Texts[0] == own ? call.User : engine::Digest::Sha256(row.Texts[0] + id), row.Texts[1], row.Number(2),
            row.Number(3));
    if (const std::optional<Board> board = FindBoard(call, id)) {
        for (const Json& rival : board->Entry.value("rivals", Json::array()))
            add(fmt::format("rival-{}", scores.size()), rival.at("name"), ScoreOfRival(rival, *board),
                rival.at("level"));
    } else if (scores.empty()) {
        throw Refusal::LeaderBoardNotFound;
    }

    std::ranges::stable_sort(scores, std::greater(), [](const Json& each) { return each["score"].get<int64_t>(); });
    for (size_t index = 0; index < scores.size(); ++index)
        scores[index]["position"] = index + 1;
    return scores;
}

/// What the score wins on that board; null for nothing. Equal scores share the better place, as each player is shown.
Json RewardsOf(const Call& call, const Board& board, int64_t score) {
    const Json scores = RankedScores(call, BoardId(board.Entry, board.Round));
    const int64_t place = 1 + std::ranges::count_if(scores, [&](const Json& each) { return each["score"] > score; });
    Json won;
    for (const Json& interval : board.Entry.value("intervals", Json::array())) {
        const bool holdsPlace = interval.at("from") <= place && interval.at("to") >= place;
        if (holdsPlace && (won.is_null() || interval["from"] < won["from"]))
            won = interval;
    }
    return won["rewards"];
}

void AddPoints(const Call& call, const Json& change) {
    const std::string board = change.at("lb"), check = change.at("check");
    if (const std::optional<Board> found = FindBoard(call, board); !found || !found->Round.IsRunning())
        throw Refusal::LeaderBoardNotFound;

    const int64_t points = std::clamp<int64_t>(change.at("points").get<int64_t>(), INT32_MIN, INT32_MAX);
    const auto row = call.Db.Find("SELECT score FROM farm_scores WHERE board = ? AND storage = ?", board,
                                  StorageOf(call, call.User));
    const int64_t score = row ? row->Number(0) : 0;
    const auto startsFrom = [&](int64_t before) {
        return check == engine::Digest::Md5(fmt::format("{}{}{}", call.SignedPrefix(), before, points));
    };
    if (startsFrom(score)) {
        // Everybody who looks at the board is sent the name, so it is cut to 40 letters.
        call.Db.Run("REPLACE INTO farm_scores SELECT ?, storage, substr(?, 1, 40), level, ? FROM users WHERE id = ?",
                    board, change.at("name").get<std::string>(), Limited(score + points), call.User);
    } else if (!startsFrom(score - points)) {  // sent again because its answer was lost
        throw Refusal::InvalidRequest;
    }
}

}  // namespace

void SendLeaderboardRewards(const Call& call) {
    for (const Database::Row& row : call.Db.Run("SELECT board, score FROM farm_scores WHERE storage = ? AND board "
                                                "NOT IN (SELECT id FROM incomes WHERE user = ?)",
                                                StorageOf(call, call.User), call.User)) {
        const std::optional<Board> board = FindBoard(call, row.Texts[0]);
        if (!board || board->Round.SinceStarted < board->Round.Duration)
            continue;
        if (const Json rewards = RewardsOf(call, *board, row.Number(1)); !rewards.empty())
            SendIncome(call, call.User, row.Texts[0], "leaderboard", rewards);
    }
}

void BringScores(const Call& call, const std::string& from, const std::string& to) {
    // What a farm has been paid for stays behind, or the other would be paid for it, too.
    call.Db.Run(
        "DELETE FROM farm_scores WHERE storage IN (?, ?) AND board IN (SELECT income FROM accepted_incomes "
        "JOIN users ON id = user WHERE users.storage = farm_scores.storage)",
        from, to);
    call.Db.Run(
        "INSERT INTO farm_scores SELECT board, ?, name, level, score FROM farm_scores WHERE storage = ? "
        "ON CONFLICT DO UPDATE SET name = excluded.name, level = excluded.level, score = max(score, excluded.score)",
        to, from);
}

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
    // The game refuses answers of many thousand values, and so a long board would be none.
    constexpr int PlacesShown = 500;
    Json scores = Json::array();
    for (Json& score : RankedScores(call, call.Text("leaderboardId"))) {
        if (score["position"] <= PlacesShown || score["userId"] == call.User)
            scores.push_back(std::move(score));
    }
    return {{"scores", std::move(scores)}};
}

Json GetOwnScore(Call& call) {
    for (const Json& score : RankedScores(call, call.Text("leaderboardId"))) {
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
