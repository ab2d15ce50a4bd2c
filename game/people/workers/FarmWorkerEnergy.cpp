// A worker's energy. He is hired without any, and a rest only runs the timer that his orb shows.

#include <algorithm>
#include <cmath>

#include "game/configuration/documents/SceneObjects.h"
#include "game/configuration/documents/Workers.h"
#include "game/core/EventAggregator.h"
#include "game/economy/InventoryManager.h"
#include "game/interface/display/UIHelper.h"
#include "game/people/workers/FarmWorker.h"
#include "game/people/workers/IWorkerView.h"
#include "game/people/workers/IWorkersTarget.h"

namespace game {
namespace {

// A rest from empty to full is reckoned at this length; divided by SectionsCount, it gives the
// time for one section.
constexpr float FullRestSeconds = 60;

}  // namespace

float FarmWorker::MaxEnergy() const {
    return static_cast<float>(Data().MaxEnergy);
}

// OnWork comes first because a free worker has no building to ask.
bool FarmWorker::IsRestingInHouse() const {
    return OnWork() && _buildingTarget->BuildingData().Id == "RestHouse";
}

// A maximum of zero gives 0 instead of a division by zero.
float FarmWorker::EnergyRatio() const {
    return MaxEnergy() > 0 ? _state.energy / MaxEnergy() : 0;
}

// Rounds down to whole sections. With four sections, a ratio of 0.6 becomes floor(2.4) / 4 = 0.5.
float FarmWorker::EnergyRatioRounded() const {
    return std::floor(EnergyRatio() * SectionsCount) / SectionsCount;
}

float FarmWorker::RoundedEnergy() const {
    return EnergyRatioRounded() * MaxEnergy();
}

// The energy still missing up to the next section border. With a maximum of 100, four sections and
// 60 energy, it is 50 + 25 - 60 = 15; exactly on a border it is a whole section.
float FarmWorker::GetSectionFillDiff() const {
    return RoundedEnergy() + MaxEnergy() / SectionsCount - _state.energy;
}

// Takes off only the time spent within the running section. With four sections, half his energy
// and 20 seconds on the timer, it is 30 - fmod(20, 15) = 25.
float FarmWorker::GetFullRegenTimeLeft() const {
    return std::max(0.0f, (1 - EnergyRatio()) * FullRestSeconds) -
           std::fmod(_state.FullRegenTimer.ElapsedSeconds(), FullRestSeconds / SectionsCount);
}

// Keeps the result between 0 and the maximum, so spending 25 out of 10 leaves 0, and a negative
// amount adds energy.
void FarmWorker::SpendEnergy(float spendAmount) {
    _state.energy = std::max(0.0f, std::min(_state.energy - spendAmount, MaxEnergy()));
}

void FarmWorker::SetEnergyToMax() {
    StopRestoreEnergy();
    _state.energy = MaxEnergy();
}

void FarmWorker::ListenForRest() {
    // The hub raises these events for whichever worker is meant, so each reaction first checks
    // that it is this one.
    const auto whenMeant = [this](Event<FarmWorker*>& event, auto react) {
        event.Add(this, [this, react](FarmWorker* worker) {
            if (worker == this)
                react();
        });
    };
    EventAggregator& hub = *EventAggregator::instance;
    whenMeant(hub.OnWorkerStartResting, [this] { _state.FullRegenTimer.Resume(); });
    whenMeant(hub.OnWorkerStopResting, [this] { StopRestoreEnergy(); });
    whenMeant(hub.OnGoToRestHouseButtonClicked, [this] { GoToRestHouse(); });
    whenMeant(hub.OnSpeedUpRestingClicked, [this] { SpeedUpResting(); });
    hub.OnSecondTick.Add(this, &FarmWorker::ReportExhaustion);
}

// Leaves the timer paused; the next OnWorkerStartResting resumes it.
void FarmWorker::StopRestoreEnergy() {
    _state.FullRegenTimer.Reset();
    _state.FullRegenTimer.Pause();
}

// Halts the figure before the commands are dropped. The new command then leads an employed worker
// to his place, and puts a free one at home.
void FarmWorker::GoToRestHouse() {
    View().Pause();
    Idle();
    ClearActiveCommandsQueue(true, true);
}

// Take both checks and pays, so the energy is filled only once the price has been taken.
void FarmWorker::SpeedUpResting() {
    if (InventoryManager::instance->Take(InventoryManager::HardCurrency(), SpeedUpRestingPrice))
        _state.energy = MaxEnergy();
    else
        UIHelper::ShowNotEnoughResourcesWorld();
}

// Runs on every second tick, but reports only a change: the exchange stores the new value and
// hands back the old one for the comparison.
void FarmWorker::ReportExhaustion() {
    if (std::exchange(_lastIsExhausted, IsExhausted()) != IsExhausted())
        EventAggregator::instance->HandleWorkerExhaustedChange(WorkerId());
}

}  // namespace game
