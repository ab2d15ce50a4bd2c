// A worker's skills, and their training.

#include "game/analytics/AnalyticsManager.h"
#include "game/configuration/DB.h"
#include "game/configuration/documents/Production.h"
#include "game/configuration/documents/SceneObjects.h"
#include "game/configuration/documents/Workers.h"
#include "game/core/utils/Sequences.h"
#include "game/economy/InventoryManager.h"
#include "game/farm/SceneManager.h"
#include "game/people/skills/SkillUtils.h"
#include "game/people/workers/FarmWorker.h"
#include "game/people/workers/IWorkersTarget.h"

namespace game {
namespace {

// Added to the engine's clock when a skill rises, which makes the three minutes of happiness.
constexpr double HappySeconds = 180;

}  // namespace

// The first match in stored order wins. The result points into the saved skills, so don't keep it
// across a change to that list.
const WorkerSkillState* FarmWorker::TryGetSkill(const IWorkersTarget& target) const {
    const auto found = std::ranges::find_if(
        Skills(), [&](const WorkerSkillState& skill) { return SkillUtils::HelpsAt(skill, target.BuildingData().Id); });
    return found != Skills().end() ? &*found : nullptr;
}

// Adds up pairs of skill and building: two skills that each help at three buildings give 6. Two
// buildings with the same id count separately.
int FarmWorker::GetAmountBuildingsForSkills() const {
    size_t count = 0;
    for (const WorkerSkillState& skill : Skills()) {
        count += std::ranges::count_if(SceneManager::instance->SceneObjects(), [&](const SceneObjectBase* object) {
            return SkillUtils::HelpsAt(skill, object->DataId());
        });
    }
    return static_cast<int>(count);
}

// An empty id is let through before HelpsAt is asked, so each skill adds its uniques. Nothing is
// merged: what two skills both unlock appears twice.
std::vector<const cfg::UniqueRecipes*> FarmWorker::GetWorkerUniques(std::string_view buildingId) const {
    std::vector<const cfg::UniqueRecipes*> uniques;
    for (const WorkerSkillState& skill : Skills()) {
        if (buildingId.empty() || SkillUtils::HelpsAt(skill, buildingId))
            std::ranges::copy(SkillUtils::GetSkillUniques(skill, false), std::back_inserter(uniques));
    }
    return uniques;
}

std::vector<const cfg::Recipe*> FarmWorker::GetUniqueRecipes(std::string_view buildingId) const {
    return SkillUtils::RecipesOf(GetWorkerUniques(buildingId));
}

// Training

int FarmWorker::GetMaxSkillLevel() {
    // Levels count from 0, so five modifiers give a top level of 4. The cast comes before the
    // subtraction, so that an empty table gives -1 and not a huge unsigned number.
    return static_cast<int>(DB::WorkerSettings().SkillModifiers.size()) - 1;
}

// The test for no skills must come first, since front() needs an element. A worker also counts as
// finished when the configuration has no further step for him.
bool FarmWorker::IsMaxSkillLevel() const {
    return Skills().empty() || Skills().front().Level >= GetMaxSkillLevel() || !LevelingData();
}

// Steps are looked up by an exact match with the points of all his skills together: 3 points need
// a step whose CurrentSkillPoints is 3. Null means that there is none.
const cfg::SkillLevelingCost* FarmWorker::LevelingData() const {
    const auto& steps = DB::WorkerSettings().SkillLevelingCost;
    const auto step =
        std::ranges::find(steps, SkillUtils::GetSkillPoints(Skills()), &cfg::SkillLevelingCost::CurrentSkillPoints);
    return step != steps.end() ? &*step : nullptr;
}

// An empty price here means that there is no step, not that the step is free; CanLevel and
// PayToUpgradeSkill therefore ask IsMaxSkillLevel as well.
FarmWorker::Price FarmWorker::GetUpgradeCost() const {
    return LevelingData() ? LevelingData()->LevelingCost : Price();
}

FarmWorker::Price FarmWorker::GetUpgradeRequirement() const {
    return LevelingData() ? LevelingData()->Requirement : Price();
}

// The requirement is only looked at: he must be able to afford it, but PayToUpgradeSkill takes the
// cost alone.
bool FarmWorker::RequirementCheck() const {
    return InventoryManager::instance->CanTake(GetUpgradeRequirement());
}

bool FarmWorker::CanLevel(bool ignoreRequirement) const {
    return !IsMaxSkillLevel() && InventoryManager::instance->CanTake(GetUpgradeCost()) &&
           (ignoreRequirement || RequirementCheck());
}

// Takes the cost and returns what was paid; nullopt means that nothing was taken. The requirement
// is not checked here, so ask CanLevel first. The level itself rises in UpgradeSkills.
std::optional<FarmWorker::Price> FarmWorker::PayToUpgradeSkill() {
    Price cost = GetUpgradeCost();
    if (IsMaxSkillLevel() || !InventoryManager::instance->Take(cost))
        return std::nullopt;
    for (const cfg::ItemPile& pile : cost) {
        AnalyticsManager::instance->SpendCurrency(pile.Item.Id, CurrencySource::WorkerLevelUp,
                                                  std::to_string(WorkerId()), pile.Count);
    }
    return cost;
}

// Raises one random skill that is still below the top level, and charges nothing for it. Null
// means that no skill could rise.
WorkerSkillState* FarmWorker::UpgradeSkills() {
    std::vector<WorkerSkillState*> candidates;
    for (WorkerSkillState& skill : _state.Skills) {
        if (skill.Level < GetMaxSkillLevel())
            candidates.push_back(&skill);
    }
    WorkerSkillState* chosen = GetRandomItem(candidates);
    if (!chosen)
        return nullptr;
    // The level goes up before the building is told, so that the building already finds the new
    // one.
    ++chosen->Level;
    _happyUntil = Clock::Time() + HappySeconds;
    if (OnWork())
        _buildingTarget->HandleWorkerLeveled(*this);
    return chosen;
}

}  // namespace game
