#include "game/configuration/DB.h"
#include "game/configuration/documents/Workers.h"
#include "game/core/EventAggregator.h"
#include "game/people/hiring/WorkerHire.h"
#include "game/people/workers/WorkersManager.h"
#include "tests/support/FarmWorkers.h"
#include "tests/support/PatchedContent.h"
#include "tests/support/StandingFarm.h"

namespace tests {
namespace {

using namespace std::chrono_literals;

WorkerHire& Hiring() {
    return WorkersManager::instance->HireController();
}

WorkerPreview* CandidateIn(int slot) {
    return Hiring().HiringSlots().at(slot)->WorkerPreview.Get();
}

void TickASecond() {
    EventAggregator::instance->OnHalfSecondTick.Raise(0.5f);
    EventAggregator::instance->OnSecondTick.Raise(1);
}

// Hiring slots wait for two minutes, and all are renewed every eight hours.
TEST(Hiring, SlotsFollowTheTimeAway) {
    struct Case {
        std::chrono::seconds Away;
        bool IsRefilled, IsRenewed;
        std::chrono::seconds ToRefresh;
    };
    for (const Case& c :
         {Case{1min, false, false, 7h + 59min}, Case{3min, true, false, 7h + 57min}, Case{8h + 1s, true, true, 8h - 1s},
          Case{28h, true, true, 4h}, Case{-2h, false, false, 10h}, Case{-20h, false, false, 8h}}) {
        SCOPED_TRACE(testing::Message() << c.Away.count() << " seconds away");
        StandingFarm farm;
        const std::string firstOffer = CandidateIn(0)->GeneratedName;
        CandidateIn(1)->IsPregen = false;
        CandidateIn(1)->GeneratedName = "Drawn";
        ASSERT_TRUE(Hiring().TrySkipWorker(2));

        farm->Time.Advance(c.Away);
        farm.Reopen();
        TickASecond();
        EXPECT_EQ(CandidateIn(0)->GeneratedName, firstOffer);
        EXPECT_EQ(CandidateIn(1)->GeneratedName != "Drawn", c.IsRenewed);
        EXPECT_EQ(CandidateIn(2) != nullptr, c.IsRefilled);
        EXPECT_NEAR(Hiring().TimeToRefresh(), c.ToRefresh.count(), 1);
    }
}

TEST(Hiring, TakesThePriceOnlyFromAHireThatSucceeds) {
    struct Case {
        const char* What;
        int Coins, Rating, Neighbours;
        std::optional<int> House;
        std::optional<int> MovesInto;
        std::optional<HireRefusal> Refusal = {};
    };
    // The house 5016 has one bed, and 5017 two, of which the first worker has one.
    for (const Case& c : {Case{"all is there", 30, 10, 0, {}, 5016}, Case{"into a given house", 30, 10, 0, 5017, 5017},
                          Case{"the given house is full", 30, 10, 1, 5016, 5017},
                          Case{"too poor", 29, 10, 0, {}, {}, HireRefusal::MissingItems},
                          Case{"too little rating", 30, 9, 0, {}, {}, HireRefusal::RatingTooLow},
                          Case{"no bed", 30, 10, 2, 5016, {}, HireRefusal::NoBed},
                          Case{"a barn is no house", 30, 10, 0, 5004, {}, HireRefusal::NoBed}}) {
        SCOPED_TRACE(c.What);
        StandingFarm farm;
        for (int i = 0; i < c.Neighbours; ++i)
            AddWorker();
        farm.Give("Coin", c.Coins);
        farm.Give("CityRating", c.Rating);
        CandidateIn(0)->Cost = ItemPileState{"Coin", 30};
        CandidateIn(0)->Requirement = ItemPileState{"CityRating", 10};

        const HireResult result = Hiring().TryHireWorker(0, c.House);
        EXPECT_EQ(result.Refusal, c.Refusal);
        const bool isHired = result.Worker;
        const auto& workers = WorkersManager::instance->Workers();
        EXPECT_EQ(isHired ? std::optional(workers.back()->HouseId) : std::nullopt, c.MovesInto);
        EXPECT_EQ(std::ssize(workers), 1 + c.Neighbours + isHired);
        EXPECT_EQ(CandidateIn(0) == nullptr, isHired);
        EXPECT_EQ(farm.Holds("Coin"), isHired ? 0 : c.Coins);
        EXPECT_EQ(farm.Holds("CityRating"), c.Rating);
    }
}

TEST(Hiring, PricesAreRoundedUpToFive) {
    for (const auto& [base, share, price] : {std::tuple{100, 0.35f, 135}, {33, 0.1f, 40}, {1, 0.0f, 5}, {0, 0.5f, 0}})
        EXPECT_EQ(WorkerHire::WithSurcharge(base, share), price) << base;
}

TEST(Hiring, ACandidateWhoseLookIsLostMakesRoom) {
    StandingFarm farm;
    CandidateIn(0)->GeneratedWorkerId = "retired";
    farm.Reopen();
    EXPECT_TRUE(Hiring().TryHireWorker(0));
}

TEST(Hiring, APremiumWorkerStaysOnOfferUntilThereIsABed) {
    PatchContent(R"("PremiumWorker": {"premium_1": {"HardCost": 0, "Requirement": "true"}})");
    StandingFarm farm;
    AddWorker();
    FarmWorker& last = AddWorker();
    Hiring().TryHirePremiumWorker();
    EXPECT_TRUE(Hiring().PremiumWorker().WorkerPreview);

    WorkersManager::instance->DeleteWorker(last);
    Hiring().TryHirePremiumWorker();
    EXPECT_EQ(WorkersManager::instance->Workers().back()->dataId, "worker_9");
    farm.Reopen();
    EXPECT_FALSE(Hiring().PremiumWorker().WorkerPreview);
}

}  // namespace
}  // namespace tests
