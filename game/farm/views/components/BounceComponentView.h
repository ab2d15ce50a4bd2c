#pragma once

#include "engine/input/Pointer.h"
#include "game/farm/views/components/BaseComponentView.h"

namespace game {

/// Answers a tap with a knock and a bounce.
class BounceComponentView : public BaseComponentView, public ClickHandler {
public:
    /// Any view can be made to bounce, also one that doesn't when tapped.
    static void PlayBounceEffect(const SceneObjectView& view);

private:
    void OnPointerClick(const PointerEvent& event) override;
};

}  // namespace game
