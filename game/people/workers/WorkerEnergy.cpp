#include "game/people/workers/WorkerEnergy.h"

#include <algorithm>
#include <cmath>

#include "game/configuration/documents/Workers.h"
#include "game/core/EventAggregator.h"
#include "game/economy/InventoryManager.h"
#include "game/interface/display/UIHelper.h"
#include "game/people/workers/FarmWorker.h"
#include "game/people/workers/IWorkerView.h"

namespace game {
namespace {

constexpr float FullRestSeconds = 60;

}  // namespace

WorkerEnergy::WorkerEnergy(FarmWorker& worker) : _worker(worker), _state(worker.SaveState()) {
    const auto whenMeant = [this](Event<FarmWorker*>& event, void (WorkerEnergy::*react)()) {
        event.Add(&_worker, [this, react](FarmWorker* meant) {
            if (meant == &_worker)
                (this->*react)();
        });
    };
    EventAggregator& hub = *EventAggregator::instance;
    whenMeant(hub.OnWorkerStartResting, &WorkerEnergy::StartRestoreEnergy);
    whenMeant(hub.OnWorkerStopResting, &WorkerEnergy::StopRestoreEnergy);
    whenMeant(hub.OnGoToRestHouseButtonClicked, &WorkerEnergy::GoToRestHouse);
    whenMeant(hub.OnSpeedUpRestingClicked, &WorkerEnergy::SpeedUpResting);
    hub.OnSecondTick.Add(&_worker, [this] { ReportExhaustion(); });
}

float WorkerEnergy::MaxEnergy() const {
    return static_cast<float>(_worker.Data().MaxEnergy);
}

bool WorkerEnergy::IsEnergyFull() const {
    return _state.energy >= MaxEnergy();
}

bool WorkerEnergy::IsExhausted() const {
    return _state.energy <= 0;
}

float WorkerEnergy::EnergyRatio() const {
    return MaxEnergy() > 0 ? _state.energy / MaxEnergy() : 0;
}

float WorkerEnergy::EnergyRatioRounded() const {
    return std::floor(EnergyRatio() * SectionsCount) / SectionsCount;
}

float WorkerEnergy::RoundedEnergy() const {
    return EnergyRatioRounded() * MaxEnergy();
}

float WorkerEnergy::GetSectionFillDiff() const {
    return RoundedEnergy() + MaxEnergy() / SectionsCount - _state.energy;
}

float WorkerEnergy::GetFullRegenTimeLeft() const {
    return std::max(0.0f, (1 - EnergyRatio()) * FullRestSeconds) -
           std::fmod(_state.FullRegenTimer.ElapsedSeconds(), FullRestSeconds / SectionsCount);
}

void WorkerEnergy::SpendEnergy(float spendAmount) {
    _state.energy = std::max(0.0f, std::min(_state.energy - spendAmount, MaxEnergy()));
}

void WorkerEnergy::SetEnergyToMax() {
    StopRestoreEnergy();
    _state.energy = MaxEnergy();
}

void WorkerEnergy::StartRestoreEnergy() {
    _state.FullRegenTimer.Resume();
}

void WorkerEnergy::StopRestoreEnergy() {
    _state.FullRegenTimer.Reset();
    _state.FullRegenTimer.Pause();
}

void WorkerEnergy::GoToRestHouse() {
    _worker.View().Pause();
    _worker.Idle();
    _worker.ClearActiveCommandsQueue(true, true);
}

void WorkerEnergy::SpeedUpResting() {
    if (InventoryManager::instance->Take(InventoryManager::HardCurrency(), SpeedUpRestingPrice))
        _state.energy = MaxEnergy();
    else
        UIHelper::ShowNotEnoughResourcesWorld();
}

void WorkerEnergy::ReportExhaustion() {
    if (std::exchange(_lastIsExhausted, IsExhausted()) != IsExhausted())
        EventAggregator::instance->HandleWorkerExhaustedChange(_worker.WorkerId());
}

}  // namespace game
