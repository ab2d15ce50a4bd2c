#pragma once

#include "game/Game.h"
#include "game/configuration/Catalogue.h"

namespace game {

/// So many of an item, as a window shows them. Where they are asked for, `Held` is what the player has of it.
struct ItemAmount {
    const cfg::Item* Item = nullptr;
    int Count = 0;
    int Held = 0;

    bool IsShort() const { return Held < Count; }
};

}  // namespace game
