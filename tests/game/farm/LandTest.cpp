/*
 * Tests the sale of land: which plots may be bought, what they cost, what is saved, and how the
 * farm shows it. Rule tests run on a StandingFarm, mostly patching the configuration first and
 * then calling UnlockExpansion or reading its conditions. Display tests run on a ShownFarm and let
 * time pass before they count orbs, outlines or dots. Locked plots live in the manager's
 * Expansions(), and a plot leaves that collection once it is owned, so its size shows how much
 * land is still locked.
 */
#include <gmock/gmock.h>

#include "engine/draw/textures/Bitmap.h"
#include "engine/draw/visuals/Body.h"
#include "engine/scene/Scene.h"
#include "game/configuration/documents/Expansions.h"
#include "game/configuration/documents/Quests.h"
#include "game/core/EventAggregator.h"
#include "game/farm/edit/EditSession.h"
#include "game/farm/land/ExpansionsManager.h"
#include "game/farm/land/outlines/ExpansionHighlightsAnimator.h"
#include "game/farm/land/plot/DotsGenerator.h"
#include "game/farm/land/plot/EdgeHelpers.h"
#include "game/farm/land/plot/ExpansionTrash.h"
#include "game/farm/land/plot/ExpansionView.h"
#include "game/farm/orbs/UIOrbExpansion.h"
#include "tests/support/PatchedContent.h"
#include "tests/support/ShownFarm.h"
#include "tests/support/StandingFarm.h"

namespace tests {
namespace {

using Plots = std::vector<std::string>;

ExpansionsManager& Land() {
    return *ExpansionsManager::instance;
}

// Unlocks for free, which skips both the price and the need for neighbouring plots, so a test can
// hand out plots in whatever order it likes. A failed ASSERT returns from this helper only; the
// calling test carries on, but is marked as failed.
void GivePlots(const Plots& plots) {
    for (const std::string& id : plots)
        ASSERT_EQ(Land().UnlockExpansion(id, true), UnlockResult::Unlocked) << id;
}

// Works only for plots that are still locked, since an owned one is no longer in Expansions().
Node& NodeOfPlot(const std::string& id) {
    return *Land().Expansions().at(id).View->GetNode();
}

}  // namespace

TEST(Land, APlotIsForSaleOnceOneOfItsWaysIsOwnedAndItsConditionHolds) {
    struct Case {
        int Level;
        Plots Owned;
        bool IsForSale;
    };
    PatchContent(R"("Expansion": {"9": {"Requirement": "level('player') >= 5", "RequiredExpansions": [
        {"Id": "long", "Expansions": [1, 2]}, {"Id": "short", "Expansions": [3]}]}})");
    // One complete way is enough, but a way counts only when all its plots are owned: 1 and 4
    // leave "long" half done, while 3 alone completes "short". The last case owns 3 but fails the
    // level condition, so both parts must hold.
    for (const Case& c : {Case{5, {}, false}, Case{5, {"1", "4"}, false}, Case{5, {"1", "2"}, true},
                          Case{5, {"3"}, true}, Case{4, {"3"}, false}}) {
        StandingFarm farm(c.Level);
        GivePlots(c.Owned);
        EXPECT_EQ(Land().IsReadyToUnlock(*Land().Expansions().at("9").Model), c.IsForSale)
            << c.Level << testing::PrintToString(c.Owned);
    }
}

TEST(Land, ThePriceIsThatOfTheLastStepThatIsReached) {
    // Steps are listed out of order on purpose, as the highest Count that the number of owned
    // plots has reached decides, not the position in the list. With two plots owned both "b" and
    // "c" are reached, and the later one wins the tie with 21. Step "a" comes first but is never
    // reached.
    PatchContent(R"("ExpansionSettings": {"Expansions": {"CostGroups": [
        {"Id": "a", "Count": 1000, "Cost": [{"Id": 1, "Item": "Coin", "Count": 50}]},
        {"Id": "b", "Count": 2, "Cost": [{"Id": 1, "Item": "Coin", "Count": 20}]},
        {"Id": "c", "Count": 2, "Cost": [{"Id": 1, "Item": "Coin", "Count": 21}]},
        {"Id": "d", "Count": 0, "Cost": [{"Id": 1, "Item": "Coin", "Count": 5}]},
        {"Id": "e", "Count": 1, "Cost": [{"Id": 1, "Item": "Coin", "Count": 10}]}]}})");
    StandingFarm farm;
    for (const auto& [plot, price] : {std::pair("1", 5), {"2", 10}, {"3", 21}}) {
        EXPECT_EQ(Land().GetCost().at(0).Count, price);
        GivePlots({plot});
    }
}

