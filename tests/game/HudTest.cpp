#include <boost/algorithm/string/replace.hpp>
#include <gtest/gtest.h>

#include "engine/scene/Scene.h"
#include "engine/scene/Template.h"
#include "engine/sound/Sound.h"
#include "game/configuration/DB.h"
#include "game/core/texts/GroupDigits.h"
#include "game/economy/InventoryManager.h"
#include "game/economy/counters/CountPanels.h"
#include "game/farm/hints/UIOrbTooltip.h"
#include "game/hud/UIHUD.h"
#include "game/interface/controls/UINotify.h"
#include "game/interface/controls/buttons/UIButton.h"
#include "game/interface/display/UIHelper.h"
#include "game/interface/flights/FlyAnimationsManager.h"
#include "game/interface/orbs/UIOrbResourceDrop.h"
#include "game/interface/spare/AnimationHelper.h"
#include "game/interface/spare/FlyAnimationSequence.h"
#include "game/player/ItemPileState.h"
#include "game/store/bank/BoostCountPanel.h"
#include "tests/support/Interface.h"
#include "tests/support/InterfaceFarm.h"

namespace tests {
namespace {

using namespace game;

/// What a badge shows: its background, and the number or the name of the sign on it.
std::string Describe(const UINotify& badge) {
    std::string seen;
    for (const Node* background : badge.GetNode()->Children()) {
        if (!background->IsActive())
            continue;
        seen += background->Name();
        for (const Node* part : background->Children()) {
            if (part->IsActive())
                seen += " " + (part->Get<Text>() ? part->Get<Text>()->GetText() : part->Name());
        }
    }
    return seen;
}

TEST(Hud, ABadgeShowsItsNumberOrASign) {
    using enum NotifyType;
    struct Case {
        NotifyType Type;
        int Amount;
        std::string_view Seen;
    };
    InterfaceFarm farm;
    UINotify& badge = *Instantiate<UINotify>("UI/Hud/Notify", BuildOnCanvas(""));
    for (const Case& c : {Case{HUDRequests, 9, "WhiteNotify 9"},
                          {HUDRequests, 10, "WhiteNotify !"},
                          {HUDSaleRequests, -1, "WhiteNotify CheckIcon"},
                          {HUDSaleRequests, 3, "WhiteNotify BlueNotify 3"},
                          {JournalAvailable, 10, "WhiteNotify 10"},
                          {FairTickets, 150, "WhiteNotify 99"},
                          {ShopNew, 3, "RedNotify 3"},
                          {ShopNew, 10, "RedNotify !"},
                          {Red, 3, "RedNotify !"},
                          {RedSmall, 3, "RedSmallNotify"}}) {
        badge.Show(c.Type, c.Amount);
        EXPECT_EQ(Describe(badge), c.Seen);
    }
}

TEST(Hud, ACounterTakesSmallerStepsAsItNears) {
    struct Case {
        int Current, Target, Next;
    };
    for (const Case& c : {Case{0, 2500, 1000},
                          {500, 2500, 600},
                          {2200, 2500, 2300},
                          {2300, 2500, 2310},
                          {2480, 2500, 2481},
                          {2500, 0, 1500},
                          {200, 0, 190},
                          {20, 0, 19},
                          {7, 7, 7}})
        EXPECT_EQ(CountPanel::NextCount(c.Current, c.Target), c.Next) << c.Current << " to " << c.Target;
}

TEST(Hud, ACounterShowsWhatThePlayerHasWithoutWhatStillFlies) {
    InterfaceFarm farm;
    InventoryManager& holdings = *InventoryManager::instance;
    const UIHUD& hud = *farm.Manager.HUD;
    for (CountPanel* counter : std::vector<CountPanel*>{hud.CoinsCountPanel(), hud.BoostCountPanel()}) {
        const std::string item(counter->ItemName());
        SCOPED_TRACE(item);
        holdings.Put(item, 100);
        RunSeconds(1);
        const int start = counter->ShownCount();
        EXPECT_EQ(start, holdings.Count(item));
        const auto shown = [&] {
            RunSeconds(1);
            return counter->ShownCount() - start;
        };
        const auto gain = [&](int amount) {
            holdings.Put(item, amount, false);
            return counter->ExpectFlight();
        };
        Callback<> first = gain(10), second = gain(5), third = gain(2);
        holdings.Take(item, 3);
        EXPECT_EQ(shown(), -3);
        second();
        EXPECT_EQ(shown(), 2);
        first();
        EXPECT_EQ(shown(), 12);
        third = {};
        holdings.Take(item, 1);
        EXPECT_EQ(shown(), 13) << "a flight that never lands takes nothing";
    }
}

TEST(Hud, AGainPopsUpInPlaceOfTheOneBefore) {
    InterfaceFarm farm;
    CountPanel& coins = *farm.Manager.HUD->CoinsCountPanel();
    const int start = coins.ShownCount();
    for (const auto& [gained, shown] : {std::pair(5, "+5"), {5, "+5"}, {8, "+3"}}) {
        coins.ShowCounterEffect(start + gained);
        RunFrames(10);
        const auto effects = coins.GetNode()->GetAllBelow<UICounterEffect>();
        ASSERT_EQ(effects.size(), 1);
        EXPECT_EQ(effects[0]->GetNode()->GetBelow<Text>()->GetText(), shown);
    }
}

TEST(Hud, RefusalsInAShowerShowOneBubble) {
    InterfaceFarm farm;
    for (const auto& [pause, bubbles] : {std::pair(0.0f, 1), {1.0f, 1}, {0.6f, 2}, {2.1f, 1}}) {
        RunSeconds(pause);
        UIHelper::ShowBubbleInfoWorldWithInterval({}, "Hud_storage_full", 40);
        EXPECT_EQ(FindAllAnywhere<BubbleInfo>().size(), bubbles) << pause;
    }
}

TEST(Hud, ATooltipKeepsItsTimeUnlessAnotherThingIsTapped) {
    InterfaceFarm farm;
    Node *barn = Node::Create("Barn"), *mill = Node::Create("Mill");
    for (Node* second : {barn, mill}) {
        for (Node* tapped : {barn, second}) {
            UIOrbTooltip::ShowTooltip(tapped, nullptr, "Hud_shop", 0, false, {});
            RunSeconds(UIOrbTooltip::SoToolTipResetTime() * 0.6f);
        }
        EXPECT_EQ(FindAllAnywhere<UIOrbTooltip>(Search::All).size(), second == mill ? 1 : 0);
        UIOrbTooltip::ResetTooltip();
    }
}

TEST(Hud, ADropOutlastsWhatDroppedItAndLeavesNothing) {
    InterfaceFarm farm;
    Node* bush = Node::Create("Bush");
    UIHelper::ShowResourceDrop(DB::instance->GameData.GetItem("Wheat"), 2, bush);
    bush->Destroy();
    RunSeconds(0.5f);
    EXPECT_TRUE(FindAnywhere<UIOrbResourceDrop>(Search::All));
    RunSeconds(1.1f);
    EXPECT_FALSE(FindAnywhere<UIOrbResourceDrop>(Search::All));
}

TEST(Hud, ALessonWithholdsElementsUntilItEnablesAll) {
    InterfaceFarm farm;
    UIHUD& hud = *farm.Manager.HUD;
    hud.EnableElementsExclusive(std::vector{hud.ButtonStorage()->GetNode()});
    hud.UpdateButtonsVisibility();
    for (const UIButton* button : hud.GetNode()->GetAllBelow<UIButton>())
        EXPECT_EQ(button->IsVisible(), button == hud.ButtonStorage()) << button->GetNode()->Path();
    EXPECT_FALSE(hud.CoinsCountPanel()->IsVisible());
    hud.EnableAllElements();
    EXPECT_TRUE(hud.ButtonSettings()->IsVisible() && hud.CoinsCountPanel()->IsVisible());
    EXPECT_FALSE(hud.ButtonMail()->IsVisible());
}

/// Lets a batch of these items fly, and gives how often it completes. `meanwhile` runs in each frame.
int CompletionsOf(const Object& owner, const std::vector<ItemPileState>& piles, std::function<void()> meanwhile) {
    int completions = 0;
    FlyAnimationsManager::instance->RunDropsAnimation(piles, {}, true,
                                                      {.OnComplete = {&owner, [&] { ++completions; }}});
    for (int frame = 0; frame < 40; ++frame) {
        RunFrames(1, 0.1f);
        meanwhile();
    }
    return completions;
}

TEST(Flights, ABatchCompletesOnceWhateverBecomesOfIt) {
    const auto shootDown = [] {
        for (FlyItemIcon* icon : FindAllAnywhere<FlyItemIcon>())
            icon->GetNode()->Destroy();
    };
    const std::vector<ItemPileState> batches[] = {
        {}, {{"Wheat", 1}}, {{"Wheat", 1}, {"Coin", 1}}, {{"Coin", 1}, {"Scarlett", 1, ItemPileType::Heroes}}};
    for (const auto& piles : batches) {
        SCOPED_TRACE(piles.size());
        {
            TestFarm withoutDisplay;
            EXPECT_EQ(CompletionsOf(withoutDisplay, piles, [] {}), 1);
        }
        InterfaceFarm farm;
        EXPECT_EQ(CompletionsOf(farm, piles, [] {}), 1);
        EXPECT_THAT(FindAllAnywhere<FlyItemIcon>(), testing::IsEmpty());
        EXPECT_EQ(CompletionsOf(farm, piles, shootDown), 1);
    }
}

TEST(Flights, CoinsAreHeardAsTheyLandAndManyAsOneHandful) {
    InterfaceFarm farm;
    int heard = 0;
    Sound::OnPlayed().Add(&farm, [&](std::string_view path) { heard += path.ends_with("coins"); });
    for (const float delay : {0.0f, 0.0f, 0.05f, 0.1f, 1.5f})
        FlyAnimationsManager::instance->RunAddCoinsAnimation({}, true, {.Delay = delay});
    RunFrames();
    EXPECT_EQ(heard, 0);
    RunSeconds(4);
    EXPECT_EQ(heard, 2);
}

TEST(Flights, AStepOfASequenceWaitsForAllOfTheOneBefore) {
    InterfaceFarm farm;
    std::string heard;
    const auto note = [&](char letter) { return Callback<>(&farm, [&heard, letter] { heard += letter; }); };
    const auto flight = [&](char letter, float delay) {
        return Flight{.Options = {.Delay = delay, .OnComplete = note(letter)}};
    };
    FlyAnimationSequence sequence;
    sequence.OnStart = note('<');
    sequence.OnCompleted = note('>');
    sequence.Add(flight('a', 1)).Join(flight('b', 0.5f)).Add(flight('c', 0)).Play(&farm);
    sequence.Play(&farm);
    RunSeconds(2);
    EXPECT_EQ(heard, "<bac>");
}

TEST(Flights, HopsTemplatesAndAHerosExperienceArriveAndLeaveNothing) {
    InterfaceFarm farm;
    FlyAnimationsManager& flights = *FlyAnimationsManager::instance;
    Node* target = farm.Manager.HUD->DropPoint();
    int completions = 0;
    const FlightOptions options{.Type = FlyTypes::GroundDrop, .OnComplete = {&farm, [&] { ++completions; }}};

    flights.RunItemFlyToTarget(
        {.Picture = "emoji/2b50", .FromCanvas = true, .To = target, .Options = options, .DropVariant = 1});
    RunSeconds(1.2f);
    EXPECT_NEAR(FindAnywhere<FlyItemIcon>(Search::All)->GetNode()->Position().x, 90, 1) << "it lies beside its start";

    flights.RunAddHeroExpAnimation(target, {}, true, options);
    flights.RunPrefabAnimation({}, target->Position(), "Prefabs/Fly Items/FlyItemIcon", true, options);
    RunSeconds(6);
    EXPECT_EQ(completions, 3);
    EXPECT_THAT(FindAllAnywhere<FlyItemIcon>(), testing::IsEmpty());
}

TEST(Hud, APresentedButtonComesWhenItsPictureFliesToIt) {
    InterfaceFarm farm;
    UIHUD& hud = *farm.Manager.HUD;
    hud.PresentDaily();
    RunSeconds(2.4f);
    EXPECT_FALSE(hud.ButtonDailyQuest()->IsVisible());
    RunSeconds(2);
    EXPECT_TRUE(hud.ButtonDailyQuest()->IsVisible());
    EXPECT_EQ(hud.ButtonDailyQuest()->GetNode()->LocalScale(), Vec3(1));
}

TEST(AnimationHelper, WhatBouncesPulsesOrShakesEndsAsItBegan) {
    InterfaceFarm farm;
    Node* hand = Node::Create("Hand");
    AnimationHelper::ShowFingerTo(hand, {}, {10, 0, 0});
    RunSeconds(3.2f);
    EXPECT_EQ(hand->Position().x, 10);
    AnimationHelper::ScalePulse(hand);
    RunSeconds(0.6f);
    EXPECT_GT(hand->LocalScale().x, 1.3f);
    AnimationHelper::BounceTargetDefault(hand);
    RunSeconds(0.3f);
    EXPECT_GT(hand->Position().y, 20);
    AnimationHelper::OrbAppearAnimation(hand);
    RunSeconds(1.1f);
    EXPECT_EQ(hand->Position(), Vec3(10, 0, 0));
    EXPECT_EQ(hand->LocalScale(), Vec3(1));
}

TEST(Flights, DropsTakeTurnsAmongTheVariantsOfTheirPlace) {
    TestFarm farm;
    std::vector<int> variants;
    for (const int place : {1, 1, 1, 1, 1, 0, 0, -1, -1, 7, 0})
        variants.push_back(FlyAnimationsManager::instance->GetNewAnimIndex(place));
    EXPECT_THAT(variants, testing::ElementsAre(0, 1, 2, 3, 0, 1, 2, 3, 4, 0, 0));
}

TEST(Hud, AmountsAreGroupedInThousands) {
    for (const auto& [amount, text] :
         {std::pair(999, "999"), {1000, "1 000"}, {-123456, "-123 456"}, {1234567, "1 234 567"}})
        EXPECT_EQ(GroupDigits(amount), boost::replace_all_copy(std::string(text), " ", "\u00A0"));
}

}  // namespace
}  // namespace tests
