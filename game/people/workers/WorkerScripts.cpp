// What conditions and conversations can ask of the workers, and do to them.

#include "game/community/MailManager.h"
#include "game/people/skills/SkillUtils.h"
#include "game/people/workers/FarmWorker.h"
#include "game/people/workers/NewWorkers.h"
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
            worker->SpendEnergy(-amount);
    });
    script.Register("mail_w",
                    [] { MailManager::instance->AddLocalRewardWorker(NewWorkers::CreatePregenWorkerConfig(1, 1, 1)); });
});

}  // namespace
}  // namespace game