TEST(Land, IsPaidWholeOrStaysLocked) {
    struct Case {
        const char* Plot;
        int CoinsToSpare;
        bool IsFree;
        UnlockResult Result;
    };
    // One coin short is refused unless the plot is free. Being free also lifts the need for other
    // plots, as plot 11 shows, but an unknown id still gives NotLocked instead of an error.
    for (const Case& c :
         {Case{"1", 0, false, UnlockResult::Unlocked}, Case{"1", -1, false, UnlockResult::TooExpensive},
          Case{"1", -1, true, UnlockResult::Unlocked}, Case{"11", 0, false, UnlockResult::NeedsOtherPlots},
          Case{"11", 0, true, UnlockResult::Unlocked}, Case{"moon", 0, true, UnlockResult::NotLocked}}) {
        SCOPED_TRACE(testing::Message() << c.Plot << ' ' << c.CoinsToSpare << ' ' << c.IsFree);
        StandingFarm farm;
        const int price = Land().GetCost().at(0).Count, coins = price + c.CoinsToSpare;
        farm.Give("Coin", coins);
        const bool unlocks = c.Result == UnlockResult::Unlocked;
        EXPECT_EQ(Land().UnlockExpansion(c.Plot, c.IsFree), c.Result);
        EXPECT_EQ(farm.Holds("Coin"), unlocks && !c.IsFree ? coins - price : coins);
        // Reopening shows that the result was saved and not merely held in memory.
        farm.Reopen();
        EXPECT_EQ(Land().IsUnlocked(c.Plot), unlocks);
        if (unlocks)
            EXPECT_EQ(Land().UnlockExpansion(c.Plot, true), UnlockResult::NotLocked);
    }
}

TEST(Land, WhatTheBuyerMustOwnStaysHis) {
    PatchContent(R"("ExpansionSettings": {"Expansions": {"CostGroups": [
        {"Id": "a", "Count": 0, "Requirement": [{"Id": 1, "Item": "Planks", "Count": 2}]}]}})");
    StandingFarm farm;
    // Give sets the amount instead of adding to it, so the farm holds 1 and then 2. A requirement
    // is only looked at: the planks are still there after the unlock, unlike coins in a Cost.
    for (const int planks : {1, 2}) {
        farm.Give("Planks", planks);
        EXPECT_EQ(Land().UnlockExpansion("1", false),
                  planks == 2 ? UnlockResult::Unlocked : UnlockResult::RequirementNotMet);
        EXPECT_EQ(farm.Holds("Planks"), planks);
    }
}

TEST(Land, OlderPlayersGetWhatLaterLayoutsOweThem) {
    struct Case {
        int Version;
        IdSet Owned, OwnedThen;
    };
    const std::unique_ptr<const DB> content = DB::Read();
    ScenesRegistry layout = content->Scenes;
    // Refers into layout, which must therefore stay alive and in place, as scene is read again in
    // the loop below.
    SceneData& scene = layout.Scenes.front().second;
    scene.UnlockExpansionsByVersion = {{{2, {"1"}}, {3, {"2"}}}};
    scene.UnlockExpansionsByOldPurchase = {{{"1", {"4", "5"}}}};
    DB::Publish(GameData(WriteDocuments(content->GameData), GameData::Format::Json), layout);

    for (const Case& c :
         {Case{3, {}, {}}, Case{2, {}, {"2"}}, Case{1, {}, {"1", "2", "4", "5"}}, Case{3, {"1"}, {"1", "4", "5"}}}) {
        // Only versions newer than the saved one are granted, so version 2 receives plot 2 but not
        // plot 1. Extras for old purchases go by the plots owned after that: at version 1 the
        // newly granted plot 1 brings 4 and 5 along, and at version 3 a plot 1 that was owned
        // before does the same.
        StandingFarm farm;
        farm.Reopen([&](PlayerState& saved) {
            saved.ScenesState.ExpansionsVersion = c.Version;
            saved.ScenesState.ScenesDiff["Farm"].UnlockedExpansions = c.Owned;
        });
        EXPECT_EQ(farm->State.ScenesState.ScenesDiff["Farm"].UnlockedExpansions, c.OwnedThen) << c.Version;
        EXPECT_EQ(Land().Expansions().size(), scene.Expansions.size() - c.OwnedThen.size());
    }
}

