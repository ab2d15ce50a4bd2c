#include <algorithm>
#include <map>

#include "engine/core/Random.h"
#include "engine/draw/Screen.h"
#include "engine/draw/visuals/Veils.h"
#include "engine/input/Pick.h"
#include "engine/scene/ComponentClass.h"
#include "engine/ui/CanvasGroup.h"
#include "game/configuration/ContentChecker.h"
#include "game/interface/overlays/WindowsRootController.h"
#include "game/orders/window/UIWindowRequestList.h"
#include "game/production/factory/UIWindowMix.h"
#include "tests/support/InterfaceFarm.h"
#include "tests/support/SampleOverlays.h"

namespace tests {
namespace {

using testing::ElementsAre;
using testing::HasSubstr;

const Vec2 Beside(20, 20);

/// Plays requests that are written as letters. A capital opens and its small letter closes: the First, Second and
/// Urgent window, the Menu, the Popup and the Other popup. "." is a frame and "_" a pause; "x" closes what is on top,
/// "X" everything, "!" destroys what is on top and "h" hides it.
class Director : public InterfaceFarm {
public:
    Director() {
        Hub.OnActivateOverlay.Add(this, [this](UIOverlayBase* overlay) { Opened += overlay->GetNode()->Name()[0]; });
    }

    void Play(std::string_view script) {
        for (const char step : script)
            _steps.at(step)();
    }

    /// Closes whatever is open or waits, and expects that nothing of it stays.
    void ExpectCleanEnd() {
        RunFrames(2);
        for (int turn = 0; turn < 9 && UIManager::NeedWaitForOverlay(); ++turn)
            Play("x.");
        Settle();
        EXPECT_FALSE(UIManager::NeedWaitForOverlay());
        EXPECT_EQ(FarmCamera::Instance->LockCount(), 0);
        EXPECT_THAT(FindAllAnywhere<UIOverlayBase>(), testing::IsEmpty());
        EXPECT_THAT(Pick(Screen::Size() / 2.0f), testing::IsEmpty());
        EXPECT_EQ(Backdrop::Current()->Mix, 0);
        if (FirstWindow* window = FindAnywhere<FirstWindow>(Search::All)) {
            window->Ticks = 0;
            RunFrames();
            EXPECT_EQ(window->Ticks, 0);
        }
    }

