#pragma once

#include "game/interface/orbs/OrbKinds.h"

namespace engine {
class ClipPlayer;
}

namespace game {

/// The arrow that fills while the player holds an object. Its clip says how long that takes.
class UIOrbEditModeArrow : public UIWorldAttachableForMoving {
public:
    /// Shows it, and fills it unless it is filling.
    void PlayClip();
    void StopClip();
    float GetClipDuration() const;

private:
    void Initialize() override;

    Ref<ClipPlayer> _editModeArrowFAT;

    BOOST_DESCRIBE_CLASS(UIOrbEditModeArrow, (UIWorldAttachableForMoving), (), (), (_editModeArrowFAT))
};

}  // namespace game
