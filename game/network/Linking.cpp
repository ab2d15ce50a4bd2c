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
// The user and the login between whom the server has last confirmed a link.
constexpr const char* LinkedUser = "linkedUser";
constexpr const char* LinkedLogin = "linkedLogin";
// There from the moment when the player takes the login's farm until that is on the disk.
constexpr const char* OpenChoice = "openFarmChoice";

Json StoredLogin(SocialLinkTypes linkType) {
    return {{"linkType", NameOf(linkType)}, {"socialId", Preferences::GetText(FbUserId)}};
}

BaseRequest LinkRequest(SocialLinkTypes linkType, SocialResolveMethod resolveMethod) {
    Json payload = StoredLogin(linkType);
    payload["params"] = {{"accessToken", Preferences::GetText(FbToken)}};
    payload["resolveMethod"] = NameOf(resolveMethod);
    return BaseRequest("/link/commit", std::move(payload));
}

bool IsLinkedWithStoredLogin() {
    return MayShareServerCopy() && Preferences::GetText(LinkedLogin) == Preferences::GetText(FbUserId);
}

void Commit(SocialLinkTypes linkType, SocialResolveMethod resolveMethod, Action completed, Action failed) {
    const auto note = [completed, user = UserId(), login = Preferences::GetText(FbUserId)] {
        completed();
        // A linked device saves over the login's farm without a question. If the chosen one is not on the disk, the
        // next start would do that with the farm that was given up.
        if (!SaveEngine::TryFlush())
            return;
        Preferences::SetText(LinkedUser, user);
        Preferences::SetText(LinkedLogin, login);
        Preferences::Remove(OpenChoice);
    };
    Tell(&CurrentSession(), LinkRequest(linkType, resolveMethod), note, std::move(failed));
}

void KeepMine(SocialLinkTypes linkType, Callback<> completed, Callback<> failed) {
    const auto upload = [=] {
        // The next start would take a farm for a later one that the server has and the disk hasn't.
        GameController::Instance->SaveGame(false);
        // The hold is lifted for this one copy: it ends only when that has arrived.
        const bool wasHeld = std::exchange(CurrentSession().IsServerCopyHeld, false);
        const auto finish = [completed] {
            HoldServerCopy(false);
            completed();
        };
        SaveEngine::NetworkSaveProgress(&CurrentSession(), finish, failed);
        HoldServerCopy(wasHeld);
    };
    Commit(linkType, SocialResolveMethod::mine, upload, failed);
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
        Preferences::SetInt(OpenChoice, true);
        Commit(linkType, SocialResolveMethod::theirs, restart, failed);
    };
    const auto fetch = [=] { AppStorageGetRequest(&CurrentSession(), ownerId, commit, failed); };
    // A check opens the owner's farm for one session only, and the player may have pondered for longer.
    Tell(&CurrentSession(), BaseRequest("/link/check", StoredLogin(linkType)), fetch, failed);
}

}  // namespace

void StoreSocialLogin(std::string_view socialId, std::string_view token) {
    Preferences::SetText(FbUserId, socialId);
    Preferences::SetText(FbToken, token);
}

bool MayShareServerCopy() {
    return IsAuthenticated() && Preferences::GetText(LinkedUser) == UserId();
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
        const bool isOwn = ownerId == UserId() || IsLinkedWithStoredLogin();
        Notify(onCheck, ownerId.empty() || (isOwn && !Preferences::Has(OpenChoice)), ownerId);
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
