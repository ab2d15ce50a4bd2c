#pragma once

#include "engine/input/Pointer.h"
#include "engine/scene/Component.h"
#include "game/Game.h"

namespace game {

/// The grandmother, who has always stood at the lane and has a word for whoever taps her.
class FarmGrandmaView : public Component, public ClickHandler {
public:
    static inline Ref<FarmGrandmaView> Instance;

    void OnPointerClick(const PointerEvent& event) override;

private:
    void Created() override { Instance = this; }

    BOOST_DESCRIBE_CLASS(FarmGrandmaView, (Component), (), (), ())
};

}  // namespace game
