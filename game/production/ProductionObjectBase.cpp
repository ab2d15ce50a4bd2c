#include "game/production/ProductionObjectBase.h"

#include "engine/core/Random.h"
#include "game/analytics/AnalyticsManager.h"
#include "game/configuration/DB.h"
#include "game/configuration/documents/SceneObjects.h"
#include "game/configuration/documents/Workers.h"
#include "game/core/time/TimeUtils.h"
#include "game/economy/InventoryManager.h"
#include "game/economy/LevelManager.h"
#include "game/economy/SpeedupManager.h"
#include "game/farm/SceneManager.h"
#include "game/people/skills/SkillUtils.h"
#include "game/people/workers/FarmWorker.h"
#include "game/production/ProductionManager.h"
#include "game/production/staff/ProductionPerk.h"

namespace game {
namespace {

void AddExtraDrop(std::vector<ProductionPileState>& collected, const cfg::ItemPile& drop) {
    const auto same = std::ranges::find(collected, drop.Item.Id, &ItemPileState::ItemName);
    if (same != collected.end())
        same->Count += drop.Count;
    else
        collected.push_back({ItemPileState::Create(drop), true});
}

}  // namespace

ProductionObjectBase::ProductionObjectBase() = default;
ProductionObjectBase::~ProductionObjectBase() = default;

void ProductionObjectBase::Initialize(SceneObjectState& state, const cfg::SceneObject& data) {
    BuildingObjectBase::Initialize(state, data);
    for (const cfg::WorkerSkill& skill : DB::instance->GameData.GetWorkerSkills()) {
        if (!_needSkill && SkillUtils::HelpsAt(skill, data.Id))
            _needSkill = &skill;
    }
    ProductionManager::instance->RegisterBuilding(*this);
}

// Recipes

std::vector<const cfg::Recipe*> ProductionObjectBase::Recipes() const {
    std::vector<const cfg::Recipe*> recipes = ProductionManager::RecipesOf(Data());
    if (!GetWorker())
        return recipes;
    for (const cfg::UniqueRecipes* unique : GetWorker()->GetWorkerUniques(DataId())) {
        if (const cfg::Recipe* recipe = unique->Recipe; recipe && std::ranges::count(recipes, recipe) == 0)
            recipes.push_back(recipe);
    }
    return recipes;
}

bool ProductionObjectBase::HaveAvailableRecipe() const {
    return std::ranges::any_of(ProductionManager::RecipesOf(Data()), [](const cfg::Recipe* recipe) {
        return LevelManager::IsUnlocked(*recipe) && InventoryManager::instance->IsRecipeItemsEnough(*recipe);
    });
}

ProductionResult ProductionObjectBase::CanMake(const cfg::Recipe& recipe) const {
    if (std::ranges::count(Recipes(), &recipe) == 0)
        return ProductionResult::NotMadeHere;
    if (!LevelManager::IsUnlocked(recipe))
        return ProductionResult::LevelTooLow;
    if (!InventoryManager::instance->IsRecipeItemsEnough(recipe))
        return ProductionResult::MissingItems;
    return ProductionResult::Done;
}

// Time

int64_t ProductionObjectBase::Settle(int64_t now) {
    if (_due <= now) {
        // A listener may ask for an operation in the middle of this, which must not begin it again.
        _due = TimerState::Never;
        FinishDue(now);
        Changed();
    }
    return _due;
}

void ProductionObjectBase::SettleNow() {
    Settle(TimeUtils::CurrentUnixTime());
}

void ProductionObjectBase::Changed() {
    HandleChanged();
    _due = HasWorker() ? NextDue() : TimerState::Never;
    ProductionManager::instance->WakeAt(_due);
    OnChanged.Raise();
}

void ProductionObjectBase::StartTimer(TimerState& timer, int64_t start, float seconds) const {
    timer.StartAt(start, seconds, _workerTimeMod);
    if (!HasWorker()) {
        timer.Pause();
        timer.ResetTimer();
    }
}

void ProductionObjectBase::SetTimeLeft(float seconds) {
    SettleNow();
    for (TimerState* timer : Timers())
        timer->SetElapsedSeconds(timer->TargetSeconds() - seconds);
    Changed();
}

// The worker

void ProductionObjectBase::RegisterWorker(FarmWorker& worker, int slotId) {
    SettleNow();
    AssignPerks(worker);
    BuildingObjectBase::RegisterWorker(worker, slotId);
    ToggleProductionActive();
    HandleStaffChanged();
}

void ProductionObjectBase::SetWorkerFree(FarmWorker& worker, bool fromReplace) {
    SettleNow();
    RemovePerks(worker);
    BuildingObjectBase::SetWorkerFree(worker, fromReplace);
    ToggleProductionActive();
    HandleStaffChanged();
}

void ProductionObjectBase::HandleWorkerLeveled(FarmWorker& worker) {
    AssignPerks(worker);
    SettleNow();
    ToggleProductionActive();
}

void ProductionObjectBase::AssignPerks(FarmWorker& worker) {
    std::vector<Own<ProductionPerk>>& active = _activePerks[&worker];
    if (!active.empty() || !SkillUtils::IsPerkUnlocked(worker.Skills()))
        return;
    for (PerkState& saved : worker.SaveState().Perks) {
        const cfg::WorkerPerk* perk = DB::instance->GameData.FindWorkerPerk(saved.Id);
        if (!perk)
            spdlog::warn("Worker {} has the unknown perk '{}'; it stays in the save", worker.WorkerId(), saved.Id);
        else if (!perk->ProductionOnly || Data().Type == cfg::SceneObjectType::Factory)
            active.emplace_back(ProductionPerkGetter::GetPerkAction(saved))->OnAssignWorker(*this, worker);
    }
}

void ProductionObjectBase::RemovePerks(FarmWorker& worker) {
    for (const Own<ProductionPerk>& perk : _activePerks[&worker])
        perk->OnFreeWorker(*this, worker);
    _activePerks.erase(&worker);
}

void ProductionObjectBase::ApplySaveStateProduction() {
    ToggleProductionActive();
}

void ProductionObjectBase::ToggleProductionActive() {
    _workerHasPerk = GetWorker() && GetWorker()->TryGetSkill(*this);
    _workerTimeMod = GetWorkerTimeMod(GetWorker());
    for (TimerState* timer : Timers()) {
        // What is done has no rest to stretch: a new pace would move the moment at which it ended.
        if (timer->TimeMod() != _workerTimeMod && !timer->IsDone())
            timer->SetTimeMod(_workerTimeMod);
        timer->SetPaused(!HasWorker());
    }
    Changed();
    SettleNow();
}

float ProductionObjectBase::GetWorkerTimeMod(const FarmWorker* worker) const {
    if (!worker)
        return 1;
    const WorkerSkillState* skill = worker->TryGetSkill(*this);
    return (skill ? SkillUtils::SkillEfficiency(skill->Level) : 1) * (1 - worker->BonusEfficiency);
}

// Giving and taking

Collected ProductionObjectBase::PutIntoInventory(const cfg::Item& product, int count) const {
    const int stars = product.RewardExp * count;
    Collected collected{.Piles = {{{product.Id, count}}, {{InventoryManager::Experience().Id, stars}}}};
    ProcessCollectedItem(collected.Piles);
    std::erase_if(collected.Piles, [](const ItemPileState& pile) { return pile.Count < 1 || !pile.Item(); });
    for (const ItemPileState& pile : collected.Piles)
        InventoryManager::instance->Put(pile.ItemName, pile.Count);
    return collected;
}

void ProductionObjectBase::ProcessCollectedItem(std::vector<ProductionPileState>& collected) const {
    CollectModifier.Raise(collected);
    if (!GetWorker())
        return;
    for (const cfg::UniqueRecipes* unique : GetWorker()->GetWorkerUniques(DataId())) {
        for (const cfg::PerkAdditionalDrop& extra : unique->AdditionalDrop) {
            if (!Random::Shared().Chance(extra.Chance))
                continue;
            for (const cfg::ItemPile& drop : extra.AdditionalDrop)
                AddExtraDrop(collected, drop);
        }
    }
}

int ProductionObjectBase::ProcessSpeedupPrice(int price) const {
    SpeedupPriceModifier.Raise(price);
    return price;
}

void ProductionObjectBase::HandleSpeedUp() const {
    AfterSpeedupModifier.Raise();
}

bool ProductionObjectBase::TryPaySpeedup(float seconds, std::string_view id, SpeedUpTypes type) const {
    if (!SpeedupManager::TrySpeedUp(seconds, id, type, [this](int price) { return ProcessSpeedupPrice(price); }))
        return false;
    HandleSpeedUp();
    return true;
}

ProductionResult ProductionObjectBase::TryPay(const cfg::ItemPile* price, CurrencySource source, std::string_view id) {
    if (!price)
        return ProductionResult::SoldOut;
    if (!InventoryManager::instance->Take(*price))
        return ProductionResult::CannotPay;
    AnalyticsManager::instance->SpendCurrency(price->Item.Id, source, id, price->Count);
    return ProductionResult::Done;
}

const cfg::ItemPile* ProductionObjectBase::GetSlotBuyPrice(size_t slotIndex) const {
    const size_t olderCopies = std::ranges::count_if(SceneManager::instance->GetObjectsByDataId(DataId()),
                                                     [this](const SceneObjectBase* copy) { return copy->Id() < Id(); });
    const std::vector<cfg::ItemPile>* prices = DB::instance->GetBuildingSlotPrices(Data(), olderCopies);
    return prices && !prices->empty() ? &(*prices)[std::min(slotIndex, prices->size() - 1)] : nullptr;
}

}  // namespace game
