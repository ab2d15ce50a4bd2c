#pragma once

#include "game/interface/controls/buttons/UIButton.h"

namespace game {

/// A button that shows one of two graphics. Its owner says which: a click changes nothing by itself.
class ToggleButton : public UIButton {
public:
    Ref<Graphic> OffImage, OnImage;

    void SetValue(bool value);
    Graphic* TargetGraphics() override { return _value ? OnImage : OffImage; }

private:
    bool _value = false;

    BOOST_DESCRIBE_CLASS(ToggleButton, (UIButton), (OffImage, OnImage), (), ())
};

}  // namespace game
