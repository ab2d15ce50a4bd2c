#pragma once

#include <optional>
#include <string>
#include <vector>

#include "engine/core/Callback.h"
#include "game/core/EventPayloads.h"
#include "game/player/state/WorkerStates.h"

namespace cfg {
struct PregeneratedWorker;
struct PremiumWorker;
}  // namespace cfg

namespace game {

/// How a candidate is hired.
struct HireTerms {
    /// Without it, and where it is full, the worker moves into the first house with a free bed.
    std::optional<int> ToHouse;
    /// Comes when the new worker stands on the farm.
    Callback<FarmWorker*> OnLoad;
    /// False for a worker whom the game gives.
    bool ByPlayer = true;
    bool CheckByLimit = true;
};

/// Offers candidates, and hires them. Each slot offers one, or waits for the next after its own was hired or sent away;
/// from time to time all are renewed together. One more slot offers the premium workers in turn, for gems.
class WorkerHire : public Object {
public:
    /// So many are drawn for a candidate.
    static constexpr int PerksCount = 1;

    void Init(WorkerManagerState& workersState);

    const std::vector<Own<WorkerHiringState>>& HiringSlots() const { return _state->HiringSlots; }
    const PremiumHiringState& PremiumWorker() const { return _state->PremiumHire; }

    /// The beds in all houses.
    static int HouseLimit();
    static int WorkerLimit() { return HouseLimit(); }
    static bool CanHireByLimit();

    // Hiring. Nothing is taken unless it succeeds. A rating or a price that is too high is told to the player; a lack
    // of beds is for the caller to tell.

    bool TryHireWorker(int slotIndex, const HireTerms& terms = {});
    static bool TryHireWorker(WorkerPreview& workerToHire, const HireTerms& terms = {});
    /// Asks for the gems first, unless the worker is free. The hub tells when it has worked.
    void TryHirePremiumWorker(const HireTerms& terms = {});
    /// Presents a new worker who has a skill.
    static void TryShowWorkerStats(FarmWorker* worker);

    // The slots

    bool TrySkipWorker(int slotIndex);
    /// Empties it, and lets it wait.
    void RestartSlot(WorkerHiringState& slot);
    /// Offers to end its waiting for gems.
    void TrySpeedUpWorkerSlot(WorkerHiringState& slot, Callback<> onSuccess);
    /// All get a new candidate, but the first offers of a game stay.
    void RegenerateWorkerSlots();
    DateTime NextRefresh() const;
    /// Seconds; negative when it is due.
    float TimeToRefresh() const;

    // Candidates

    Own<WorkerPreview> GeneratePreviewWorker();
    static std::vector<WorkerSkillState> GetSkillsFromPregen(const cfg::PregeneratedWorker& pregenWorker);
    static std::vector<std::string> GeneratePerks(int playerLevel, bool isProduction, bool isPremium);
    /// A price or a requirement raised by a share, and then up to the next five.
    static int WithSurcharge(int count, float share);

private:
    void ChangeHireSlots();
    void UpdateWorkerGeneration();
    void UpdateHireSlot(WorkerHiringState& hireSlot, bool byTimer);
    void UpdateGlobalRefresh();
    WorkerHiringState* OfferingSlot(int slotIndex) const;
    /// The candidate's name can be drawn again.
    static void SendAway(WorkerHiringState& slot);

    void TryRestartPremiumSlot();
    void RestartPremiumSlot();
    const cfg::PremiumWorker* GetNextPremium() const;
    void CompletePremiumPurchase(const cfg::PremiumWorker& paidFor, const HireTerms& terms);

    void SubscribeOnCityHall();
    void OnCityHallEnter();

    WorkerManagerState* _state = nullptr;
};

}  // namespace game
