/*
 * Makes up an order board and shows it in the request list window. Order turns a requester, a pay
 * and a list of goods into one filled slot. Board joins eight of these with one slot that waits
 * for its next order, and OpenOrderBoard gives the result to the window, if there is one.
 */
#include "game/developer/devkeys/Devkey.h"
#include "game/developer/samples/Samples.h"
#include "game/interface/UIManager.h"
#include "game/orders/OrderBoardContent.h"
#include "game/orders/UIWindowRequestList.h"

namespace game::Samples {
namespace {

// The goods come by value and are moved on, which saves a second copy of the list. The rewards are
// two piles, coins before experience.
OrderSlotContent Order(const RequesterContent& requester, int coins, int experience, std::vector<ItemAmount> goods) {
    return {OrderContent{requester, std::move(goods), {Amount("Coin", coins), Amount("Experience", experience)}}};
}

OrderBoardContent Board() {
    const RequesterContent granny{"emoji/1f475-1f3fb", "Sample_granny", "Sample_granny_bark"};
    const RequesterContent teacher{"emoji/1f9d4-1f3fd", "Sample_teacher", "Sample_teacher_bark"};
    const RequesterContent girl{"emoji/1f467-1f3fe", "Sample_girl", "Sample_girl_bark"};
    // The sixth slot has no request, only a wait of 760 seconds, or 12 minutes 40, and a price for
    // skipping it.
    std::vector<OrderSlotContent> slots = {
        Order(granny, 420, 35, {Amount("Bread", 3), Amount("Egg", 6), Amount("Milk", 2)}),
        Order(teacher, 1150, 90, {Amount("Pizza", 2), Amount("Cheese", 2), Amount("Tomato", 4)}),
        Order(girl, 260, 20, {Amount("Corn", 10)}),
        Order(teacher, 640, 55, {Amount("Croissant", 3), Amount("Milk", 4)}),
        Order(girl, 380, 30, {Amount("Cookies", 2), Amount("Milk", 1)}),
        {.SecondsUntilNext = 760, .SpeedupPrice = 6},
        Order(granny, 890, 70, {Amount("Yarn", 2), Amount("Blueberry", 8), Amount("Wheat", 12), Amount("Honey")}),
        Order(teacher, 510, 45, {Amount("Butter", 2), Amount("Flour", 5)}),
        Order(girl, 720, 60, {Amount("IceCream", 1), Amount("Bread", 2)}),
    };
    // The first slot must stay a filled one, because its request is dereferenced here. Its rewards
    // become coins, experience and one fair ticket.
    slots.front().Request->RewardItems.push_back(Amount("FairTicket"));
    return {.Slots = std::move(slots), .ProgressScore = 7, .ProgressTarget = 10};
}

void OpenOrderBoard() {
    if (const Ref<UIWindowRequestList> window = UIManager::instance->EnqueueWindow<UIWindowRequestList>())
        window->SetContent(Board());
}

const Devkey orderBoard("Samples", "Order board", OpenOrderBoard);

}  // namespace
}  // namespace game::Samples
