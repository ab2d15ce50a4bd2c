// One farm on several devices.

#include <spdlog/spdlog.h>

#include "engine/device/Preferences.h"
#include "game/network/Protocol.h"
#include "game/player/FarmFigures.h"
#include "game/player/GameController.h"
#include "game/player/PlayerState.h"
#include "game/player/save/SaveEngine.h"

namespace game::NetworkEngine {
namespace {

constexpr const char* FbUserId = "fbuserid";
constexpr const char* FbToken = "fbtoken";

Json StoredLogin(SocialLinkTypes linkType) {
    return {{"linkType", NameOf(linkType)}, {"socialId", Preferences::GetText(FbUserId)}};
}

BaseRequest LinkRequest(SocialLinkTypes linkType, SocialResolveMethod resolveMethod) {
    Json payload = StoredLogin(linkType);
    payload["params"] = {{"accessToken", Preferences::GetText(FbToken)}};
    payload["resolveMethod"] = NameOf(resolveMethod);
    return BaseRequest("/link/commit", std::move(payload));
}

void KeepMine(SocialLinkTypes linkType, Callback<> completed, Callback<> failed) {
    const auto upload = [=] {
        // The hold is lifted for this one copy: it ends only when that has arrived.
        const bool wasHeld = std::exchange(CurrentSession().IsServerCopyHeld, false);
        const auto finish = [completed] {
            HoldServerCopy(false);
            completed();
        };
        SaveEngine::NetworkSaveProgress(&CurrentSession(), finish, failed);
        HoldServerCopy(wasHeld);
    };
    Tell(&CurrentSession(), LinkRequest(linkType, SocialResolveMethod::mine), upload, failed);
}

/// The farm is fetched before the link is made: once linked, this device saves over the owner's copy.
void TakeTheirs(SocialLinkTypes linkType, const std::string& ownerId, Callback<> completed, Callback<> failed) {
    const auto commit = [=](const std::string& save) {
        if (!SaveEngine::IsPlayable(save) || !SaveEngine::TryKeepAside(*PlayedFarm()))
            return failed();
        const auto restart = [=] {
            completed();
            GameController::Instance->LoadAndRestartGame(save);
        };
        Tell(&CurrentSession(), LinkRequest(linkType, SocialResolveMethod::theirs), restart, failed);
    };
    AppStorageGetRequest(&CurrentSession(), ownerId, commit, failed);
}

}  // namespace

void StoreSocialLogin(std::string_view socialId, std::string_view token) {
    Preferences::SetText(FbUserId, socialId);
    Preferences::SetText(FbToken, token);
}

void CheckSocialLink(const Object* owner, SocialLinkTypes linkType,
                     std::function<void(bool linked, const std::string& ownerId)> onCheck, Action failed) {
    const auto readOwner = [](const Json& payload) {
        if (!payload.is_object())
            throw Wire::Malformed("no payload");
        return Wire::Read<std::string>(Wire::Member(payload, "ownerId"));
    };
    const auto tell = [=](const std::string& ownerId) {
        if (ownerId.empty())
            PostRequest(nullptr, LinkRequest(linkType, SocialResolveMethod::mine), {});
        Notify(onCheck, ownerId.empty() || ownerId == UserId(), ownerId);
    };
    Ask<std::string>(owner, BaseRequest("/link/check", StoredLogin(linkType)), readOwner, tell, std::move(failed));
}

void LinkSocial(const Object* owner, SocialLinkTypes linkType, SocialResolveMethod resolveMethod,
                const std::string& ownerId, Action completed, Action failed) {
    if (resolveMethod == SocialResolveMethod::mine)
        KeepMine(linkType, {owner, completed}, {owner, failed});
    else
        TakeTheirs(linkType, ownerId, {owner, completed}, {owner, failed});
}

}  // namespace game::NetworkEngine
