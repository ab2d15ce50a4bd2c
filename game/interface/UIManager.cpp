#include "game/interface/UIManager.h"

#include <algorithm>
#include <ranges>

#include "engine/input/Input.h"
#include "engine/input/Pick.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/paint/Image.h"
#include "game/camera/FarmCamera.h"
#include "game/core/EventAggregator.h"
#include "game/interface/overlays/ConnectionBlocker.h"
#include "game/interface/overlays/CreditsPanel.h"
#include "game/interface/overlays/WindowsRootController.h"
#include "game/interface/popups/UIServerPopupBase.h"
#include "game/interface/tooltips/TextTooltips.h"

namespace game {
namespace {

/// The shade behind the top popup has the order 0.
constexpr int TopPopupOrder = 1;
constexpr int CoveredPopupOrder = -1;

constexpr float OutlineWidth = 4;

bool IsOfServer(const UIPopupBase* popup) {
    return dynamic_cast<const UIServerPopupBase*>(popup) != nullptr;
}

}  // namespace

UIManager::UIManager()
    : _windowsQueue(
          "Windows",
          [this](UIOverlayBase& window, PrevWindow source) {
              WindowsRoot->AnimateWindowShow(dynamic_cast<UIWindowBase&>(window), source);
          },
          [this](UIOverlayBase& window, const Action& callback) {
              WindowsRoot->AnimateWindowHide(dynamic_cast<UIWindowBase&>(window), callback);
          }),
      _contextMenuQueue(
          "ContextMenus",
          [this](UIOverlayBase& menu, PrevWindow source) { WindowsRoot->AnimateContextMenuShow(menu, source); },
          [this](UIOverlayBase& menu, const Action&) { WindowsRoot->AnimateContextMenuHide(menu); }) {}

void UIManager::Initialize(PlayerState& /*state*/) {
    EventAggregator& hub = *EventAggregator::instance;
    hub.OnSceneLoaded.Add(this, &UIManager::FindComponents);
    hub.OnFrameTick.Add(this, &UIManager::HandleFrameTick);
    hub.OnPlayerControlReceived.Add(this, &UIManager::ShowComponents);
    // What has been waiting for a free screen doesn't cover the building in the player's hand.
    hub.OnExitGameMode.Add(this, [this] { _windowsQueue.HoldBack(true); });
    hub.OnEnterGameMode.Add(this, [this] { _windowsQueue.HoldBack(false); });
    // The farm then lies where a button was.
    hub.OnEnterGameMode.Add(this, &UIManager::ExpectNoSecondTap);
    hub.OnConversationEnd.Add(this, &UIManager::ExpectNoSecondTap);
    hub.OnOrbTargetPositionChange.Add(this, [this] { SortOrbs(); });
    Clock::OnLateTick().Add(this, [this](float deltaTime) { PlaceOrbs(deltaTime); });
    SetClickFilter(this, [this](const Node& node) { return !IsClickDisabled(&node) && !_secondTap.IsUnderWay(); });
}

void UIManager::PostInitialize() {
    AnnounceActivities(this);
}

float UIManager::GetScreenDivider() const {
    return BaseCanvas ? BaseCanvas->PixelsPerUnit() : 1;
}

// Each frame

void UIManager::HandleFrameTick(float deltaTime) {
    if (!_hasPlayerControl || !WindowsRoot)
        return;
    UpdateMissclicksForOverlays();
    UpdateOverlayQueues();
    _secondTap.Follow(GetTop());
    FollowStandIns(deltaTime);
    ClearInputOnUp();
}

bool UIManager::ClosesAtTapBeside(const UIOverlayBase* top) const {
    return top && !GlobalIgnoreMissclicks && !IsDevkeysVisible() && !WindowsRootController::IsAdHiderVisible() &&
           !top->IsIgnoreMissClick && top->CanBeClosed &&
           // The second tap of a double tap would close what the first has opened, before the player has seen it.
           !_secondTap.IsUnderWay() && (top->State() == OverlayState::Shown || top->IsIgnoreWaitForOpen);
}

void UIManager::UpdateMissclicksForOverlays() {
    const UIOverlayBase* top = GetTop();
    if (ClosesAtTapBeside(top) && top->IsMisscliked())
        DeactivateTop();
}

void UIManager::CloseAsByTapBeside() {
    if (ClosesAtTapBeside(GetTop()))
        DeactivateTop();
}

void UIManager::UpdateOverlayQueues() {
    if (!IsTop() && !WindowsRootController::IsAdHiderVisible() && !_contextMenuQueue.UpdateQueue())
        _windowsQueue.UpdateQueue();
}

void UIManager::FollowStandIns(float deltaTime) {
    const auto follow = [&](UIWindowBase* window) {
        if (window)
            window->FollowStandIn(HasStandIn(window), deltaTime);
    };
    follow(TopWindow());
    std::ranges::for_each(_popups, follow);
}

// Opening

UIOverlayBase* UIManager::EnqueueWindow(const std::type_info& type, PrevWindow source) {
    EventAggregator::instance->HandleWindowTriedToActivate(type);
    return _windowsQueue.ActivateOverlay(Views::ClassName(type), source);
}

UIPopupBase* UIManager::ActivatePopup(const std::type_info& type, std::string_view name, UIWindowBase* parentWindow) {
    EventAggregator::instance->HandleWindowTriedToActivate(type);
    const Ref popup = dynamic_cast<UIPopupBase*>(_activatedPopups.TakeForOpening(name));
    if (!popup)
        return nullptr;

    RemoveFromStack(popup);
    for (UIPopupBase* covered : _popups)
        covered->SetSortingOrder(CoveredPopupOrder);
    // It opens below the server's, which lie over everything: a tap on those would count as one beside it.
    _popups.insert(IsOfServer(popup) ? _popups.end() : std::ranges::find_if(_popups, IsOfServer), popup);
    popup->SetSortingOrder(TopPopupOrder);
    popup->GetNode()->SetAsLastSibling();
    popup->ParentOverlay = parentWindow || popup->HideBackWithoutParent ? parentWindow : TopWindow();
    popup->SetParentWindow(parentWindow);
    WindowsRoot->AnimatePopupShow(*popup, parentWindow ? parentWindow->AsSource() : PrevWindow::MainScreen);
    return popup;
}

void UIManager::RemoveFromStack(const UIPopupBase* popup) {
    std::erase_if(_popups, [&](const UIPopupBase* each) { return each == popup || !each; });
}

// Closing

void UIManager::DeEnqueueWindow(UIWindowBase* window, Action onDeactivateCallback) {
    _windowsQueue.DeactivateOverlay(window, std::move(onDeactivateCallback));
}

void UIManager::DeactivatePopup(UIPopupBase* popup, bool saveInMemory) {
    if (popup && !saveInMemory)
        _activatedPopups.Discard(*popup);
    if (!IsShown(popup))
        return;
    RemoveFromStack(popup);
    if (UIPopupBase* uncovered = TopPopup())
        uncovered->SetSortingOrder(TopPopupOrder);
    WindowsRoot->AnimatePopupHide(*popup);
}

void UIManager::DeactivateTopWindow(Action onCloseCallback) {
    _windowsQueue.DeactivateTopOverlay(std::move(onCloseCallback));
}

void UIManager::DeactivateTopPopups() {
    while (TopPopupOfGame())
        DeactivateTopPopup();
}

void UIManager::DeactivateTop(bool forced) {
    if (IsTopPopup() && TopPopup()->CanBeClosed)
        return TopPopup()->Close();
    UIOverlayBase* top = IsTopContextMenu() ? static_cast<UIOverlayBase*>(TopContextMenu()) : TopWindow();
    if (IsShown(top) && (top->CanBeClosed || forced) && !WindowsRoot->IsCloseTransition())
        top->Close();
}

void UIManager::DeactivateAllTop(bool clearQueue) {
    DeactivateTopPopups();
    DeactivateTopContextmenu();
    DeactivateTopWindow();
    if (clearQueue)
        ClearWindowQueue();
}

void UIManager::ClearWindowQueue() {
    _windowsQueue.ClearQueue();
    EventAggregator::instance->HandleWindowQueueCleared();
}

// What is on top

UIPopupBase* UIManager::TopPopup() const {
    const auto top = std::ranges::find_if(std::views::reverse(_popups), IsShown);
    return top == _popups.rend() ? nullptr : top->Get();
}

UIPopupBase* UIManager::TopPopupOfGame() const {
    const auto top = std::ranges::find_if(
        std::views::reverse(_popups), [](const UIPopupBase* popup) { return IsShown(popup) && !IsOfServer(popup); });
    return top == _popups.rend() ? nullptr : top->Get();
}

UIContextMenuBase* UIManager::TopContextMenu() const {
    return dynamic_cast<UIContextMenuBase*>(_contextMenuQueue.TopOverlayObject());
}

UIWindowBase* UIManager::TopWindow() const {
    return dynamic_cast<UIWindowBase*>(_windowsQueue.TopOverlayObject());
}

int UIManager::PopupCount() const {
    return static_cast<int>(std::ranges::count_if(_popups, IsShown));
}

bool UIManager::IsWaitingForServer() const {
    return (_connectionBlocker && _connectionBlocker->IsUp()) ||
           std::ranges::any_of(_popups, [](const UIPopupBase* popup) { return IsShown(popup) && IsOfServer(popup); });
}

bool UIManager::HasStandIn(const UIWindowBase* window) const {
    // The popups that lie before a popup opened after it. Before a window lie all.
    const auto own = std::ranges::find(_popups, window, &Ref<UIPopupBase>::Get);
    const bool isPopup = own != _popups.end();
    const auto first = isPopup ? std::next(own) : _popups.begin();
    return window && std::any_of(first, _popups.end(), [&](const UIPopupBase* popup) {
               if (!IsShown(popup))
                   return false;
               const UIWindowBase* parent = popup->ParentWindow();
               if (parent)
                   return popup->HideParentWindow && parent == window;
               return isPopup ? popup->HideParentWindow : popup->HideBackWithoutParent;
           });
}

UIOverlayBase* UIManager::GetTop() const {
    const auto tops = Tops();
    const auto top = std::ranges::find_if(tops, IsShown);
    return top == tops.end() ? nullptr : *top;
}

UIOverlayBase* UIManager::GetTopWithBlur() const {
    const auto tops = Tops();
    const auto top = std::ranges::find_if(tops, IsShownWithBlur);
    return top == tops.end() ? nullptr : *top;
}

bool UIManager::NeedWaitForOverlay() {
    return instance->IsBusyWith(Activity::LevelUp) || instance->QueueCount() > 0 || instance->GetTop() ||
           WindowsRootController::IsAdHiderVisible();
}

void UIManager::AnnounceWhatIsFree() const {
    if (!GetTop())
        EventAggregator::instance->OnAllOverlaysDeactivated.Raise();
    if (!GetTopWithBlur())
        EventAggregator::instance->OnAllOverlaysWithBlurDeactivated.Raise();
}

// The element that is pressed

void UIManager::SetInput(UIBase* element) {
    _selectedElement = element;
    EventAggregator::instance->HandleUGUIInput(element);
}

void UIManager::ClearInputOnUp() {
    if (Input::WentUp())
        ClearInput();
}

bool UIManager::IsMultitouch() {
    return Input::Touches().size() > 1;
}

// Covers and helpers

void UIManager::SetConnectionBlocker(bool on) {
    if (!_connectionBlocker || _connectionBlocker->IsUp() == on)
        return;
    _connectionBlocker->SetUp(on);
    GlobalIgnoreMissclicks = on;
    if (FarmCamera::Instance)
        FarmCamera::Instance->SetOverridingLock(on);
}

void UIManager::SetAdHiderVisible(bool on) {
    WindowsRoot->SetAdHiderVisible(on);
}

void UIManager::ShowCredits(std::string_view text, std::string_view title) {
    WindowsRoot->Credits().Show(text, title);
}

void UIManager::HideCredits() {
    WindowsRoot->Credits().Hide();
}

bool UIManager::IsTopCredits() const {
    return WindowsRoot && WindowsRoot->Credits().IsActive();
}

void UIManager::ShowClickPopup(const Node* target, std::string_view caption, std::string_view message) {
    if (!_clickPopup)
        _clickPopup = CreateView<UIClickPopup>("Elements/UIClickPopup", OverlayRoot);
    if (!_clickPopup || !target)
        return;
    _clickPopup->SetContent(caption, message);
    _clickPopup->ShowAt(*target);
}

void UIManager::ShowDevkeys() {
    if (!_devkeys)
        _devkeys = CreateView<UIBase>("Devkeys/DevkeysWindow", BaseCanvas->GetNode());
    if (_devkeys)
        _devkeys->SetVisibility(true);
}

void UIManager::HideDevkeys() {
    if (_devkeys)
        _devkeys->SetVisibility(false);
}

void UIManager::SetGrayscale(Graphic* graphic, bool on) {
    if (graphic)
        graphic->Greyscale = on ? 1 : 0;
}

void UIManager::SetOutline(Image* image, bool on) {
    SetFullColor(image);
    if (image)
        image->Outline = on ? OutlineWidth : 0;
}

}  // namespace game
