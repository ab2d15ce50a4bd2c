#include "game/production/ProductionObjectBase.h"

#include "engine/core/Random.h"
#include "game/configuration/DB.h"
#include "game/configuration/documents/SceneObjects.h"
#include "game/configuration/documents/Workers.h"
#include "game/farm/SceneManager.h"
#include "game/people/skills/SkillUtils.h"
#include "game/people/workers/FarmWorker.h"
#include "game/production/ProductionManager.h"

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

void ProductionObjectBase::Initialize(SceneObjectState& state, const cfg::SceneObject& data) {
    BuildingObjectBase::Initialize(state, data);
    for (const cfg::WorkerSkill& skill : DB::instance->GameData.GetWorkerSkills()) {
        if (!_needSkill && SkillUtils::HelpsAt(skill, data.Id))
            _needSkill = &skill;
    }
    ProductionManager::instance->RegisterBuilding(*this);
}

void ProductionObjectBase::RegisterWorker(FarmWorker& worker, int slotId) {
    BuildingObjectBase::RegisterWorker(worker, slotId);
    ToggleProductionActive(&worker);
}

void ProductionObjectBase::SetWorkerFree(FarmWorker& worker, bool fromReplace) {
    BuildingObjectBase::SetWorkerFree(worker, fromReplace);
    ToggleProductionActive(Worker());
}

void ProductionObjectBase::HandleWorkerLeveled(FarmWorker& worker) {
    ToggleProductionActive(&worker);
}

void ProductionObjectBase::ToggleProductionActive(const FarmWorker* worker) {
    _workerHasPerk = worker && worker->TryGetSkill(*this);
    _workerTimeMod = GetWorkerTimeMod(worker);
    RecalculateProductionTime(_workerTimeMod);
    ToggleProductionActivated(worker != nullptr);
}

float ProductionObjectBase::GetWorkerTimeMod(const FarmWorker* worker) const {
    if (!worker)
        return 1;
    const WorkerSkillState* skill = worker->TryGetSkill(*this);
    return (skill ? SkillUtils::SkillEfficiency(skill->Level) : 1) * (1 - worker->BonusEfficiency);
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

const cfg::ItemPile* ProductionObjectBase::GetSlotBuyPrice(size_t slotIndex) const {
    const size_t olderCopies = std::ranges::count_if(SceneManager::instance->GetObjectsByDataId(DataId()),
                                                     [this](const SceneObjectBase* copy) { return copy->Id() < Id(); });
    const std::vector<cfg::ItemPile>* prices = DB::instance->GetBuildingSlotPrices(Data(), olderCopies);
    return prices && !prices->empty() ? &(*prices)[std::min(slotIndex, prices->size() - 1)] : nullptr;
}

}  // namespace game
