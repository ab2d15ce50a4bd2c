#pragma once

// Only `FarmRequests` uses this, which the game has no use for at present.

#include <deque>

#include "game/core/BaseManager.h"

namespace cfg {
struct GeneratedRequestType;
}

namespace game {

/// Deals out the types of farm requests, one queue after the other. The place in the queue is not saved.
class RequestQueueManager : public BaseManager<RequestQueueManager> {
public:
    /// The next type in the queue. A used-up queue is followed by the first whose condition holds, or else by the first
    /// of all; null if that one is empty.
    const cfg::GeneratedRequestType* GetNextRequestType();

private:
    std::deque<const cfg::GeneratedRequestType*> _coming;
};

}  // namespace game
