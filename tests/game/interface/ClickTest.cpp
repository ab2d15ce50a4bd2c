#include "engine/draw/Screen.h"
#include "engine/input/Input.h"
#include "engine/input/Pick.h"
#include "game/interface/controls/buttons/UIButton.h"
#include "tests/support/InterfaceFarm.h"
#include "tests/support/SampleOverlays.h"

namespace tests {
namespace {

/// An element in the middle of the screen that writes down its events.
struct Clickable : Object {
    Clickable() {
        const std::pair<Event<>&, const char*> events[] = {
            {Element->OnDown, "down "},          {Element->OnUp, "up "},
            {Element->OnLongTap, "long "},       {Element->OnClick, "click "},
            {Element->OnLockedClick, "locked "}, {Element->OnClickUnconditional, "any "}};
        for (const auto& event : events)
            event.first.Add(this, [this, word = event.second] { Heard += word; });
    }

    Node* Root = BuildOnCanvas(
        R"(<UIComponentBase name="Button" size="200"><Add.HitArea/></UIComponentBase><Node name="Other"/>)");
    Node *Button = Root->Find("Button"), *Other = Root->Find("Other");
    UIComponentBase* Element = Button->Get<UIComponentBase>();
    std::string Heard;
};

TEST(Clicks, CountOnlyWhereNoLockForbidsThem) {
    struct Case {
        const char* Why;
        void (*Prepare)(UIManager& manager, Clickable& it);
        const char* Heard;
    };
    const char* const all = "down up any click ";
    // clang-format off
    for (const Case& c : {
        Case{"free", [](auto&, auto&) {}, all},
        Case{"locked", [](auto&, auto& it) { it.Element->SetEnabled(false); }, "any locked "},
        Case{"all blocked", [](auto& m, auto&) { m.SetBlockEverything(&m, true); }, "any "},
        Case{"building", [](auto& m, auto&) { m.SetBlockByBuildingMode(&m, true); }, "any "},
        Case{"always available", [](auto& m, auto& it) { m.SetBlockEverything(&m, true); it.Element->AlwaysAvailable = true; },
             "any click "},
        Case{"within an exception", [](auto& m, auto& it) { m.SetBlockEverything(&m, true); m.SetIgnoreForCurrentBlock({it.Root}); },
             all},
        Case{"an exception to an earlier lock",
             [](auto& m, auto& it) { m.SetIgnoreForCurrentBlock({it.Root}); m.SetBlockEverything(&m, true); }, "any "},
        Case{"the target", [](auto& m, auto& it) { m.SetBlockEverything(&m, true); m.SetClickTarget(&m, it.Button); }, all},
        Case{"not the target", [](auto& m, auto& it) { m.SetClickTarget(&m, it.Other); }, "any "},
        Case{"targets cleared", [](auto& m, auto& it) { m.SetClickTarget(&m, it.Other); m.ClearClickTargets(); }, all},
        Case{"given back", [](auto& m, auto&) { m.SetBlockEverything(&m, true); m.SetBlockEverything(&m, false); }, all},
        Case{"another's lock", [](auto& m, auto& it) { m.SetBlockEverything(&m, true); m.SetBlockEverything(it.Other, false); },
             "any "},
        Case{"the owner has gone", [](auto& m, auto&) {
                 const Object owner;
                 m.SetClickTarget(&owner, nullptr);
                 m.SetBlockEverything(&owner, true);
                 m.SetBlockByBuildingMode(&owner, true);
             }, all},
    }) {
        // clang-format on
        SCOPED_TRACE(c.Why);
        InterfaceFarm farm;
        Clickable it;
        c.Prepare(farm.Manager, it);
        Tap(Middle);
        EXPECT_EQ(it.Heard, c.Heard);
    }
}

TEST(Clicks, OneShotIsArmedAgainWhenItIsShownAgain) {
    Clickable it;
    it.Element->OneShotButton = true;
    Tap(Middle);
    Tap(Middle);
    it.Element->Show(false);
    it.Element->Show(true);
    Tap(Middle);
    EXPECT_EQ(it.Heard, "down up any click down up any down up any click ");
}

TEST(Clicks, TheSecondTapOfADoubleTapDoesNotTouchWhatTheFirstHasBroughtUp) {
    struct Case {
        const char* Why;
        bool Opens;
        float Pause;
        Vec2 First;
        bool Counts;
    };
    const Vec2 wobble(9, 5), elsewhere(90, 0);
    for (const Case& c : {Case{"a double tap", true, 0.2f, Middle + wobble, false},
                          Case{"the window was seen", true, 0.7f, Middle, true},
                          Case{"from another place", true, 0.2f, Middle + elsewhere, true},
                          Case{"nothing has changed", false, 0.2f, Middle, true}}) {
        SCOPED_TRACE(c.Why);
        InterfaceFarm farm;
        Clickable it;
        const Ref window = farm.Manager.EnqueueWindow<FirstWindow>();
        farm.Settle();
        Tap(c.First);
        it.Heard.clear();
        if (c.Opens)
            window->Close();
        RunSeconds(c.Pause);
        Tap(Middle);
        EXPECT_EQ(it.Heard, c.Counts ? "down up any click " : "any ");
    }
}

TEST(Clicks, ADoubleTapDoesNotTouchTheButtonThatTheFirstTapHasBroughtUp) {
    // A list that fills itself anew at each click may also switch the tapped button off and on.
    for (const bool isNew : {true, false}) {
        SCOPED_TRACE(isNew);
        InterfaceFarm farm;
        const Object listener;
        int clicks = 0;
        Node* root = BuildOnCanvas(R"(<UIButton name="Button" look="green" size="200"/>)");
        UIButton* button = root->Find("Button")->Get<UIButton>();
        button->OnClick.Add(&listener, [&clicks] { ++clicks; });
        button->Show(!isNew);
        RunSeconds(1);
        Tap(Middle);
        button->Show(false);
        button->Show(true);
        RunSeconds(0.1f);
        Tap(Middle);
        EXPECT_EQ(clicks, isNew ? 0 : 2);
        RunSeconds(0.5f);
        Tap(Middle);
        EXPECT_EQ(clicks, isNew ? 1 : 3);
    }
}

TEST(Clicks, ABusyFingerDoesNotTouchWhatHasJustComeByItself) {
    InterfaceFarm farm;
    Clickable it;
    farm.Manager.EnqueueWindow<FirstWindow>()->ComesUnasked = true;
    RunSeconds(0.2f);
    Tap(Middle);
    EXPECT_EQ(it.Heard, "any ");
    RunSeconds(0.5f);
    Tap(Middle);
    EXPECT_EQ(it.Heard, "any down up any click ");
}

TEST(Clicks, WhatIsDraggedRightAfterATapIsMeant) {
    InterfaceFarm farm;
    Clickable it;
    const Ref window = farm.Manager.EnqueueWindow<FirstWindow>();
    farm.Settle();
    Tap(Middle);
    window->Close();
    RunSeconds(0.1f);
    Input::PressFinger(0, Middle);
    RunFrames(2);
    EXPECT_FALSE(MayClick(*it.Button));
    Input::MoveFinger(0, Middle + Vec2(2 * Input::DragThreshold(), 0));
    RunFrames();
    EXPECT_TRUE(MayClick(*it.Button));
}

TEST(Clicks, ALongTapComesOnceForAPressThatLasts) {
    struct Case {
        float Seconds;
        bool IsHidden, IsLong;
    };
    for (const Case& c : {Case{0.9f, false, false}, Case{3, false, true}, Case{3, true, false}}) {
        Clickable it;
        Input::PressFinger(0, Middle);
        RunFrames();
        it.Element->Show(!c.IsHidden);
        RunSeconds(c.Seconds);
        EXPECT_EQ(it.Heard, c.IsLong ? "down long " : "down ");
        EXPECT_EQ(it.Element->IsLongTapActive, c.IsLong);
        Input::LiftFinger(0, Middle);
        RunSeconds(0.2f);
        EXPECT_FALSE(it.Element->IsLongTapActive);
        it.Root->Destroy();
    }
}

TEST(SafeAreas, KeepClearOfANotchOnEitherSide) {
    Node* canvas = BuildOnCanvas(R"(
        <HudSafeArea anchors="stretch"><Node name="_footerRectTransform" anchors="stretch"/></HudSafeArea>
        <WindowSafeArea name="Window" anchors="stretch"/>)");
    const auto sides = [&](std::string_view name) {
        const Rect area = PixelsOf(canvas->FindDeep(name));
        return Vec2(area.Min.x, 1600 - area.Max.x);
    };
    EXPECT_EQ(sides("Window"), Vec2(0));
    for (const Vec2& notch : {Vec2(80, 0), Vec2(0, 80)}) {
        Screen::SetSafeInsets({notch.x, 0, notch.y, 0});
        RunFrames();
        EXPECT_EQ(sides("_footerRectTransform"), Vec2(80));
        EXPECT_EQ(sides("Window"), notch + 24.0f);
    }
}

}  // namespace
}  // namespace tests
