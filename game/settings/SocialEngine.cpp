#include "game/settings/SocialEngine.h"

#include <algorithm>

#include "engine/device/Preferences.h"
#include "engine/time/Clock.h"
#include "game/core/EventAggregator.h"
#include "game/interface/UIManager.h"
#include "game/interface/popups/Notices.h"
#include "game/network/NetworkEngine.h"
#include "game/player/FarmFigures.h"
#include "game/player/PlayerState.h"
#include "game/player/save/SaveEngine.h"
#include "game/settings/linking/FarmKey.h"
#include "game/settings/linking/UiWindowSelectSave.h"

namespace game::SocialEngine {
namespace {

constexpr SocialLinkTypes SupportedNetwork = SocialLinkTypes::facebook;
constexpr std::string_view ReadPermissions[] = {"public_profile", "email"};

SocialNetwork& Network() {
    static FarmKey network;
    return network;
}

void StartNetwork() {
    static bool isStarted = false;
    Network().ActivateApp();
    if (!std::exchange(isStarted, true))
        Network().LogAppEvent("init_completed");
}

/// There while another device's farm may wait on the server: when this device's had been saved last before that. It
/// goes on being saved until the player has chosen, which may take several starts.
constexpr const char* SavedBefore = "farmSavedBefore";
/// The same for how often it had been started by then, which goes on being counted, too.
constexpr const char* StartsBefore = "farmStartsBefore";

void NoteStarts() {
    if (!Preferences::Has(StartsBefore))
        Preferences::SetInt(StartsBefore, PlayedFarm()->ActivityState.LaunchCounter);
}

void ReleaseServerCopy() {
    Preferences::Remove(SavedBefore);
    Preferences::Remove(StartsBefore);
    NetworkEngine::HoldServerCopy(false);
}

/// Whether another device has played on the server's farm, as far as the devices' clocks can tell. Earlier servers
/// don't say it themselves.
bool SeemsOthersAndLater(const PlayerState& there) {
    return there.Meta.UserId != NetworkEngine::UserId() &&
           there.Meta.TimeStamp > std::atoll(Preferences::GetText(SavedBefore).c_str()) &&
           !FarmFigures(*PlayedFarm()).IsAheadOf(FarmFigures(there));
}

/// Whether the player would miss something if this device's farm took the place of the server's.
bool IsToBeOffered(const std::string& save) {
    const PlayerState there = SaveEngine::LoadFromNet(save);
    const PlayerState& here = *PlayedFarm();
    const bool isAhead = FarmFigures(there).IsAheadOf(FarmFigures(here));
    // Whoever has logged out can't be asked, and his farm must not go without a copy.
    if (!IsLoggedIn(SupportedNetwork))
        return isAhead;
    // Neither a purchase nor an evening at the top level brings experience.
    const auto isMissingHere = [&here](const std::string& receipt) {
        return std::ranges::count(here.BillingState.SettledReceipts, receipt) == 0;
    };
    // It may even be this device's own, whose files were put back to an older state since. A farm counts its starts,
    // and the server hasn't heard of this one yet.
    const bool isOlderHere = there.ActivityState.LaunchCounter >= Preferences::GetInt(StartsBefore);
    const std::optional<bool> isOthers = NetworkEngine::IsOthersFarm();
    return isAhead || isOlderHere || std::ranges::any_of(there.BillingState.SettledReceipts, isMissingHere) ||
           ((isOthers ? *isOthers : SeemsOthersAndLater(there)) && !SaveEngine::IsRestoredFrom(save));
}

/// One look at the login's farm, up to the window that offers it. Meanwhile the server's copy is held.
/// A player who has logged out is offered nothing, and a copy that is further on stays held.
class ProgressCheck : public Object {
public:
    ProgressCheck(bool isOnlyIfAhead, Callback<> onLoggedOut)
        : _isOnlyIfAhead(isOnlyIfAhead), _onLoggedOut(std::move(onLoggedOut)) {}

    void Start() {
        NetworkEngine::HoldServerCopy(true);
        if (!Preferences::Has(SavedBefore))
            Preferences::SetText(SavedBefore, std::to_string(PlayedFarm()->Meta.TimeStamp));
        // A login is no start: the server may have a farm of this very run.
        if (_isOnlyIfAhead)
            NoteStarts();
        if (!IsLoggedIn(SupportedNetwork))
            return Fetch(true, NetworkEngine::UserId());
        NetworkEngine::CheckSocialLink(this, SupportedNetwork, std::bind_front(&ProgressCheck::HandleOwner, this),
                                       Failing());
    }

private:
    void HandleOwner(bool isLinked, const std::string& ownerId) {
        if (ownerId.empty()) {
            // Should the player leave before the answer, the server may have this start's farm all the same.
            Preferences::SetInt(StartsBefore, PlayedFarm()->ActivityState.LaunchCounter + 1);
            return NetworkEngine::LinkSocial(this, SupportedNetwork, SocialResolveMethod::mine, NetworkEngine::UserId(),
                                             ReleaseServerCopy, Failing());
        }
        Fetch(isLinked, ownerId);
    }

    void Fetch(bool isLinked, const std::string& ownerId) {
        NetworkEngine::AppStorageGetRequest(
            this, ownerId, [=, this](const std::string& save) { HandleSave(isLinked, ownerId, save); }, Failing());
    }

