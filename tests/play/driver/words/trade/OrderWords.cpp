/*
 * Registers script words that put an order or a video request into a chosen slot of the order
 * board, and tell whether a sending animation exists in the scene. Both kinds of request go
 * through `PinOrder`, which takes them over and hands them to the board.
 */
#include "engine/scene/Scene.h"
#include "game/orders/OrderSendAnim.h"
#include "game/orders/board/BoardRequestsManager.h"
#include "game/orders/board/OrderGenerator.h"
#include "game/player/state/OrderStates.h"
#include "tests/play/driver/Words.h"

namespace play {
namespace {

void PinOrder(int place, Own<game::RequestState> order) {
    game::BoardRequestsManager& board = *game::BoardRequestsManager::instance;
    order->RewardItems = {{"Planks", 1}, {"Experience", 90}, {"Coin", 2500}};
    // Places count from 1 and slots from 0: place 1 is slot 0.
    board.SetRequestToSlot(*board.GetSlot(place - 1), std::move(order));
}

const Words orderWords([](Script& script, Player& /*player*/) {
    script.Register("pin_order", [](int place, const std::vector<std::string>& goods) {
        Own<game::RequestState> order = Make<game::RequestState>();
        // Two of each are asked for, and a name given twice makes two entries.
        for (const std::string& item : goods)
            order->RequestItems.push_back({item, 2});
        // Runs while the order is still held here and its goods are already listed.
        game::OrderGenerator::FindRequester(*order);
        PinOrder(place, std::move(order));
    });
    script.Register("pin_video", [](int place, std::string prize) {
        Own<game::AdRequest> order = Make<game::AdRequest>();
        order->RewardItems = {{prize, 1}};
        PinOrder(place, std::move(order));
    });
    script.Register("parcel_flies", [] { return FindAnywhere<game::OrderSendAnim>() != nullptr; });
});

}  // namespace
}  // namespace play
