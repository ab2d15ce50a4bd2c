#include "game/interface/controls/buttons/UITabButton.h"

#include "engine/motion/Tween.h"
#include "engine/scene/ComponentClass.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/CanvasGroup.h"
#include "game/interface/controls/Sprites.h"

namespace game {

COMPONENT(UITabButton)

void UITabButton::Initialize() {
    UIButton::Initialize();
    if (!_fadeCanvas)
        _fadeCanvas = GetNode()->GetOrAdd<CanvasGroup>();
    OnClick.Add(this, [this] { OnTabSwitch.Raise(Tab, this); });
}

void UITabButton::ToggleSelected(bool selected) {
    if (_upCanvas)
        _upCanvas->HasOwnOrder = selected;
    ShowSprite(_back, selected ? _selected : _unselected);
}

void UITabButton::ToggleVisibility(bool visible, float time) {
    StopTweens(_fadeCanvas);
    Tween(this, _fadeCanvas->Opacity, visible ? 1 : 0, time, [this](float opacity) {
        _fadeCanvas->Opacity = opacity;
    }).Target(_fadeCanvas);
}

}  // namespace game
