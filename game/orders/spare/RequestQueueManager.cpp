#include "game/orders/spare/RequestQueueManager.h"

#include <algorithm>

#include "game/configuration/DB.h"
#include "game/configuration/documents/Requests.h"
#include "game/core/utils/Sequences.h"
#include "game/scripting/LuaExtension.h"

namespace game {

const cfg::GeneratedRequestType* RequestQueueManager::GetNextRequestType() {
    if (_coming.empty()) {
        const auto& queues = DB::instance->GameData.GetRequestQueues();
        const int open =
            FindIndex(queues, [](const auto& queue) { return LuaExtension::IsTrue(queue.StartCondition); });
        if (const cfg::RequestQueue* queue = ElementAt(queues, std::max(open, 0))) {
            for (const cfg::GeneratedRequestTypeComponent& entry : queue->Requests)
                _coming.push_back(&*entry.Type);
        }
    }
    if (_coming.empty())
        return nullptr;
    const cfg::GeneratedRequestType* next = _coming.front();
    _coming.pop_front();
    return next;
}

}  // namespace game
