#include "game/people/jobs/HeroTaskOffer.h"

#include "game/core/EventAggregator.h"
#include "game/farm/SceneManager.h"
#include "game/people/heroes/HeroTaskManager.h"

namespace game {

void OfferHeroTaskWhenDue(SceneObjectBase& building, IHeroTaskState& state) {
    HeroTaskManager& tasks = *HeroTaskManager::instance;
    if (state.TaskRequest || !SceneManager::instance->HasSceneObjectsLoaded() ||
        state.TaskGenerationTimer.ElapsedSeconds() < tasks.GetTaskGenerationTime() || !tasks.NewTaskAvailable(building))
        return;
    state.TaskRequest = tasks.GenerateNewTask(building);
    EventAggregator::instance->HandleNewTaskGenerated();
}

}  // namespace game
