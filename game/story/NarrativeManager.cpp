/*
 * Passes the two cutscene events on to the hub as the start and the end of an activity.
 */
#include "game/story/NarrativeManager.h"

#include "game/core/EventAggregator.h"
#include "game/core/NotYet.h"

namespace game {

void NarrativeManager::Initialize(PlayerState& /*state*/) {
    NotYet("story: tell when cutscenes are added and done");
    OnNewCutscenesAdded.Add(this, [] { EventAggregator::instance->HandleActivityStart(); });
    OnCutsceneDone.Add(this, [] { EventAggregator::instance->HandleActivityEnd(); });
}

}  // namespace game
