#pragma once

#include "engine/time/Clock.h"
#include "game/people/figures/CharacterAnimationsBase.h"

namespace cfg {
struct ChibiCharacter;
}

namespace game {

class CharacterSpineVisual;
class SkeletonAnimationManualUpdate;

/// Moves the jointed figure of a worker or a hero, and blinks its eyes. Somewhere below the view stands
///
///     <Use template="Prefabs/Characters/Figure"/>        looks towards +z
class CharacterSpineAnimation : public CharacterAnimationsBase {
public:
    /// Dresses the view's figure in that look. Throws `std::invalid_argument` for a view without a figure.
    CharacterSpineAnimation(Node& view, const cfg::ChibiCharacter& look, CharacterEffects effects = {});

    void ClearAnimation(int trackIndex) override;
    std::string GetClipSpine() const override;

private:
    void SetAnimation(std::string_view animation, int trackIndex) override;
    void SetBlink(std::string_view animation);
    void SetQuality(std::string_view animation);

    Ref<CharacterSpineVisual> _spineVisual;
    Ref<SkeletonAnimationManualUpdate> _skeletonAnimationManual;
    PendingCall _blinkTimer;
};

}  // namespace game
