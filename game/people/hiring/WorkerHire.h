#pragma once

#include <optional>
#include <string>
#include <vector>

#include "game/core/EventPayloads.h"
#include "game/player/state/WorkerStates.h"

namespace cfg {
struct PregeneratedWorker;
struct PremiumWorker;
}  // namespace cfg

namespace game {

enum class HireRefusal { NobodyThere, NoBed, RatingTooLow, MissingItems };

/// What becomes of the wish to hire somebody. It is true if somebody was hired.
struct HireResult {
    /// The new worker, who stands on the farm already. Null if nobody was hired.
    FarmWorker* Worker = nullptr;
    std::optional<HireRefusal> Refusal;

    explicit operator bool() const { return Worker; }
};

/// Offers candidates, and hires them. Each slot offers one, or waits for the next after its own was hired or sent away;
/// from time to time all slots are renewed together. One more slot offers the premium workers in turn, for gems.
class WorkerHire : public Object {
public:
    /// The number of perks that are drawn for a candidate.
    static constexpr int PerksCount = 1;

    void Init(WorkerManagerState& workersState);

    const std::vector<Own<WorkerHiringState>>& HiringSlots() const { return _state->HiringSlots; }
    const PremiumHiringState& PremiumWorker() const { return _state->PremiumHire; }

    /// The number of beds in all houses.
    static int HouseLimit();
    static int WorkerLimit() { return HouseLimit(); }
    static bool CanHireByLimit();

    /// The document of the premium candidate. Null while there is none.
    const cfg::PremiumWorker* PremiumOnOffer() const;
    /// Empty for a premium worker who comes for free.
    static std::optional<ItemPileState> PriceOf(const cfg::PremiumWorker& premium);

    // Hiring. A refusal takes nothing. The new worker moves into the house `toHouse`; where that is full or not given,
    // into the first house with a free bed.

    HireResult TryHireWorker(int slotIndex, std::optional<int> toHouse = {});
    static HireResult TryHireWorker(WorkerPreview& workerToHire, std::optional<int> toHouse = {});
    HireResult TryHirePremiumWorker(std::optional<int> toHouse = {});
    /// Presents a new worker who has a skill, once the window in which he was hired has made way.
    static void TryShowWorkerStats(FarmWorker* worker);

    // The slots

    bool TrySkipWorker(int slotIndex);
    /// Empties a slot, which then waits for its next candidate.
    void RestartSlot(WorkerHiringState& slot);
    /// Whether the slot will wait for long enough to be worth a gem.
    static bool CanSpeedUpWorkerSlot(const WorkerHiringState& slot);
    /// Fills a waiting slot at once, for gems.
    bool TrySpeedUpWorkerSlot(WorkerHiringState& slot);
    /// Gives all slots a new candidate, except for those that still have one of a game's first offers.
    void RegenerateWorkerSlots();
    DateTime NextRefresh() const;
    /// The seconds until all slots are renewed. Negative when that is due.
    float TimeToRefresh() const;

    // Candidates

    Own<WorkerPreview> GeneratePreviewWorker();
    static std::vector<std::string> GeneratePerks(int playerLevel, bool isProduction, bool isPremium);
    /// Raises a price or a requirement by a share, and then up to the next multiple of five.
    static int WithSurcharge(int count, float share);

    // Nothing calls this at present.

    static std::vector<WorkerSkillState> GetSkillsFromPregen(const cfg::PregeneratedWorker& pregenWorker);

private:
    static HireResult TryHire(WorkerPreview& candidate, const std::optional<ItemPileState>& price,
                              std::optional<int> toHouse);

    void ChangeHireSlots();
    void UpdateWorkerGeneration();
    void UpdateHireSlot(WorkerHiringState& hireSlot, bool byTimer);
    void UpdateGlobalRefresh();
    WorkerHiringState* OfferingSlot(int slotIndex) const;
    /// Empties a slot, and lets the candidate's name be drawn again.
    static void SendAway(WorkerHiringState& slot);

    void TryRestartPremiumSlot();
    void RestartPremiumSlot();
    const cfg::PremiumWorker* GetNextPremium() const;

    void SubscribeOnCityHall();
    void OnCityHallEnter();

    WorkerManagerState* _state = nullptr;
};

}  // namespace game
