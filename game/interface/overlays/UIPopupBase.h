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
    /// It keeps the layer and the order that its template gives its canvas.
    bool CustomCanvasSorting = false;
    /// It stands in for the window that it came from, which is out of sight meanwhile.
    bool HideParentWindow = false;
    /// One that came from no window stands in for whichever is open.
    bool HideBackWithoutParent = false;

    int SortingOrder() const;
    void SetSortingOrder(int order);
    UIWindowBase* ParentWindow() const { return _parentWindow; }
    void SetParentWindow(UIWindowBase* parentWindow);

    void SetVisibility(bool value) override;
    void Close() override;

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
