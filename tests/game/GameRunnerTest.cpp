#include "engine/assets/Assets.h"
#include "engine/device/Preferences.h"
#include "engine/scene/Scene.h"
#include "engine/time/WallClock.h"
#include "engine/web/Web.h"
#include "game/core/EventAggregator.h"
#include "game/core/GameVersion.h"
#include "game/interface/popups/UIPopupNewVersion.h"
#include "game/network/Protocol.h"
#include "game/network/publisher/LocalPelkoService.h"
#include "game/player/GameController.h"
#include "game/player/PlayerState.h"
#include "game/player/save/SaveEngine.h"
#include "game/player/save/SaveFormat.h"
#include "game/start/GameRunner.h"
#include "game/start/loading/NewClientVersion.h"
#include "game/start/loading/PreloaderScreen.h"
#include "game/start/loading/UIPopupLoadingStopped.h"
#include "tests/support/Interface.h"
#include "tests/support/Pack.h"
#include "tests/support/RecordedAnalytics.h"
#include "tests/support/Support.h"
#include "tests/support/TestServer.h"

namespace tests {
namespace {

using namespace game;

/// The real game, with its own server.
struct Start : testing::Test {
    Start() { Preferences::SetInt(LocalPelkoService::ConsentKey, 1); }

    void Play(float seconds) {
        for (float played = 0; played < seconds; played += Clock::LongestFrame) {
            Web::WaitUntilIdle(5);
            App.Step(Clock::LongestFrame);
        }
    }
    void Load() {
        do {
            Play(Clock::LongestFrame);
        } while (PreloaderScreen::Instance && !FindAnywhere<UIServerPopupBase>());
    }
    static int SavedLevel() { return SaveEngine::Load("").LevelManagerState.Level; }
    static int& Level() { return GameController::Instance->PlayerState->LevelManagerState.Level; }