TEST(Land, EachPlotCanBeBoughtAtTheLevelThatItNames) {
    StandingFarm farm;
    // The story is fixed here, so that within the loop only the level and the land already bought
    // change.
    farm->State.NarrativeState.PreviousArcOrder = DB::instance->GameData.GetNarrativeArc("Chapter2").Order;
    for (int level = 1; level <= std::ssize(DB::instance->GameData.GetLevels()); ++level) {
        farm->State.LevelManagerState.Level = level;
        for (const auto& [id, plot] : farm.Scene().CurrentSceneData().Expansions) {
            if (Land().IsUnlocked(id) || !Land().CheckRequirement(plot))
                continue;
            // Set anew for each plot, so that earlier purchases cannot make a later one fail for
            // lack of coins. Whatever passes CheckRequirement has to unlock right away, which also
            // means that the plots it needs were bought before it, at this level or a lower one.
            farm.Give("Coin", 1'000'000);
            EXPECT_EQ(Land().UnlockExpansion(id, false), UnlockResult::Unlocked) << id;
        }
    }
    EXPECT_TRUE(Land().Expansions().empty());
}

TEST(Land, OrbsAndThePulseFollowLevelAndPurse) {
    ShownFarm farm;
    const auto pulsing = [] { return FindAnywhere<AvailableExpansionsAnim>()->Areas().size(); };
    const auto orbs = [] { return FindAllAnywhere<UIOrbExpansion>(Search::All).size(); };
    // Both counts are unsigned, so a sum of 0 means that each is 0.
    EXPECT_EQ(pulsing() + orbs(), 0);

    for (const int level : {3, 4}) {
        farm.State.LevelManagerState.Level = level;
        // Writing the level into the state tells nobody, so the event is raised by hand.
        EventAggregator::instance->HandleLevelUp(level);
        farm.Held()["Coin"] = Land().GetCost().at(0).Count;
        RunFrames(2);
        EXPECT_EQ(orbs(), level - 2);
        EXPECT_EQ(pulsing(), level - 2);
    }

    Land().UnlockExpansion("1", false);
    // The purchase spends the exact price that was held. The orb of the other plot stays, because
    // orbs go by level, while the pulse also needs enough coins.
    RunSeconds(4);
    EXPECT_EQ(orbs(), 1);
    EXPECT_EQ(pulsing(), 0) << "the next plot is too dear";
}

TEST(Land, DotsShowAroundWhatBordersOnTheFarmAndFadeBehindIt) {
    ShownFarm farm;
    const auto corners = [](const char* id) { return NodeOfPlot(id).GetBelow<DotsGenerator>()->CornerAlpha(); };
    EXPECT_EQ(corners("1"), Vec4(1));
    // Each component is the alpha of one corner, and 0 hides the dots there. Giving away plot 1
    // moves the farm's border outwards: plot 11 gains its two missing corners and plot 16 gains
    // one.
    EXPECT_EQ(corners("11"), Vec4(0, 1, 1, 0));
    EXPECT_EQ(corners("16"), Vec4(0, 1, 0, 0));
    GivePlots({"1"});
    EXPECT_EQ(corners("11"), Vec4(1));
    EXPECT_EQ(corners("16"), Vec4(1, 1, 0, 0));
}

TEST(Land, WeedsAreAlikeAtEachStartAndFallenTreesGoWithTheirPlot) {
    const auto weeds = [] {
        std::vector<Vec3> corners;
        for (const Body* body : NodeOfPlot("2").GetBelow<ExpansionTrashController>()->GetNode()->GetAllBelow<Body>())
            corners.push_back(body->WorldBounds().Min);
        return corners;
    };
    const auto fallenTrees = [] { return FindAllAnywhere<SceneExpansionTrashView>().size(); };
    // Held in an optional so that emplace can destroy the first farm before it builds the second,
    // and the two never exist together.
    std::optional<ShownFarm> farm(std::in_place);
    const std::vector<Vec3> before = weeds();
    const size_t trees = fallenTrees();
    GivePlots({"1"});
    EXPECT_EQ(fallenTrees(), trees - 1);

    // The state has to be copied out first, because emplace destroys the farm that owns it. Going
    // through BSON leaves only what a real save would carry over.
    PlayerState saved = SaveFormat::FromBson(SaveFormat::ToBson(farm->State));
    farm.emplace(std::move(saved));
    EXPECT_EQ(fallenTrees(), trees - 1);
    // Two empty lists would be equal as well, so the test also asks that there are weeds at all.
    EXPECT_THAT(weeds(), testing::AllOf(testing::Not(testing::IsEmpty()), before));
}

