#include "game/orders/trucks/window/UIWindowSalesLoad.h"

#include "engine/scene/ComponentClass.h"
#include "game/core/EventAggregator.h"
#include "game/core/utils/Sequences.h"
#include "game/interface/controls/buttons/UISpeedupButton.h"
#include "game/orders/trucks/SalesTruckManager.h"
#include "game/orders/trucks/window/UISalesItemContext.h"
#include "game/orders/trucks/window/UISalesTruckLane.h"

namespace game {

COMPONENT(UIWindowSalesLoad)

void UIWindowSalesLoad::Initialize() {
    UIWindowBase::Initialize();
    _itemContext->Hide();
}

void UIWindowSalesLoad::Opened() {
    EventAggregator& hub = *EventAggregator::instance;
    hub.OnSalesFillBox.Add(WhileOpen(), [this](int truck, int box) {
        _itemContext->Hide();
        _lanes.at(truck)->HandleBoxFilled(box);
    });
    hub.OnSalesTruckSent.Add(WhileOpen(), [this](int truck) { _lanes.at(truck)->SendToTown(); });
    hub.OnSalesTruckArrived.Add(
        WhileOpen(), [this](int truck, TruckArrivedType type) { _lanes.at(truck)->HandleTruckArrived(type); });
    hub.OnSalesRewardReceived.Add(WhileOpen(), [this](int truck) { _lanes.at(truck)->HandleRewardCollected(); });
    hub.OnSalesTruckUnlocked.Add(WhileOpen(), [this](int truck) { _lanes.at(truck)->HandleTruckUnlocked(); });
    hub.OnLevelUp.Add(WhileOpen(), [this] {
        for (int truck = 0; truck < std::ssize(_lanes); ++truck) {
            if (SalesTruckManager::instance->GetStatus(truck) == SalesStatus::Locked)
                _lanes[truck]->SetContent(truck, this);
        }
    });
    SalesTruckManager::instance->OnDriveShortened.Add(WhileOpen(),
                                                      [this](int truck) { _lanes.at(truck)->ReduceWaitingTimer(); });

    hub.HandleSalesOpenUI();
    for (int truck = 0; truck < std::ssize(_lanes); ++truck)
        _lanes[truck]->SetContent(truck, this);
}

UISalesItemContext& UIWindowSalesLoad::ItemContext() const {
    return *_itemContext;
}

UIButton* UIWindowSalesLoad::SpeedupButton() const {
    return _lanes.front()->SpeedupButton();
}

UITruckVideoAdButton* UIWindowSalesLoad::GetAdButton(int truckIndex) const {
    const UISalesTruckLane* lane = FindLane(truckIndex);
    return lane ? lane->AdButton() : nullptr;
}

SalesBoxIcon* UIWindowSalesLoad::GetBox(int truckIndex, int index) const {
    const UISalesTruckLane* lane = FindLane(truckIndex);
    return lane ? lane->GetSaleBox(index) : nullptr;
}

SalesBoxReward* UIWindowSalesLoad::GetReward(int truckIndex, int index) const {
    const UISalesTruckLane* lane = FindLane(truckIndex);
    return lane ? lane->GetRewardBox(index) : nullptr;
}

SalesBoxIcon* UIWindowSalesLoad::GetAvailableBox() const {
    for (const UISalesTruckLane* lane : _lanes) {
        if (SalesBoxIcon* box = lane->GetAvailableBox())
            return box;
    }
    return nullptr;
}

UISalesTruckLane* UIWindowSalesLoad::FindLane(int truckIndex) const {
    return ElementAt(_lanes, truckIndex);
}

}  // namespace game
