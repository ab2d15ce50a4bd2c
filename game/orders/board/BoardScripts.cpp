// What conditions and conversations can ask of the order board.

#include <map>

#include <spdlog/spdlog.h>

#include "game/orders/board/BoardRequestsManager.h"
#include "game/orders/board/OrderGenerator.h"
#include "game/player/state/OrderStates.h"
#include "game/scripting/LuaRegistrator.h"

namespace game {
namespace {

int OrdersCount(const std::string& which) {
    const BoardRequestsManager& board = *BoardRequestsManager::instance;
    return which == "created" ? board.CreatedRequests() : which == "completed" ? board.CompletedRequests() : 0;
}

/// Ends the waits of all slots.
void SpawnCustomer() {
    for (const Own<RequestSlot>& slot : BoardRequestsManager::instance->State().RequestSlots)
        slot->timerUntilNext.ForceComplete();
}

/// Logs what so many orders pay on average, and the percentage of them that asks for one good, for two, and so on.
void GenerateOrders(float count) {
    IdMap<float> paid;
    std::map<size_t, float> ordersBySize;
    for (int made = 0; static_cast<float>(made) < count; ++made) {
        const Own<RequestState> order = OrderGenerator::GenerateDebug(BoardRequestsManager::instance->State());
        if (!order)
            break;
        for (const ItemPileState& pile : order->RewardItems)
            paid[pile.ItemName] += static_cast<float>(pile.Count);
        ++ordersBySize[order->RequestItems.size()];
    }
    for (const auto& [item, total] : paid)
        spdlog::info("{0}: {1}", item, total / count);
    for (const auto& [size, orders] : ordersBySize)
        spdlog::info("Count: {0} - {1}", size, orders / count * 100);
}

const LuaRegistrator boardFunctions([](Script& script) {
    script.Register("ordersCount", OrdersCount);
    script.Register("spawnCustomer", SpawnCustomer);
    script.Register("updateOrderBoard", [] { BoardRequestsManager::instance->UpdateRequests(); });
    script.Register("generateOrders", GenerateOrders);
});

}  // namespace
}  // namespace game
