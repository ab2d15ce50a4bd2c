#include "game/farm/views/components/BounceComponentView.h"

#include "engine/motion/clips/ClipPlayer.h"
#include "game/core/SoundEngine.h"
#include "game/farm/SceneManager.h"
#include "game/farm/views/SceneObjectView.h"
#include "game/farm/views/Touches.h"

namespace game {

void BounceComponentView::PlayBounceEffect(const SceneObjectView& view) {
    // The clip scales from the size that it first finds, which must not be that of a building still growing in.
    Node* model = view.OffsetTransform();
    FinishTweens(model);
    // Added only now: a player costs time in every frame, and most objects are never tapped.
    model->GetOrAdd<ClipPlayer>()->Play("bounce");
}

void BounceComponentView::OnPointerClick(const PointerEvent& /*event*/) {
    if (SceneManager::instance->CurrentGameMode() != GameMode::Game || !TouchCounts(*GetNode()))
        return;
    SoundEngine::PlaySound("tap_building");
    PlayBounceEffect(View());
}

}  // namespace game
