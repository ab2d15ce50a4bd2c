#pragma once

#include "game/farm/models/SceneObjectBase.h"

namespace game {

struct CommunalState;

/// A building of the town. It gives places for houses, and has tasks for the heroes.
class FarmCommunal : public SceneObjectBase {
public:
    void Initialize(SceneObjectState& state, const cfg::SceneObject& data) override;
    game::CommunalState& CommunalState() const;

    /// The look that the player picks for the finished building is theirs from then on.
    void ChooseSkin(const cfg::BuildingSkin& skin);

private:
    void CheckTaskGeneration();
};

}  // namespace game
