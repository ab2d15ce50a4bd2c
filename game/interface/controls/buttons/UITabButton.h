#pragma once

#include "engine/core/LinkTo.h"
#include "game/interface/controls/buttons/UIButton.h"

namespace engine {
class Canvas;
class CanvasGroup;
}  // namespace engine

namespace game {

/// A tab whose window decides which one is selected: `<Use template="UI/Controls/TabButton" tab="1" term="…"/>`.
/// For tabs that do so themselves, see `UIToggleGroup`.
class UITabButton : public UIButton {
public:
    int Tab = 0;
    Event<int, UITabButton*> OnTabSwitch;

    /// Shows the tab as selected or not. The selected one is drawn above its neighbours.
    void ToggleSelected(bool selected);
    /// Fades the tab in or out.
    void ToggleVisibility(bool visible, float time);

protected:
    void Initialize() override;

private:
    OptionalRef<Graphic> _back;
    LinkTo<Graphic> _selected, _unselected;
    OptionalRef<CanvasGroup> _fadeCanvas;
    OptionalRef<Canvas> _upCanvas;

    BOOST_DESCRIBE_CLASS(UITabButton, (UIButton), (Tab), (), (_back, _selected, _unselected, _fadeCanvas, _upCanvas))
};

}  // namespace game
