#include "game/settings/linking/UiWindowSelectSave.h"

#include "engine/scene/ComponentClass.h"
#include "game/core/texts/GroupDigits.h"
#include "game/core/texts/LocalizationEngine.h"
#include "game/interface/UIManager.h"
#include "game/interface/popups/Questions.h"
#include "game/network/ConnectivityManager.h"
#include "game/network/NetworkEngine.h"
#include "game/player/FarmFigures.h"
#include "game/player/PlayerState.h"
#include "game/player/save/SaveEngine.h"
#include "game/settings/SocialEngine.h"

namespace game {

COMPONENT(SaveProgressCard)
COMPONENT(UiWindowSelectSave)

void SaveProgressCard::Show(const PlayerState* farm, bool isAhead, bool isPlayedElsewhere) {
    _figures->SetActive(farm);
    _none->SetActive(!farm);
    _aheadBadge->SetActive(isAhead);
    _elsewhereBadge->SetActive(isPlayedElsewhere && !isAhead);
    if (!farm)
        return;
    const FarmFigures figures(*farm);
    _level->SetText(LocalizationEngine::GetTerm("SelectSave_level", figures.Level));
    _experience->SetText(GroupDigits(static_cast<int>(std::min<int64_t>(figures.Experience, INT32_MAX))));
    _gems->SetText(GroupDigits(figures.Gems));
    _coins->SetText(GroupDigits(figures.Coins));
}

void UiWindowSelectSave::Initialize() {
    UIWindowBase::Initialize();
    CanBeClosed = false;
    _device->Choose->OnClick.Add(this, [this] { Confirm(SocialResolveMethod::mine, "push_local_save_warning"); });
    _server->Choose->OnClick.Add(this, [this] { Confirm(SocialResolveMethod::theirs, "get_remote_save_warning"); });
}

void UiWindowSelectSave::SetContent(std::string saveOwnerId, std::string_view remoteSave, bool isOthers) {
    _ownerId = std::move(saveOwnerId);
    _remoteSave = remoteSave;
    _isOthers = isOthers;
    _remoteState = nullptr;
    try {
        if (!remoteSave.empty())
            _remoteState = std::make_shared<PlayerState>(SaveEngine::LoadFromNet(remoteSave));
    } catch (const SaveEngine::LoadError& error) {
        spdlog::info("The server's farm cannot be offered: {}", error.what());
    }
    ShowFarms(false);
}

void UiWindowSelectSave::Opened() {
    UIWindowBase::Opened();
    ShowFarms(false);  // the player may have played on while it waited for its turn
}

void UiWindowSelectSave::ShowFarms(bool isWaiting) {
    const PlayerState& here = *PlayedFarm();
    const PlayerState* there = _remoteState.get();
    _device->Show(&here, there && FarmFigures(here).IsAheadOf(FarmFigures(*there)));
    _server->Show(there, there && FarmFigures(*there).IsAheadOf(FarmFigures(here)), there && _isOthers);
    _device->Choose->SetEnabled(!isWaiting);
    _server->Choose->SetEnabled(!isWaiting && there);
    _hourglass->SetActive(isWaiting);
}

void UiWindowSelectSave::Confirm(SocialResolveMethod choice, std::string_view warning) {
    const auto answer = [=, this](bool isConfirmed) {
        if (!isConfirmed)
            return;
        // The window may have stood open for longer than the session lasts.
        ConnectivityManager::instance->CheckConnection(this, NetworkEngine::PingRequest, [=, this] { Link(choice); },
                                                       {}, ConnectionCheckType::OpenDisposable,
                                                       {.BlockGame = true, .ShowRetry = true});
    };
    if (const Ref<UiPopupConfirm> popup = UIManager::instance->ActivatePopup<UiPopupConfirm>())
        popup->SetContent(warning, "warning", "replace", "button_cancel", {this, answer});
}

void UiWindowSelectSave::Link(SocialResolveMethod choice) {
    ShowFarms(true);
    const auto fail = [this] {
        ShowFarms(false);
        SocialEngine::ShowFailure();
    };
    const auto choose = [=, this](const std::string& ownerId, const std::string& save) {
        // What was played elsewhere while the player pondered is not given up unseen.
        if (save != _remoteSave || ownerId != _ownerId)
            return SetContent(ownerId, save, NetworkEngine::IsOthersFarm().value_or(false));
        SocialEngine::ChooseFarm(
            this, choice, _ownerId, _remoteState.get(), [this] { Close(); }, fail);
    };
    SocialEngine::FetchLoginsFarm(this, choose, fail);
}

}  // namespace game
