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
    /// How an overlay is shown and hidden. The function for hiding runs the callback, and ends with `ClearTop`.
    using ShowAction = std::function<void(UIOverlayBase& overlay, PrevWindow source)>;
    using HideAction = std::function<void(UIOverlayBase& overlay, const Action& callback)>;

    UIManagerOverlayQueue(std::string_view pathPrefix, ShowAction showAction, HideAction hideAction)
        : Cache(pathPrefix), _showAction(std::move(showAction)), _hideAction(std::move(hideAction)) {}

    OverlayCache Cache;

    /// The overlay that was shown last. Null once it closes.
    UIOverlayBase* TopOverlayObject() const { return _top; }
    int QueueCount() const { return static_cast<int>(_overlayQueue.size()); }

    /// Queues the overlay of that class, unless it is shown or waits already. Null if it cannot be made.
    UIOverlayBase* ActivateOverlay(std::string_view className, PrevWindow source);
    /// Shows the next overlay. Returns false if none waits.
    bool UpdateQueue();
    /// Closes the overlay if it is shown, and withdraws it if it waits. The callback is called in any case, unless the
    /// overlay is null.
    void DeactivateOverlay(UIOverlayBase* overlay, Action callback);
    /// Closes the overlay on top, unless it cannot be closed.
    void DeactivateTopOverlay(Action callback);
    void ClearTop();
    void ClearQueue();
    /// Keeps back those that wait now, or lets them come. One that is asked for again comes at once.
    void HoldBack(bool on);

private:
    struct OverlayQueueElement {
        Ref<UIOverlayBase> Overlay;
        PrevWindow Source;
        bool IsHeldBack = false;
    };
    enum class Transition { None, Show, Hide };

    bool IsWaiting(const UIOverlayBase* overlay) const;
    void Withdraw(const std::function<bool(const OverlayQueueElement&)>& isMeant);

    ShowAction _showAction;
    HideAction _hideAction;
    std::vector<OverlayQueueElement> _overlayQueue;
    Ref<UIOverlayBase> _top;
    // The transition that runs. Its listeners may ask for anything, also to close or to open the very overlay, so
    // requests wait for its end.
    Transition _transition = Transition::None;
    std::vector<Action> _closeRequests;
};

}  // namespace game
