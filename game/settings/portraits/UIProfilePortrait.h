#pragma once

#include "engine/motion/Tween.h"
#include "engine/ui/paint/Image.h"
#include "engine/ui/paint/Panel.h"
#include "game/interface/UIBase.h"

namespace cfg {
struct Portrait;
}

namespace game {

enum class BackgroundColor;

/// A portrait on its colour: `<Use template="UI/Portraits/Portrait" size="128"/>`.
class UIProfilePortrait : public UIBase {
public:
    /// Shows the portrait as the player has it: on the colour that they chose, and grey until it is earned. The first
    /// picture fades in.
    void SetContent(const cfg::Portrait& portrait);

private:
    void SetPortraitImage(Asset<Texture> picture);
    void SetPortraitBackground(BackgroundColor color);

    Ref<Panel> _background;
    Ref<Image> _image;

    BOOST_DESCRIBE_CLASS(UIProfilePortrait, (UIBase), (), (), (_background, _image))
};

}  // namespace game
