#pragma once

#include "game/interface/overlays/UIWindowBase.h"

namespace engine {
class Canvas;
}

namespace game {

/// An overlay that opens at once, over whatever is shown, and closes with the window that it came from. Its template is
/// "UI/Popups/<class or name>", as a rule around "UI/Frames/Popup". It also works without a window manager.
class UIPopupBase : public UIWindowBase {
public:
    /// Keeps the layer and the order that the template gives the popup's canvas.
    bool CustomCanvasSorting = false;
    /// Lets the popup stand in for the window that it came from, which is out of sight meanwhile.
    bool HideParentWindow = false;
    /// Lets a popup that came from no window stand in for whichever is open.
    bool HideBackWithoutParent = false;

    void SetSortingOrder(int order);
    UIWindowBase* ParentWindow() const { return _parentWindow; }
    void SetParentWindow(UIWindowBase* parentWindow);

    void SetVisibility(bool value) override;
    void Close() override;

    // Nothing calls this at present.

    int SortingOrder() const;

protected:
    void Initialize() override;
    Motion GetMotion() const override;

private:
    void ParentWindowClosing();

    Ref<Canvas> _canvas;
    Ref<UIWindowBase> _parentWindow;
    Subscription _parentClosing;

    BOOST_DESCRIBE_CLASS(UIPopupBase, (UIWindowBase), (CustomCanvasSorting, HideParentWindow, HideBackWithoutParent),
                         (), ())
};

}  // namespace game
