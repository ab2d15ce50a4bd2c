// Announcements for everybody, and gifts for each player.

#include "server/Call.h"

namespace server {
namespace {

/// The catalogue's gifts that run now, and all that were ever sent to this player.
Json IncomesOf(const Call& call) {
    Json incomes = Json::array();
    const auto add = [&](const std::string& id, const Json& texts, const std::string& type, const Json& items,
                         int64_t age) {
        incomes.push_back({{"id", id},
                           {"msg", texts.is_string() ? texts : Json(texts.dump())},
                           {"Type", type},
                           {"items", items},
                           {"sinceCreatedMillis", age}});
    };
    for (const Json& entry : call.Content.Incomes) {
        if (const Round round = Round::Of(entry, call.RegistrationTime(), call.Now); round.IsRunning())
            add(entry.at("id"), entry.value("msg", Json("")), entry.value("Type", ""), entry.at("items"),
                round.SinceStarted);
    }
    for (const Database::Row& row :
         call.Db.Run("SELECT id, type, items, sent FROM incomes WHERE user = ? ORDER BY rowid", call.User))
        add(row.Texts[0], "", row.Texts[1], Json::parse(row.Texts[2]), call.Now - row.Number(3));
    return incomes;
}

}  // namespace

Json ListPresets(Call& call) {
    Json presets = Json::array();
    for (const Json& entry : call.Content.Presets) {
        if (const Round round = Round::Of(entry, call.RegistrationTime(), call.Now); round.IsRunning()) {
            presets.push_back({{"id", entry.at("id")},
                               {"sinceStartedMillis", round.SinceStarted},
                               {"durationMillis", round.Duration},
                               {"attributes", AttributesOf(entry)}});
        }
    }
    return {{"presets", std::move(presets)}};
}

void SendIncome(const Call& call, const std::string& user, const std::string& id, const std::string& type,
                const Json& items) {
    call.Db.Run("INSERT OR IGNORE INTO incomes VALUES (?, ?, ?, ?, ?)", user, id, type, items.dump(), call.Now);
}

Json ListIncomes(Call& call) {
    SendLeaderboardRewards(call);
    Json waiting = Json::array();
    for (const Json& income : IncomesOf(call)) {
        const std::string id = income.at("id");
        if (!call.Db.Find("SELECT 1 FROM accepted_incomes WHERE user = ? AND income = ?", call.User, id))
            waiting.push_back(income);
    }
    return {{"incomes", std::move(waiting)}};
}

Json AcceptIncomes(Call& call) {
    const auto accepted = call.Payload().at("incomeIds").get<std::set<std::string>>();
    for (const Json& income : IncomesOf(call)) {
        if (const std::string id = income.at("id"); accepted.contains(id))
            call.Db.Run("REPLACE INTO accepted_incomes VALUES (?, ?)", call.User, id);
    }
    return {};
}

}  // namespace server
