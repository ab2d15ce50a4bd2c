#include "game/people/workers/NewWorkers.h"

#include <algorithm>

#include "engine/core/Errors.h"
#include "game/configuration/DB.h"
#include "game/configuration/documents/Hiring.h"
#include "game/configuration/documents/Workers.h"
#include "game/core/utils/Sequences.h"

namespace game {
namespace {

/// Leaves out what `isTaken`, unless nothing would be left.
template <class T>
void PreferFree(std::vector<T>& pool, const auto& isTaken) {
    if (!std::ranges::all_of(pool, isTaken))
        std::erase_if(pool, isTaken);
}

void GiveTalents(WorkerPreview& preview, const cfg::PregeneratedWorker& pregen) {
    preview.GeneratedSkills = WorkerSkillStateUtils::FromPregenSkills(pregen.SkillList);
    if (pregen.Perk)
        preview.GeneratedPerks = {pregen.Perk.Id};
}

}  // namespace

NewWorkers::NewWorkers(WorkerManagerState& state) : _state(state) {
    for (const auto& worker : state.Workers)
        _usingNames.insert(worker->UniqueName);
    for (const auto& slot : state.HiringSlots) {
        if (slot->WorkerPreview)
            _usingNames.insert(slot->WorkerPreview->GeneratedName);
    }
}

std::vector<const cfg::Worker*> NewWorkers::GetPoolConfig() {
    std::vector<const cfg::Worker*> looks;
    for (const cfg::Worker& look : DB::instance->GameData.GetWorkers()) {
        if (!look.Reserved)
            looks.push_back(&look);
    }
    return looks;
}

const cfg::Worker* NewWorkers::GetWorkerDataById(std::string_view id) {
    return DB::instance->GameData.FindWorker(id);
}

const cfg::Worker* NewWorkers::GetRandomWorker() const {
    std::vector<const cfg::Worker*> looks = GetPoolConfig();
    const auto isOnOffer = [this](const cfg::Worker* look) {
        return std::ranges::any_of(_state.HiringSlots, [look](const auto& slot) {
            return slot->WorkerPreview && slot->WorkerPreview->GeneratedWorkerId == look->Id;
        });
    };
    PreferFree(looks, [&](const cfg::Worker* look) {
        return isOnOffer(look) || std::ranges::count(_state.Workers, look->Id, &WorkerState::dataId) > 0;
    });
    PreferFree(looks, isOnOffer);
    return GetRandomItem(looks);
}

const cfg::Worker* NewWorkers::GetWorkerDataByCycle() {
    const auto looks = DB::instance->GameData.GetWorkers();
    if (!ElementAt(looks, _state.WorkerIndex))
        _state.WorkerIndex = 0;
    return ElementAt(looks, _state.WorkerIndex++);
}

std::vector<std::string> NewWorkers::GetNamesByGender(cfg::GenderType gender) {
    std::vector<std::string> names;
    for (const cfg::WorkerName& name : DB::instance->GameData.GetWorkerNames()) {
        const std::string& key = name.Name;
        const bool fits = name.Gender->Type == gender || name.Gender->Type == cfg::GenderType::Unisex;
        if (fits && std::ranges::count(names, key) == 0)
            names.push_back(key);
    }
    return names;
}

std::vector<std::string> NewWorkers::GetNamesPool(cfg::GenderType gender) const {
    std::vector<std::string> names = GetNamesByGender(gender);
    PreferFree(names, [this](const std::string& name) { return _usingNames.contains(name); });
    return names;
}

std::string NewWorkers::GetNextNameKey(const cfg::Worker& data, std::string_view previousName) {
    const std::vector<std::string> names = GetNamesPool(data.Gender->Type);
    const std::string* name = GetRandomItem(names);
    if (!name)
        throw ContentError("No WorkerName fits the Worker '{}'.", data.Id);

    RemoveUsingNameFromPool(std::string(previousName));
    _usingNames.insert(*name);
    return *name;
}

Own<WorkerPreview> NewWorkers::CreatePregenWorkerConfig(int index, int visualIndex, int nameIndex) {
    const std::vector<const cfg::Worker*> looks = GetPoolConfig();
    const cfg::Worker* look = ElementAt(looks, visualIndex);
    if (!look)
        throw ContentError("At least {} Workers must not be Reserved.", visualIndex + 1);

    Own<WorkerPreview> preview = Make<WorkerPreview>();
    preview->GeneratedWorkerId = look->Id;
    const std::vector<std::string> names = GetNamesByGender(look->Gender->Type);
    if (const std::string* name = ElementAt(names, nameIndex))
        preview->GeneratedName = *name;
    if (const auto* pregen = ElementAt(DB::instance->GameData.StartingSkillSets().GameStartWorkers, index))
        GiveTalents(*preview, *pregen);
    return preview;
}

Own<WorkerPreview> NewWorkers::CreatePreview(const cfg::PregeneratedWorker& pregen) {
    const cfg::Worker* look = GetRandomWorker();
    if (!look)
        throw ContentError("Every Worker is Reserved.");

    Own<WorkerPreview> preview = Make<WorkerPreview>();
    preview->GeneratedWorkerId = look->Id;
    preview->GeneratedName = GetNextNameKey(*look);
    GiveTalents(*preview, pregen);
    if (pregen.Cost)
        preview->Cost = ItemPileState::Create(*pregen.Cost);
    if (pregen.Requirement)
        preview->Requirement = ItemPileState::Create(*pregen.Requirement);
    preview->IsPregen = true;
    return preview;
}

Own<WorkerState> NewWorkers::CreateNewWorkerState(const WorkerPreview& workerToHire, int id, int houseId) {
    const GameData& data = DB::instance->GameData;
    Own<WorkerState> worker = Make<WorkerState>();
    worker->id = id;
    worker->dataId = data.GetWorker(workerToHire.GeneratedWorkerId).Id;
    worker->HouseId = houseId;
    worker->UniqueName = workerToHire.GeneratedName;
    worker->Skills = workerToHire.GeneratedSkills;
    for (const std::string& perk : workerToHire.GeneratedPerks)
        worker->Perks.push_back({data.GetWorkerPerk(perk).Id});
    worker->FullRegenTimer.Reset();
    worker->FullRegenTimer.Pause();
    return worker;
}

WorkerState& NewWorkers::AddNewWorkerState(const WorkerPreview& workerToHire, int houseId) {
    WorkerState& worker =
        *_state.Workers.emplace_back(CreateNewWorkerState(workerToHire, _state.WorkerCounter, houseId));
    ++_state.WorkerCounter;
    _usingNames.insert(worker.UniqueName);
    return worker;
}

}  // namespace game
