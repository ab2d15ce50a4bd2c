#include "game/people/workers/WorkerGenerator.h"

#include <algorithm>

#include "engine/core/Errors.h"
#include "game/configuration/DB.h"
#include "game/configuration/documents/Hiring.h"
#include "game/configuration/documents/Workers.h"
#include "game/core/utils/WeightedRollUtils.h"

namespace game::WorkerGenerator {
namespace {

std::vector<const cfg::WorkerSkill*> DistinctSkills(const cfg::WorkerGenSettingsByLevel& settings) {
    std::vector<const cfg::WorkerSkill*> skills;
    for (const auto& skill : settings.Skills) {
        if (std::ranges::count(skills, &*skill) == 0)
            skills.push_back(&*skill);
    }
    return skills;
}

bool IsOnOffer(const cfg::WorkerSkill& skill, const WorkerManagerState& workers) {
    return std::ranges::any_of(workers.HiringSlots, [&](const auto& slot) {
        return slot->WorkerPreview &&
               std::ranges::count(slot->WorkerPreview->GeneratedSkills, skill.Id, &WorkerSkillState::SkillId) > 0;
    });
}

}  // namespace

const cfg::WorkerGenSettingsByLevel& GetSettingsForLevel(int playerLevel) {
    const auto& bands = DB::instance->GameData.WorkerGenerator().SettingsByLevels;
    if (bands.empty())
        throw ContentError("The WorkerGenerator has no SettingsByLevels.");

    const auto* found = &*std::ranges::min_element(bands, {}, [](const auto& band) { return band.Levels->Min; });
    for (const auto& band : bands) {
        if (band.Levels->Min <= playerLevel && band.Levels->Min >= found->Levels->Min)
            found = &band;
    }
    return *found;
}

const cfg::WorkerSkillPointWeight& RollSkillPoints(const std::vector<cfg::WorkerSkillPointWeight>& skillPointList) {
    if (skillPointList.empty())
        throw ContentError("A band of the WorkerGenerator has no SkillPoints.");
    const auto* rolled = WeightedRollUtils::WeightedRoll(skillPointList, &cfg::WorkerSkillPointWeight::Weight);
    return rolled ? *rolled : skillPointList.front();
}

const cfg::WorkerSkill& GetSkill(const cfg::WorkerGenSettingsByLevel& settings, const WorkerManagerState& workers) {
    const std::vector<const cfg::WorkerSkill*> skills = DistinctSkills(settings);
    if (skills.empty())
        throw ContentError("Band {} of the WorkerGenerator has no Skills.", settings.Id);

    // Drawn, since there are more skills than candidates: in their order, the last would never have a turn.
    std::vector<const cfg::WorkerSkill*> missing = skills;
    std::erase_if(missing, [&](const cfg::WorkerSkill* skill) { return IsOnOffer(*skill, workers); });
    return *GetRandomItem(settings.GenerateUniqueSkill && !missing.empty() ? missing : skills);
}

const cfg::WorkerSkill* GenerateSkill(int playerLevel, const std::set<const cfg::WorkerSkill*>& except) {
    std::vector<const cfg::WorkerSkill*> skills = DistinctSkills(GetSettingsForLevel(playerLevel));
    std::erase_if(skills, [&](const cfg::WorkerSkill* skill) { return except.contains(skill); });
    return GetRandomItem(skills);
}

Candidate GenerateWorker(int playerLevel, const WorkerManagerState& workers) {
    const cfg::WorkerGenSettingsByLevel& band = GetSettingsForLevel(playerLevel);
    const cfg::WorkerSkillPointWeight& rolled = RollSkillPoints(band.SkillPoints);

    Candidate candidate{.Skills = {{GetSkill(band, workers).Id, rolled.Points}}};
    if (rolled.Cost)
        candidate.Cost = ItemPileState::Create(*rolled.Cost);
    if (rolled.Requirement)
        candidate.Requirement = ItemPileState::Create(*rolled.Requirement);
    return candidate;
}

}  // namespace game::WorkerGenerator
