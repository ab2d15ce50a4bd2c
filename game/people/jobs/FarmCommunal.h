#pragma once

#include "game/farm/models/SceneObjectBase.h"

namespace game {

struct CommunalState;

/// A building of the town. It gives places for houses, and has tasks for the heroes.
class FarmCommunal : public SceneObjectBase {
public:
    game::CommunalState& CommunalState() const;

    /// Remembers that the player has seen the finished building.
    void EndFirstAppearance();
    /// Ends the choice of a look with the one that the player picked, who owns it from then on.
    void ChooseSkin(const cfg::BuildingSkin& skin);
    /// Ends the choice of a look with the building's own.
    void KeepDefaultSkin();
    /// The building site from which this building has grown. Null if no document leads to it.
    const cfg::SceneObject* ParentStage();
    /// Gives its people something to ask of a hero, once they have waited for long enough.
    void CheckTaskGeneration();
};

}  // namespace game
