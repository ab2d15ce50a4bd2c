#include "game/people/workers/WorkerTraining.h"

#include "game/analytics/AnalyticsManager.h"
#include "game/configuration/DB.h"
#include "game/configuration/documents/Workers.h"
#include "game/core/EventAggregator.h"
#include "game/core/utils/Sequences.h"
#include "game/economy/InventoryManager.h"
#include "game/people/skills/SkillUtils.h"
#include "game/people/workers/FarmWorker.h"

namespace game {

int WorkerTraining::GetMaxSkillLevel() {
    return static_cast<int>(DB::WorkerSettings().SkillModifiers.size()) - 1;
}

bool WorkerTraining::IsMaxSkillLevel() const {
    const std::vector<WorkerSkillState>& skills = _worker.Skills();
    return skills.empty() || skills.front().Level >= GetMaxSkillLevel() || !LevelingData();
}

const cfg::SkillLevelingCost* WorkerTraining::LevelingData() const {
    const auto& steps = DB::WorkerSettings().SkillLevelingCost;
    const auto step = std::ranges::find(steps, SkillUtils::GetSkillPoints(_worker.Skills()),
                                        &cfg::SkillLevelingCost::CurrentSkillPoints);
    return step != steps.end() ? &*step : nullptr;
}

WorkerTraining::Price WorkerTraining::GetUpgradeCost() const {
    return LevelingData() ? LevelingData()->LevelingCost : Price();
}

WorkerTraining::Price WorkerTraining::GetUpgradeRequirement() const {
    return LevelingData() ? LevelingData()->Requirement : Price();
}

bool WorkerTraining::RequirementCheck() const {
    return InventoryManager::instance->CanTake(GetUpgradeRequirement());
}

bool WorkerTraining::CanLevel() const {
    return !IsMaxSkillLevel() && RequirementCheck() && InventoryManager::instance->CanTake(GetUpgradeCost());
}

TrainingResult WorkerTraining::TryTrain() {
    if (IsMaxSkillLevel())
        return TrainingResult::NothingToLearn;
    if (!RequirementCheck())
        return TrainingResult::RequirementNotMet;
    const Price cost = GetUpgradeCost();
    if (!PayToUpgradeSkill())
        return TrainingResult::MissingItems;
    EventAggregator::instance->HandleWorkerLevelUp(&_worker, cost, UpgradeSkills());
    return TrainingResult::Trained;
}

bool WorkerTraining::PayToUpgradeSkill() {
    const Price cost = GetUpgradeCost();
    if (IsMaxSkillLevel() || !InventoryManager::instance->Take(cost))
        return false;
    for (const cfg::ItemPile& pile : cost) {
        AnalyticsManager::instance->SpendCurrency(pile.Item.Id, CurrencySource::WorkerLevelUp,
                                                  std::to_string(_worker.WorkerId()), pile.Count);
    }
    return true;
}

WorkerSkillState* WorkerTraining::UpgradeSkills() {
    std::vector<WorkerSkillState*> candidates;
    for (WorkerSkillState& skill : _worker.SaveState().Skills) {
        if (skill.Level < GetMaxSkillLevel())
            candidates.push_back(&skill);
    }
    WorkerSkillState* chosen = GetRandomItem(candidates);
    if (!chosen)
        return nullptr;
    ++chosen->Level;
    _worker.HandleWorkerLeveled();
    return chosen;
}

}  // namespace game
