/*
 * Decides in every frame whether the figure on its node moves or is held, by its visibility, the
 * camera's height and the level set for its clip.
 */
#include "game/people/figures/SkeletonAnimationManualUpdate.h"

#include "engine/draw/Camera.h"
#include "engine/scene/ComponentClass.h"
#include "engine/scene/Node.h"
#include "engine/time/Clock.h"
#include "game/people/figures/CharacterSpineVisual.h"

namespace game {
namespace {

constexpr float FarCameraHeight = 9;
constexpr float VeryFarCameraHeight = 12;

}  // namespace

COMPONENT(SkeletonAnimationManualUpdate)

void SkeletonAnimationManualUpdate::Created() {
    // Shared by all figures and turned over with each new one, so they alternate between even and
    // odd frames.
    static bool wasEven = false;
    _updateEvenFrame = wasEven = !wasEven;
    _figure = GetNode()->Get<CharacterSpineVisual>();
}

void SkeletonAnimationManualUpdate::Update(float /*deltaTime*/) {
    if (!_cameraTransform && Camera::Main())
        _cameraTransform = Camera::Main()->GetNode();
    if (!_cameraTransform || !_figure->IsOnScreen())
        return _figure->SetHeld(true);

    const float height = _cameraTransform->Position().y;
    if (const int lod = height < FarCameraHeight ? 0 : 1; std::exchange(_currentLod, lod) != lod)
        OnChangedLodLevel.Raise(lod);

    if (_optimizeLevel == UpdateOptimizeType::None || _currentLod == 0)
        return _figure->SetHeld(false);
    // From a height of 13, `Medium` moves even figures in frames 0, 4 and 8, the others in 1, 5
    // and 9. From 10, every second frame is shown.
    const int stride = _optimizeLevel == UpdateOptimizeType::Medium && height > VeryFarCameraHeight ? 4 : 2;
    _figure->SetHeld(Clock::FrameNumber() % stride != (_updateEvenFrame ? 0 : 1));
}

}  // namespace game
