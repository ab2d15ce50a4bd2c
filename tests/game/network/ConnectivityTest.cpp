#include "game/interface/popups/Questions.h"
#include "game/interface/popups/UIPopupConnection.h"
#include "game/network/ConnectivityManager.h"
#include "game/network/NetworkEngine.h"
#include "tests/support/InterfaceFarm.h"
#include "tests/support/TestServer.h"

namespace tests {
namespace {

struct Connectivity : testing::Test {
    Connectivity() { Server.LogIn(); }

    void Check(const Object& owner, std::string name, bool isRequired = false,
               ConnectivityManager::CheckMethod method = NetworkEngine::PingRequest) {
        ConnectivityManager::instance->CheckConnection(
            &owner, method, [=, this] { Told += name + " ok;"; }, [=, this] { Told += name + " failed;"; },
            isRequired ? ConnectionCheckType::Ping : ConnectionCheckType::OpenDisposable,
            {.Required = isRequired, .BlockGame = true, .ShowRetry = true});
        Settle();
    }
    void Press(std::string_view button) {
        ASSERT_TRUE(Popup());
        Farm.TapOn(Popup(), button);
        Settle();
    }
    void Settle() {
        Server.Settle();
        Farm.Settle();
    }
    UIPopupConnection* Popup() { return Farm.Manager.GetTop<UIPopupConnection>(); }
    bool IsBlocked() { return Farm.Manager.GlobalIgnoreMissclicks; }
    bool CanGiveUp() { return Popup()->GetNode()->FindDeep("_closeButton")->IsActive(); }

    InterfaceFarm Farm;
    TestServer Server;
    Object Bank, Store;
    std::string Told;
};

TEST_F(Connectivity, ChecksWaitTogetherForOneRetry) {
    Server.Say("/ping", R"({"code":1})");
    Server.TakePaths();
    Check(Bank, "bank");
    Check(Bank, "bank");
    Check(Store, "store");
    EXPECT_EQ(Server.TakePaths(), "/ping");
    Press("_reconnect");
    EXPECT_TRUE(IsBlocked() && Popup() && Told.empty());

    Server.SetTrouble({});
    Press("_reconnect");
    EXPECT_EQ(Told, "bank ok;store ok;");
    EXPECT_FALSE(IsBlocked() || Popup());
}

TEST_F(Connectivity, OnlyWhatIsNotRequiredCanBeGivenUp) {
    Server.SetTrouble({.HangsUp = true});
    Check(Bank, "bank");
    Press("_closeButton");
    EXPECT_EQ(std::exchange(Told, ""), "bank failed;");
    EXPECT_FALSE(IsBlocked() || Popup());

    Check(Bank, "bank");
    Check(Store, "resume", true);
    Press("_closeButton");
    EXPECT_EQ(std::exchange(Told, ""), "bank failed;");
    ASSERT_TRUE(IsBlocked() && Popup());
    EXPECT_FALSE(CanGiveUp());

    Server.SetTrouble({});
    Press("_reconnect");
    EXPECT_EQ(Told, "resume ok;");
}

TEST_F(Connectivity, ACheckThatFollowsAnotherNeedsNoSecondTap) {
    Server.SetTrouble({.Status = 503});
    const auto askForTime = [this] {
        ConnectivityManager::instance->CheckConnection(&Bank, NetworkEngine::ServerTimeRequest,
                                                       [this] { Told = "time"; }, {}, ConnectionCheckType::TimeSync,
                                                       {.BlockGame = true});
    };
    ConnectivityManager::instance->CheckConnection(&Bank, NetworkEngine::PingRequest, askForTime, {},
                                                   ConnectionCheckType::Ping, {.BlockGame = true, .ShowRetry = true});
    Settle();
    Server.SetTrouble({});
    Press("_reconnect");
    EXPECT_EQ(Told, "time");
    EXPECT_FALSE(IsBlocked() || Popup());
}

TEST_F(Connectivity, ThePlayerIsAskedAfterThreeLostPings) {
    NetworkEngine::StartPingingServer();
    Server.SetTrouble({.Status = 503});
    Server.Wait(65);
    Server.SetTrouble({});
    Server.Wait(30);
    Server.SetTrouble({.Status = 503});
    Server.Wait(90);
    EXPECT_FALSE(Popup());
    Server.Wait(30);
    ASSERT_TRUE(Popup());
    EXPECT_FALSE(CanGiveUp() || IsBlocked());

    Farm.Manager.DeactivateAllTop(true);  // as a conversation does when it begins
    const Ref question = Farm.Manager.ActivatePopup<UiPopupConfirm>();
    Server.SetTrouble({});
    Press("_reconnect");
    EXPECT_FALSE(Popup());
    EXPECT_TRUE(question->IsShowing()) << "a tap on the server's popup is none beside it";
}

}  // namespace
}  // namespace tests
