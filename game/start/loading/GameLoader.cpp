#include "game/start/loading/GameLoader.h"

#include "engine/core/Errors.h"
#include "engine/scene/ComponentClass.h"
#include "engine/scene/Scene.h"
#include "engine/time/Clock.h"
#include "game/community/LeaderboardManager.h"
#include "game/configuration/DB.h"
#include "game/core/EventAggregator.h"
#include "game/core/SoundEngine.h"
#include "game/farm/SceneManager.h"
#include "game/guidance/CameraPointer.h"
#include "game/interface/Views.h"
#include "game/network/NetworkEngine.h"
#include "game/people/CharacterManager.h"
#include "game/player/GameController.h"
#include "game/player/save/SaveEngine.h"
#include "game/start/StartWorkers.h"
#include "game/start/loading/PreloaderScreen.h"
#include "game/start/loading/UIPopupLoadingStopped.h"

namespace game {
namespace {

// How full the bar is after each stage.
constexpr float BundlesLoaded = 0.3f, SettingsLoaded = 0.6f, TemplatesMade = 0.9f, AllLoaded = 1;

/// Marks a root of the scene that is needed only while the game loads. No scene has one at present.
class DestoryAfterGameLoad : public Component {
    BOOST_DESCRIBE_CLASS(DestoryAfterGameLoad, (Component), (), (), ())
};
COMPONENT(DestoryAfterGameLoad)

void MoveBar(float from, float to, size_t done, size_t all) {
    PreloaderScreen::Instance->SetProgress(all == 0 ? from : std::lerp(from, to, static_cast<float>(done) / all));
}

}  // namespace

void GameLoader::Load() {
    StartRoutine(this, LoadOrTellWhyNot());
}

Routine GameLoader::LoadOrTellWhyNot() {
    try {
        co_await ProcessLoad();
    } catch (const SaveEngine::LoadError& error) {
        spdlog::warn("The farm cannot be loaded: {}", error.what());
        ShowStop(error.Term, "");
    } catch (const std::exception& error) {
        LogFailure("Loading the game");
        ShowStop("Loading_content_broken", error.what());
    }
}

Routine GameLoader::ProcessLoad() {
    PreloaderScreen& screen = *PreloaderScreen::Instance;
    screen.SetProgress(0);
    NetworkEngine::LoadNetworkSettings();
    co_await CheckServerConnection();
    co_await LoginToServer();

    screen.ShowInfo();
    screen.ShowLoading();
    co_await CheckNewVersion();
    if (_state == LoadState::NeedUpdate)
        co_return;
    co_await LoadAssetBundles();
    if (_state == LoadState::VersionMismatch)
        co_return ShowStop("Loading_version_unknown", "");
    LoadSettings();
    co_await LoadSaveFromServer();

    screen.ShowLoading();
    co_await NextFrame();
    OnBundleLoaded();
    co_await InstantiateSettings(_settings.InstantiateBeforeLoad, SettingsLoaded, TemplatesMade);
    SendLoadingStatusEvent("LoadSettings");
    Scene::Load("MainScene");
    OnMainSceneLoaded();
    co_await InstantiateSettings(_settings.InstantiateAfterLoad, TemplatesMade, TemplatesMade);

    screen.SetProgress(TemplatesMade);
    co_await NextFrame();
    OnGameLoaded();
    LoadSceneManagerObjects();
    co_await LoadLeaderBoard();
    LoadCharacterManagerObjects();

    screen.SetProgress(AllLoaded);
    co_await NextFrame();
    constexpr float MusicFadeIn = 2;
    SoundEngine::PlayMusic("MainTheme", 0, MusicFadeIn);
    CameraPointer::PointCameraOnStart();
    EventAggregator::instance->HandleMainResourcesLoaded();

    screen.Hide();
    SendLoadingStatusEvent("GameLoadCompleted");
    OnPlayerControlReceived();
    HireStartWorkers();
    StartRoutine(this, UploadPreloader());
}

Routine GameLoader::CheckBundles(std::string version) {
    _state = LoadState::AssetBundleCheck;
    AssetBundleLoader::SetBundleListener(this, this);
    AssetBundleLoader::CheckBundles(std::move(version));
    co_await Until([this] { return _state != LoadState::AssetBundleCheck || AssetBundleLoader::IsDataCorrupted(); });
}

Routine GameLoader::LoadAssetBundles() {
    PreloaderScreen& screen = *PreloaderScreen::Instance;
    co_await CheckBundles(std::string(NetworkEngine::AppVersion()));
    if (_state == LoadState::VersionMismatch) {
        SendLoadingStatusEvent("AssetBundleVersionMismatch");
        co_return;
    }

    AssetBundleLoader::DownloadBundles();
    while (_state == LoadState::AssetBundleDownload && !AssetBundleLoader::IsDataCorrupted()) {
        screen.SetProgress(AssetBundleLoader::CurrentBundleDownloadProgress());
        co_await NextFrame();
    }
    if (AssetBundleLoader::IsDataCorrupted())
        co_return screen.ShowInternetNotAvailableMessage();  // the game's own content will do
    AssetBundleLoader::CleanUpDownloadedBundles();
    SendLoadingStatusEvent("CheckBundles");

    const RunningRoutine opening =
        StartRoutine(this, AssetBundleLoader::LoadBundles(AssetBundleLoader::ActiveBundles()));
    while (opening.IsRunning()) {
        screen.SetProgress(BundlesLoaded * AssetBundleLoader::CurrentBundleLoadProgress());
        co_await NextFrame();
    }
    SendLoadingStatusEvent("LoadBundles");
    screen.SetProgress(BundlesLoaded);
}

void GameLoader::LoadSettings() {
    try {
        DB::Load(AssetBundleLoader::GameDataVariant().get());
    } catch (const ContentError&) {
        SendLoadingStatusEvent("VersionMismatch");
        throw;
    }
    _settings = GameRunnerSettings::Read();
    PreloaderScreen::Instance->SetProgress(SettingsLoaded);
}

Routine GameLoader::InstantiateSettings(const std::vector<std::string>& templates, float barFrom, float barTo) {
    for (size_t made = 0; made < templates.size(); ++made) {
        MoveBar(barFrom, barTo, made, templates.size());
        Instantiate(templates[made], Scene::Lasting().Top());
        co_await NextFrame();
    }
}

void GameLoader::LoadSceneManagerObjects() {
    // The objects are all made in the frame in which the scene is loaded.
    if (!SceneManager::instance->HasSceneObjectsLoaded())
        throw ContentError("The farm's objects could not be made");
    EventAggregator::instance->HandleSceneObjectsLoaded();
    OnSceneObjectsLoaded();
    SendLoadingStatusEvent("LoadSceneObjects");
}

Routine GameLoader::LoadLeaderBoard() {
    co_await Patiently([] { return LeaderboardManager::instance->Initialized(); });
}

void GameLoader::LoadCharacterManagerObjects() {
    // Like the objects, the people are all made in the frame in which the scene is loaded.
    MoveBar(TemplatesMade, AllLoaded, 1, 1);
    CharacterManager::instance->LoadTasks();
}

Routine GameLoader::UploadPreloader() {
    co_await Seconds(1);
    const std::vector<Ref<Node>> roots(Scene::Active().Roots().begin(), Scene::Active().Roots().end());
    for (Node* root : roots) {
        if (root && root->Get<DestoryAfterGameLoad>()) {
            root->Destroy();
            co_await NextFrame();
        }
    }
}

void GameLoader::ShowStop(std::string_view term, std::string_view detail) {
    // Whatever has been built of the farm is not fit to be saved.
    GameController::Instance->IsGameLoaded = false;
    CloseReconnectWindow();
    PreloaderScreen::Instance->ShowVersionMismatchMessage();
    PreloaderScreen::Instance->ShowStopped();
    Views::Create<UIPopupLoadingStopped>("Popups/UIPopupLoadingStopped", PreloaderScreen::Instance->PopupsRoot())
        ->Open(term, detail);
}

void GameLoader::SendLoadingStatusEvent(const std::string& status) {
    EventAggregator::instance->HandleLoadingStatusChanged(status);
}

Wait GameLoader::Patiently(std::function<bool()> condition) {
    return Until([condition = std::move(condition), left = Patience]() mutable {
        return condition() || (left -= Clock::DeltaTime()) <= 0;
    });
}

}  // namespace game
