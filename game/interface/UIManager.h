#pragma once

#include <array>
#include <functional>
#include <string_view>
#include <typeinfo>
#include <vector>

#include "engine/core/Callback.h"
#include "engine/time/Routine.h"
#include "game/core/BaseManager.h"
#include "game/interface/Activities.h"
#include "game/interface/ClickControl.h"
#include "game/interface/SecondTap.h"
#include "game/interface/Views.h"
#include "game/interface/display/HudRequests.h"
#include "game/interface/orbs/OrbRegistry.h"
#include "game/interface/overlays/UIContextMenuBase.h"
#include "game/interface/overlays/UIPopupBase.h"
#include "game/interface/overlays/queue/UIManagerOverlayQueue.h"

namespace engine {
class Canvas;
class Graphic;
class Image;
}  // namespace engine

namespace game {

class ConnectionBlocker;
class UIClickPopup;
class UIHUD;
class WindowsRootController;

/// Opens and closes every window, popup and context menu, knows what is on top, and says what may be clicked.
///
/// An overlay is asked for by its class and comes back at once, to be filled. One that cannot be made is logged and
/// comes as an empty `Ref`.
class UIManager : public BaseManager<UIManager>,
                  public ClickControl,
                  public OrbRegistry,
                  public HudRequests,
                  public Activities {
public:
    using Action = std::function<void()>;

    UIManager();
    void Initialize(PlayerState& state) override;
    void PostInitialize() override;

    // The scene's interface, from `OnUiInitialized` on

    /// The canvas of the whole interface. Switched off, it hides everything and lets the pointer through, as a
    /// mini-game needs it.
    Ref<Canvas> BaseCanvas;
    Ref<WindowsRootController> WindowsRoot;
    Ref<Node> ContextMenuRoot, DialogsRoot, OverlayRoot, BuildingSlotButtonsRoot;
    Ref<CanvasGroup> OrbsGroup, DialogueGroup;
    /// The heads-up display, which enters itself here for lessons and pointers. Null in a scene without one. Features
    /// ask it by `HudRequests`.
    Ref<UIHUD> HUD;
    /// Opens the bank. The store sets it; features call `UIHelper::ShowBank`, which explains the arguments.
    std::function<bool(bool isSoftCurrency, bool openManually, bool showReward, bool closeOnPurchase,
                       Callback<> onPurchaseDone, PrevWindow prevWindow)>
        OpenBank;

    /// How many pixels make a unit of the canvas, at the present size of the window.
    float GetScreenDivider() const;

    bool Initialized() const { return _initialized; }
    /// True once the scene has been searched for its interface, with or without success.
    bool HaveComponentsFound() const { return _haveComponentsFound; }
    void ShowHud() { OnShowHud.Raise(); }
    /// Makes the windows that are marked `WarmUp`, in the background, while the game loads. `WarmUpPopups` and
    /// `WarmUpContextMenus` do the same for popups and menus, which the start leaves alone.
    void WarmUp();

    // Opening

    /// Asks for a window. It is shown in a later frame, when no other overlay is.
    template <std::derived_from<UIWindowBase> T>
    Ref<T> EnqueueWindow(PrevWindow source = PrevWindow::MainScreen) {
        return dynamic_cast<T*>(EnqueueWindow(typeid(T), source));
    }
    template <std::derived_from<UIContextMenuBase> T>
    Ref<T> ActivateContextMenu(PrevWindow source = PrevWindow::MainScreen) {
        return dynamic_cast<T*>(_contextMenuQueue.ActivateOverlay(NameOf<T>(), source));
    }
    /// Shows a popup at once. One that is open already comes to the top.
    template <std::derived_from<UIPopupBase> T>
    Ref<T> ActivatePopup(UIWindowBase* parentWindow = nullptr) {
        return ActivatePopup<T>(NameOf<T>(), parentWindow);
    }
    template <std::derived_from<UIPopupBase> T>
    Ref<T> ActivatePopup(std::string_view windowName, UIWindowBase* parentWindow) {
        return dynamic_cast<T*>(ActivatePopup(typeid(T), windowName, parentWindow));
    }

    // Closing. The callbacks are called as the closing starts.

    /// Closes the window, or withdraws it if it still waits.
    void DeEnqueueWindow(UIWindowBase* window, Action onDeactivateCallback = {});
    /// Closes the window of a class. Does nothing if it was never asked for.
    template <std::derived_from<UIWindowBase> T>
    void DeEnqueueWindow(Action onCloseCallback = {}) {
        _windowsQueue.DeactivateOverlay(_windowsQueue.Cache.Find(NameOf<T>()), std::move(onCloseCallback));
    }
    void DeactivateContextMenu(UIContextMenuBase* menu) { _contextMenuQueue.DeactivateOverlay(menu, {}); }
    template <std::derived_from<UIContextMenuBase> T>
    void DeactivateContextMenu() {
        _contextMenuQueue.DeactivateOverlay(_contextMenuQueue.Cache.Find(NameOf<T>()), {});
    }
    /// Closes the popup. Without `saveInMemory`, the next request for it makes a new one.
    void DeactivatePopup(UIPopupBase* popup, bool saveInMemory = true);

    /// Closes the window on top, or the menu on top, unless it cannot be closed.
    void DeactivateTopWindow(Action onCloseCallback = {});
    void DeactivateTopContextmenu() { _contextMenuQueue.DeactivateTopOverlay({}); }
    /// These two leave the server's popups open: only the server's answer ends what waits behind those.
    void DeactivateTopPopup() { DeactivatePopup(TopPopupOfGame()); }
    void DeactivateTopPopups();
    /// Closes the top popup if it can be closed, else the menu or the window. With `forced`, it also closes what cannot
    /// be closed.
    void DeactivateTop(bool forced = false);
    /// Closes what is on top if a tap beside it would.
    void CloseAsByTapBeside();
    void DeactivateAllTop(bool clearQueue);
    void ClearWindowQueue();
    /// Two steps of the transitions: they forget the overlay on top, which is closing.
    void ClearTopWindow() { _windowsQueue.ClearTop(); }
    void ClearTopContextMenu() { _contextMenuQueue.ClearTop(); }
    /// Tells the hub when no overlay is left, and when none is left that blurs the farm. Called after an overlay is
    /// hidden.
    void AnnounceWhatIsFree() const;

    /// While true, a tap beside an overlay doesn't close it.
    bool GlobalIgnoreMissclicks = false;

    // What is on top. An overlay that is closing no longer is.

    UIPopupBase* TopPopup() const;
    UIContextMenuBase* TopContextMenu() const;
    UIWindowBase* TopWindow() const;
    int PopupCount() const;
    /// Whether the server holds the game up, with a popup of its own or with the hourglass.
    bool IsWaitingForServer() const;
    /// Whether a popup stands in for the window, which is out of sight meanwhile.
    bool HasStandIn(const UIWindowBase* window) const;
    /// How many windows wait for their turn.
    int QueueCount() const { return _windowsQueue.QueueCount(); }

    /// The overlay on top: the popup, else the menu, else the window. Null while the farm is free.
    UIOverlayBase* GetTop() const;
    /// The overlay on top among those that blur the farm behind them.
    UIOverlayBase* GetTopWithBlur() const;
    /// The overlay on top among those of a class, visible or not.
    template <class T>
    T* GetTop() const {
        for (UIOverlayBase* top : Tops()) {
            if (T* found = dynamic_cast<T*>(top))
                return found;
        }
        return nullptr;
    }

    /// The popup of a class that is open, on top or covered by another. Null if there is none.
    template <class T>
    T* GetOpenPopup() const {
        for (UIPopupBase* popup : _popups) {
            if (T* found = dynamic_cast<T*>(popup); IsShown(found))
                return found;
        }
        return nullptr;
    }

    template <class T = UIOverlayBase>
    bool IsTop() const {
        return IsTopWindow<T>() || IsTopPopup<T>() || IsTopContextMenu<T>();
    }
    template <class T = UIOverlayBase>
    bool IsTopWindow() const {
        return IsShown(dynamic_cast<T*>(TopWindow()));
    }
    template <class T = UIOverlayBase>
    bool IsTopPopup() const {
        return IsShown(dynamic_cast<T*>(TopPopup()));
    }
    template <class T = UIOverlayBase>
    bool IsTopContextMenu() const {
        return IsShown(dynamic_cast<T*>(TopContextMenu()));
    }
    bool IsTopWindow(const UIWindowBase* window) const { return window == TopWindow() && IsShown(window); }
    bool IsTopPopup(const UIPopupBase* popup) const { return popup == TopPopup() && IsShown(popup); }
    bool IsTopContextMenu(const UIContextMenuBase* menu) const { return menu == TopContextMenu() && IsShown(menu); }
    bool IsTopPopupWithBlur() const { return IsShownWithBlur(TopPopup()); }

    /// Whether an overlay is shown, or a window is about to be, as in a level-up.
    static bool NeedWaitForOverlay();

    // The element that is pressed

    void SetInput(UIBase* element);
    void ClearInput() { _selectedElement = nullptr; }
    void ClearInputOnUp();
    static bool IsMultitouch();

    // What a quick finger has not seen yet

    /// Something else has come to lie under the finger: a second tap at once isn't meant for it. Overlays and buttons
    /// that come up say so themselves.
    void ExpectNoSecondTap() { _secondTap.NoteChange(); }
    /// The same for what comes by itself, wherever the finger taps.
    void ExpectNoTap() { _secondTap.NoteSurprise(); }
    bool IsSecondTapFor(double change) const { return _secondTap.IsTooSoonFor(change); }

    // Views from templates (Views.h). A callback is given null if the view cannot be made.

    template <class T>
    static Ref<T> CreateView(std::string_view name, Node* parent) {
        return Views::Create<T>(name, parent);
    }
    template <class T>
    static void CreateViewAsync(const Object* owner, std::string_view name, Node* parent,
                                std::function<void(T*)> onCreate) {
        Views::CreateAsync<T>(owner, name, parent, std::move(onCreate));
    }
    /// Makes an orb, which follows its target on the farm.
    template <class T>
    Ref<T> CreateOrb(Node* target) {
        const Ref<T> orb = CreateView<T>(fmt::format("Orbs/{}", NameOf<T>()), OrbsRoot);
        Attaching<T>(target, {})(orb);
        return orb;
    }
    /// Makes an effect at the place where an element of the interface is now.
    template <class T>
    Ref<T> CreateEffect(const Node* target) {
        const Ref<T> effect = CreateView<T>(fmt::format("Effects/{}", NameOf<T>()), OverlayRoot);
        if (effect && target)
            effect->GetNode()->SetPosition(target->Position());
        return effect;
    }

    // Covers and helpers

    /// Covers the game: while it is on, nothing can be clicked, closed or scrolled.
    void SetConnectionBlocker(bool on);
    void SetAdHiderVisible(bool on);
    /// Shows the card that opens a chapter.
    void ShowCredits(std::string_view text, std::string_view title);
    void HideCredits();
    bool IsTopCredits() const;
    void ShowDevkeys();
    void HideDevkeys();
    bool IsDevkeysVisible() const { return _devkeys && _devkeys->IsVisible(); }

    // A graphic may be null: that does nothing.

    static void SetGrayscale(Graphic* graphic, bool on = true);
    static void SetFullColor(Graphic* graphic) { SetGrayscale(graphic, false); }

    // Only tests call these at present.

    bool IsWindowsLoaded() const { return _initialized && _windowsToLoad < 1; }
    void WarmUpPopups() { _activatedPopups.WarmUp(this); }
    template <class T>
    void CreateOrbAsync(const Object* owner, Node* target, std::function<void(T*)> onCreate) {
        CreateViewAsync<T>(owner, fmt::format("Orbs/{}", NameOf<T>()), OrbsRoot, Attaching(target, onCreate));
    }
    template <class T>
    void CreateAttachableEffect(const Object* owner, Node* target, std::string_view name,
                                std::function<void(T*)> onCreate) {
        CreateViewAsync<T>(owner, fmt::format("Effects/{}", name), OverlayRoot, Attaching(target, onCreate));
    }
    /// Explains an element of the interface by two terms beside it, until the finger is lifted.
    void ShowClickPopup(const Node* target, std::string_view caption, std::string_view message);

    // Nothing calls these at present.

    bool HasInputOnUGUIBase() const { return _selectedElement; }
    bool HasInputOnUGUIBase(const UIBase* element) const { return element && element == _selectedElement; }
    /// Draws a white line around what the picture shows, which then has its full colours.
    static void SetOutline(Image* image, bool on = true);
    bool IsTopWindowWithBlur() const { return IsShownWithBlur(TopWindow()); }
    bool IsTopContextMenuWithBlur() const { return IsShownWithBlur(TopContextMenu()); }
    void WarmUpContextMenus() { _contextMenuQueue.Cache.WarmUp(this); }

private:
    template <class T>
    static std::string_view NameOf() {
        return Views::ClassName(typeid(T));
    }
    template <class T>
    static std::function<void(T*)> Attaching(Node* target, std::function<void(T*)> then) {
        return [target = Ref(target), then](T* view) {
            if (view)
                view->SetTargetTransform(target);
            if (then)
                then(view);
        };
    }
    static bool IsShown(const UIOverlayBase* overlay) { return overlay && overlay->IsShowing(); }
    static bool IsShownWithBlur(const UIOverlayBase* overlay) {
        return IsShown(overlay) && !overlay->IsIgnoreDefaultBackground;
    }
    /// From front to back; each may be none.
    std::array<UIOverlayBase*, 3> Tops() const { return {TopPopup(), TopContextMenu(), TopWindow()}; }

    UIOverlayBase* EnqueueWindow(const std::type_info& type, PrevWindow source);
    UIPopupBase* ActivatePopup(const std::type_info& type, std::string_view name, UIWindowBase* parentWindow);
    void RemoveFromStack(const UIPopupBase* popup);
    UIPopupBase* TopPopupOfGame() const;

    void FindComponents();
    void FindRoots();
    void ShowComponents();
    Routine WarmUpWhenQuiet();

    void HandleFrameTick(float deltaTime);
    bool ClosesAtTapBeside(const UIOverlayBase* top) const;
    void UpdateMissclicksForOverlays();
    void UpdateOverlayQueues();
    void FollowStandIns(float deltaTime);

    UIManagerOverlayQueue _windowsQueue;
    UIManagerOverlayQueue _contextMenuQueue;
    OverlayCache _activatedPopups{"Popups"};
    std::vector<Ref<UIPopupBase>> _popups;  // the last is on top

    SecondTap _secondTap;
    Ref<UIBase> _selectedElement;
    Ref<UIBase> _devkeys;
    Ref<UIClickPopup> _clickPopup;
    Ref<ConnectionBlocker> _connectionBlocker;
    int _windowsToLoad = 0;
    bool _initialized = false;
    bool _haveComponentsFound = false;
    bool _hasPlayerControl = false;
};

}  // namespace game
