#pragma once

#include <deque>

#include "game/core/BaseManager.h"

namespace cfg {
struct GeneratedRequestType;
}

namespace game {

/// Deals out the types of the farm requests (RequestManager.h), one queue after the other. Its place is not saved.
class RequestQueueManager : public BaseManager<RequestQueueManager> {
public:
    /// After a used-up queue comes the first whose condition holds, or else the first of all. None if that is empty.
    const cfg::GeneratedRequestType* GetNextRequestType();

private:
    std::deque<const cfg::GeneratedRequestType*> _coming;
};

}  // namespace game
