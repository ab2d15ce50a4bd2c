#pragma once

#include <functional>
#include <optional>
#include <string>
#include <string_view>
#include <vector>

#include "engine/core/Callback.h"
#include "engine/time/Routine.h"
#include "game/network/BundleDownloads.h"
#include "game/start/GameRunnerSettings.h"

namespace game {

struct NewClientVersion;
class UIPopupConnection;

/// Everything between the player's consent and their first move, as one chain of steps behind the loading screen.
/// No step waits for ever: it goes on without the server, or asks the player to try again, or stops and says why.
class GameLoader : public Object, private IAssetBundleLoaderListener {
public:
    /// The seconds that a step waits for an answer which it can do without.
    static constexpr float Patience = 10;

    // Called in this order, once each. These are no events, since what a listener throws must stop the loading.
    Callback<> OnBundleLoaded;
    Callback<> OnMainSceneLoaded;
    Callback<> OnGameLoaded;
    Callback<> OnSceneObjectsLoaded;
    Callback<> OnPlayerControlReceived;

    void Load();

private:
    enum class LoadState { Init, AssetBundleCheck, AssetBundleDownload, BundleLoading, NeedUpdate, VersionMismatch };

    // The chain, and its steps with the content and the farm
    Routine LoadOrTellWhyNot();
    Routine ProcessLoad();
    Routine CheckBundles(std::string version);
    Routine LoadAssetBundles();
    void LoadSettings();
    Routine InstantiateSettings(const std::vector<std::string>& templates, float barFrom, float barTo);
    void LoadSceneManagerObjects();
    Routine LoadLeaderBoard();
    void LoadCharacterManagerObjects();
    Routine UploadPreloader();
    void ShowStop(std::string_view term, std::string_view detail);

    // Its steps with the server
    Routine CheckServerConnection();
    Routine LoginToServer();
    Routine WaitForAccount(bool (*isThere)());
    Routine CheckNewVersion();
    Routine LoadSaveFromServer();
    Routine FetchOwnCopy(std::string& copy);
    /// Ends when the player asks to try again, or when there is no more need to.
    Routine ShowReconnectWindow(bool (*isSolved)() = nullptr);
    void CloseReconnectWindow();
    void ShowNewVersion(const NewClientVersion& announced);

    static void SendLoadingStatusEvent(const std::string& status);
    /// Ends when the condition holds, or the patience is at its end.
    static Wait Patiently(std::function<bool()> condition);

    void AssetBundleCheckCompleted() override { _state = LoadState::AssetBundleDownload; }
    void AssetBundleDownloadCompleted() override { _state = LoadState::BundleLoading; }
    void AssetBundleVersionMismatch() override { _state = LoadState::VersionMismatch; }

    LoadState _state = LoadState::Init;
    GameRunnerSettings _settings;
    Ref<UIPopupConnection> _connectionWindow;
    /// The server has handed out the account in this run, so it cannot have a farm for it.
    bool _isNewUser = false;
};

}  // namespace game
