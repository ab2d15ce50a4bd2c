#include "game/configuration/DB.h"
#include "game/configuration/documents/Store.h"
#include "game/core/EventAggregator.h"
#include "game/store/videos/AdManager.h"
#include "game/store/videos/AdService.h"
#include "tests/support/TestFarm.h"

namespace tests {
namespace {

using namespace std::chrono_literals;

TEST(Videos, ForOrdersAndForTrucksHaveADailyLimitEach) {
    struct Case {
        int game::AdState::*Watched;
        int Limit;
        bool (AdManager::*IsOffered)() const;
    };
    TestFarm farm;
    AdService::Current().Initialize(farm, "");
    const cfg::AdsSettings& settings = DB::AdsSettings();
    for (const Case& c :
         {Case{&game::AdState::RequestAdsWatchedToday, settings.RequestVideosPerDay, &AdManager::CanCreateAdRequest},
          Case{&game::AdState::TruckAdsWatchedToday, settings.TruckVideosPerDay, &AdManager::IsTruckAdAvailable}}) {
        const auto isOffered = [&] { return (AdManager::instance->*c.IsOffered)(); };
        farm.State.AdState.*c.Watched = c.Limit - 1;
        EXPECT_TRUE(isOffered());
        farm.State.AdState.*c.Watched = c.Limit;
        EXPECT_FALSE(isOffered());
        farm.Time.Advance(24h);
        EventAggregator::instance->OnHalfMinuteTick.Raise(30);
        EXPECT_TRUE(isOffered());
    }
}

}  // namespace
}  // namespace tests
