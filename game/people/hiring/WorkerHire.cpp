#include "game/people/hiring/WorkerHire.h"

#include <algorithm>

#include "game/analytics/AnalyticsManager.h"
#include "game/configuration/DB.h"
#include "game/configuration/documents/Hiring.h"
#include "game/configuration/documents/SceneObjects.h"
#include "game/configuration/documents/Workers.h"
#include "game/core/EventAggregator.h"
#include "game/core/time/DateUtils.h"
#include "game/core/utils/Sequences.h"
#include "game/economy/InventoryManager.h"
#include "game/economy/LevelManager.h"
#include "game/economy/SpeedupManager.h"
#include "game/farm/SceneManager.h"
#include "game/farm/views/SceneObjectView.h"
#include "game/interface/UIManager.h"
#include "game/people/hiring/HirePopups.h"
#include "game/people/jobs/FarmHouse.h"
#include "game/people/skills/SkillUtils.h"
#include "game/people/workers/FarmWorker.h"
#include "game/people/workers/WorkerGenerator.h"
#include "game/people/workers/WorkersManager.h"
#include "game/scripting/LuaExtension.h"

namespace game {
namespace {

int PlayerLevel() {
    return LevelManager::instance->CurrentLevel();
}

const cfg::WorkerGenSettingsByLevel& CurrentBand() {
    return WorkerGenerator::GetSettingsForLevel(PlayerLevel());
}

Ticks RefreshPeriod() {
    return std::max<Ticks>(std::chrono::round<Ticks>(DB::WorkerSettings().RefreshDelay), std::chrono::seconds(1));
}

/// A saved candidate may have a look or a perk that the configuration has lost since.
bool CanBecomeWorker(const WorkerPreview& candidate) {
    return candidate.Worker() && std::ranges::all_of(candidate.GeneratedPerks, [](const std::string& perk) {
               return DB::instance->GameData.FindWorkerPerk(perk) != nullptr;
           });
}

void DrawPerksIfNone(WorkerPreview& candidate, bool isPremium) {
    if (candidate.GeneratedPerks.empty()) {
        const bool isProduction = SkillUtils::IsProduction(candidate.GeneratedSkills);
        candidate.GeneratedPerks = WorkerHire::GeneratePerks(PlayerLevel(), isProduction, isPremium);
    }
}

/// Skills raise price and requirement, perks only the price.
void AddSurcharges(WorkerPreview& candidate) {
    float onCost = 0, onRequirement = 0;
    for (const std::string& id : candidate.GeneratedPerks) {
        if (const cfg::WorkerPerk* perk = DB::instance->GameData.FindWorkerPerk(id))
            onCost += perk->HireCostModifier;
    }
    for (const WorkerSkillState& state : candidate.GeneratedSkills) {
        onCost += state.Skill()->HireCostModifier;
        onRequirement += state.Skill()->HireRequirementModifier;
    }
    if (candidate.Cost)
        candidate.Cost->Count = WorkerHire::WithSurcharge(candidate.Cost->Count, onCost);
    if (candidate.Requirement)
        candidate.Requirement->Count = WorkerHire::WithSurcharge(candidate.Requirement->Count, onRequirement);
}

/// Null where nobody can move in.
const FarmHouse* FindHome(std::optional<int> wantedHouse) {
    if (!WorkerHire::CanHireByLimit())
        return nullptr;
    const WorkersManager& workers = *WorkersManager::instance;
    const FarmHouse* wanted = nullptr;
    if (wantedHouse) {
        wanted = dynamic_cast<FarmHouse*>(SceneManager::instance->GetObjectById(*wantedHouse));
        if (!wanted || workers.FreeHouseSlots(*wanted) > 0)
            return wanted;
    }
    const FarmHouse* other = workers.FindHouseWithFreeSlot();
    return other ? other : wanted;
}

}  // namespace

void WorkerHire::Init(WorkerManagerState& workersState) {
    _state = &workersState;
    EventAggregator& hub = *EventAggregator::instance;
    hub.OnPlayerControlReceived.AddOnce(this, &WorkerHire::SubscribeOnCityHall);
    hub.OnHalfSecondTick.Add(this, &WorkerHire::UpdateWorkerGeneration);
    hub.OnSecondTick.Add(this, &WorkerHire::UpdateGlobalRefresh);
    hub.OnLevelUp.Add(this, &WorkerHire::ChangeHireSlots);
    hub.OnLevelUp.Add(this, &WorkerHire::TryRestartPremiumSlot);

    if (!_state->LastRefresh)
        _state->LastRefresh = TimeUtils::ServerDateTime();
    for (const Own<WorkerHiringState>& slot : _state->HiringSlots) {
        if (slot->WorkerPreview && !CanBecomeWorker(*slot->WorkerPreview))
            SendAway(*slot);
    }
    if (_state->HiringSlots.empty())
        ChangeHireSlots();
    TryRestartPremiumSlot();
    UpdateWorkerGeneration();
}

// Hiring

int WorkerHire::HouseLimit() {
    int beds = 0;
    for (const FarmHouse* house : SceneManager::instance->GetObjectsByType<FarmHouse>())
        beds += house->Data().HouseData->WorkerSlots;
    return beds;
}

bool WorkerHire::CanHireByLimit() {
    return WorkersManager::instance->WorkersCount() < HouseLimit();
}

HireResult WorkerHire::TryHireWorker(int slotIndex, std::optional<int> toHouse) {
    const Ref slot = OfferingSlot(slotIndex);
    if (!slot)
        return {.Refusal = HireRefusal::NobodyThere};
    const HireResult result = TryHireWorker(*slot->WorkerPreview, toHouse);
    // A reward for the hire may have brought a level, and with it new slots.
    if (result && slot)
        RestartSlot(*slot);
    return result;
}

HireResult WorkerHire::TryHireWorker(WorkerPreview& workerToHire, std::optional<int> toHouse) {
    return TryHire(workerToHire, workerToHire.Cost, toHouse);
}

HireResult WorkerHire::TryHire(WorkerPreview& candidate, const std::optional<ItemPileState>& price,
                               std::optional<int> toHouse) {
    if (!CanBecomeWorker(candidate))
        return {.Refusal = HireRefusal::NobodyThere};
    const FarmHouse* house = FindHome(toHouse);
    if (!house)
        return {.Refusal = HireRefusal::NoBed};
    InventoryManager& inventory = *InventoryManager::instance;
    if (const auto& needed = candidate.Requirement; needed && inventory.Count(needed->ItemName) < needed->Count) {
        EventAggregator::instance->HandleNotEnoughCityRating("Worker_Buy", candidate.GeneratedWorkerId, needed->Count);
        return {.Refusal = HireRefusal::RatingTooLow};
    }
    if (price && !inventory.Take(*price))
        return {.Refusal = HireRefusal::MissingItems};

    if (price) {
        AnalyticsManager::instance->SpendCurrency(price->ItemName, CurrencySource::BuyWorker,
                                                  candidate.GeneratedWorkerId, price->Count);
    }
    FarmWorker& worker = WorkersManager::instance->CreateWorkerFromPreview(candidate, house->Id());
    EventAggregator::instance->HandleWorkerBought(&candidate);
    EventAggregator::instance->HandleHiringCompleted();
    return {&worker};
}

void WorkerHire::TryShowWorkerStats(FarmWorker* worker) {
    if (!worker || worker->Skills().empty())
        return;
    NextFrameCall(worker, [worker] {
        if (const Ref popup = UIManager::instance->ActivatePopup<UIPopupHireAccept>())
            popup->SetContent(worker->SaveState());
    });
}

// The slots

WorkerHiringState* WorkerHire::OfferingSlot(int slotIndex) const {
    WorkerHiringState* slot = ElementAt(_state->HiringSlots, slotIndex);
    return slot && slot->WorkerPreview ? slot : nullptr;
}

bool WorkerHire::TrySkipWorker(int slotIndex) {
    WorkerHiringState* slot = OfferingSlot(slotIndex);
    if (!slot)
        return false;
    SendAway(*slot);
    RestartSlot(*slot);
    return true;
}

void WorkerHire::SendAway(WorkerHiringState& slot) {
    if (const Own<WorkerPreview> candidate = std::move(slot.WorkerPreview))
        WorkersManager::instance->Newcomers().RemoveUsingNameFromPool(candidate->GeneratedName);
}

void WorkerHire::RestartSlot(WorkerHiringState& slot) {
    slot.WorkerPreview.Reset();
    slot.DelayTimer.SetTarget(static_cast<float>(CurrentBand().SlotRefreshDuration.count()));
}

bool WorkerHire::CanSpeedUpWorkerSlot(const WorkerHiringState& slot) {
    return !slot.WorkerPreview && slot.DelayTimer.Remaining() >= 0.5f;
}

bool WorkerHire::TrySpeedUpWorkerSlot(WorkerHiringState& slot) {
    if (!CanSpeedUpWorkerSlot(slot) ||
        !SpeedupManager::TrySpeedUp(slot.DelayTimer.Remaining(), "", SpeedUpTypes::WorkerHireSlot))
        return false;
    slot.DelayTimer.ForceComplete();
    UpdateHireSlot(slot, false);
    return true;
}

void WorkerHire::ChangeHireSlots() {
    auto& slots = _state->HiringSlots;
    const int wanted = CurrentBand().HireSlotsNumber;
    for (const int kept = DB::WorkerSettings().GenerateNewOnLevelUp ? 0 : wanted; std::ssize(slots) > kept;) {
        SendAway(*slots.back());
        slots.pop_back();
    }
    while (std::ssize(slots) < wanted) {
        WorkerHiringState& slot = *slots.emplace_back(Make<WorkerHiringState>());
        slot.DelayTimer.ForceComplete();
        UpdateHireSlot(slot, false);
    }
}

void WorkerHire::UpdateWorkerGeneration() {
    for (const Own<WorkerHiringState>& slot : _state->HiringSlots)
        UpdateHireSlot(*slot, true);
}

void WorkerHire::UpdateHireSlot(WorkerHiringState& hireSlot, bool byTimer) {
    if (hireSlot.WorkerPreview || !hireSlot.DelayTimer.IsDone())
        return;
    hireSlot.WorkerPreview = GeneratePreviewWorker();
    EventAggregator::instance->HandleHireWorkerSlotUpdate(&hireSlot, byTimer);
}

DateTime WorkerHire::NextRefresh() const {
    return *_state->LastRefresh + RefreshPeriod();
}

float WorkerHire::TimeToRefresh() const {
    return DateUtils::SecondsIn(NextRefresh() - TimeUtils::ServerDateTime());
}

void WorkerHire::UpdateGlobalRefresh() {
    const DateTime now = TimeUtils::ServerDateTime();
    // A date so far ahead was taken from a clock that has been put right since.
    if (*_state->LastRefresh > now + RefreshPeriod())
        _state->LastRefresh = now;
    if (now <= NextRefresh())
        return;
    // One renewal for all that were missed, and the next at its usual time.
    _state->LastRefresh = now - (now - *_state->LastRefresh) % RefreshPeriod();
    RegenerateWorkerSlots();
}

void WorkerHire::RegenerateWorkerSlots() {
    for (const Own<WorkerHiringState>& slot : _state->HiringSlots) {
        if (!slot->WorkerPreview || !slot->WorkerPreview->IsPregen) {
            // Drawn while the old one is still there, so that the new one differs.
            Own<WorkerPreview> next = GeneratePreviewWorker();
            SendAway(*slot);
            slot->WorkerPreview = std::move(next);
        }
        slot->DelayTimer.SetTarget(int64_t{-1});
    }
    EventAggregator::instance->HandleWorkerHireRefreshed();
}

// Candidates

Own<WorkerPreview> WorkerHire::GeneratePreviewWorker() {
    const auto& firstOffers = DB::instance->GameData.StartingSkillSets().StartingWorkers;
    const cfg::PregeneratedWorker* pregen = ElementAt(firstOffers, _state->PregeneratedCount);
    const cfg::PregeneratedWorker blank;
    Own<WorkerPreview> candidate = WorkersManager::instance->Newcomers().CreatePreview(pregen ? *pregen : blank);
    if (pregen) {
        ++_state->PregeneratedCount;
    } else {
        WorkerGenerator::Candidate drawn = WorkerGenerator::GenerateWorker(PlayerLevel(), *_state);
        candidate->GeneratedSkills = std::move(drawn.Skills);
        candidate->Cost = std::move(drawn.Cost);
        candidate->Requirement = std::move(drawn.Requirement);
        candidate->IsPregen = false;
    }
    DrawPerksIfNone(*candidate, false);
    AddSurcharges(*candidate);
    return candidate;
}

std::vector<WorkerSkillState> WorkerHire::GetSkillsFromPregen(const cfg::PregeneratedWorker& pregenWorker) {
    return WorkerSkillStateUtils::FromPregenSkills(pregenWorker.SkillList);
}

std::vector<std::string> WorkerHire::GeneratePerks(int playerLevel, bool isProduction, bool isPremium) {
    std::vector<const cfg::WorkerPerk*> fitting;
    for (const cfg::WorkerPerk& perk : DB::instance->GameData.GetWorkerPerks()) {
        if (perk.LevelRequirement <= playerLevel && perk.IsPremium == isPremium &&
            (isProduction || !perk.ProductionOnly))
            fitting.push_back(&perk);
    }
    std::vector<std::string> perks;
    while (!fitting.empty() && std::ssize(perks) < PerksCount)
        perks.push_back(GetRandomItem(fitting)->Id);
    return perks;
}

int WorkerHire::WithSurcharge(int count, float share) {
    constexpr int Step = 5;
    const int raised = count + static_cast<int>(share * static_cast<float>(count));
    return (raised + Step - 1) / Step * Step;
}

// The premium slot

const cfg::PremiumWorker* WorkerHire::PremiumOnOffer() const {
    const Own<PremiumWorkerPreview>& candidate = PremiumWorker().WorkerPreview;
    return candidate ? DB::instance->GameData.FindPremiumWorker(candidate->PremiumWorker) : nullptr;
}

std::optional<ItemPileState> WorkerHire::PriceOf(const cfg::PremiumWorker& premium) {
    if (premium.HardCost < 1)
        return std::nullopt;
    return ItemPileState{InventoryManager::HardCurrency().Id, premium.HardCost};
}

HireResult WorkerHire::TryHirePremiumWorker(std::optional<int> toHouse) {
    const cfg::PremiumWorker* premium = PremiumOnOffer();
    if (!premium)
        return {.Refusal = HireRefusal::NobodyThere};
    PremiumWorkerPreview& candidate = *PremiumWorker().WorkerPreview;
    const HireResult result = TryHire(candidate, PriceOf(*premium), toHouse);
    if (!result)
        return result;
    _state->HiredPremiums.insert(premium->Id);
    EventAggregator::instance->HandlePremiumWorkerBought(&candidate);
    RestartPremiumSlot();
    return result;
}

void WorkerHire::TryRestartPremiumSlot() {
    if (!PremiumOnOffer() || !CanBecomeWorker(*PremiumWorker().WorkerPreview))
        RestartPremiumSlot();
}

void WorkerHire::RestartPremiumSlot() {
    Own<PremiumWorkerPreview> candidate;
    if (const cfg::PremiumWorker* next = GetNextPremium()) {
        candidate = Make<PremiumWorkerPreview>();
        candidate->PremiumWorker = next->Id;
        candidate->GeneratedName = next->WorkerBase->NameLocale;
        candidate->GeneratedWorkerId = next->WorkerBase.Id;
        candidate->GeneratedSkills = WorkerSkillStateUtils::FromPregenSkills(next->SkillSet);
        if (next->Perk)
            candidate->GeneratedPerks = {next->Perk.Id};
        DrawPerksIfNone(*candidate, true);
    }
    _state->PremiumHire.WorkerPreview = std::move(candidate);
    EventAggregator::instance->HandlePremiumWorkerUpdated();
}

const cfg::PremiumWorker* WorkerHire::GetNextPremium() const {
    for (const cfg::PremiumWorker& premium : DB::instance->GameData.GetPremiumWorkers()) {
        if (!_state->HiredPremiums.contains(premium.Id) && LuaExtension::IsTrue(premium.Requirement))
            return &premium;
    }
    return nullptr;
}

// The city hall

void WorkerHire::SubscribeOnCityHall() {
    if (SceneObjectView* hall = SceneManager::instance->GetObjectViewByDataId("CityHall"))
        hall->OnTryEnterUi.Add(this, &WorkerHire::OnCityHallEnter);
}

void WorkerHire::OnCityHallEnter() {
    WorkersManager::instance->OpenWorkerAccounting();
}

}  // namespace game
