#pragma once

#include "engine/core/Event.h"
#include "game/core/BaseManager.h"

namespace game {

/// Leads through the arcs of the story.
class NarrativeManager : public BaseManager<NarrativeManager> {
public:
    Event<> OnNewCutscenesAdded;
    Event<> OnCutsceneDone;

    void Initialize(PlayerState& state) override;
};

}  // namespace game
