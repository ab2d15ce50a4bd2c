#pragma once

#include "game/interface/orbs/OrbKinds.h"

namespace engine {
class ClipPlayer;
}

namespace game {

/// The arrow that fills while the player holds an object. Its clip says how long that takes.
class UIOrbEditModeArrow : public UIWorldAttachableForMoving {
public:
    /// Shows the arrow and starts to fill it, unless it is being filled.
    void PlayClip();
    void StopClip();
    float GetClipDuration() const;

private:
    void Initialize() override;

    Ref<ClipPlayer> _editModeArrowFAT;

    BOOST_DESCRIBE_CLASS(UIOrbEditModeArrow, (UIWorldAttachableForMoving), (), (), (_editModeArrowFAT))
};

}  // namespace game
