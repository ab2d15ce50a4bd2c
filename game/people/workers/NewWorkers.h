#pragma once

#include <string>
#include <string_view>
#include <vector>

#include "game/player/state/WorkerStates.h"

namespace cfg {
struct PregeneratedWorker;
enum class GenderType;
}  // namespace cfg

namespace game {

/// Gives new workers a look and a name that nobody else has, if it can, and turns a candidate into a hired worker.
class NewWorkers {
public:
    explicit NewWorkers(WorkerManagerState& state);

    /// The looks that are not reserved for somebody special.
    static std::vector<const cfg::Worker*> GetPoolConfig();
    /// Draws a look that neither a worker nor a candidate has; else one that no candidate has; else any.
    const cfg::Worker* GetRandomWorker() const;

    /// The text keys of the names for a gender, with those that fit everybody.
    static std::vector<std::string> GetNamesByGender(cfg::GenderType gender);
    /// The text keys of the names that are not in use; of all names where all are.
    std::vector<std::string> GetNamesPool(cfg::GenderType gender) const;
    /// Draws a name, which is in use from now on, while `previousName` no longer is.
    std::string GetNextNameKey(const cfg::Worker& data, std::string_view previousName = {});
    void RemoveUsingNameFromPool(const std::string& workerName) { _usingNames.erase(workerName); }

    /// Makes a candidate who is free and always the same: with the skills of a new game's worker `index`, and with a
    /// look and a name by their positions.
    static Own<WorkerPreview> CreatePregenWorkerConfig(int index, int visualIndex, int nameIndex);
    /// Makes a candidate whose skills and price are given, while look and name are drawn.
    Own<WorkerPreview> CreatePreview(const cfg::PregeneratedWorker& pregen);

    /// Throws a ContentError where the configuration has lost the candidate's look or one of the perks.
    static Own<WorkerState> CreateNewWorkerState(const WorkerPreview& workerToHire, int id, int houseId);
    /// Gives the record the next id and saves it.
    WorkerState& AddNewWorkerState(const WorkerPreview& workerToHire, int houseId);

    // Nothing calls these at present.

    static const cfg::Worker* GetWorkerDataById(std::string_view id);
    /// Gives all looks in turn, also across restarts. Null where there are none.
    const cfg::Worker* GetWorkerDataByCycle();

private:
    WorkerManagerState& _state;
    /// The names of workers and candidates.
    IdSet _usingNames;
};

}  // namespace game
