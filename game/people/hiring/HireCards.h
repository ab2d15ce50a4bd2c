#pragma once

#include "game/economy/counters/CityRatingView.h"
#include "game/interface/controls/buttons/UISpeedupButton.h"
#include "game/interface/controls/lists/UIScrollList.h"
#include "game/people/cards/UIWorkerHireInfo.h"

// The cards of the hiring page. What their buttons do is the page's business.

namespace game {

class UIHireWorkersView;

/// Somebody with a button to hire them, for a price or for free.
class CandidateCard : public UIBase {
public:
    /// Raised by either button, also while no bed is free and both are grey.
    Event<> OnBuyClick;

    UIButton* BuyButton() const { return _buyButton; }
    UIButton* FreeButton() const { return _freeButton; }

    // Nothing calls this at present.

    UIWorkerSkillIcon* FirstSkillIcon() const { return _workerInfo->FirstSkill(); }

protected:
    void Initialize() override;
    void SetPriceContent(const std::optional<ItemPileState>& price);

    Ref<UIWorkerHireInfo> _workerInfo;

private:
    Ref<UIButton> _buyButton, _freeButton;

    BOOST_DESCRIBE_CLASS(CandidateCard, (UIBase), (), (_workerInfo), (_buyButton, _freeButton))
};

class UIPremiumWorkerItem : public CandidateCard {
public:
    void SetContent(const PremiumWorkerPreview& premiumPreview, WorkerIconClicks clicks);

    BOOST_DESCRIBE_CLASS(UIPremiumWorkerItem, (CandidateCard), (), (), ())
};

/// What a slot's card shows while it offers a candidate.
class UIWorkerHireItemActive : public CandidateCard {
public:
    Ref<UIButton> RefreshButton;
    Ref<CityRatingView> CityRatingRequirement;

    void SetContent(const WorkerPreview& worker, WorkerIconClicks clicks);

private:
    void SetRequirementContent(const std::optional<ItemPileState>& requirement);

    BOOST_DESCRIBE_CLASS(UIWorkerHireItemActive, (CandidateCard), (RefreshButton, CityRatingRequirement), (), ())
};

/// What a slot's card shows while it counts down to the next candidate.
class UIWorkerHireItemWaiting : public UIBase {
public:
    Ref<UISpeedupButton> SpeedUpButton;

    void SetContent(const WorkerHiringState& slot);

private:
    void Enabled() override;
    void UpdateTimer();

    Ref<Text> _timerCaption;
    Ref<const WorkerHiringState> _slot;

    BOOST_DESCRIBE_CLASS(UIWorkerHireItemWaiting, (UIBase), (SpeedUpButton), (), (_timerCaption))
};

struct WorkerHireScrollData : IScrollListItemData {
    WorkerHireScrollData(int index, WorkerHiringState* state) : Index(index), State(state) {}

    int Index;
    Ref<WorkerHiringState> State;
};

/// The card of a slot.
class UIWorkerHireItem : public ScrollListItem {
public:
    void SetContent(IScrollListItemData* data) override;
    void UpdateView();

    /// The place of the slot among all. -1 for a card that is not in use.
    int Index() const { return _data ? _data->Index : -1; }
    /// The slot. Null for a card that is not in use.
    WorkerHiringState* Slot() const { return _data ? _data->State.Get() : nullptr; }

    // Nothing calls these at present.

    UIWorkerHireItemActive* ActiveView() const { return _activeView; }
    UIButton* HireButton() const { return _activeView->BuyButton(); }

private:
    void Initialize() override;
    void Enabled() override;
    void HandleSlotUpdate(const WorkerHiringState* state);
    UIHireWorkersView& Page() const;

    Ref<UIWorkerHireItemActive> _activeView;
    Ref<UIWorkerHireItemWaiting> _waitingView;
    Ref<WorkerHireScrollData> _data;

    BOOST_DESCRIBE_CLASS(UIWorkerHireItem, (ScrollListItem), (), (), (_activeView, _waitingView))
};

}  // namespace game
