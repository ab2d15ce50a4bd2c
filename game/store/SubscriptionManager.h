#pragma once

#include "game/core/BaseManager.h"
#include "game/core/NotYet.h"

namespace game {

/// Keeps the subscriptions and their daily rewards.
class SubscriptionManager : public BaseManager<SubscriptionManager> {
public:
    bool HasRewardToCollect() const {
        NotYet("store: can a subscription's reward be collected");
        return false;
    }
};

}  // namespace game
