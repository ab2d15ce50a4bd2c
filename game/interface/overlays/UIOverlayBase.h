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

/// When an overlay is made. `WarmUp` ones are made ahead, windows while the game loads, so that they open without a
/// pause. `WhenQuiet` ones are made after the start, one at a time while the player does nothing.
enum class WindowLoadType { Default, WarmUp, Ignore, WhenQuiet };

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

    /// The name that analytics is told. Without one it is that of the node.
    std::string WindowName;

    OptionalRef<Node> MainBackground;
    std::vector<Ref<Node>> AdditionalBackgrounds;
    /// What belongs to the overlay: a press on one of these nodes, or on what lies below them in the tree, is no tap
    /// beside it.
    std::vector<Ref<Node>> BackgroundTargets;

    /// Whether the overlay may be closed by a tap beside it, by the manager's operations on what is on top, and
    /// together with its parent window.
    bool CanBeClosed = true;
    bool IsIgnoreMissClick = false;
    /// Whether the overlay comes of its own accord, whatever the player is doing. It then answers in spite of all
    /// locks, as whoever has locked the rest knows nothing of it; but not to the taps that it has come under.
    bool ComesUnasked = false;
    /// Lets a tap beside the overlay close it also while it is still opening.
    bool IsIgnoreWaitForOpen = false;
    /// Keeps the farm behind the overlay sharp.
    bool IsIgnoreDefaultBackground = false;
    /// Lets the player scroll the farm behind the overlay. Not for popups.
    bool IsCameraFree = false;
    /// Keeps the pointer from everything behind a context menu.
    bool BlocksClicks = true;
    /// Destroys the overlay when it has closed, so that the next request makes a new one. Not for popups.
    bool IsDestroyOnClose = false;
    bool HideTutorialHintsOnOpen = false;
    /// These two only describe the overlay. `HidesOfHud` says how the display gives way, and the template what shows
    /// through.
    HideHudTypes HideHudType = HideHudTypes::DoNotHide;
    bool TransparentBackground = false;
    /// The window over which a popup was opened.
    Ref<UIOverlayBase> ParentOverlay;

    /// Raised as the overlay begins to open.
    Event<> OnActivated;
    /// Raised as the overlay begins to close.
    Event<> OnDeactivationStarted;
    /// Raised when the overlay is hidden.
    Event<> OnDeactivated;

    /// The overlay's rank among those that wait. The highest comes first.
    virtual int Priority() const { return PriorityDefault; }
    virtual WindowLoadType LoadType() const { return WindowLoadType::Default; }
    /// How far the display gives way: wholly, unless an override says otherwise or coins are spent here, which the
    /// display knows by itself. A popup does as the window behind it.
    virtual HudHiding HidesOfHud() const;
    /// The source that is named for popups which this overlay opens.
    virtual PrevWindow AsSource() const { return PrevWindow::MainScreen; }
    /// True if the overlay reports its pages to analytics itself.
    virtual bool HavePages() const { return false; }
    /// True if the overlay serves several purposes. It then reports its opening when its content is set.
    virtual bool UniversalWindow() const { return false; }

    OverlayState State() const { return _state; }
    /// Whether the overlay is opening or shown. One that is closing can still be seen, but is no longer on top.
    bool IsShowing() const { return _state == OverlayState::Opening || _state == OverlayState::Shown; }
    /// An owner that ends when the overlay is next hidden. The overlay itself outlives that, because it is kept for the
    /// next time.
    Object* WhileOpen() { return OwnerIn(_whileOpen); }

    /// Asks the window manager to close the overlay.
    virtual void Close() = 0;
    /// Switches the node. Hiding an open overlay closes it at once: unseen, it would go on holding the camera and the
    /// queue.
    void Show(bool value) override;
    /// Whether a press began beside the overlay in this frame.
    virtual bool IsMisscliked() const;
    void InitializeBackgroundTargets();

    // For the window manager

    /// Begins to open or to close the overlay. Opening it ends a closing first.
    void SetVisibility(bool value) override;
    /// Ends a closing at once.
    void FinishClosing();
    void DestroyWhenHidden();
    virtual void HandleDeactivationStarted();
    /// Holds or frees the camera. The overlay has at most one lock, and none once it closes.
    void SetCameraLock(bool holds);
    /// Called in each frame. While a popup stands in for the overlay, that fades out of sight but stays open.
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

    /// Called as the overlay begins to open. The place to subscribe, with `WhileOpen()` as the owner.
    virtual void Opened() {}
    /// Called when the overlay is hidden and `WhileOpen()` has ended.
    virtual void Closed() {}
    /// Called in each frame from `Opened` until `Closed`; `PerSecondUpdate` once a second.
    virtual void FrameUpdate(float /*deltaTime*/) {}
    virtual void PerSecondUpdate(float /*deltaTime*/) {}

    virtual Motion GetMotion() const;
    /// The seconds that a popup takes to fade in. Windows and menus take half of it.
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
