#include "game/core/EventAggregator.h"
#include "game/interface/UIManager.h"
#include "game/orders/visitor/DirectorEventManager.h"
#include "game/store/rating/UIWindowRate.h"
#include "tests/support/ShownFarm.h"

namespace tests {
namespace {

using Piles = std::vector<ItemPileState>;

TEST(DirectorEvent, OffersThreeDifferentBarrelsAndGivesAllOnlyForAJackpot) {
    TestFarm farm;
    DirectorEventManager& visit = *DirectorEventManager::instance;
    int jackpots = 0;
    for (int number = 0; number < 200; ++number) {
        visit.GiveReward();
        const DirectorEventRewardData offer = visit.Offer();
        std::set<std::pair<std::string, int>> piles;
        for (const ItemPileState& pile : offer.Items)
            piles.emplace(pile.ItemName, pile.Count);
        ASSERT_EQ(piles.size(), 3u);
        EXPECT_FALSE(piles.contains({"Coin", 700})) << "that one is for a later level";

        jackpots += offer.IsJackpot;
        EXPECT_EQ(visit.TryTake(std::nullopt).Piles, offer.IsJackpot ? offer.Items : Piles());
        EXPECT_EQ(visit.TryTake(0).Piles, offer.IsJackpot ? Piles() : Piles({offer.Items[0]}));
        EXPECT_EQ(visit.TryTake(1).Result, OrderResult::NothingThere);
    }
    EXPECT_NEAR(jackpots, 11, 8);
}

TEST(DirectorEvent, LeavesOnceAfterEachVisit) {
    PlayerState state = ShownFarm::NewGame();
    state.LevelManagerState.Level = 15;
    ShownFarm farm(std::move(state));
    DirectorEventManager& visit = *DirectorEventManager::instance;
    int departures = 0;
    EventAggregator::instance->OnTruckMoveOut.Add(&farm, [&] { ++departures; });
    RunSeconds(3);
    EXPECT_EQ(departures, 0) << "between two visits";
    for (const int visits : {1, 2}) {
        visit.ShowNextTruck();
        visit.CompleteEvent();
        RunSeconds(3);
        EXPECT_EQ(departures, visits);
    }
}

TEST(RateManager, AsksOnceACounterIsFullAndKeepsCountingAcrossStarts) {
    PlayerState state = ShownFarm::NewGame();
    state.RateState.MiniGameCounter = 8;
    ShownFarm farm(std::move(state));
    for (const bool isAsked : {false, true}) {
        EventAggregator::instance->OnMiniGameComplete.Raise("Slice", nullptr, 0);
        RunSeconds(1);
        EXPECT_EQ(UIManager::instance->IsTopWindow<UIWindowRate>(), isAsked);
        EXPECT_EQ(farm.State.RateState.IsShown, isAsked);
    }
}

}  // namespace
}  // namespace tests
