#pragma once

#include "engine/core/Event.h"
#include "game/core/BaseManager.h"
#include "game/core/NotYet.h"

namespace game {

/// Leads through the arcs of the story.
class NarrativeManager : public BaseManager<NarrativeManager> {
public:
    Event<> OnNewCutscenesAdded;
    Event<> OnCutsceneDone;

    void Initialize(PlayerState& /*state*/) override { NotYet("story: tell when cutscenes are added and done"); }
};

}  // namespace game
