#pragma once

namespace game {

class FarmWorker;
struct WorkerState;

/// A worker's energy, which is shown in eight sections. No work takes any of it, and none comes back by itself: a
/// worker is hired without, and has more only from a script or for gems. A rest runs just the timer that is shown.
class WorkerEnergy {
public:
    static constexpr int SectionsCount = 8;
    /// What a full rest costs, in gems.
    static constexpr int SpeedUpRestingPrice = 3;

    explicit WorkerEnergy(FarmWorker& worker);

    float MaxEnergy() const;
    bool IsEnergyFull() const;
    bool IsResting() const { return !IsEnergyFull(); }
    bool IsExhausted() const;

    /// The share of the whole, from 0 to 1.
    float EnergyRatio() const;
    /// The energy of the full sections alone, and their share of the whole.
    float RoundedEnergy() const;
    float EnergyRatioRounded() const;
    /// The seconds that the timer of a rest still shows.
    float GetFullRegenTimeLeft() const;

    /// A negative amount gives energy.
    void SpendEnergy(float spendAmount);

    // Only tests call this at present.

    /// How much energy the section that is being filled still lacks.
    float GetSectionFillDiff() const;

    // Nothing calls this at present.

    void SetEnergyToMax();

private:
    void StartRestoreEnergy();
    void StopRestoreEnergy();
    void GoToRestHouse();
    void SpeedUpResting();
    void ReportExhaustion();

    FarmWorker& _worker;
    WorkerState& _state;
    bool _lastIsExhausted = false;
};

}  // namespace game
