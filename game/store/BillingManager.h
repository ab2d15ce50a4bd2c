#pragma once

#include "game/core/BaseManager.h"
#include "game/core/NotYet.h"

namespace game {

/// Sells for real money.
class BillingManager : public BaseManager<BillingManager> {
public:
    bool IsPaying() const {
        NotYet("store: has the player ever paid");
        return false;
    }
};

}  // namespace game
