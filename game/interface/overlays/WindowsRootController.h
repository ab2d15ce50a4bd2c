#pragma once

#include <functional>

#include "game/interface/overlays/PrevWindow.h"
#include "game/interface/overlays/UIPopupBase.h"

namespace engine {
class Backdrop;
}

namespace game {

class CreditsPanel;
/// Carries out the window manager's transitions, and looks after what lies behind the overlays: the blurred farm, the
/// shade behind a popup, and the sheet that keeps the pointer from the farm.
///
/// A transition begins and ends within its call; the overlay's own motion goes on after it.
class WindowsRootController : public UIBase {
public:
    /// The parents of all windows and of all popups.
    Ref<Node> RootTransform;
    Ref<Node> RootPopupTransform;

    bool IsOpenTransition() const { return _isOpenTransition; }
    bool IsCloseTransition() const { return _isCloseTransition; }

    void AnimateWindowShow(UIWindowBase& window, PrevWindow source);
    void AnimateWindowHide(UIWindowBase& window, const std::function<void()>& onDeactivateCallback);
    void AnimateContextMenuShow(UIOverlayBase& menu, PrevWindow source);
    void AnimateContextMenuHide(UIOverlayBase& menu);
    void AnimatePopupShow(UIPopupBase& popup, PrevWindow source);
    void AnimatePopupHide(UIPopupBase& popup);

    /// Shows or hides the blurred farm. Its picture is made as it begins to show. While it shows fully, the farm is no
    /// longer drawn.
    void SetBlurActive(bool on) { _blurIsActive = on; }
    /// Covers the game for as long as an advertisement plays.
    void SetAdHiderVisible(bool on) { _adHider->SetActive(on); }
    /// Whether one does. A scene without an interface has none.
    static bool IsAdHiderVisible();
    CreditsPanel& Credits() const { return *_credits; }

    // Nothing calls these at present.

    /// How many windows are shown before the blurred farm, and how many popups are shown.
    int GetOpenedWindowsCount() const { return CountOpen(*RootTransform); }
    int GetVisiblePopupCount() const { return CountOpen(*RootPopupTransform); }

private:
    /// What a kept picture of the farm depends on. When it has changed, the picture is made anew.
    struct View {
        Vec2 ScreenSize{0};
        Vec3 CameraPosition{0};
        bool operator==(const View&) const = default;
    };

    void Initialize() override;
    void LateUpdate(float deltaTime) override;

    void RunOpenTransition(UIOverlayBase& overlay);
    void RunCloseTransition(UIOverlayBase& overlay, const std::function<void()>& announce);
    void ClearBlurEarly(const UIOverlayBase& closed);
    void FollowBlur(float step);
    void FollowPopups(float step);
    void FollowTouchBlocker();
    static int CountOpen(const Node& root);

    Ref<Backdrop> _backdrop;
    Ref<CanvasGroup> _overTheFarm;  // orbs and their like: they would stand sharp before the blur
    Ref<Node> _touchBlocker;
    Ref<CanvasGroup> _popupShade;
    Ref<Node> _adHider;
    Ref<CreditsPanel> _credits;

    bool _isOpenTransition = false;
    bool _isCloseTransition = false;
    bool _blurIsActive = false, _blurWasActive = false;
    View _frozenView;

    BOOST_DESCRIBE_CLASS(WindowsRootController, (UIBase), (RootTransform, RootPopupTransform), (),
                         (_backdrop, _overTheFarm, _touchBlocker, _popupShade, _adHider, _credits))
};

}  // namespace game
