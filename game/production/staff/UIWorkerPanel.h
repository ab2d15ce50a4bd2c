#pragma once

#include <vector>

#include "engine/motion/Tween.h"
#include "game/core/EventPayloads.h"
#include "game/interface/UIBase.h"

namespace game {

class UIButton;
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

    /// True: nobody is asked before a worker leaves a job for the academy.
    bool RemoveWarningDisabled = false;
    /// Raised when the panel closes by itself, after a worker was put to work or taken off.
    Event<> OnPanelClosedInner;

    /// Sets the building and the place in it that the player fills. To be called before each opening.
    void SetContext(BuildingObjectBase& device, int slotId, UIWorkerListProduction& window);
    /// Opens or closes the panel. Unless `force`, nothing happens while a worker is moving in.
    void TogglePanel(bool doShow, bool animate, bool force);
    bool IsOpened() const { return _isOpened; }
    /// False while a worker is moving in.
    bool CanToggle() const { return !_switchSequence.IsRunning(); }
    void UpdateWorkerList();

    /// Selects a card. With `focus` it is as by a tap: the card sounds, and comes into view.
    void SelectItem(UIWorkerPanelElement& item, bool focus);
    /// The first card, which is selected too. Null without workers.
    Card* GetFirstWorker();
    /// The first card of a worker who has no job. Null for none.
    Card* GetFreeWorkerSlot() const;
    /// The selected worker's card. Null while the invitation to hire is selected.
    Card* SelectedWorkerCard() const;
    /// The button of the selected card, which may be the invitation to hire. Null without a selection.
    UIButton* SuggestedButton() const;
    Node* HitArea() const { return _hitArea; }
    void SetScrollEnabled(bool isEnabled);

private:
    void Initialize() override;
    void OnPointerClick(const PointerEvent& /*event*/) override {}

    void ShowPanel(bool animated);
    void FitToCards();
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

    std::vector<Ref<Card>> _items;  // in the order in which they are shown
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
