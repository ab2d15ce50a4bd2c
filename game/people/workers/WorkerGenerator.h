#pragma once

#include <optional>
#include <set>
#include <vector>

#include "game/player/state/WorkerStates.h"

namespace cfg {
struct WorkerGenSettingsByLevel;
struct WorkerSkillPointWeight;
}  // namespace cfg

/// Draws what a candidate can do and costs, from the tables for the player's level.
/// An empty table throws a ContentError.
namespace game::WorkerGenerator {

/// The band that begins last at or below the level; the first band for a level below them all.
const cfg::WorkerGenSettingsByLevel& GetSettingsForLevel(int playerLevel);

/// By their weights; the first one where none has any.
const cfg::WorkerSkillPointWeight& RollSkillPoints(const std::vector<cfg::WorkerSkillPointWeight>& skillPointList);

/// Where the band wants unique skills, the first that none of the candidates in `workers` has, if there is one.
const cfg::WorkerSkill& GetSkill(const cfg::WorkerGenSettingsByLevel& settings, const WorkerManagerState& workers);
/// Any other skill of the level's band, or none.
const cfg::WorkerSkill* GenerateSkill(int playerLevel, const std::set<const cfg::WorkerSkill*>& except);

/// Price and requirement are the table's, before skills and perks raise them.
struct Candidate {
    std::vector<WorkerSkillState> Skills;
    std::optional<ItemPileState> Cost;
    std::optional<ItemPileState> Requirement;
};
Candidate GenerateWorker(int playerLevel, const WorkerManagerState& workers);

}  // namespace game::WorkerGenerator
