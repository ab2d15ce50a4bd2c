#include "game/orders/trucks/SalesTruckManager.h"
#include "tests/play/driver/Words.h"

namespace play {
namespace {

const Words truckWords([](Script& script, Player& /*player*/) {
    // What a video does that was watched to its end, for the truck of that bay.
    script.Register("reward_truck_video", [](int bay) { game::SalesTruckManager::instance->SkipByVideoAd(bay - 1); });
});

}  // namespace
}  // namespace play
