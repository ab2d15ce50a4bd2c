#include "game/farm/views/components/RotatableComponentView.h"

#include "game/core/SoundEngine.h"
#include "game/farm/views/SceneObjectView.h"
#include "game/farm/views/components/BounceComponentView.h"
#include "game/farm/visuals/RotatorControllerEngine.h"

namespace game {

bool RotatableComponentView::CanRotate() const {
    return GetNode()->GetBelow<RotatorControllerEngine>(Search::All);
}

void RotatableComponentView::Rotate() {
    const bool isLeft = View().GetCurrentRotation() == RotationType::Left;
    View().ChangeCurrentRotation(isLeft ? RotationType::Right : RotationType::Left);
    SoundEngine::PlaySound("building_turn");
    BounceComponentView::PlayBounceEffect(View());
}

}  // namespace game
