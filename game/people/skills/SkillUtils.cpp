/*
 * Works out what workers' skills are worth: which buildings they help at, how much time they save,
 * and which recipes and drops they bring. The numbers come from the configuration, and nothing is
 * kept between calls. GetSkillUniques is the basis for the questions about one skill, while the
 * questions about an item go through all workers on the farm. The pointers returned lead into the
 * configuration and aren't owned by the caller.
 */
#include "game/people/skills/SkillUtils.h"

#include <algorithm>
#include <cmath>

#include "engine/ui/text/Text.h"
#include "game/configuration/DB.h"
#include "game/configuration/documents/Production.h"
#include "game/configuration/documents/SceneObjects.h"
#include "game/configuration/documents/Workers.h"
#include "game/core/texts/LocalizationEngine.h"
#include "game/interface/display/UIHelper.h"
#include "game/people/workers/FarmWorker.h"
#include "game/people/workers/WorkersManager.h"

namespace game::SkillUtils {
namespace {

bool HasAnybodyLearnt(const auto& fits) {
    // Stops at the first worker with something that fits, and is false on a farm without workers.
    return std::ranges::any_of(WorkersManager::instance->GetTotalWorkers(), [&](const FarmWorker* worker) {
        return std::ranges::any_of(worker->GetWorkerUniques({}), fits);
    });
}

}  // namespace

bool HelpsAt(const cfg::WorkerSkill& skill, std::string_view buildingId) {
    return std::ranges::count(skill.Buildings, buildingId, &cfg::ParameterString::Value) > 0;
}

// A skill state whose document can't be found helps nowhere.
bool HelpsAt(const WorkerSkillState& skill, std::string_view buildingId) {
    const cfg::WorkerSkill* data = skill.Skill();
    return data && HelpsAt(*data, buildingId);
}

// A factor on the time, so a smaller one is better. The level must match an entry exactly; there
// is no interpolation between levels.
float SkillEfficiency(int level) {
    const auto& steps = DB::WorkerSettings().SkillModifiers;
    const auto step = std::ranges::find(steps, level, &cfg::SkillEfficiency::SkillLevel);
    return step != steps.end() ? step->SkillModifier : 1;
}

// A factor of 0.85 gives 15. Rounding matters here: as a float, 1 - 0.85 times 100 comes out just
// under 15, and plain truncation would show 14.
int GetEfficiencyPercent(const WorkerSkillState& skill) {
    return static_cast<int>(std::lround((1 - SkillEfficiency(skill.Level)) * 100));
}

void SkillStateLocaleSet(Text& label, const WorkerSkillState& skill) {
    // Without a document, the text of the null skill is used. The percentage still comes from the
    // level alone.
    label.SetTerm((skill.Skill() ? *skill.Skill() : NullSkill()).DescriptionLocale);
    label.SetParameters({std::to_string(GetEfficiencyPercent(skill))});
}

const cfg::WorkerSkill& NullSkill() {
    return *DB::WorkerSettings().NullSkillReference;
}

// Levels 2 and 3 make 5 points; an empty list makes 0.
int GetSkillPoints(const Skills& skills) {
    int points = 0;
    for (const WorkerSkillState& skill : skills)
        points += skill.Level;
    return points;
}

// The levels of all skills count together, so several low skills can unlock the perk as well as
// one high one. Reaching the required sum exactly is enough.
bool IsPerkUnlocked(const Skills& skills) {
    return GetSkillPoints(skills) >= DB::WorkerSettings().PerkRequiredLevel;
}

// Goes through every configured building, whether the player owns it or not. Without skills the
// answer is false.
bool IsProduction(const Skills& skills) {
    return std::ranges::any_of(DB::instance->GameData.GetSceneObjects(), [&](const cfg::SceneObject& building) {
        return building.Type == cfg::SceneObjectType::Factory &&
               std::ranges::any_of(skills, [&](const auto& skill) { return HelpsAt(skill, building.Id); });
    });
}

std::vector<const cfg::UniqueRecipes*> GetSkillUniques(const WorkerSkillState& skill, bool ignoreLevel) {
    std::vector<const cfg::UniqueRecipes*> uniques;
    if (const cfg::WorkerSkill* data = skill.Skill()) {
        for (const cfg::UniqueRecipes& unique : data->AdditionalRecipesByLevel) {
            // A skill at level 3 brings the entries of levels 1 and 3, but not that of level 4,
            // unless the level is ignored.
            if (ignoreLevel || unique.Level <= skill.Level)
                uniques.push_back(&unique);
        }
    }
    return uniques;
}

std::vector<const cfg::Recipe*> RecipesOf(const std::vector<const cfg::UniqueRecipes*>& uniques) {
    std::vector<const cfg::Recipe*> recipes;
    for (const cfg::UniqueRecipes* unique : uniques) {
        // An entry may bring only extra drops, so the result can be shorter than the list passed
        // in.
        if (unique->Recipe)
            recipes.push_back(&*unique->Recipe);
    }
    return recipes;
}

std::vector<const cfg::Recipe*> GetUniqueRecipesByLevel(const WorkerSkillState& skill) {
    return RecipesOf(GetSkillUniques(skill, false));
}

bool HasUniqueRecipes(const WorkerSkillState& skill) {
    return !GetSkillUniques(skill, true).empty();
}

bool HasUniqueRecipesForLevel(const WorkerSkillState& skill) {
    return !GetSkillUniques(skill, false).empty();
}

// Takes an item, unlike the overload for a skill, and looks at what a recipe produces, not at its
// ingredients.
bool HasUniqueRecipes(std::string_view itemId) {
    return HasAnybodyLearnt(
        [&](const cfg::UniqueRecipes* unique) { return unique->Recipe && unique->Recipe->Result.Id == itemId; });
}

bool HasUniqueDrop(std::string_view itemId) {
    const auto isTheItem = [&](const cfg::ItemPile& pile) { return pile.Item.Id == itemId; };
    // Three levels deep: an entry has several drops, and each drop has several piles. One pile
    // with the item is enough.
    return HasAnybodyLearnt([&](const cfg::UniqueRecipes* unique) {
        return std::ranges::any_of(unique->AdditionalDrop, [&](const cfg::PerkAdditionalDrop& drop) {
            return std::ranges::any_of(drop.AdditionalDrop, isTheItem);
        });
    });
}

void ShowLevelingLockCaption(const FarmWorker& worker) {
    // The top level is checked first, so the data for the next training is read only for a worker
    // who can still rise.
    const Localization reason = LocalizationEngine::GetLocalization(
        worker.Training().IsMaxSkillLevel() ? DB::WorkerSettings().WorkerMaxLevelCaption
                                            : worker.Training().LevelingData()->RequirementLockCaption);
    UIHelper::ShowWorkerLockedReason(&reason);
}

}  // namespace game::SkillUtils
