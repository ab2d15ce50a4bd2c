// What the server sells, announces and ranks.

#include "engine/core/Digest.h"
#include "game/network/Protocol.h"
#include "game/player/state/LeaderboardState.h"

namespace game::NetworkEngine {
namespace {

Json ForPlatform() {
    return {{"platform", Platform()}};
}

Json ForPlatformAndLanguage() {
    return {{"platform", Platform()}, {"locale", LanguageCode()}};
}

std::string PaymentPath(std::string_view operation) {
    return fmt::format("/{}-payment/{}", Platform(), operation);
}

/// Asks for a payload that is one record.
template <class T>
void AskForRecord(const Object* owner, const BaseRequest& request, Receiver<T> completed, Action failed) {
    const auto read = [](const Json& payload) {
        if (payload.is_null())
            throw Wire::Malformed("no payload");
        return Wire::Read<T>(payload);
    };
    Ask<T>(owner, request, read, std::move(completed), std::move(failed));
}

/// Asks for the list of this name in the payload.
template <class T>
void AskForList(const Object* owner, const BaseRequest& request, const char* name, Receiver<T> completed,
                Action failed) {
    const auto read = [name](const Json& payload) {
        if (!payload.is_object())
            throw Wire::Malformed("no payload");
        return Wire::Read<T>(Wire::Member(payload, name));
    };
    Ask<T>(owner, request, read, std::move(completed), std::move(failed));
}

}  // namespace

void GetPlayerProfile(const Object* owner, Receiver<ProfileResponsePayload> completed, Action failed) {
    AskForRecord(owner, BaseRequest("/profile/get"), completed, failed);
}

void GetPlayerSettings(const Object* owner, Receiver<SettingsResponsePayload> completed, Action failed) {
    AskForRecord(owner, BaseRequest("/settings/get", ForPlatformAndLanguage()), completed, failed);
}

void GetPresets(const Object* owner, Receiver<std::vector<PresetInfo>> completed, Action failed) {
    AskForList(owner, BaseRequest("/preset/list", ForPlatform()), "presets", completed, failed);
}

void GetPaymentsListRequest(const Object* owner, Receiver<std::vector<PaymentOption>> completed, Action failed) {
    Ask(owner, BaseRequest(PaymentPath("list"), Json::object()), Wire::ReadValues<PaymentOption>, completed, failed);
}

void VerifyPaymentRequest(const Object* owner, std::string_view from, std::string_view productId, std::string_view key1,
                          std::string_view key2, Receiver<std::string> completed,
                          std::function<void(ResultCode)> failed) {
    const auto on = [](AppPlatform platform, std::string_view text) {
        return GetPlatform() == platform ? Json(text) : Json();
    };
    const BaseRequest request(PaymentPath("verify"), {{"signedData", on(AppPlatform::android, key1)},
                                                      {"dataSignature", on(AppPlatform::android, key2)},
                                                      {"receipt", on(AppPlatform::ios, key1)},
                                                      {"productId", on(AppPlatform::ios, productId)},
                                                      {"transactionId", on(AppPlatform::ios, key2)},
                                                      {"from", from}});
    PostRequest(owner, request, [=, path = request.Uri](const BaseResponse& response) {
        if (const auto text = TryRead(path, response, Wire::Read<std::string>))
            Notify(completed, *text);
        else
            Notify(failed, response.IsOk() ? ResultCode::None : response.Code);
    });
}

void GetExclusivesListRequest(const Object* owner, Receiver<std::vector<ExclusiveInfo>> completed, Action failed) {
    AskForList(owner, BaseRequest("/exclusive/list", ForPlatformAndLanguage()), "exclusives", completed, failed);
}

void BuyOfferRequest(int offerId) {
    PostRequest(nullptr, BaseRequest("/offer/buy", {{"platform", Platform()}, {"offerId", offerId}}), {});
}

void GetIncomes(const Object* owner, Receiver<std::vector<IncomeInfo>> completed, Action failed) {
    AskForList(owner, BaseRequest("/income/list", ForPlatform()), "incomes", completed, failed);
}

void SendIncomeReceived(const Object* owner, const std::vector<std::string>& incomeIds, Action completed,
                        Action failed) {
    Tell(owner, BaseRequest("/income/accept", {{"incomeIds", incomeIds}}), completed, failed);
}

void GetPlayerLeaderboards(const Object* owner, Receiver<std::vector<OstrevanLeaderboardInfo>> completed,
                           Action failed) {
    Json payload = {{"name", CityName()}};
    payload.update(ForPlatformAndLanguage());
    AskForList(owner, BaseRequest("/leaderboard/list", std::move(payload)), "leaderboards", completed, failed);
}

void GetLeaderboardParticipants(const Object* owner, const std::string& leaderboardId,
                                Receiver<std::vector<OstrevanScoreInfo>> completed, Action onFail) {
    AskForList(owner, BaseRequest("/leaderboard/top", {{"leaderboardId", leaderboardId}}), "scores", completed, onFail);
}

void SendPlayerLeaderboardScores(const Object* owner, const std::vector<OstrevanLeaderboardScoreDiff>& scoreDiffs,
                                 Action completed, std::function<void(ResultCode)> onFail) {
    BaseRequest request("/leaderboard/submit", {{"platform", Platform()}, {"scores", Json::array()}});
    for (const OstrevanLeaderboardScoreDiff& diff : scoreDiffs) {
        const std::string check = Digest::Md5(fmt::format("{}{}{}", request.SignedPrefix(), diff.check, diff.points));
        request.Body["payload"]["scores"].push_back(
            {{"name", diff.name}, {"lb", diff.lb}, {"points", diff.points}, {"check", check}});
    }
    PostRequest(owner, request, [=](const BaseResponse& response) {
        if (response.IsOk())
            Notify(completed);
        else
            Notify(onFail, response.Code);
    });
}

}  // namespace game::NetworkEngine
