#pragma once

#include <string>
#include <vector>

#include "engine/motion/Tween.h"
#include "game/interface/UIBase.h"
#include "game/interface/overlays/PrevWindow.h"

namespace engine {
class CanvasGroup;
}

namespace game {

BOOST_DEFINE_ENUM_CLASS(HideHudTypes, FullHideAnimated, FullHideAnimatedInstantCounters, BottomHideAnimated,
                        BottomHideInstant, DoNotHide);
BOOST_DEFINE_ENUM_CLASS(OverlayState, Hidden, Opening, Shown, Closing);

/// `WarmUp` overlays are made ahead, so that they open without a pause: windows while the game loads.
enum class WindowLoadType { Default, WarmUp, Ignore };

/// How far the heads-up display gives way to an overlay.
enum class HudHiding { All, AllButCounters, Bottom, Nothing };

/// Whatever the window manager opens: a window, a popup or a context menu.
///
/// Its state decides everything that comes and goes with it: fade, scale, camera lock, ticks and events. Each
/// `OnActivated` is followed by exactly one `OnDeactivated`, however quickly it is closed and opened again.
class UIOverlayBase : public UIBase {
public:
    static constexpr int PriorityLow = 0;
    static constexpr int PriorityDefault = 10;
    static constexpr int PriorityNormal = 100;
    static constexpr int PriorityHigh = 200;
    static constexpr int PriorityVeryHigh = 300;

    /// For analytics; without one, the node's name counts.
    std::string WindowName;

    OptionalRef<Node> MainBackground;
    std::vector<Ref<Node>> AdditionalBackgrounds;
    /// A press on these, or on what lies below them in the tree, is no tap beside the overlay.
    std::vector<Ref<Node>> BackgroundTargets;

    /// By a tap beside it, by the manager's operations on what is on top, and with its parent window.
    bool CanBeClosed = true;
    bool IsIgnoreMissClick = false;
    /// A tap beside it closes it also while it is still opening.
    bool IsIgnoreWaitForOpen = false;
    /// The farm behind it stays sharp.
    bool IsIgnoreDefaultBackground = false;
    /// The player can scroll the farm behind it. Not for popups.
    bool IsCameraFree = false;
    /// For context menus: nothing behind it takes the pointer.
    bool BlocksClicks = true;
    /// The next request makes a new one. Not for popups.
    bool IsDestroyOnClose = false;
    bool HideTutorialHintsOnOpen = false;
    /// The full ones take the whole screen; with any other, level, coins and gems stay above it. The second flag only
    /// describes it: its template decides what shows through.
    HideHudTypes HideHudType = HideHudTypes::DoNotHide;
    bool TransparentBackground = false;
    /// The window over which a popup was opened.
    Ref<UIOverlayBase> ParentOverlay;

    /// As it begins to open.
    Event<> OnActivated;
    /// As it begins to close.
    Event<> OnDeactivationStarted;
    /// When it is hidden.
    Event<> OnDeactivated;

    /// Of those that wait, the highest comes first.
    virtual int Priority() const { return PriorityDefault; }
    virtual WindowLoadType LoadType() const { return WindowLoadType::Default; }
    /// By its type. A popup does as the window behind it.
    virtual HudHiding HidesOfHud() const;
    /// Where the popups that it opens are said to come from.
    virtual PrevWindow AsSource() const { return PrevWindow::MainScreen; }
    /// It reports its pages to analytics itself.
    virtual bool HavePages() const { return false; }
    /// It serves several purposes, and reports its opening when its content is set.
    virtual bool UniversalWindow() const { return false; }

    OverlayState State() const { return _state; }
    /// Opening or shown. One that is closing is still visible, but no longer on top.
    bool IsShowing() const { return _state == OverlayState::Opening || _state == OverlayState::Shown; }
    /// An owner that ends when the overlay is next hidden. The overlay itself is kept for the next time.
    Object* WhileOpen() { return OwnerIn(_whileOpen); }

    /// Asks the window manager to close it.
    virtual void Close() = 0;
    /// Hiding one that is open closes it at once: unseen, it would go on holding the camera and the queue.
    void Show(bool value) override;
    /// Whether a press began beside it in this frame.
    virtual bool IsMisscliked() const;
    void InitializeBackgroundTargets();

    // For the window manager

    /// Begins to open or to close. Opening ends a closing first.
    void SetVisibility(bool value) override;
    /// Ends a closing at once.
    void FinishClosing();
    void DestroyWhenHidden();
    virtual void HandleDeactivationStarted();
    /// It holds at most one lock, and none once it closes.
    void SetCameraLock(bool holds);
    /// Each frame: while a popup stands in for it, it fades out of sight but stays open.
    void FollowStandIn(bool hasStandIn, float deltaTime);

protected:
    struct Motion {
        float FadeInSeconds = 0;
        float FadeOutSeconds = 0;
        const Curve* Growth = nullptr;
        const Curve* Shrinkage = nullptr;
    };

    void Initialize() override;
    /// An override calls its base.
    void Destroyed() override;

    /// As it begins to open: the place to subscribe, with `WhileOpen()` as the owner.
    virtual void Opened() {}
    /// When it is hidden, and `WhileOpen()` has ended.
    virtual void Closed() {}
    /// Between those two.
    virtual void FrameUpdate(float /*deltaTime*/) {}
    virtual void PerSecondUpdate(float /*deltaTime*/) {}

    virtual Motion GetMotion() const;
    /// The designers' time for a popup's fade; windows and menus take half of it.
    static float OpenAnimationTime();

private:
    void BeginOpening();
    void BeginClosing();
    void EndClosing();
    void Animate(float seconds, std::function<void(float elapsed)> show, std::function<void()> end);
    void ShowFade(float opacity);
    void HandleActivation();
    void HandleDeactivation();
    void CollectParts(std::vector<Object*>& parts) final;

    OverlayState _state = OverlayState::Hidden;
    Own<Object> _whileOpen;
    RunningTween _motion;
    Ref<CanvasGroup> _canvasGroup;
    float _fade = 1;
    float _shareStoodIn = 0;
    int64_t _openingFrame = -1;
    bool _holdsCamera = false;
    bool _isDiscarded = false;

    BOOST_DESCRIBE_CLASS(UIOverlayBase, (UIBase),
                         (WindowName, MainBackground, AdditionalBackgrounds, CanBeClosed, IsIgnoreMissClick,
                          IsIgnoreWaitForOpen, IsIgnoreDefaultBackground, IsCameraFree, BlocksClicks, IsDestroyOnClose,
                          HideTutorialHintsOnOpen, HideHudType, TransparentBackground),
                         (), ())
};

}  // namespace game
