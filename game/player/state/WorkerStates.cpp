#include "game/player/state/WorkerStates.h"

#include "game/configuration/DB.h"
#include "game/configuration/documents/Hiring.h"

namespace game {

const cfg::WorkerSkill* WorkerSkillState::Skill() const {
    return DB::instance->GameData.FindWorkerSkill(SkillId);
}

std::vector<WorkerSkillState> WorkerSkillStateUtils::FromPregenSkills(
    const std::vector<cfg::PregenSkill>& pregenSkills) {
    std::vector<WorkerSkillState> skills;
    for (const cfg::PregenSkill& skill : pregenSkills)
        skills.push_back({skill.Skill.Id, skill.SkillLevel});
    return skills;
}

const cfg::Worker* WorkerPreview::Worker() const {
    return DB::instance->GameData.FindWorker(GeneratedWorkerId);
}

const cfg::Worker* WorkerState::Data() const {
    return DB::instance->GameData.FindWorker(dataId);
}

}  // namespace game
