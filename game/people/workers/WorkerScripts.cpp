// What conditions and conversations can ask of the workers, and do to them.

#include <algorithm>

#include "engine/scene/Roster.h"
#include "game/core/utils/ParseUtils.h"
#include "game/people/skills/SkillUtils.h"
#include "game/people/workers/FarmWorker.h"
#include "game/people/workers/FarmWorkerView.h"
#include "game/people/workers/WorkersManager.h"
#include "game/scripting/LuaRegistrator.h"

namespace game {
namespace {

const LuaRegistrator workerFunctions([](Script& script) {
    script.Register("workers", [] { return WorkersManager::instance->WorkersCount(); });
    script.Register("haveSkill", [](std::string itemId) { return SkillUtils::HasUniqueRecipes(itemId); });
    script.Register("haveDrop", [](std::string itemId) { return SkillUtils::HasUniqueDrop(itemId); });

    script.Register("showNodeEffect", [] {
        for (FarmWorkerView* view : Roster<FarmWorkerView>::All())
            view->ShowNodeEffect();
    });
    script.Register("workersShowing", [](std::string info) {
        const std::optional<InfoType> type = ParseUtils::EnumeratorNamed<InfoType>(info);
        const auto shows = [type](const FarmWorkerView* view) { return type && view->IsShowingInfo(*type); };
        return static_cast<int>(std::ranges::count_if(Roster<FarmWorkerView>::All(), shows));
    });

    script.Register("addWorkerEnergy", [](float amount) {
        for (FarmWorker* worker : WorkersManager::instance->GetTotalWorkers())
            worker->Energy().SpendEnergy(-amount);
    });
});

}  // namespace
}  // namespace game