    Application App{{.Shown = Application::Output::OffScreen, .Size = {320, 180}}};
};

TEST_F(Start, TellsItsStagesInOrder) {
    GameRunner runner(App);
    std::string heard;
    EventAggregator& hub = *EventAggregator::instance;
    hub.OnLoadingStatusChanged.Add(&runner, [&](const std::string& stage) { heard += stage + " "; });
    hub.OnSceneLoaded.Add(&runner, [&] { heard += "scene "; });
    hub.OnGameLoaded.Add(&runner, [&] { heard += "game "; });
    hub.OnSceneObjectsLoaded.Add(&runner, [&] { heard += "objects "; });
    hub.OnMainResourcesLoaded.Add(&runner, [&] { heard += "resources "; });
    hub.OnPlayerControlReceived.Add(&runner, [&] { heard += "control"; });
    Load();
    EXPECT_EQ(heard,
              "CheckServerConnection CreateNewUserOnServer RegisterUserOnServer EnterToServer CheckNewVersion "
              "CheckBundles LoadBundles LoadSettings scene game objects LoadSceneObjects resources GameLoadCompleted "
              "control");
}

TEST_F(Start, BrokenContentStopsItWithAReasonAndLeavesTheFarmAlone) {
    for (const char* broken : {"scenes/MainScene.xml", "configuration/GameData.gdjs"}) {
        SCOPED_TRACE(broken);
        const GameRunner runner(App);
        if (!SaveEngine::HasDeviceFarm()) {
            Load();
            Level() = 7;
        }
        const CaughtLog log;
        Files::MountText(broken, "neither nodes nor documents");
        Assets::ClearCache();
        GameRunner::Restart();
        Load();
        EXPECT_TRUE(FindAnywhere<UIPopupLoadingStopped>());
        EXPECT_THAT(log.Lines, testing::Contains(testing::HasSubstr("Loading the game failed")));
        EXPECT_FALSE(GameController::Instance->IsGameLoaded);
        EXPECT_TRUE(SaveEngine::HasDeviceFarm());
    }
}

TEST_F(Start, TheFarmIsSavedAtTheMomentsThatMatter) {
    struct Case {
        const char* Moment;
        int Level;
        std::function<void()> Happens;
        bool IsSaved;
    };
    const GameRunner runner(App);
    Load();
    EventAggregator& hub = *EventAggregator::instance;
    const auto levelUp = [&] {
        hub.HandleLevelUp(Level());
        Play(2.5f);
    };
    for (const Case& c : {Case{"an early level", 3, levelUp, false}, Case{"a later level", 4, levelUp, true},
                          Case{"a minute", 5, [&] { hub.OnMinuteTick.Raise(60); }, true},
                          Case{"a purchase", 6, [&] { hub.HandleBillingProcessCompleted("gems", 0); }, true},
                          Case{"a pause", 7, [] { GameController::Instance->Pause(); }, true},
                          Case{"its end", 8, [] { GameController::Instance->Resume(); }, false}}) {
        SCOPED_TRACE(c.Moment);
        Level() = c.Level;
        c.Happens();
        EXPECT_EQ(SavedLevel() == c.Level, c.IsSaved);
    }
    EXPECT_EQ(SaveEngine::Load("").Meta.BuildVersion, GameVersion);
}

TEST_F(Start, AFarmGoesOnWhereTheClockIsPutBackWhileItIsAside) {
    constexpr auto date = std::chrono::sys_days(std::chrono::year(2030) / 6 / 3);
    SimulatedWallClock clock(date);
    const GameRunner runner(App);
    Load();
    GameController::Instance->PlayerState->ShopState.Timer.SetTarget(3600.0f);
    App.OnPause.Raise(true);
    clock.SetDate(date - std::chrono::days(2));
    App.OnPause.Raise(false);
    Play(1);
    Load();
    EXPECT_NEAR(GameController::Instance->PlayerState->ShopState.Timer.Remaining(), 3600, 60);
}

TEST_F(Start, OnlyAReadableFarmTakesThePlaceOfThePlayers) {
    const GameRunner runner(App);
    Load();
    Level() = 9;
    const std::string other = SaveFormat::ToJson(*GameController::Instance->PlayerState);
    Level() = 2;
    GameController::Instance->SaveGame(false);
    for (const auto& [text, level] : {std::pair<std::string, int>{"", 2}, {"<html>", 2}, {other, 9}}) {
        EXPECT_EQ(GameController::Instance->LoadAndRestartGame(text), level == 9);
        EXPECT_EQ(SavedLevel(), level) << "before the restart, which the game may not live to see";
        Load();
        EXPECT_EQ(Level(), level);
    }
}

TEST_F(Start, ACopyThatTheServerForcesReplacesTheFarmOnlyWhereItCanBeHad) {
    TestServer server(
        {{"bundles.json", fmt::format(R"([{{"version": "{}", "list": [], "variants": []}}])", GameVersion)}});
    const GameRunner runner(App);
    Load();
    Level() = 9;
    SaveEngine::NetworkSaveProgress(&server, {}, {});
    TestServer::Settle();
    std::string storage;
    NetworkEngine::PostRequest(&server, NetworkEngine::BaseRequest("/storage/digest", {{"bucketIds", {"level"}}}),
                               [&](const auto& answer) { storage = answer.Payload[0]["storageId"]; });
    TestServer::Settle();

    Level() = 2;
    for (const auto& [forced, level] : {std::pair<std::string, int>{"no such copy", 2}, {storage, 9}}) {
        NetworkEngine::HoldServerCopy(true);
        server.Say("/profile/get", R"({"code": 0, "payload": {"forceLoadStorageId": ")" + forced + "\"}}");
        GameRunner::Restart();
        Load();
        EXPECT_EQ(Level(), level);
    }
}

TEST_F(Start, ABundleIsFetchedOnceAndPlayedWithButItsLossStopsNothing) {
    const std::string bundle =
        Files::ReadFromDisk(Pack({{"RunnerSettings.json", R"({"InstantiateAfterLoad": ["Prefabs/Maypole"]})"},
                                  {"Prefabs/Maypole.xml", R"(<Node name="Maypole"/>)"}}));
    TestServer server({{"bundles.json", fmt::format(R"([{{"version": "{}", "list": ["feast.zip"]}}])", GameVersion)},
                       {"public/feast.zip", bundle}});
    struct Case {
        const char* Start;
        bool IsServed, IsPlayedWith;
    };
    const CaughtLog log;
    const GameRunner runner(App);
    for (const Case& c : {Case{"the download fails", false, false}, Case{"it succeeds", true, true},
                          Case{"the device has it", false, true}}) {
        SCOPED_TRACE(c.Start);
        server.SetTrouble({.Path = "feast.zip", .HangsUp = !c.IsServed});
        Load();
        ASSERT_TRUE(GameController::Instance->PlayerControl);
        EXPECT_EQ(Scene::Lasting().Top()->FindDeep("Maypole") != nullptr, c.IsPlayedWith);
        GameRunner::Restart();
    }
}

TEST_F(Start, ANewerVersionIsInsistedOnOnlyWhereItsBundlesAreListed) {
    const std::string presets = R"([{"id": 1, "attributes": {"type": "client_version",
                                     "data": {"Version": "9.0", "Links": {"android": "https://store.example"}}}}])";
    const auto listing = [](std::string_view other) {
        return fmt::format(R"([{{"version": "{}", "list": [], "variants": []}},
                               {{"version": "{}", "list": [], "variants": []}}])",
                           GameVersion, other);
    };
    for (const auto& [bundles, isInsistedOn] : {std::pair{listing("8.0"), false}, {listing("9.0"), true}}) {
        const TestServer server({{"presets.json", presets}, {"bundles.json", bundles}});
        const GameRunner runner(App);
        Load();
        Play(1);
        ASSERT_EQ(GameController::Instance->PlayerControl, !isInsistedOn);
        if (!isInsistedOn)
            continue;
        const std::vector<std::string>& reported = RecordedAnalytics::Start();
        for (const int count : {1, 2}) {
            Tap(PixelsOf(FindNode("_updateButton")).Center());
            EXPECT_THAT(reported,
                        testing::Contains(fmt::format("AppUpgradeStart NewVersion=9.0 SequenceNumber={}", count)));
            EXPECT_EQ(Preferences::GetInt("forceUpdateCounter"), count);
        }
        EXPECT_EQ(Preferences::GetText("forceUpdateVersion"), "9.0");
    }
}

TEST(NewClientVersion, IsReadFromItsPresetAndComparedNumberByNumber) {
    const auto announce = [](std::string data) {
        return NewClientVersion::Among(
            {{.attributes = {{"data", "?"}}}, {.attributes = {{"type", "client_version"}, {"data", std::move(data)}}}});
    };
    const auto version = [&](std::string number) { return announce(R"({"Links":{},"Version":")" + number + "\"}"); };
    for (const auto& [number, isNewer] :
         {std::pair{"1.2", false}, {"1.2.0", true}, {"1.10", true}, {"1.1.9.9", false}, {"2.0", true}})
        EXPECT_EQ(version(number)->IsNewerThan("1.2"), isNewer) << number;

    for (const char* number : {"", "2", "1.2.3.4.5", "1..2", "1.x", "-1.2"})
        EXPECT_ANY_THROW(version(number)) << number;
    EXPECT_ANY_THROW(announce(R"({"Version":"2.0"})"));
    EXPECT_ANY_THROW(announce("{"));
    EXPECT_FALSE(NewClientVersion::Among({{.attributes = {{"type", "client_version"}}}}));
}

}  // namespace
}  // namespace tests
