#pragma once

#include "game/interface/UIBase.h"

namespace engine {
class Animator;
class Text;
}  // namespace engine

namespace game {

class UIProgressBar;
struct InventoryItemsEvent;

/// Shows how full the storage is. It comes and goes with the rest of the display, but also comes by itself, over any
/// window, while goods fly to it; then it counts them only as they land.
class UIInventoryBar : public UIBase {
public:
    Node* Icon() const { return _icon; }
    /// Called by the display as it comes and goes.
    void SetShownWithHud(bool isShown);

    /// Comes into sight for goods that are flying to it.
    void ReadyForResource();
    /// Counts up, and leaves two seconds after the last arrival.
    void HandleResourceArrived();
    /// Leaves. The bar follows the inventory again after `delay`, when it is out of sight.
    void HideBar(float delay = 0.5f);
    void UpdateView(bool isInstant);
    void BumpIcon();

private:
    void Initialize() override;
    void HandleItemsChanged(const InventoryItemsEvent& change);
    void ToggleVisibility(bool isCalled);

    Ref<UIProgressBar> _bar;
    Ref<Text> _count;
    Ref<Node> _icon, _full, _progressFill;
    Ref<Animator> _showAnimation;
    Color _fullColor;

    PendingCall _closeDelay, _hideTimer, _catchingUp;
    int _cachedUsedSpace = 0;
    bool _opened = false;
    bool _isCalled = false;
    bool _isShownWithHud = false;

    BOOST_DESCRIBE_CLASS(UIInventoryBar, (UIBase), (), (),
                         (_bar, _count, _icon, _full, _progressFill, _showAnimation, _fullColor))
};

}  // namespace game
