#pragma once

#include "game/interface/flights/Flight.h"

namespace game {

/// Where what the player has gained flies to. Whoever shows how much there is of an item tells `FlyAnimationsManager`.
struct FlightPlace {
    /// Currencies look like its picture, and are as large.
    Ref<Node> Icon;
    /// Called as something sets out; the answer is called as that lands.
    std::function<Callback<>()> Expect;
    FlyItemIcon::TrailType Trail = FlyItemIcon::TrailType::None;
    /// For `FlyTypes::ToTarget`: it swells before it goes.
    bool DoBump = true;
};

}  // namespace game
