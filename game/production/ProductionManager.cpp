#include "game/production/ProductionManager.h"

#include <algorithm>

#include "engine/core/Strings.h"
#include "game/configuration/DB.h"
#include "game/configuration/documents/Production.h"
#include "game/core/EventAggregator.h"
#include "game/economy/spending/UIWindowResourcesBuy.h"
#include "game/farm/SceneManager.h"
#include "game/people/workers/WorkersManager.h"
#include "game/player/PlayerState.h"
#include "game/production/models/FarmFactory.h"
#include "game/production/models/FarmField.h"
#include "game/production/models/FarmPasture.h"

namespace game {
namespace {

FarmFactory* FactoryAfter(const FarmFactory* factory, const std::vector<FarmFactory*>& factories) {
    if (factories.empty())
        return nullptr;
    const auto place = std::ranges::find(factories, factory);
    return factories.end() - place > 1 ? place[1] : factories.front();
}

}  // namespace

void ProductionManager::Initialize(PlayerState& state) {
    _state = &state.ProductionState;
    UIWindowResourcesBuy::LiesReady = [](std::string_view item) {
        return std::ranges::any_of(
            SceneManager::instance->GetObjectsByType<ProductionObjectBase>(),
            [item](const auto* building) { return std::ranges::count(building->FinishedProducts(), item) > 0; });
    };
    // Some goods are made only by workers who have learnt it.
    EventAggregator::instance->OnWorkerCountChanged.Add(this, [this] { _sources.reset(); });
    EventAggregator::instance->OnWorkerLevelUp.Add(this, [this] { _sources.reset(); });
    EventAggregator::instance->OnFrameTick.Add(this, [this] {
        Settle(TimeUtils::CurrentUnixTime());
        if (std::exchange(_hasWorkChanged, false))
            WorkersManager::instance->SendFreeWorkersCountChange();
    });
}

void ProductionManager::RegisterBuilding(ProductionObjectBase& building) {
    if (_productionBuildings.size() == _productionBuildings.capacity())
        std::erase_if(_productionBuildings, std::logical_not());
    _productionBuildings.emplace_back(&building);
}

template <class Kind>
std::vector<Kind*> ProductionManager::BuildingsOf() const {
    std::vector<Kind*> found;
    for (ProductionObjectBase* building : _productionBuildings) {
        if (Kind* match = dynamic_cast<Kind*>(building))
            found.push_back(match);
    }
    return found;
}

std::vector<FarmFactory*> ProductionManager::ProductionDevices() const {
    return BuildingsOf<FarmFactory>();
}

std::vector<FarmField*> ProductionManager::FarmFields() const {
    return BuildingsOf<FarmField>();
}

std::vector<FarmPasture*> ProductionManager::FarmPastures() const {
    return BuildingsOf<FarmPasture>();
}

FarmFactory* ProductionManager::GetNextDevice(const FarmFactory* factory) const {
    return FactoryAfter(factory, ProductionDevices());
}

FarmFactory* ProductionManager::GetPrevDevice(const FarmFactory* factory) const {
    const std::vector<FarmFactory*> factories = ProductionDevices();
    return FactoryAfter(factory, {factories.rbegin(), factories.rend()});
}

int ProductionManager::GetPastureUpgrades() const {
    int upgrades = 0;
    for (const FarmPasture* pasture : FarmPastures())
        upgrades += pasture->UpgradesCount();
    return upgrades;
}

void ProductionManager::Settle(int64_t now) {
    if (now < _nextDue)
        return;
    _nextDue = TimerState::Never;
    // A copy, since whoever hears of a product may put up a building.
    for (ProductionObjectBase* building : std::vector(_productionBuildings)) {
        if (building)
            WakeAt(building->Settle(now));
    }
}

std::string ProductionManager::GetUniqueId() {
    return std::to_string(_state->GetUniqueId());
}

int ProductionManager::GetQueueSlotCost(int currentSlots, bool forBuying) {
    if (_freeSlot) {
        _freeSlot = !forBuying;
        return 0;
    }
    const cfg::ProductionSettings& settings = DB::ProductionSettings();
    const std::vector<std::string_view> prices = Split(settings.QueueSlotCost, ", ");
    if (prices.empty())
        return 0;
    const size_t bought = std::max(currentSlots - settings.StartingSlotCount, 0);
    return std::stoi(std::string(prices[std::min(bought, prices.size() - 1)]));
}

}  // namespace game
