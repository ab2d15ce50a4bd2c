#include "engine/core/Random.h"
#include "engine/device/Preferences.h"
#include "game/core/EventAggregator.h"
#include "game/network/NetworkEngine.h"
#include "game/player/GameController.h"
#include "game/player/save/SaveEngine.h"
#include "game/player/save/SaveFormat.h"
#include "game/settings/SocialEngine.h"
#include "game/settings/linking/FarmKey.h"
#include "game/settings/linking/UIPopupFarmKey.h"
#include "game/settings/linking/UiWindowSelectSave.h"
#include "server/Database.h"
#include "tests/support/InterfaceFarm.h"
#include "tests/support/TestServer.h"

namespace tests {
namespace {

TEST(FarmKey, ForgivesTheSpellingButNoSlipAndNoInvention) {
    const std::string key = "7KQ2-M9XA-44TR-C0P1-7E90";
    const std::pair<std::string, bool> cases[] = {
        {key, true},        {" 7kq2 m9xa44tr-copl 7e90", true}, {"8" + key.substr(1), false},
        {key + "0", false}, {key.substr(0, 19), false},         {"AAAA-AAAA-AAAA-AAAA-AAAA", false},
        {"", false},
    };
    for (const auto& [typed, isKey] : cases)
        EXPECT_EQ(FarmKey::Read(typed), isKey ? std::optional(key) : std::nullopt) << typed;

    const std::string fresh = FarmKey::Generate();
    EXPECT_EQ(FarmKey::Read(fresh), fresh);
    Random::Shared().Seed(1);
    EXPECT_NE(FarmKey::Generate(), fresh);
}

/// A farm at level 5 with 50 experience, whose player has just connected it with a new key.
struct Linking : testing::Test {
    Linking() {
        Farm.State.LevelManagerState = {.Experience = 50, .Level = 5};
        Farm.State.ActivityState.LaunchCounter = 6;
        Server.LogIn();
        Server.TakePaths();
        SocialEngine::Login(&Farm, SocialLinkTypes::facebook, {});
        Farm.Settle();
        Farm.TapOn(Farm.Manager.GetTop<UIPopupFarmKey>(), "_connectButton");
        Settle();
    }
    ~Linking() override { SocialEngine::LogOut(SocialLinkTypes::facebook); }

    void Settle() {
        Server.Settle();
        Farm.Settle();
    }
    /// Changes the stored farm as another device would.
    void StoreOnServer(int level, int experience, bool hasBought = false, int64_t time = 0, int launches = 0) {
        PlayerState other = PlayerState::LoadDefault();
        other.LevelManagerState = {.Experience = experience, .Level = level};
        other.Meta.TimeStamp = time;
        other.ActivityState.LaunchCounter = launches;
        if (hasBought)
            other.BillingState.SettledReceipts = {"a receipt"};
        NetworkEngine::HoldServerCopy(false);
        NetworkEngine::AppStoragePutRequest(SaveFormat::ToJson(other), "", "", "", "");
        Server.Settle();
    }
    bool MaySaveOnServer() {
        bool isSaved = false;
        SaveEngine::NetworkSaveProgress(&Farm, [&] { isSaved = true; }, {});
        Server.Settle();
        return isSaved;
    }

