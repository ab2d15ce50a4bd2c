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
/// What production times are multiplied by; 1 for a level that is not configured.
float SkillEfficiency(int level);
/// How much time that saves.
int GetEfficiencyPercent(const WorkerSkillState& skill);
/// Has the label describe the skill, with that figure.
void SkillStateLocaleSet(Text& label, const WorkerSkillState& skill);
/// Stands for having none.
const cfg::WorkerSkill& NullSkill();

/// The sum of the levels.
int GetSkillPoints(const Skills& skills);
bool IsPerkUnlocked(const Skills& skills);
/// Whether one of them helps at a factory, where the perks marked `ProductionOnly` act.
bool IsProduction(const Skills& skills);

/// The recipes and extra drops that the skill brings at its level, or at any.
std::vector<const cfg::UniqueRecipes*> GetSkillUniques(const WorkerSkillState& skill, bool ignoreLevel);
std::vector<const cfg::Recipe*> RecipesOf(const std::vector<const cfg::UniqueRecipes*>& uniques);
std::vector<const cfg::Recipe*> GetUniqueRecipesByLevel(const WorkerSkillState& skill);
/// An extra drop counts for these two as well.
bool HasUniqueRecipes(const WorkerSkillState& skill);
bool HasUniqueRecipesForLevel(const WorkerSkillState& skill);

/// Whether somebody on the farm has learnt to make the item, or to find it.
bool HasUniqueRecipes(std::string_view itemId);
bool HasUniqueDrop(std::string_view itemId);

/// A bubble at the pointer, which says why the worker cannot be trained.
void ShowLevelingLockCaption(const FarmWorker& worker);

}  // namespace game::SkillUtils
