#pragma once

#include <vector>

#include "engine/motion/Tween.h"
#include "game/core/EventPayloads.h"
#include "game/interface/UIBase.h"

namespace game {

class UIContextMenuWorkersListItem;
class UIInviteWorker;
class UIScrollRect;
class UIWorkerListProduction;
class UIWorkerPanelElement;

/// The row of all workers that slides up in a production window: the best choice first, and those who cannot come
/// locked, with the reason. The chosen one's portrait flies to the workplace, and the panel closes by itself.
class UIWorkerPanel : public UIBase, public ClickHandler {
public:
    using Card = UIContextMenuWorkersListItem;

    static constexpr float SlideSeconds = 0.3f;

    /// Nobody asks before a worker leaves a job for the academy.
    bool RemoveWarningDisabled = false;
    /// After a worker was put to work, or taken off.
    Event<> OnPanelClosedInner;

    /// Before each opening.
    void SetContext(BuildingObjectBase& device, int slotId, UIWorkerListProduction& window);
    /// Unless `force`, it does nothing while a worker is moving in.
    void TogglePanel(bool doShow, bool animate, bool force);
    bool IsOpened() const { return _isOpened; }
    bool CanToggle() const { return !_switchSequence.IsRunning(); }
    void UpdateWorkerList();

    /// With `focus` as by a tap: it sounds, and comes into view.
    void SelectItem(UIWorkerPanelElement& item, bool focus);
    /// Selects it too.
    Card* GetFirstWorker();
    Card* GetFreeWorkerSlot() const;
    /// None while the invitation is selected.
    Card* SelectedWorkerCard() const;
    Node* HitArea() const { return _hitArea; }
    void SetScrollEnabled(bool isEnabled);

private:
    void Initialize() override;
    void OnPointerClick(const PointerEvent& /*event*/) override {}

    void ShowPanel(bool animated);
    void HidePanel(bool animated);
    void CloseByItself();
    void UpdateScrolling();
    void UpdateWorkers();
    void SetWorkerItems();
    void UpdateLock(Card& card, bool freeOnesFirst) const;
    Card* CardOf(const FarmWorker* worker) const;
    void Deselect();
    void WorkerAssignClicked(Card* card);
    void HandleWorkerAssign(Card& card);
    void ShowSwitchAnim(Ref<Card> previous, Ref<Card> card);
    void WorkerRemoveClicked();

    Ref<Node> _contentTransform, _animationTarget, _hitArea;
    Ref<UIScrollRect> _scrollRect;
    Ref<UIInviteWorker> _inviteCard;

    std::vector<Ref<Card>> _items;  // as they are shown
    Ref<BuildingObjectBase> _contextDevice;
    Ref<UIWorkerListProduction> _parentWindow;
    Ref<UIWorkerPanelElement> _lastSelected;
    int _slotId = 0;
    RunningTween _slide, _switchSequence;
    bool _isOpened = false;
    bool _scrollEnabledExternal = true;

    BOOST_DESCRIBE_CLASS(UIWorkerPanel, (UIBase), (), (),
                         (_contentTransform, _animationTarget, _hitArea, _scrollRect, _inviteCard))
};

}  // namespace game