    void HandleSave(bool isLinked, const std::string& ownerId, const std::string& save) {
        bool isToBeOffered = false;
        try {
            isToBeOffered = IsToBeOffered(save);
        } catch (const SaveEngine::LoadError& error) {
            // What this game cannot read may be a newer game's farm. Only the player may have that replaced.
            spdlog::info("The login's farm cannot be read: {}", error.what());
            isToBeOffered = true;
        }
        // Without a link the player has still to choose, or this device would only seem to be connected.
        if (_isOnlyIfAhead && !isToBeOffered && isLinked)
            return ReleaseServerCopy();
        if (!IsLoggedIn(SupportedNetwork))
            return NetworkEngine::SettleFarm();
        UIManager::instance->WaitForActivities(this, [=, isOthers = NetworkEngine::IsOthersFarm().value_or(false)] {
            if (const auto window = UIManager::instance->EnqueueWindow<UiWindowSelectSave>(PrevWindow::MainScreen))
                window->SetContent(ownerId, save, isOthers);
        });
    }

    /// The check of a start is repeated silently. A player who has just logged in is told, and can do so again.
    std::function<void()> Failing() {
        return [this] {
            constexpr float SecondsToNextTry = 30;
            if (_isOnlyIfAhead) {
                DelayedCall(this, SecondsToNextTry, [this] { Start(); });
            } else {
                LogOut(SupportedNetwork);
                _onLoggedOut();
                ShowFailure();
            }
        };
    }

    bool _isOnlyIfAhead;
    Callback<> _onLoggedOut;
};

/// Owns the subscriptions of one run of the game.
Own<Object> socialRun;
Own<ProgressCheck> progressCheck;

bool MustLookBeforeSaving() {
    return IsLoggedIn(SupportedNetwork) || NetworkEngine::MayShareServerCopy();
}

void StartCheck(bool isOnlyIfAhead, Callback<> onLoggedOut) {
    // At a start, too: the game may have died right after the login, and the farm would go to an earlier one.
    if (const std::optional<SocialNetwork::AccessToken> token = Network().CurrentAccessToken())
        NetworkEngine::StoreSocialLogin(token->UserId, token->Text);
    progressCheck = Make<ProgressCheck>(isOnlyIfAhead, std::move(onLoggedOut));
    progressCheck->Start();
}

}  // namespace

void Initialize(SocialLinkTypes socialType) {
    if (socialType != SupportedNetwork)
        return;
    progressCheck.Reset();
    socialRun = Make<Object>();
    NetworkEngine::LoggedIn().Add(socialRun.Get(), StartNetwork);
    // The copy is held from the first moment on: a player who leaves while the game loads must not save over a farm
    // that is further on.
    NetworkEngine::LoggedIn().AddOnce(socialRun.Get(), [] { NetworkEngine::HoldServerCopy(MustLookBeforeSaving()); });
    NetworkEngine::OthersFarmFound().Add(socialRun.Get(), [] { CheckServerProgress(true); });
    // From now on the farm may be saved, and a start that ends before the player has control counts, too.
    EventAggregator::instance->OnGameLoaded.AddOnce(socialRun.Get(), [] {
        if (MustLookBeforeSaving())
            NoteStarts();
    });
    EventAggregator::instance->OnPlayerControlReceived.AddOnce(socialRun.Get(), [] {
        if (MustLookBeforeSaving())
            CheckServerProgress(true);
        else
            ReleaseServerCopy();
    });
}

void ActivateApp() {
    Network().ActivateApp();
}

void Login(const Object* owner, SocialLinkTypes socialType, std::function<void()> authCallback) {
    if (socialType != SupportedNetwork || IsLoggedIn(socialType))
        return;
    const auto loggedIn = [tell = Callback<>(owner, std::move(authCallback))] {
        StartCheck(false, tell);
        tell();
    };
    Network().LogIn(ReadPermissions, {UIManager::instance, loggedIn});
}

void LogOut(SocialLinkTypes socialType) {
    if (!IsLoggedIn(socialType))
        return;
    Network().LogOut();
    progressCheck.Reset();
    // A shared copy that is held stays so until the next start has looked at it.
    if (NetworkEngine::MayShareServerCopy())
        NetworkEngine::SettleFarm();
    else
        ReleaseServerCopy();
}

bool IsLoggedIn(SocialLinkTypes socialType) {
    return socialType == SupportedNetwork && Network().CurrentAccessToken();
}

void CheckServerProgress(bool checkPlayerLevel) {
    StartCheck(checkPlayerLevel, {});
}

void FetchLoginsFarm(const Object* owner,
                     std::function<void(const std::string& ownerId, const std::string& save)> found,
                     std::function<void()> failed) {
    const auto fetch = [=](bool /*isLinked*/, const std::string& ownerId) {
        NetworkEngine::AppStorageGetRequest(
            owner, ownerId, [=](const std::string& save) { found(ownerId, save); }, failed);
    };
    NetworkEngine::CheckSocialLink(owner, SupportedNetwork, fetch, failed);
}

void ChooseFarm(const Object* owner, SocialResolveMethod choice, const std::string& ownerId, const PlayerState* theirs,
                std::function<void()> completed, std::function<void()> failed) {
    // `LinkSocial` does the same for the device's farm.
    if (choice == SocialResolveMethod::mine && theirs)
        SaveEngine::TryKeepAside(*theirs);
    const auto settle = [completed = std::move(completed)] {
        // Whichever was chosen, the next start must not ask again: where one device's clock is ahead of the other's,
        // the farm there would always seem to be the later one.
        Preferences::SetText(SavedBefore, std::to_string(INT64_MAX));
        Preferences::Remove(StartsBefore);
        completed();
    };
    NetworkEngine::LinkSocial(owner, SupportedNetwork, choice, ownerId, settle, std::move(failed));
}

void ShowFailure() {
    UIManager::instance->ActivatePopup<UiPopupText>("UIPopupLinkFailed", nullptr);
}

}  // namespace game::SocialEngine
