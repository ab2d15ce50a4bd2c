#pragma once

#include <string_view>
#include <vector>

#include "game/player/state/WorkerStates.h"

namespace cfg {
struct Recipe;
struct UniqueRecipes;
}  // namespace cfg

namespace engine {
class Text;
}

namespace game {
class FarmWorker;
}

/// What skills are worth. One that the configuration has lost helps nowhere and brings nothing.
namespace game::SkillUtils {

using Skills = std::vector<WorkerSkillState>;

bool HelpsAt(const cfg::WorkerSkill& skill, std::string_view buildingId);
bool HelpsAt(const WorkerSkillState& skill, std::string_view buildingId);
/// The factor by which a skill of that level shortens production. 1 for a level that is not configured.
float SkillEfficiency(int level);
/// The production time that a skill saves, in percent.
int GetEfficiencyPercent(const WorkerSkillState& skill);
/// Has a label describe a skill, with the percentage that it saves.
void SkillStateLocaleSet(Text& label, const WorkerSkillState& skill);
/// The document that stands for having no skill.
const cfg::WorkerSkill& NullSkill();

/// The sum of the skills' levels.
int GetSkillPoints(const Skills& skills);
bool IsPerkUnlocked(const Skills& skills);
/// Whether one of the skills helps at a factory, where the perks marked `ProductionOnly` act.
bool IsProduction(const Skills& skills);

/// The recipes and extra drops that the skill brings at its level, or at any.
std::vector<const cfg::UniqueRecipes*> GetSkillUniques(const WorkerSkillState& skill, bool ignoreLevel);
std::vector<const cfg::Recipe*> RecipesOf(const std::vector<const cfg::UniqueRecipes*>& uniques);
/// Whether the skill brings a recipe or an extra drop at any level.
bool HasUniqueRecipes(const WorkerSkillState& skill);
/// Whether the skill brings a recipe or an extra drop at its level.
bool HasUniqueRecipesForLevel(const WorkerSkillState& skill);

/// Whether somebody on the farm has learnt to make the item.
bool HasUniqueRecipes(std::string_view itemId);
/// Whether somebody on the farm has learnt to find the item.
bool HasUniqueDrop(std::string_view itemId);

/// Says in a bubble at the pointer why a worker cannot be trained.
void ShowLevelingLockCaption(const FarmWorker& worker);

// Nothing calls this at present.

std::vector<const cfg::Recipe*> GetUniqueRecipesByLevel(const WorkerSkillState& skill);

}  // namespace game::SkillUtils
