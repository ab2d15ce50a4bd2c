#include "game/people/window/WorkersCountPanel.h"

#include "engine/scene/ComponentClass.h"
#include "engine/ui/paint/Image.h"
#include "engine/ui/text/Text.h"
#include "game/core/EventAggregator.h"
#include "game/economy/InventoryManager.h"
#include "game/people/workers/WorkersManager.h"

namespace game {

COMPONENT(WorkersCountPanel)

void WorkersCountPanel::Initialize() {
    CountPanel::Initialize();
    EventAggregator& hub = *EventAggregator::instance;
    const auto countOn = [this](auto&... news) { (news.Add(this, &WorkersCountPanel::SetWorkersInfo), ...); };
    // The tick is for a factory that begins or ends its work, which happens in many ways.
    countOn(hub.OnWorkerCountChanged, hub.OnWorkerCreateNew, hub.OnWorkerFreeCountChange, hub.OnHalfSecondTick);
    hub.OnNewWorkerItemsChanged.Add(this, &WorkersCountPanel::UpdateNewWorkerItemsCount);
    SetWorkersInfo();
    UpdateNewWorkerItemsCount(InventoryManager::instance->GetTotalNewWorkerItems());
}

void WorkersCountPanel::SetWorkersInfo() {
    SetCountText(WorkersManager::instance->WorkersWithNoWork(), 0, false);
}

void WorkersCountPanel::UpdateNewWorkerItemsCount(int newCount) {
    _newItemsNotify->SetActive(newCount > 0);
    _newItemsCount->SetText(std::to_string(std::min(newCount, 99)));
}

}  // namespace game
