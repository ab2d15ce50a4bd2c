#pragma once

#include "game/interface/UIComponentBase.h"
#include "game/interface/overlays/UIOverlayBase.h"
#include "game/interface/overlays/WindowAnimationCurves.h"

namespace game {

/// An overlay that waits for its turn: one window is shown at a time. A new one is a class, its `COMPONENT` line, and
/// the template "UI/Windows/<class>", as a rule around "UI/Frames/Window":
///
///     UIManager::instance->EnqueueWindow<UIWindowBeehive>(PrevWindow::MainScreen)->SetContent(hive);
class UIWindowBase : public UIOverlayBase {
public:
    /// True while the window is shown before the blurred farm.
    bool IsOpen = false;

    /// Closes the window, or takes it out of the queue if it still waits. One that is just being opened closes right
    /// after that.
    void Close() override;

protected:
    void Initialize() override;
    /// Called by the close button.
    virtual void HandleClose() { Close(); }
    Motion GetMotion() const override;

    OptionalRef<UIComponentBase> _closeButton;

private:
    /// How the window grows and shrinks. Without curves it is hidden at once.
    OptionalRef<WindowAnimationCurves> _curves;

    BOOST_DESCRIBE_CLASS(UIWindowBase, (UIOverlayBase), (), (_closeButton), (_curves))
};

}  // namespace game
