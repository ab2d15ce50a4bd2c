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
    /// It is shown before the blurred farm.
    bool IsOpen = false;

    /// Also takes it out of the queue while it waits. One that is just being opened closes right after that.
    void Close() override;

protected:
    void Initialize() override;
    /// What the close button does.
    virtual void HandleClose() { Close(); }
    Motion GetMotion() const override;

    OptionalRef<UIComponentBase> _closeButton;

private:
    /// Without them it is hidden at once.
    OptionalRef<WindowAnimationCurves> _curves;

    BOOST_DESCRIBE_CLASS(UIWindowBase, (UIOverlayBase), (), (_closeButton), (_curves))
};

}  // namespace game
