#include "game/interface/overlays/queue/UIManagerOverlayQueue.h"

#include <algorithm>

#include "engine/core/Errors.h"
#include "game/core/EventAggregator.h"

namespace game {

UIOverlayBase* UIManagerOverlayQueue::ActivateOverlay(std::string_view className, PrevWindow source) {
    UIOverlayBase* overlay = Cache.Find(className);
    if (!overlay || !IsWaiting(overlay))
        overlay = Cache.TakeForOpening(className);
    const bool isShown = overlay && overlay == _top && overlay->IsShowing() && _transition != Transition::Hide;
    if (overlay && !isShown && !IsWaiting(overlay))
        _overlayQueue.push_back({overlay, source});
    for (OverlayQueueElement& each : _overlayQueue)
        each.IsHeldBack &= each.Overlay != overlay;
    return overlay;
}

bool UIManagerOverlayQueue::UpdateQueue() {
    Withdraw([](const OverlayQueueElement& element) { return !element.Overlay; });
    const auto first = std::ranges::max_element(_overlayQueue, {}, [](const auto& each) {
        return std::pair(!each.IsHeldBack, each.Overlay->Priority());
    });
    if (first == _overlayQueue.end() || first->IsHeldBack)
        return false;
    const OverlayQueueElement next = *first;
    _overlayQueue.erase(first);

    _top = next.Overlay;
    _transition = Transition::Show;
    Guarded("Opening an overlay", [&] {
        next.Overlay->GetNode()->SetAsLastSibling();
        next.Overlay->SetVisibility(true);
        if (next.Overlay)
            _showAction(*next.Overlay, next.Source);
    });
    _transition = Transition::None;
    for (Action& callback : std::exchange(_closeRequests, {}))
        DeactivateOverlay(next.Overlay, std::move(callback));
    return true;
}

void UIManagerOverlayQueue::DeactivateOverlay(UIOverlayBase* overlay, Action callback) {
    if (!overlay)
        return;
    if (overlay == _top && _transition == Transition::Show)
        return _closeRequests.push_back(std::move(callback));

    const Action guardedCallback = [&] {
        if (callback)
            Guarded("The callback of a closing overlay", callback);
    };
    Withdraw([&](const OverlayQueueElement& element) { return element.Overlay == overlay; });
    if (overlay != _top || _transition == Transition::Hide)
        return guardedCallback();

    _transition = Transition::Hide;
    Guarded("Closing an overlay", [&] { _hideAction(*overlay, guardedCallback); });
    _transition = Transition::None;
}

void UIManagerOverlayQueue::DeactivateTopOverlay(Action callback) {
    if (_top && _top->CanBeClosed && _transition != Transition::Hide)
        DeactivateOverlay(_top, std::move(callback));
}

void UIManagerOverlayQueue::ClearTop() {
    const Ref<UIOverlayBase> overlay = std::exchange(_top, nullptr);
    if (!overlay)
        return;
    overlay->SetVisibility(false);
    if (overlay && overlay->IsDestroyOnClose && !IsWaiting(overlay))
        Cache.Discard(*overlay);
}

void UIManagerOverlayQueue::ClearQueue() {
    Withdraw([](const OverlayQueueElement&) { return true; });
}

void UIManagerOverlayQueue::HoldBack(bool on) {
    for (OverlayQueueElement& each : _overlayQueue)
        each.IsHeldBack = on;
}

bool UIManagerOverlayQueue::IsWaiting(const UIOverlayBase* overlay) const {
    return std::ranges::any_of(_overlayQueue, [&](const auto& element) { return element.Overlay == overlay; });
}

void UIManagerOverlayQueue::Withdraw(const std::function<bool(const OverlayQueueElement&)>& isMeant) {
    // Whoever waits for the screen to be free has been waiting for these too, and would never hear of them.
    if (std::erase_if(_overlayQueue, isMeant) > 0)
        EventAggregator::instance->HandleActivityEnd();
}

}  // namespace game
