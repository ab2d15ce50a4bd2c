/*
 * Fills the cards from which workers are hired and passes their presses to the page around them. A
 * slot's card holds two views and UpdateView picks one: a candidate who can be hired now, or a
 * countdown with a price for skipping it. Premium and ordinary candidates share the handling of
 * price and buttons in CandidateCard. Slot changes arrive as events while the card is active, and
 * the countdown is redrawn on a one-second tick.
 */
#include "game/people/hiring/HireCards.h"

#include "engine/motion/NodeTweens.h"
#include "engine/scene/ComponentClass.h"
#include "engine/ui/text/Text.h"
#include "game/configuration/AssetPaths.h"
#include "game/configuration/DB.h"
#include "game/configuration/documents/Hiring.h"
#include "game/configuration/documents/Presentation.h"
#include "game/core/EventAggregator.h"
#include "game/core/texts/GroupDigits.h"
#include "game/economy/InventoryManager.h"
#include "game/economy/SpeedupManager.h"
#include "game/economy/items/GameDataItemWrapper.h"
#include "game/people/hiring/UIHireWorkersView.h"
#include "game/people/hiring/WorkerHire.h"
#include "game/people/window/UIWindowWorkers.h"

namespace game {

COMPONENT(UIPremiumWorkerItem)
COMPONENT(UIWorkerHireItemActive)
COMPONENT(UIWorkerHireItemWaiting)
COMPONENT(UIWorkerHireItem)

void CandidateCard::Initialize() {
    UIBase::Initialize();
    for (UIButton* button : {BuyButton(), FreeButton()}) {
        // Normal and locked clicks of both buttons end in the same event, so the listener also
        // hears of a press on a locked button and has to decide for itself whether hiring is
        // possible.
        for (Event<>* click : {&button->OnClick, &button->OnLockedClick})
            click->Add(this, [this] { OnBuyClick.Raise(); });
    }
}

void CandidateCard::SetPriceContent(const std::optional<ItemPileState>& price) {
    // No price means free, so exactly one of the two buttons is shown.
    _buyButton->Show(price.has_value());
    _freeButton->Show(!price);
    if (price) {
        _buyButton->SetText(GroupDigits(price->Count));
        _buyButton->SetIcon(GameDataItemWrapper::Of(*price).IconPath);
    }
    // The hiring limit applies to free candidates too, hence both buttons are set.
    for (UIButton* button : {BuyButton(), FreeButton()})
        button->SetEnabled(WorkerHire::CanHireByLimit());
}

void UIPremiumWorkerItem::SetContent(const PremiumWorkerPreview& premiumPreview, WorkerIconClicks clicks) {
    const cfg::PremiumWorker* premium = DB::instance->GameData.FindPremiumWorker(premiumPreview.PremiumWorker);
    // An unknown premium worker leaves the card with whatever it showed before.
    if (!premium)
        return;
    _workerInfo->SetContent(premiumPreview, std::move(clicks), GetPremiumWorkerPortraitPath(*premium));
    const ItemPileState price{InventoryManager::HardCurrency().Id, premium->HardCost};
    // A cost of 0 becomes an absent price, which brings up the free button in place of a buy
    // button with "0". A cost of 50 stays a price.
    SetPriceContent(price.Count > 0 ? std::optional(price) : std::nullopt);
}

void UIWorkerHireItemActive::SetContent(const WorkerPreview& worker, WorkerIconClicks clicks) {
    _workerInfo->SetContent(worker, std::move(clicks));
    SetPriceContent(worker.Cost);
    SetRequirementContent(worker.Requirement);
}

void UIWorkerHireItemActive::SetRequirementContent(const std::optional<ItemPileState>& requirement) {
    CityRatingRequirement->Show(requirement.has_value());
    if (!requirement)
        return;
    // Having exactly the required amount is enough: 20 of 20 gets the default colour, 19 the
    // warning colour. Only the colour depends on this; the buttons are not touched.
    const bool isMet = InventoryManager::instance->Count(requirement->ItemName) >= requirement->Count;
    CityRatingRequirement->SetRatingNeed(requirement->Count,
                                         isMet ? DB::UiSettings().DefaultTextColor : UIWorkerWindowView::WarningColor);
}

void UIWorkerHireItemWaiting::SetContent(const WorkerHiringState& slot) {
    // The state is kept by address and read again at each tick, so it must outlive its use by this
    // view.
    _slot = &slot;
    SpeedUpButton->SetCurrencyIcon(GetIconPath(SpeedupManager::SpeedupItem()));
    // Draws the time at once, without waiting for the next tick.
    UpdateTimer();
}

void UIWorkerHireItemWaiting::Enabled() {
    EventAggregator::instance->OnSecondTick.Add(WhileActive(), [this] { UpdateTimer(); });
}

void UIWorkerHireItemWaiting::UpdateTimer() {
    // A tick can come before the view has been given a slot, in which case it counts as no time
    // left.
    const float seconds = _slot ? _slot->DelayTimer.Remaining() : 0;
    _timerCaption->SetText(TimeUtils::GetTimeCaption(seconds));
    // The price is worked out from the remaining time, so it is renewed together with the caption.
    SpeedUpButton->SetPrice(SpeedupManager::GetPriceVisual(seconds));
}

void UIWorkerHireItem::Initialize() {
    ScrollListItem::Initialize();
    _activeView->OnBuyClick.Add(this, [this] { Page().HandleItemClick(*this); });
    _activeView->RefreshButton->OnClick.Add(this, [this] { Page().HandleRefreshClick(*this); });
    _activeView->CityRatingRequirement->OnClick.Add(
        this, [this] { Page().Parent->ShowPopup(*_activeView->CityRatingRequirement); });
    _waitingView->SpeedUpButton->OnClick.Add(this, [this] { Page().HandleSpeedUpClick(*this); });
}

UIHireWorkersView& UIWorkerHireItem::Page() const {
    return *GetNode()->GetAbove<UIHireWorkersView>();
}

void UIWorkerHireItem::Enabled() {
    EventAggregator::instance->OnHireWorkerSlotUpdate.Add(
        WhileActive(), [this](const WorkerHiringState* state, bool /*byTimer*/) { HandleSlotUpdate(state); });
}

void UIWorkerHireItem::HandleSlotUpdate(const WorkerHiringState* state) {
    // The event goes out for any slot, and the card knows its own by address, not by content.
    if (state != Slot())
        return;
    UpdateView();
    Node* newcomer = _activeView->GetNode();
    newcomer->SetLocalScale(Vec3(0.8f));
    // OutBack carries the scale from 0.8 a little past 1 before it settles there, which gives the
    // small bounce.
    TweenScale(this, newcomer, 1, 0.35f).With(Ease::OutBack);
}

void UIWorkerHireItem::SetContent(IScrollListItemData* data) {
    ScrollListItem::SetContent(data);
    _data = dynamic_cast<WorkerHireScrollData*>(data);
    UpdateView();
}

void UIWorkerHireItem::UpdateView() {
    const WorkerHiringState* slot = Slot();
    // A slot with a preview shows the candidate and one without shows the countdown. With no slot
    // at all both views are hidden and neither is filled.
    _activeView->Show(slot && slot->WorkerPreview);
    _waitingView->Show(slot && !slot->WorkerPreview);
    if (_activeView->IsVisible())
        _activeView->SetContent(*slot->WorkerPreview, Page().Parent->IconClicks());
    else if (slot)
        _waitingView->SetContent(*slot);
}

}  // namespace game