    /// The initials of the templates, in the order of opening.
    std::string Opened;

private:
    Ref<SamplePopup> _popup, _other;
    const std::map<char, std::function<void()>> _steps = {
        {'F', [this] { Manager.EnqueueWindow<FirstWindow>(); }},
        {'f', [this] { Manager.DeEnqueueWindow<FirstWindow>(); }},
        {'S', [this] { Manager.EnqueueWindow<SecondWindow>(); }},
        {'s', [this] { Manager.DeEnqueueWindow<SecondWindow>(); }},
        {'U', [this] { Manager.EnqueueWindow<UrgentWindow>(); }},
        {'M', [this] { Manager.ActivateContextMenu<SampleMenu>(); }},
        {'m', [this] { Manager.DeactivateContextMenu<SampleMenu>(); }},
        {'P', [this] { _popup = Manager.ActivatePopup<SamplePopup>(Manager.TopWindow()); }},
        {'p', [this] { Manager.DeactivatePopup(_popup); }},
        {'O', [this] { _other = Manager.ActivatePopup<SamplePopup>("OtherPopup", nullptr); }},
        {'o', [this] { Manager.DeactivatePopup(_other, false); }},
        {'x', [this] { Manager.DeactivateTop(); }},
        {'X', [this] { Manager.DeactivateAllTop(true); }},
        {'!',
         [this] {
             if (const UIOverlayBase* top = Manager.GetTop())
                 top->GetNode()->Destroy();
         }},
        {'h', [this] { Manager.GetTop()->Show(false); }},
        {'.', [] { RunFrames(); }},
        {'_', Settle},
    };
};

TEST(Overlays, ComeInTheirTurn) {
    struct Case {
        const char *Why, *Script, *Opened, *Top;
        int Locks;
    };
    for (const Case& c : {
             Case{"by priority, then in order", "FUS.x.x.", "UFS", "SecondWindow", 1},
             Case{"a menu goes before windows", "UM.", "S", "SampleMenu", 1},
             Case{"asked for twice, shown once", "FF.Fx_", "F", "", 0},
             Case{"nothing opens under a popup", "OF_", "O", "OtherPopup", 1},
             Case{"reopened while it fades, it stays", "F_fF_", "FF", "FirstWindow", 1},
             Case{"also one that is destroyed on closing", "S_sS_", "SS", "SecondWindow", 1},
             Case{"closing one that waits leaves the shown one", "F.Ss_", "F", "FirstWindow", 1},
             Case{"a popup goes with its window", "F.Pf_", "FS", "", 0},
             Case{"a covered popup comes to the top, once", "POPx_", "SOS", "OtherPopup", 1},
             Case{"closing a popup twice frees no other's lock", "F.Ppp_", "FS", "FirstWindow", 1},
             Case{"one that is hidden lets the next one come", "FS_h.", "FS", "SecondWindow", 1},
             Case{"and gives the farm back", "F_h_", "F", "", 0},
             Case{"one that is destroyed gives the farm back", "F_!_", "F", "", 0},
             Case{"and leaves a popup that is no longer its own", "F_Pp!P_", "FSS", "SamplePopup", 1},
         }) {
        SCOPED_TRACE(c.Why);
        Director director;
        director.Play(c.Script);
        const UIOverlayBase* top = director.Manager.GetTop();
        EXPECT_EQ(director.Opened, c.Opened);
        EXPECT_EQ(top ? top->GetNode()->Name() : "", c.Top);
        EXPECT_TRUE(!top || top->IsVisible());
        EXPECT_EQ(FarmCamera::Instance->LockCount(), c.Locks);
        director.ExpectCleanEnd();
    }
}

TEST(Overlays, LeaveNothingBehindInAnyOrderOfRequests) {
    Director director;
    for (std::string script : {"FFf..", "SSs..", "PPpOo", "FPf.x", "FMm.x"}) {
        std::ranges::sort(script);
        do {
            SCOPED_TRACE(script);
            director.Play(script);
            director.ExpectCleanEnd();
        } while (std::ranges::next_permutation(script).found && !HasFailure());
    }
}

TEST(Overlays, TellTheirOpeningAndClosingInOrder) {
    InterfaceFarm farm;
    std::string told;
    const auto listen = [&](auto& event, const char* word) { event.Add(&farm, [&told, word] { told += word; }); };
    const Ref window = farm.Manager.EnqueueWindow<FirstWindow>();
    listen(window->OnActivated, "activated ");
    listen(window->OnDeactivationStarted, "leaving ");
    listen(window->OnDeactivated, "hidden ");
    listen(farm.Hub.OnOpenTransitionStarted, "( ");
    listen(farm.Hub.OnOpenTransitionCompleted, ") ");
    listen(farm.Hub.OnCloseTransitionStarted, "[ ");
    listen(farm.Hub.OnCloseTransitionCompleted, "] ");
    listen(farm.Hub.OnEnqueueWindow, "enqueue ");
    listen(farm.Hub.OnDeEnqueueWindow, "dequeue ");
    listen(farm.Hub.OnActivityStart, "busy ");
    listen(farm.Hub.OnAllOverlaysDeactivated, "free ");

    farm.Settle();
    EXPECT_EQ(std::exchange(told, ""), "activated ( ) enqueue busy ");
    farm.Manager.DeEnqueueWindow(window, [&] { told += "callback "; });
    RunSeconds(0.2f);
    EXPECT_EQ(std::exchange(told, ""), "[ dequeue callback leaving ] ");
    RunSeconds(0.1f);
    EXPECT_EQ(told, "free hidden ");
}

TEST(Overlays, MayBeClosedAndReopenedByTheirOwnListeners) {
    Director director;
    const Ref window = director.Manager.EnqueueWindow<FirstWindow>();
    window->OnActivated.AddOnce(&director, [&] { window->Close(); });
    director.Play("_");
    EXPECT_EQ(window->State(), OverlayState::Hidden);

    director.Hub.OnOpenTransitionStarted.AddOnce(&director, [&] { window->Close(); });
    director.Play("F_");
    EXPECT_EQ(window->State(), OverlayState::Hidden);

    director.Play("F_");
    director.Manager.DeEnqueueWindow(window, [&] { director.Play("fF"); });
    director.Play("_");
    EXPECT_EQ(window->State(), OverlayState::Shown);

    window->Close();
    StopTweens(window);
    director.ExpectCleanEnd();
}

TEST(Overlays, LeaveNothingBehindWhateverTheirListenersAskFor) {
    Director director;
    Random random(1);
    std::string played;
    int interruptionsLeft = 0;
    const auto playOneOf = [&](std::string_view steps) {
        played += steps[random.Range(0, static_cast<int>(steps.size()))];
        director.Play(std::string(1, played.back()));
    };
    const auto interrupt = [&] {
        if (!random.Chance(0.3f) || interruptionsLeft-- <= 0)
            return;
        played += '(';
        playOneOf("FfSsUMmPpOoxX!");
        played += ')';
    };
    const auto listen = [&](auto&... events) { (events.Add(&director, interrupt), ...); };
    EventAggregator& hub = director.Hub;
    listen(hub.OnOpenTransitionStarted, hub.OnOpenTransitionCompleted, hub.OnEnqueueWindow, hub.OnActivityStart,
           hub.OnCloseTransitionStarted, hub.OnCloseTransitionCompleted, hub.OnDeEnqueueWindow, hub.OnActivityEnd);
    bool wasToldTheEnd = true;
    hub.OnAllOverlaysDeactivated.Add(&director, [&] { wasToldTheEnd = true; });
    std::vector<Ref<UIOverlayBase>> known;
    hub.OnActivateOverlay.Add(&director, [&](UIOverlayBase* overlay) {
        wasToldTheEnd = false;
        if (std::ranges::count(known, overlay, &Ref<UIOverlayBase>::Get) > 0)
            return;
        known.emplace_back(overlay);
        listen(overlay->OnActivated, overlay->OnDeactivationStarted, overlay->OnDeactivated);
    });

    CaughtLog log;
    for (int round = 0; round < 600 && !HasFailure(); ++round) {
        played.clear();
        interruptionsLeft = 4;
        for (int step = 0; step < 10; ++step)
            playOneOf("FFfSsUMmPPpOoxxX!......_");
        interruptionsLeft = 0;
        SCOPED_TRACE(played);
        director.ExpectCleanEnd();
        EXPECT_TRUE(wasToldTheEnd);
        EXPECT_THAT(log.Lines, testing::IsEmpty());
    }
}

TEST(Overlays, ThatHaveWaitedDoNotCoverABuildingInTheHand) {
    Director director;
    director.Play("F_Sf");
    director.Hub.HandleGameModeChanged(GameMode::BuildFromShop);
    director.Play("_");
    EXPECT_EQ(director.Opened, "F");
    director.Play("U_x_");
    EXPECT_EQ(director.Opened, "FU") << "what is asked for now comes";
    director.Hub.HandleGameModeChanged(GameMode::Game);
    director.Play("_");
    EXPECT_EQ(director.Opened, "FUS");
}

TEST(Overlays, CloseWhileTheyOpenOnlyIfTheyDoNotWaitAndTheTapIsMeant) {
    struct Case {
        const char* Why;
        bool IgnoresWait, IsSecondTap, Closes;
    };
    for (const Case& c : {Case{"it waits", false, false, false}, Case{"it doesn't wait", true, false, true},
                          Case{"the first tap has opened it", true, true, false}}) {
        SCOPED_TRACE(c.Why);
        InterfaceFarm farm;
        if (c.IsSecondTap)
            Tap(Beside);
        farm.Manager.EnqueueWindow<FirstWindow>()->IsIgnoreWaitForOpen = c.IgnoresWait;
        RunSeconds(0.1f);
        Tap(Beside);
        EXPECT_EQ(farm.Manager.IsTop(), !c.Closes);
    }
}

TEST(Overlays, CloseAtATapBesideThemUnlessTheyMayNot) {
    struct Case {
        const char* Why;
        std::function<void(UIManager&, UIWindowBase&)> Prepare;
        Vec2 Tapped;
        bool Closes;
    };
    const auto asItIs = [](UIManager&, UIWindowBase&) {};
    for (const Case& c : {
             Case{"beside", asItIs, Beside, true},
             Case{"on the paper", asItIs, {800, 450}, false},
             Case{"on the title plate, above the frame", asItIs, {800, 800}, false},
             Case{"not closable", [](auto&, auto&window) { window.CanBeClosed = false; }, Beside, false},
             Case{"ignores it", [](auto&, auto&window) { window.IsIgnoreMissClick = true; }, Beside, false},
             Case{"waits for the server", [](auto&manager, auto&) { manager.SetConnectionBlocker(true); }, Beside,
                  false},
             Case{"only its popup", [](UIManager&manager, auto&window) { manager.ActivatePopup<SamplePopup>(&window); },
                  Beside, false},
         }) {
        SCOPED_TRACE(c.Why);
        InterfaceFarm farm;
        const Ref window = farm.Manager.EnqueueWindow<FirstWindow>();
        farm.Settle();
        c.Prepare(farm.Manager, *window);
        farm.Settle();
        Tap(c.Tapped);
        EXPECT_EQ(farm.Manager.GetTop(), c.Closes ? nullptr : window.Get());
    }
}

TEST(Overlays, AreOutOfSightWhileAPopupStandsInForThem) {
    InterfaceFarm farm;
    const Ref window = farm.Manager.EnqueueWindow<FirstWindow>();
    const CanvasGroup& group = *window->GetNode()->Get<CanvasGroup>();
    farm.Settle();
    const Ref popup = farm.Manager.ActivatePopup<SamplePopup>(window);
    popup->HideParentWindow = true;
    farm.Settle();
    EXPECT_EQ(group.Opacity, 0);
    popup->Close();
    farm.Settle();
    EXPECT_EQ(group.Opacity, 1);

    farm.Manager.ActivatePopup<SamplePopup>(window);
    farm.Settle();
    farm.Manager.DeactivateAllTop(true);
    RunFrames(2);
    EXPECT_EQ(group.Opacity, 0) << "closed with the popup, it doesn't flash up";
    farm.Manager.EnqueueWindow<FirstWindow>();
    farm.Settle();
    farm.TapOn(window, "_closeButton");
    EXPECT_FALSE(farm.Manager.IsTop());
}

TEST(Overlays, KeepThePictureOfTheFarmUntilTheViewChanges) {
    Director director;
    const Backdrop& backdrop = *Backdrop::Current();
    director.Play("FS_");
    const int picture = backdrop.FreezeNumber();
    EXPECT_TRUE(backdrop.IsFrozen());
    director.Play("x_");
    EXPECT_EQ(backdrop.FreezeNumber(), picture) << "from one window to the next";

    Screen::SetSize({1200, 900});
    RunFrames();
    EXPECT_GT(backdrop.FreezeNumber(), picture);
    director.Play("x_");
    EXPECT_FALSE(backdrop.IsFrozen());
}

TEST(Overlays, LetThoseWhoWaitGoOnOnceTheScreenIsFree) {
    for (const auto& [before, after] :
         {std::pair("", ""), {"F", "_x"}, {"FS.", "x_x"}, {"F", "f"}, {"O", "o"}, {"F_", "!_"}}) {
        SCOPED_TRACE(testing::Message() << before << " " << after);
        Director director;
        int calls = 0;
        director.Play(before);
        director.Manager.WaitForActivities(
            &director, [&] { calls += UIManager::NeedWaitForOverlay() ? 100 : 1; }, 1);
        EXPECT_EQ(calls, *before ? 0 : 1);
        director.Play(after + std::string("__"));
        EXPECT_EQ(calls, 1);
        director.Play("F_x_");
        EXPECT_EQ(calls, 1);
    }
}

TEST(Activities, HoldUpThoseWhoWaitUntilTheyOrTheirOwnersEnd) {
    for (const bool ownerEnds : {false, true}) {
        InterfaceFarm farm;
        Own<Object> game = Make<Object>();
        bool isPlaying = true, hasWaited = false;
        farm.Manager.AddActivity(Activity::MiniGame, game.Get(), [&] { return isPlaying; });
        farm.Manager.WaitForActivities(&farm, [&] { hasWaited = true; });
        farm.Hub.HandleActivityEnd();
        EXPECT_FALSE(hasWaited || UIManager::NeedWaitForOverlay());

        if (ownerEnds)
            game.Reset();
        else
            isPlaying = false;
        farm.Hub.HandleActivityEnd();
        EXPECT_TRUE(hasWaited);
    }
}

TEST(Overlays, WarmOnesAreThereBeforeTheyAreAskedFor) {
    InterfaceFarm farm;
    EXPECT_TRUE(farm.Manager.IsWindowsLoaded());
    EXPECT_FALSE(FindAnywhere<FirstWindow>(Search::All));
    EXPECT_TRUE(FindAnywhere<UIWindowMix>(Search::All) && FindAnywhere<UIWindowRequestList>(Search::All));
    const UrgentWindow* warm = FindAnywhere<UrgentWindow>(Search::All);
    EXPECT_EQ(farm.Manager.EnqueueWindow<UrgentWindow>().Get(), warm);

    EXPECT_FALSE(FindAnywhere<SamplePopup>(Search::All));
    farm.Manager.WarmUpPopups();
    RunFrames();
    EXPECT_TRUE(FindAnywhere<SamplePopup>(Search::All));
}

TEST(Overlays, WithoutATemplateAreLoggedAndHoldNothingUp) {
    Director director;
    Files::MountText("UI/Windows/FirstWindow.xml", "<Node/>");
    CaughtLog log;
    EXPECT_FALSE(director.Manager.EnqueueWindow<FirstWindow>());
    EXPECT_FALSE(director.Manager.ActivatePopup<SamplePopup>("Nowhere", nullptr));
    EXPECT_THAT(log.Lines, ElementsAre(HasSubstr("FirstWindow.xml"), HasSubstr("Nowhere")));
    director.Play("S.");
    EXPECT_EQ(director.Opened, "S");
    director.ExpectCleanEnd();
}

TEST(Overlays, WithoutATemplateAreFoundByTheChecker) {
    // The popup is still there under its other name.
    for (const char* path :
         {"UI/Windows/FirstWindow.xml", "UI/ContextMenus/SampleMenu.xml", "UI/Popups/SamplePopup.xml"})
        Files::MountText(path, "<Node/>");
    EXPECT_THAT(ContentChecker::Run(), ElementsAre(HasSubstr("the overlay SampleMenu has no template"),
                                                   HasSubstr("the overlay FirstWindow has no template")));
}

class SampleOrb : public UIBase {
public:
    void SetTargetTransform(Node* target) { Target = target; }
    Ref<Node> Target;
    BOOST_DESCRIBE_CLASS(SampleOrb, (UIBase), (), (), ())
};
COMPONENT(SampleOrb)

TEST(Views, ComeAttachedToTheirTargetOrAsNone) {
    InterfaceFarm farm;
    Files::MountText("UI/Orbs/SampleOrb.xml", "<SampleOrb/>");
    Node* hive = Node::Create("Hive");
    CaughtLog log;
    std::vector<std::string> made;
    const auto note = [&](SampleOrb* orb) {
        made.push_back(orb ? orb->Target->Name() + " in " + orb->GetNode()->Parent()->Name() : "none");
    };
    farm.Manager.CreateOrbAsync<SampleOrb>(&farm, hive, note);
    RunFrames();
    note(farm.Manager.CreateOrb<SampleOrb>(hive));
    note(farm.Manager.CreateEffect<SampleOrb>(hive));
    farm.Manager.CreateAttachableEffect<SampleOrb>(&farm, hive, "Nowhere", note);
    RunFrames();
    EXPECT_THAT(made, ElementsAre("Hive in Orbs Root", "Hive in Orbs Root", "none", "none"));
}

}  // namespace
}  // namespace tests
