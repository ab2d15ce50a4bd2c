#pragma once

#include "game/farm/construction/EvolvableView.h"

namespace game {

/// A building of the town that goes up in stages. A tap does whatever its stage is waiting for.
class SocialConstructionView : public EvolvableView {
public:
    void Initialize(SceneObjectBase& sceneObject, bool initialCreation) override;
    void HandleClick() override;

private:
    bool HasScaffolding() const override;
};

}  // namespace game
