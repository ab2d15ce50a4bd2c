#pragma once

#include "game/interface/flights/Flight.h"

namespace game {

/// Where something flies that the player has gained. Whoever shows how much there is of an item tells
/// `FlyAnimationsManager`.
struct FlightPlace {
    /// The icon at which flights land. Currencies fly with its picture and in its size.
    Ref<Node> Icon;
    /// Called when something sets out. Its answer is called when that lands.
    std::function<Callback<>()> Expect;
    FlyItemIcon::TrailType Trail = FlyItemIcon::TrailType::None;
    /// Lets the icon swell before it goes, in a flight of type `ToTarget`.
    bool DoBump = true;
};

}  // namespace game
