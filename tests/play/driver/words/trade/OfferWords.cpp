// Offers.

#include "game/store/offers/TriggerOffersManager.h"
#include "tests/play/driver/Words.h"

namespace play {
namespace {

const Words offerWords([](Script& script, Player&) {
    script.Register("make_offers", [] { game::TriggerOffersManager::MakesOffers = true; });
});

}  // namespace
}  // namespace play
