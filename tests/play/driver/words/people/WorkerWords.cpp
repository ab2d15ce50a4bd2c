// The workers: adding them, putting them to work, and checking that all agree.

#include "game/hud/UIHUD.h"
#include "game/interface/UIManager.h"
#include "game/people/spare/WorkersPanel.h"
#include "game/people/workers/BuildingObjectBase.h"
#include "game/people/workers/FarmWorkerView.h"
#include "game/people/workers/WorkersManager.h"
#include "tests/play/driver/Words.h"
#include "tests/play/driver/words/farm/FarmWords.h"
#include "tests/support/FarmWorkers.h"

namespace play {
namespace {

using namespace game;

// GetWorker gives null for an unknown id. Here that becomes an error with the number in it, so the
// words below can use the worker without a check.
FarmWorker& WorkerWithId(int id) {
    if (FarmWorker* worker = WorkersManager::instance->GetWorker(id))
        return *worker;
    throw std::runtime_error(fmt::format("the farm has no worker {}", id));
}

const Words workerWords([](Script& script, Player& player) {
    // What is left out becomes a Farmer of level 0 without a perk. The id that comes back is what
    // the other words take.
    script.Register(
        "add_worker", [](std::optional<std::string> skill, std::optional<int> level, std::optional<std::string> perk) {
            return tests::AddWorker(skill.value_or("Farmer"), level.value_or(0), perk.value_or("")).WorkerId();
        });
    script.Register("assign", [&player](int id, ScriptValue object) {
        tests::Assign(WorkerWithId(id), ObjectNamed(object));
        player.Wait(0);
    });
    script.Register("free_worker", [&player](int id) {
        tests::Free(WorkerWithId(id));
        player.Wait(0);
    });

    // Goes the way of the game, through the popup of WorkersManager, whereas free_worker frees the
    // worker directly. The object must be one that workers can be put to, or the cast throws.
    script.Register("ask_to_leave", [](ScriptValue object) {
        WorkersManager::instance->OpenWorkerRemovePopup(dynamic_cast<BuildingObjectBase&>(ObjectNamed(object)), {});
    });

    // Scripts know workers by number, so the pointers are turned into ids, in the order in which
    // the manager holds them.
    script.Register("workers", [] {
        std::vector<int> ids;
        for (const FarmWorker* worker : WorkersManager::instance->GetTotalWorkers())
            ids.push_back(worker->WorkerId());
        return ids;
    });
    // Where nobody works the script gets no value at all, which cannot be mistaken for an id.
    script.Register("worker_at", [](ScriptValue object) {
        const FarmWorker* worker = dynamic_cast<BuildingObjectBase&>(ObjectNamed(object)).Worker();
        return worker ? std::optional(worker->WorkerId()) : std::nullopt;
    });
    // No window has this panel.
    script.Register("sample_workers_panel", [](ScriptValue object) {
        // The panel is hung under the HUD, so the HUD must exist before this word is used.
        const Ref panel =
            UIManager::CreateView<WorkersPanel>("People/WorkersPanel", UIManager::instance->HUD->GetNode());
        panel->SetTarget(dynamic_cast<BuildingObjectBase&>(ObjectNamed(object)));
    });
    script.Register("worker_stands", [](int id) {
        const Vec3 position = WorkerWithId(id).Position();
        // The height comes last, after x and z, so the first two values can be read as those of
        // hero_stands are.
        return std::tuple(position.x, position.z, position.y);
    });
    script.Register("send_worker", [&player](int id, float x, float z) {
        // The goal lies at height 0. The wait is the same for any distance, so the worker may
        // still be on the way when the word returns.
        WorkerWithId(id).MoveToPoint({x, 0, z});
        player.Wait(0.1f);
    });
    // The clip is known to FarmWorkerView alone, hence the cast, which throws for a view of
    // another kind.
    script.Register("worker_shows",
                    [](int id) { return dynamic_cast<FarmWorkerView&>(WorkerWithId(id).View()).GetClip(); });
    script.Register("expect_workers_in_order", [] {
        // Reports all disagreements in one error, parted by semicolons, so a single run shows the
        // whole list. With none, the script just goes on.
        if (const std::vector<std::string> faults = tests::WorkerDisagreements(); !faults.empty())
            throw std::runtime_error(fmt::format("{}", fmt::join(faults, "; ")));
    });
});

}  // namespace
}  // namespace play
