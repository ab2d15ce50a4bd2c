#pragma once

#include <functional>
#include <optional>
#include <vector>

#include "game/interface/overlays/PrevWindow.h"
#include "game/interface/overlays/queue/OverlayCache.h"

namespace game {

/// Shows the windows, or the context menus, one at a time: by priority, then in the order of the requests.
class UIManagerOverlayQueue {
public:
    using Action = std::function<void()>;
    /// The transitions. That for hiding runs the callback, and ends with `ClearTop`.
    using ShowAction = std::function<void(UIOverlayBase& overlay, PrevWindow source)>;
    using HideAction = std::function<void(UIOverlayBase& overlay, const Action& callback)>;

    UIManagerOverlayQueue(std::string_view pathPrefix, ShowAction showAction, HideAction hideAction)
        : Cache(pathPrefix), _showAction(std::move(showAction)), _hideAction(std::move(hideAction)) {}

    OverlayCache Cache;

    /// The one that was shown last, until it closes.
    UIOverlayBase* TopOverlayObject() const { return _top; }
    int QueueCount() const { return static_cast<int>(_overlayQueue.size()); }

    /// Queues the overlay of that class, unless it is shown or waits already. None if it cannot be made.
    UIOverlayBase* ActivateOverlay(std::string_view className, PrevWindow source);
    /// Shows the next one; false if none waits.
    bool UpdateQueue();
    /// Closes it if it is shown, and withdraws it if it waits. The callback comes in any case, unless it is none.
    void DeactivateOverlay(UIOverlayBase* overlay, Action callback);
    /// Unless the top one cannot be closed.
    void DeactivateTopOverlay(Action callback);
    void ClearTop();
    void ClearQueue();

private:
    struct OverlayQueueElement {
        Ref<UIOverlayBase> Overlay;
        PrevWindow Source;
    };
    enum class Transition { None, Show, Hide };

    bool IsWaiting(const UIOverlayBase* overlay) const;
    void Withdraw(const std::function<bool(const OverlayQueueElement&)>& isMeant);

    ShowAction _showAction;
    HideAction _hideAction;
    std::vector<OverlayQueueElement> _overlayQueue;
    Ref<UIOverlayBase> _top;
    // Listeners of a transition may ask for anything, also to close or to open the very overlay.
    Transition _transition = Transition::None;
    std::vector<Action> _closeRequests;
};

}  // namespace game
