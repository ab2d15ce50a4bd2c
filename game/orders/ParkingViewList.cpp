/*
 * Sets the two marks of a row from the manager's present state and remembers nothing between
 * calls.
 */
#include "game/orders/ParkingViewList.h"

#include "engine/scene/ComponentClass.h"
#include "game/orders/board/BoardRequestsManager.h"
#include "game/player/state/OrderStates.h"

namespace game {

COMPONENT(ParkingViewList)

bool ParkingViewList::UpdateList(int index) {
    const RequestSlot* slot = BoardRequestsManager::instance->GetSlot(index);
    // A row numbered past the last slot gets null and looks empty.
    const RequestState* request = slot ? slot->Request.Get() : nullptr;
    _requestIncomplete->SetActive(request != nullptr);
    _requestCompleted->SetActive(request && BoardRequestsManager::CanCompleteRequest(*request));
    return request != nullptr;
}

}  // namespace game
