/*
 * Checks popups from the player's side: a popup is activated, given its content, left to settle
 * and then tapped by the names of its buttons. What counts afterwards is which callbacks ran and
 * whether the manager still has a popup on top. Callbacks travel as an owner paired with a
 * function, which lets a test end the owner first. Two cases build their nodes on a canvas without
 * going through the manager.
 */
#include "engine/device/Device.h"
#include "game/interface/popups/Notices.h"
#include "game/interface/popups/Questions.h"
#include "game/interface/popups/UIPopupConnection.h"
#include "game/interface/popups/UIPopupNewVersion.h"
#include "game/interface/popups/UiUserId.h"
#include "tests/support/InterfaceFarm.h"

namespace tests {
namespace {

using testing::AllOf;
using testing::Contains;
using testing::HasSubstr;

TEST(Popups, AQuestionGivesOneAnswerOrNone) {
    // An empty name means a tap at {20, 20} instead of on a button, which must close the popup
    // without calling back.
    for (const auto& [button, answer] : {std::pair("_confirmButton", "yes"), {"_cancelButton", "no"}, {"", ""}}) {
        InterfaceFarm farm;
        std::string answers;
        const Ref popup = farm.Manager.ActivatePopup<UiPopupConfirm>();
        popup->SetContent("Popup_confirm_text", "Popup_confirm_title", "Popup_yes", "Popup_no",
                          {&farm, [&](bool isConfirmed) { answers += isConfirmed ? "yes" : "no"; }});
        farm.Settle();
        // The second tap comes after the popup has been answered; if it still counted, the answers
        // would read "yesyes".
        for (int tap = 0; tap < 2; ++tap)
            *button ? farm.TapOn(popup, button) : Tap({20, 20});
        EXPECT_EQ(answers, answer);
        EXPECT_FALSE(farm.Manager.IsTop());
    }
}

TEST(Popups, AnAnswerDoesNotReachAnAskerWhoIsGone) {
    InterfaceFarm farm;
    Own<Object> asker = Make<Object>();
    const Ref popup = farm.Manager.ActivatePopup<UiPopupConfirm>();
    popup->SetContent("Popup_confirm_text", "Popup_confirm_title", "Popup_yes", "Popup_no",
                      {asker.Get(), [](bool) { ADD_FAILURE(); }});
    farm.Settle();
    // The owner goes after the popup has settled but before the tap, so the callback must be
    // dropped while the popup still closes.
    asker.Reset();
    farm.TapOn(popup, "_confirmButton");
    EXPECT_FALSE(farm.Manager.IsTop());
}

TEST(Popups, AnAnswerMayAskTheNextQuestion) {
    InterfaceFarm farm;
    int questions = 0;
    // Opens a popup for the first two calls. The direct call makes question 1, its answer makes
    // question 2, and that answer raises the count to 3 and opens nothing.
    std::function<void(bool)> ask = [&](bool) {
        if (++questions <= 2)
            farm.Manager.ActivatePopup<UiPopupConfirm>()->SetContent("Popup_confirm_text", "Popup_confirm_title",
                                                                     "Popup_yes", "Popup_no", {&farm, ask});
    };
    ask(true);
    for (const bool staysOpen : {true, false}) {
        farm.Settle();
        // The top popup is fetched anew on each pass because the answer has replaced the one
        // tapped before.
        farm.TapOn(farm.Manager.TopPopup(), "_confirmButton");
        ASSERT_EQ(farm.Manager.IsTop(), staysOpen);
    }
}

TEST(Popups, TheConnectionPopupStaysClosableAndWorksUnderAnyLock) {
    InterfaceFarm farm;
    farm.Manager.SetBlockEverything(&farm, true);
    farm.Manager.SetConnectionBlocker(true);
    const Ref popup = farm.Manager.ActivatePopup<UIPopupConnection>();
    // The order matters: once the popup has been made closable, a later false must not take the
    // button away again.
    for (const auto& [canBeClosed, hasButton] : {std::pair(false, false), {true, true}, {false, true}}) {
        popup->SetContent(canBeClosed);
        EXPECT_EQ(popup->GetNode()->FindDeep("_closeButton")->IsActive(), hasButton);
    }
    farm.Settle();
    farm.TapOn(popup, "_closeButton");
    EXPECT_FALSE(farm.Manager.IsTop());
}

TEST(Popups, TheConnectionPopupWorksBeforeThereAreManagers) {
    // No InterfaceFarm exists here, so the popup has to show, retry and close without a manager;
    // the farm's static helpers merely run frames and tap.
    const Ref popup = Instantiate<UIPopupConnection>("UI/Popups/UIPopupConnection", BuildOnCanvas(""));
    int tries = 0;
    popup->SetVisibility(true);
    // Failing twice before the tap must replace the waiting retry, not add to it, hence one try
    // and not two.
    for (int failure = 0; failure < 2; ++failure)
        popup->CustomReconnection(
            popup, [&] { ++tries; }, true);
    InterfaceFarm::Settle();
    InterfaceFarm::TapOn(popup, "_reconnect");
    EXPECT_EQ(tries, 1);
    InterfaceFarm::TapOn(popup, "_closeButton");
    InterfaceFarm::Settle();
    EXPECT_FALSE(popup->IsVisible());
}

TEST(Popups, ANewVersionIsOpenedOnlyOnTheWeb) {
    for (const auto& [link, opens] :
         {std::pair("https://example.org/get", true), {"file:///etc/passwd", false}, {"", false}}) {
        InterfaceFarm farm;
        CaughtLog log;
        int links = 0, calls = 0;
        Device::OnLinkOpened().Add(&farm, [&] { ++links; });
        const Ref popup = farm.Manager.ActivatePopup<UIPopupNewVersion>();
        popup->SetContent(link, false, nullptr, nullptr, nullptr, {&farm, [&] { ++calls; }});
        farm.Settle();
        farm.TapOn(popup, "_updateButton");
        // The flag is compared with a count: true demands exactly one opened link and one
        // callback, false demands neither.
        EXPECT_EQ(links, opens) << link;
        EXPECT_EQ(calls, opens) << link;
    }
}

TEST(Popups, PlayersSeeNeitherAnUnknownIdNorTheDevelopersButton) {
    InterfaceFarm farm;
    Node* canvas = BuildOnCanvas(R"(<UiUserId><Text name="_textUserId"/></UiUserId><DevkeysButton name="Keys"/>)");
    // Even when told to show, the label stays off while there is no id to put after its prefix.
    canvas->GetBelow<UiUserId>()->Show(true);
    Text& label = *canvas->GetBelow<Text>(Search::All);
    EXPECT_EQ(label.GetText(), "Player ID: ");
    EXPECT_FALSE(label.IsOn());
    EXPECT_FALSE(canvas->Find("Keys")->IsActive());
}

TEST(Popups, OneWithAMissingSlotIsLoggedAndCanBeClosed) {
    InterfaceFarm farm;
    // The popup has a frame but no _okButton. The log must name both file and slot, and the
    // frame's own close button must still work.
    Files::MountText("UI/Popups/Broken.xml",
                     R"(<UiPopupText anchors="stretch"><Use template="UI/Frames/Popup"/></UiPopupText>)");
    CaughtLog log;
    const Ref popup = farm.Manager.ActivatePopup<UiPopupText>("Broken", nullptr);
    EXPECT_THAT(log.Lines, Contains(AllOf(HasSubstr("Broken.xml"), HasSubstr("_okButton"))));
    farm.Settle();
    farm.TapOn(popup, "_closeButton");
    EXPECT_FALSE(farm.Manager.IsTop());
}

}  // namespace
}  // namespace tests
