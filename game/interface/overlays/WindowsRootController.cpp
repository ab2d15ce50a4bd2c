#include "game/interface/overlays/WindowsRootController.h"

#include <algorithm>

#include "engine/draw/Screen.h"
#include "engine/draw/visuals/Veils.h"
#include "engine/scene/ComponentClass.h"
#include "engine/ui/CanvasGroup.h"
#include "game/camera/FarmCamera.h"
#include "game/core/EventAggregator.h"
#include "game/core/SoundEngine.h"
#include "game/interface/UIManager.h"
#include "game/interface/overlays/CreditsPanel.h"

namespace game {
namespace {

constexpr float DimmingSeconds = 0.25f;
constexpr std::string_view OpenSound = "window_open";
constexpr std::string_view CloseSound = "window_close";

float Faded(float share, bool in, float step) {
    return std::clamp(share + (in ? step : -step), 0.0f, 1.0f);
}

}  // namespace

COMPONENT(WindowsRootController)

void WindowsRootController::Initialize() {
    UIBase::Initialize();
    EventAggregator& hub = *EventAggregator::instance;
    hub.OnAllOverlaysWithBlurDeactivated.Add(this, [this] { SetBlurActive(false); });
    hub.OnActivateOverlay.Add(this, [this](UIOverlayBase* overlay) {
        const auto* window = dynamic_cast<UIWindowBase*>(overlay);
        if (window && window->IsOpen && !window->IsIgnoreDefaultBackground)
            SetBlurActive(true);
    });
}

bool WindowsRootController::IsAdHiderVisible() {
    const WindowsRootController* root = UIManager::instance->WindowsRoot;
    return root && root->_adHider->IsActive();
}

void WindowsRootController::AnimateWindowShow(UIWindowBase& window, PrevWindow source) {
    SoundEngine::PlaySound(OpenSound);
    RunOpenTransition(window);
    window.IsOpen = !window.IsIgnoreDefaultBackground;
    EventAggregator::instance->HandleEnqueueWindow(&window);
    EventAggregator::instance->HandleActivateOverlay(&window, source);
}

void WindowsRootController::AnimateWindowHide(UIWindowBase& window, const std::function<void()>& onDeactivateCallback) {
    SoundEngine::PlaySound(CloseSound);
    RunCloseTransition(window, [&] {
        EventAggregator::instance->HandleDeEnqueueWindow(&window);
        onDeactivateCallback();
    });
    window.IsOpen = false;
    UIManager::instance->ClearTopWindow();
    ClearBlurEarly(window);
}

void WindowsRootController::AnimateContextMenuShow(UIOverlayBase& menu, PrevWindow source) {
    RunOpenTransition(menu);
    EventAggregator::instance->HandleActivateOverlay(&menu, source);
}

void WindowsRootController::AnimateContextMenuHide(UIOverlayBase& menu) {
    RunCloseTransition(menu, [] {});
    UIManager::instance->ClearTopContextMenu();
}

void WindowsRootController::AnimatePopupShow(UIPopupBase& popup, PrevWindow source) {
    SoundEngine::PlaySound(OpenSound);
    popup.SetCameraLock(true);
    popup.SetVisibility(true);
    // A popup may close itself as it opens.
    if (popup.IsShowing())
        EventAggregator::instance->HandleActivateOverlay(&popup, source);
}

void WindowsRootController::AnimatePopupHide(UIPopupBase& popup) {
    SoundEngine::PlaySound(CloseSound);
    popup.SetVisibility(false);
    popup.HandleDeactivationStarted();
    ClearBlurEarly(popup);
}

void WindowsRootController::RunOpenTransition(UIOverlayBase& overlay) {
    _isOpenTransition = true;
    EventAggregator::instance->HandleOpenTransitionStarted();
    overlay.SetCameraLock(!overlay.IsCameraFree && overlay.IsShowing());
    _isOpenTransition = false;
    EventAggregator::instance->HandleOpenTransitionCompleted();
    UIManager::instance->ClearInput();
}

void WindowsRootController::RunCloseTransition(UIOverlayBase& overlay, const std::function<void()>& announce) {
    _isCloseTransition = true;
    EventAggregator::instance->HandleCloseTransitionStarted();
    overlay.SetCameraLock(false);
    announce();
    Guarded("The start of an overlay's closing", [&] { overlay.HandleDeactivationStarted(); });
    _isCloseTransition = false;
    EventAggregator::instance->HandleCloseTransitionCompleted();
    UIManager::instance->ClearInput();
}

/// The farm clears while the last overlay fades, unless another window is about to blur it again.
void WindowsRootController::ClearBlurEarly(const UIOverlayBase& closed) {
    const UIManager& manager = *UIManager::instance;
    if (!closed.IsIgnoreDefaultBackground && !manager.GetTopWithBlur() && manager.QueueCount() == 0)
        SetBlurActive(false);
}

void WindowsRootController::LateUpdate(float deltaTime) {
    if (!UIManager::instance)
        return;
    FollowBlur(deltaTime / DimmingSeconds);
    FollowPopups(deltaTime / DimmingSeconds);
    FollowTouchBlocker();
}

void WindowsRootController::FollowBlur(float step) {
    // The frame that builds a window is long enough without blurring the farm.
    if (std::exchange(_blurWasActive, _blurIsActive) == _blurIsActive)
        _backdrop->Mix = Faded(_backdrop->Mix, _blurIsActive, step);
    _overTheFarm->Opacity = 1 - _backdrop->Mix;
    if (_backdrop->Mix <= 0)
        return _backdrop->Thaw();
    const Camera* camera = FarmCamera::Instance ? FarmCamera::Instance->EngineCamera() : nullptr;
    const View view{Screen::Size(), camera ? camera->GetNode()->Position() : Vec3(0)};
    if (std::exchange(_frozenView, view) != view || !_backdrop->IsFrozen())
        _backdrop->Freeze();
}

/// The shade lies right behind the top popup. It always catches the pointer, but the farm alone is dimmed already.
void WindowsRootController::FollowPopups(float step) {
    const UIManager& manager = *UIManager::instance;
    const bool isModal = manager.IsTopPopupWithBlur();
    const bool seesWindow = manager.IsTopWindow() && !manager.HasStandIn(manager.TopWindow());
    const bool coversOverlay = seesWindow || manager.IsTopContextMenu() || manager.PopupCount() > 1;
    _popupShade->BlocksPointer = isModal;
    _popupShade->Opacity = Faded(_popupShade->Opacity, isModal && coversOverlay, step);
}

void WindowsRootController::FollowTouchBlocker() {
    const UIManager& manager = *UIManager::instance;
    _touchBlocker->SetActive(_backdrop->Mix > 0 ||
                             (manager.IsTopContextMenu() && manager.TopContextMenu()->BlocksClicks));
}

int WindowsRootController::CountOpen(const Node& root) {
    return static_cast<int>(std::ranges::count(root.GetAllBelow<UIWindowBase>(), true, &UIWindowBase::IsOpen));
}

}  // namespace game