TEST(Land, TheMaskKeepsWeedsFromWhatLiesWellWithinAMark) {
    const Rect marks[] = {{{104, 204}, {108, 220}}};
    const Bitmap mask = ExpansionTrashController::BakeMask({{100, 200}, {132, 232}}, marks, 1);
    // The mark covers 4 to 8 across and 4 to 20 down, counted from the corner of the area. The
    // cases fit a margin of 2 on each side, which leaves column 6 and rows 6 to 18 covered. The
    // last one, (18, 6), is (6, 18) with its axes exchanged and would catch a transposed mask.
    for (const auto& [column, row, isFree] :
         {std::tuple(6, 6, false), {6, 18, false}, {5, 6, true}, {7, 6, true}, {6, 19, true}, {18, 6, true}})
        EXPECT_EQ(mask.At(column, row).R == 1, isFree) << column << ' ' << row;
}

TEST(Land, OutlinesAreUsedAgain) {
    ShownFarm farm;
    ExpansionHighlightsAnimator& highlights = *FindAnywhere<ExpansionHighlightsAnimator>();
    const auto pieces = [&] { return highlights.GetNode()->GetAllBelow<Sprite>().size(); };
    const Area small{200, 200, 3, 2}, other{210, 200, 1, 1};
    // An outline has one piece per tile of its border, 2 * (3 + 2) = 10 for the small area and 4
    // for a single tile. Selecting the same area twice adds nothing, while the old outline is
    // still there 0.3 seconds after the selection moves on.
    for (const Area& plot : {small, small, other}) {
        highlights.ShowSelected(plot);
        RunSeconds(0.3f);
    }
    EXPECT_EQ(pieces(), 10 + 4);
    RunSeconds(3);
    EXPECT_EQ(pieces(), 0);
    highlights.ShowSelected({220, 200, 2, 2});
    RunSeconds(0.3f);
    EXPECT_EQ(pieces(), 8);
    // The third outline has to take over one of the two that have gone; a new one would make
    // three.
    EXPECT_EQ(FindAllAnywhere<SelectedExpansionAnim>(Search::All).size(), 2);

    EditSession& edit = SceneManager::instance->Edit();
    // Counted across the whole scene, so that pieces left behind anywhere would show after the
    // highlight stops.
    const size_t sprites = FindAllAnywhere<Sprite>().size();
    for (const char* building : {"Barn", "House_01_small"})
        edit.HighlightBuilding(*SceneManager::instance->GetObjectViewByDataId(building));
    EXPECT_EQ(FindAllAnywhere<Sprite>().size(), sprites + 12);
    edit.StopHighlightBuilding();
    EXPECT_EQ(FindAllAnywhere<Sprite>().size(), sprites);
}

TEST(EdgeHelpers, TheBorderIsWhatNoTwoTrianglesShare) {
    using namespace EdgeHelpers;
    using Edges = std::vector<Edge>;
    const auto borderOf = [](std::vector<int> indices) { return FindBoundary(GetEdges(indices)); };
    // The last number of an edge is where its triangle starts in the index list, 0 or 3. The
    // shared side runs from 2 to 0 in the first triangle and from 0 to 2 in the second, so the two
    // cancel and four edges remain.
    EXPECT_EQ(borderOf({0, 1, 2, 0, 2, 3}), (Edges{{0, 1, 0}, {1, 2, 0}, {2, 3, 3}, {3, 0, 3}}));
    EXPECT_EQ(borderOf({0, 1, 2, 2, 1, 0}), Edges{});
    // Only edges that run in opposite directions cancel, so a triangle listed twice with the same
    // winding keeps all six.
    EXPECT_EQ(borderOf({0, 1, 2, 0, 1, 2}).size(), 6u) << "edges that run the same way stay";
}

}  // namespace tests
