#include "game/production/views/CollectedFlights.h"

#include "game/interface/flights/FlyAnimationsManager.h"

namespace game {

void FlyToStorage(const Collected& collected, Vec3 start, bool fromCanvas) {
    constexpr float SecondsApart = 0.12f;
    if (collected.Piles.empty())
        return;
    FlyAnimationsManager::PlaySound();
    FlightOptions options{.Type = fromCanvas ? FlyTypes::WindowDrop : FlyTypes::GroundDrop};
    for (const ProductionPileState& pile : collected.Piles) {
        options.Shine = pile.FromUnique;
        if (const cfg::Item* item = pile.Item())
            FlyAnimationsManager::instance->RunAddAnyItemAnimation(*item, start, fromCanvas, options);
        options.Delay += SecondsApart;
        options.Index = 1;
        --options.Order;
    }
}

}  // namespace game
