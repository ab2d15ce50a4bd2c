#include <algorithm>

#include "game/configuration/DB.h"
#include "game/configuration/documents/Hiring.h"
#include "game/configuration/documents/Items.h"
#include "game/configuration/documents/SceneObjects.h"
#include "game/configuration/documents/Workers.h"
#include "game/economy/InventoryManager.h"
#include "game/people/hiring/WorkerHire.h"
#include "game/people/skills/SkillUtils.h"
#include "game/people/workers/WorkerGenerator.h"
#include "game/start/migrations/Migrations.h"
#include "game/tutorial/LessonNames.h"

namespace game {
namespace {

using Skills = std::vector<WorkerSkillState>;

WorkerState* FindSavedWorker(PlayerState& state, int id) {
    const auto& workers = state.WorkerState.Workers;
    const auto found = std::ranges::find_if(workers, [id](const auto& worker) { return worker->id == id; });
    return found != workers.end() ? found->Get() : nullptr;
}

/// All candidates but the premium one.
std::vector<WorkerPreview*> Candidates(PlayerState& state) {
    std::vector<WorkerPreview*> candidates;
    for (const Own<WorkerHiringState>& slot : state.WorkerState.HiringSlots) {
        if (slot->WorkerPreview)
            candidates.push_back(slot->WorkerPreview.Get());
    }
    return candidates;
}

std::vector<int> StaffOf(const SceneObjectState& object) {
    std::vector<int> staff;
    if (const auto* field = dynamic_cast<const FarmFieldState*>(&object)) {
        for (const FarmFieldWorkerSlotState& slot : field->WorkerSlots)
            staff.push_back(slot.WorkerId);
    } else if (const auto* factory = dynamic_cast<const FarmFactoryState*>(&object)) {
        staff = {factory->Slot.WorkerId()};
    } else if (const auto* pasture = dynamic_cast<const FarmPastureState*>(&object)) {
        staff = pasture->Workers;
    }
    return staff;
}

void ReduceToBuilding(Skills& skills, const std::string& key) {
    const auto serving = std::ranges::find_if(skills, [&](const WorkerSkillState& state) {
        return state.Skill() && std::ranges::count(state.Skill()->Buildings, key, &cfg::ParameterString::Value) > 0;
    });
    if (serving != skills.end())
        skills = Skills{*serving};
}

void MigrateFinishedProducts(ProductionBuildingState& building) {
    building.ProductWrappers.clear();
    for (const std::string& item : building.FinishedProducts)
        building.ProductWrappers.push_back({.Count = 1, .ItemId = item});
}

void SaveOnlyOneWorkerSkillFromCurrentProduction(OldSave& save) {
    for (SceneObjectState* object : save.Objects()) {
        for (const int id : StaffOf(*object)) {
            if (WorkerState* worker = FindSavedWorker(save.State, id))
                ReduceToBuilding(worker->Skills, object->Key);
        }
        if (auto* building = dynamic_cast<ProductionBuildingState*>(object))
            MigrateFinishedProducts(*building);
    }
}

/// A worker without a skill gets one that is drawn.
void KeepBestSkill(Skills& skills, const PlayerState& state) {
    skills = skills.empty() ? WorkerGenerator::GenerateWorker(state.LevelManagerState.Level, state.WorkerState).Skills
                            : Skills{*std::ranges::max_element(skills, {}, &WorkerSkillState::Level)};
}

void SaveOnlyOneSkillForFreeWorkers(PlayerState& state) {
    for (const Own<WorkerState>& worker : state.WorkerState.Workers)
        KeepBestSkill(worker->Skills, state);
    if (const auto& premium = state.WorkerState.PremiumHire.WorkerPreview) {
        if (premium->GeneratedSkills.size() > 1)
            premium->GeneratedSkills.resize(1);
        KeepBestSkill(premium->GeneratedSkills, state);
    }
    for (WorkerPreview* candidate : Candidates(state))
        KeepBestSkill(candidate->GeneratedSkills, state);
}

bool IsPremiumWorker(const WorkerState& worker) {
    for (const cfg::PremiumWorker& premium : DB::instance->GameData.GetPremiumWorkers()) {
        if (premium.WorkerBase.Id == worker.dataId)
            return true;
    }
    return false;
}

void GeneratePerksForWorkers(PlayerState& state) {
    const auto draw = [&](const Skills& skills, bool isPremium) {
        return WorkerHire::GeneratePerks(state.LevelManagerState.Level, SkillUtils::IsProduction(skills), isPremium);
    };
    const auto addPerks = [&](WorkerPreview& candidate, bool isPremium) {
        std::ranges::copy(draw(candidate.GeneratedSkills, isPremium), std::back_inserter(candidate.GeneratedPerks));
    };
    for (const Own<WorkerState>& worker : state.WorkerState.Workers) {
        if (!worker->Perks.empty())
            continue;
        for (const std::string& id : draw(worker->Skills, IsPremiumWorker(*worker)))
            worker->Perks.push_back({.Id = id});
    }
    for (WorkerPreview* candidate : Candidates(state))
        addPerks(*candidate, false);
    if (const auto& premium = state.WorkerState.PremiumHire.WorkerPreview)
        addPerks(*premium, true);
}

/// Whoever was studying has passed.
void RemoveFromAcademy(FarmAcademyState& academy, PlayerState& state) {
    academy.Workers.clear();
    for (const Own<AcademySlotState>& slot : academy.StudySlots) {
        WorkerState* student = slot->Started && slot->WorkerId ? FindSavedWorker(state, *slot->WorkerId) : nullptr;
        if (!student)
            continue;
        for (WorkerSkillState& skill : student->Skills)
            ++skill.Level;
        slot->Started = false;
        slot->Timer.ForceComplete();
        slot->WorkerId.reset();
    }
}

void RemoveActiveAcademyTutorial(TutorialState& tutorials) {
    std::erase_if(tutorials.Sequences, [](const auto& sequence) { return sequence->Name == Lessons::WorkerPerkUp; });
}

void AddCityRating(OldSave& save) {
    for (const SceneObjectState* object : save.Objects()) {
        const cfg::SceneObject* data = object->SceneObject();
        if (!data)
            continue;
        for (const cfg::ItemPile& pile : data->BuildingReward) {
            if (pile.Item.Id == InventoryManager::CityRating().Id)
                InventoryManager::AddToState(save.State.InventoryState, pile);
        }
    }
}

const cfg::ItemPile* BaseRequirement(const WorkerPreview& candidate, int playerLevel) {
    const auto pileOf = [](const auto& offer) { return offer.Requirement ? &*offer.Requirement : nullptr; };
    if (!candidate.IsPregen)
        return pileOf(WorkerGenerator::RollSkillPoints(WorkerGenerator::GetSettingsForLevel(playerLevel).SkillPoints));
    const auto& firstOffers = DB::instance->GameData.StartingSkillSets().StartingWorkers;
    return firstOffers.empty() ? nullptr : pileOf(firstOffers.front());
}

void AddCityRatingRequirementToHireWorkers(PlayerState& state) {
    for (WorkerPreview* candidate : Candidates(state)) {
        const cfg::ItemPile* base = BaseRequirement(*candidate, state.LevelManagerState.Level);
        if (!base)
            continue;
        float share = 0;
        for (const WorkerSkillState& skill : candidate->GeneratedSkills)
            share += skill.Skill() ? skill.Skill()->HireRequirementModifier : 0;
        candidate->Requirement = ItemPileState::Create(*base);
        candidate->Requirement->Count = WorkerHire::WithSurcharge(base->Count, share);
    }
}

}  // namespace

void MigrationV00545(OldSave& save) {
    SaveOnlyOneWorkerSkillFromCurrentProduction(save);
    SaveOnlyOneSkillForFreeWorkers(save.State);
    GeneratePerksForWorkers(save.State);
    for (SceneObjectState* object : save.Objects()) {
        if (auto* academy = dynamic_cast<FarmAcademyState*>(object))
            RemoveFromAcademy(*academy, save.State);
    }
    RemoveActiveAcademyTutorial(save.State.TutorialState);
}

void CityRatingMigration(OldSave& save) {
    AddCityRating(save);
    AddCityRatingRequirementToHireWorkers(save.State);
}

}  // namespace game
