#pragma once

#include <vector>

#include "game/interface/controls/lists/UIScrollRect.h"
#include "game/people/window/AccountCards.h"
#include "game/people/window/UIWorkerWindowView.h"

namespace game {

/// The page with a card for each worker, behind one that leads to the candidates.
class UIWorkerAccountingView : public UIWorkerWindowView {
public:
    void UpdateItems() override;
    /// Scrolls the card into view, and shows what can be done with its worker.
    void SelectCard(UIWorkerAccountItem& card);

    // For lessons

    struct CardToLevel {
        UIWorkerAccountItem* Card = nullptr;
        bool CanLevel = false;
    };
    /// Scrolls to the first card whose worker can be trained now, or else to the first card.
    CardToLevel GetWorkerToLevel();
    bool IsCardOpen() const { return _cardPopup->IsVisible(); }
    UIButton* LevelButton() const { return _cardPopup->LevelButton(); }
    void ToggleTooltipMissclicks(bool doIgnore) { _cardPopup->IgnoreMissclicks = doIgnore; }
    void SetScrollEnabled(bool value) { _scroll->DragEnabled = value; }
    void HideTooltip() { _cardPopup->Hide(); }

private:
    void Initialize() override;
    void Enabled() override;
    void HandleScrollMoved(Vec2 scrolled);
    FarmWorker* SelectedWorker() const { return _lastSelected ? _lastSelected->Worker() : nullptr; }
    void HandleWorkerFindClick();
    void HandleWorkerRemoveClick();
    void HandleLevelUpClick();

    Ref<UIWorkerAccountItem> _accountItemPrefab;
    Ref<UIWorkerAccountPopup> _cardPopup;
    Ref<UIScrollRect> _scroll;
    Ref<UIButton> _toHireButton;
    Ref<Node> _meadow;

    std::vector<UIWorkerAccountItem*> _workerCards;
    Ref<UIWorkerAccountItem> _lastSelected;
    PendingCall _focusDelay;
    Vec2 _lastScrolled{0};

    BOOST_DESCRIBE_CLASS(UIWorkerAccountingView, (UIWorkerWindowView), (), (),
                         (_accountItemPrefab, _cardPopup, _scroll, _toHireButton, _meadow))
};

}  // namespace game