    InterfaceFarm Farm;
    TestServer Server;
};

TEST_F(Linking, ANewKeyTakesTheFarmAlongWithoutAQuestion) {
    EXPECT_EQ(Server.TakePaths(), "/link/check /link/commit /link/commit /storage/put /report/state");
    EXPECT_EQ(Server.Sent("/report/state")["payload"]["level"], 5);
    EXPECT_FALSE(Farm.Manager.GetTop());
    EXPECT_TRUE(MaySaveOnServer());

    NetworkEngine::AppLogRequest("with the farm", true);
    Server.Settle();
    for (const char* path : {"/storage/put", "/log"}) {
        EXPECT_THAT(Server.Sent(path).dump(), testing::HasSubstr("LevelManagerState"));
        for (const char* secret : {"apppass", "farmkey", "fbuserid", "fbtoken"})
            EXPECT_THAT(Server.Sent(path).dump(), testing::Not(testing::HasSubstr(Preferences::GetText(secret))));
    }

    FarmKey::Use(FarmKey::Generate());  // and the game dies before it hears of another key
    SocialEngine::CheckServerProgress(true);
    Settle();
    EXPECT_EQ(Server.Sent("/link/check")["payload"]["socialId"], FarmKey().CurrentAccessToken()->UserId);
}

TEST_F(Linking, AStartOffersOnlyAFarmThatIsFurtherOnAndLeavesItUntouched) {
    struct Case {
        int Level, Experience;
        bool HasBought, IsOffered;
        int Launches = 0;
    };
    for (const Case& c : {
             Case{5, 49, false, false},
             Case{5, 50, false, false},
             Case{4, 999, false, false, 7},
             // The device's files were put back to an older state. However often it starts, the question stays.
             Case{5, 50, false, true, 9},
             Case{5, 50, false, true, 9},
             Case{5, 51, false, true},
             Case{6, 0, false, true},
             Case{4, 999, true, true},
         }) {
        SCOPED_TRACE(testing::Message() << "level " << c.Level << ", " << c.Experience);
        StoreOnServer(c.Level, c.Experience, c.HasBought, 0, c.Launches);
        SocialEngine::CheckServerProgress(true);
        Settle();
        EXPECT_EQ(Farm.Manager.IsTop<UiWindowSelectSave>(), c.IsOffered);
        EXPECT_EQ(MaySaveOnServer(), !c.IsOffered);
        Farm.Manager.DeactivateTop(true);
        Farm.Settle();
        ++Farm.State.ActivityState.LaunchCounter;
    }
}

TEST_F(Linking, AStartThatEndsWhileTheGameOpensCountsToo) {
    StoreOnServer(5, 50, false, 0, 7);  // the visit after the one to which the device's files were put back
    SocialEngine::Initialize(SocialLinkTypes::facebook);
    Farm.State.ActivityState.LaunchCounter = 7;
    EventAggregator::instance->HandleGameLoad();
    Farm.State.ActivityState.LaunchCounter = 8;
    SocialEngine::CheckServerProgress(true);
    Settle();
    EXPECT_TRUE(Farm.Manager.IsTop<UiWindowSelectSave>());
}

TEST_F(Linking, TheFarmThatAServerGetsWithAnUnknownKeyIsNotOfferedByTheNextStart) {
    for (const bool isAnswerLost : {false, true}) {
        SCOPED_TRACE(isAnswerLost);
        FarmKey::Use(FarmKey::Generate());
        if (isAnswerLost)
            Server.SetTrouble({.Path = "/storage/put", .Lie = [](const std::string&) { return ""; }});
        SocialEngine::CheckServerProgress(true);
        Settle();
        Server.SetTrouble({});
        ++Farm.State.ActivityState.LaunchCounter;
        SocialEngine::CheckServerProgress(true);
        Settle();
        EXPECT_FALSE(Farm.Manager.GetTop());
        EXPECT_TRUE(MaySaveOnServer());
    }
}

TEST_F(Linking, AStartOffersWhatWasPlayedElsewhereAndTrustsClocksOnlyWhereTheServerIsSilent) {
    struct Case {
        bool IsSilent, IsOthers;
        int64_t Time;
        bool IsOffered;
    };
    for (const Case& c : {Case{false, true, 0, true}, Case{false, false, INT64_MAX, false}, Case{true, true, 0, false},
                          Case{true, true, INT64_MAX, true}}) {
        SCOPED_TRACE(testing::Message() << c.IsSilent << c.IsOthers << c.Time);
        StoreOnServer(5, 50, false, c.Time);
        if (c.IsOthers)
            server::Database::Open(Server.Folder / "server.db").Run("UPDATE farm_readers SET user = 'another'");
        if (c.IsSilent)
            Server.SetTrouble({.Path = "/storage/get", .Lie = [](std::string truth) {
                                   return truth.replace(truth.find("isOthers"), 8, "whatever");
                               }});
        SocialEngine::CheckServerProgress(true);
        Settle();
        Server.SetTrouble({});
        EXPECT_EQ(Farm.Manager.IsTop<UiWindowSelectSave>(), c.IsOffered);
        Farm.Manager.DeactivateTop(true);
        Farm.Settle();
    }
}

TEST_F(Linking, AStartsCheckIsRepeatedUntilTheServerAnswers) {
    StoreOnServer(6, 0);
    Server.SetTrouble({.Path = "/storage/get", .Status = 503});
    SocialEngine::CheckServerProgress(true);
    Settle();
    EXPECT_FALSE(Farm.Manager.GetTop() || MaySaveOnServer());
    Server.SetTrouble({});
    Server.Wait(32);
    Farm.Settle();
    EXPECT_TRUE(Farm.Manager.IsTop<UiWindowSelectSave>());
}

TEST_F(Linking, AChoiceThatFailsChangesNeitherFarm) {
    using enum SocialResolveMethod;
    const auto copySaying = [](std::string save) {
        return fmt::format(R"({{"code":0,"payload":{{"buckets":[{{"id":"save","data":"{}"}}]}}}})", save);
    };
    const std::pair<SocialResolveMethod, server::Trouble> cases[] = {
        {theirs, {.Path = "/storage/get", .HangsUp = true}},
        {theirs, {.Path = "/storage/get", .Answer = R"({"code":70})"}},
        {theirs, {.Path = "/storage/get", .Answer = copySaying("no farm")}},
        {theirs, {.Path = "/link/commit", .Answer = R"({"code":90})"}},
        {mine, {.Path = "/link/commit", .Answer = R"({"code":90})"}},
        {mine, {.Path = "/storage/put", .Answer = R"({"code":500})"}},
    };
    StoreOnServer(6, 0);
    NetworkEngine::HoldServerCopy(true);
    for (const auto& [choice, trouble] : cases) {
        SCOPED_TRACE(trouble.Path + trouble.Answer.value_or(""));
        Server.SetTrouble(trouble);
        std::string told;
        NetworkEngine::LinkSocial(
            &Farm, SocialLinkTypes::facebook, choice, NetworkEngine::UserId(), [&] { told += "done"; },
            [&] { told += "failed"; });
        Server.Settle();
        Server.SetTrouble({});
        EXPECT_EQ(told, "failed");
        EXPECT_FALSE(GameController::Instance->TakeRestartRequest() || MaySaveOnServer());
        EXPECT_EQ(GameController::Instance->PlayerState->LevelManagerState.Level, 5);
    }
}

TEST_F(Linking, AFarmThatWasChosenIsNotOverwrittenWhereTheGameDiesBeforeItIsOnTheDisk) {
    StoreOnServer(4, 0);
    NetworkEngine::HoldServerCopy(true);
    Server.SetTrouble({.Path = "/link/commit", .Lie = [](const std::string&) { return ""; }});
    NetworkEngine::LinkSocial(&Farm, SocialLinkTypes::facebook, SocialResolveMethod::theirs, NetworkEngine::UserId(),
                              {}, {});
    Server.Settle();
    Server.SetTrouble({});

    SocialEngine::CheckServerProgress(true);
    Settle();
    EXPECT_TRUE(Farm.Manager.IsTop<UiWindowSelectSave>());
    EXPECT_FALSE(MaySaveOnServer());
}

}  // namespace
}  // namespace tests
