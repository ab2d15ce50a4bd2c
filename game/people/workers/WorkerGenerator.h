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

/// The settings for a player's level: of the bands that begin at or below it, the last; else the first band of all.
const cfg::WorkerGenSettingsByLevel& GetSettingsForLevel(int playerLevel);

/// Draws an entry by the weights. The first one where none has any weight.
const cfg::WorkerSkillPointWeight& RollSkillPoints(const std::vector<cfg::WorkerSkillPointWeight>& skillPointList);

/// Draws a skill of the band. Where the band wants unique skills, it is one that no candidate has, if there is any.
const cfg::WorkerSkill& GetSkill(const cfg::WorkerGenSettingsByLevel& settings, const WorkerManagerState& workers);

/// What a candidate can do, and the table's price and requirement, which skills and perks have yet to raise.
struct Candidate {
    std::vector<WorkerSkillState> Skills;
    std::optional<ItemPileState> Cost;
    std::optional<ItemPileState> Requirement;
};
Candidate GenerateWorker(int playerLevel, const WorkerManagerState& workers);

// Nothing calls this at present.

/// Draws any other skill for the level. Null if there is none.
const cfg::WorkerSkill* GenerateSkill(int playerLevel, const std::set<const cfg::WorkerSkill*>& except);

}  // namespace game::WorkerGenerator
