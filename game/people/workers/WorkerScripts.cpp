// What conditions and conversations can ask of the workers, and do to them.

#include "game/people/skills/SkillUtils.h"
#include "game/people/workers/FarmWorker.h"
#include "game/people/workers/WorkersManager.h"
#include "game/scripting/LuaRegistrator.h"

namespace game {
namespace {

const LuaRegistrator workerFunctions([](Script& script) {
    script.Register("workers", [] { return WorkersManager::instance->WorkersCount(); });
    script.Register("haveSkill", [](std::string itemId) { return SkillUtils::HasUniqueRecipes(itemId); });
    script.Register("haveDrop", [](std::string itemId) { return SkillUtils::HasUniqueDrop(itemId); });

    script.Register("addWorkerEnergy", [](float amount) {
        for (FarmWorker* worker : WorkersManager::instance->GetTotalWorkers())
            worker->Energy().SpendEnergy(-amount);
    });
});

}  // namespace
}  // namespace game
