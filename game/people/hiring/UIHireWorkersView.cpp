#include "game/people/hiring/UIHireWorkersView.h"

#include "engine/scene/ComponentClass.h"
#include "engine/ui/layout/Layout.h"
#include "engine/ui/text/Text.h"
#include "game/configuration/documents/Hiring.h"
#include "game/configuration/documents/Quests.h"
#include "game/core/EventAggregator.h"
#include "game/core/texts/LocalizationEngine.h"
#include "game/economy/SpeedupManager.h"
#include "game/economy/items/GameDataItemWrapper.h"
#include "game/economy/spending/MissingItems.h"
#include "game/economy/spending/UIWindowResourcesBuy.h"
#include "game/farm/hints/BuildingHints.h"
#include "game/farm/models/SceneObjectBase.h"
#include "game/farm/shop/ShopManager.h"
#include "game/farm/views/SceneObjectView.h"
#include "game/interface/UIManager.h"
#include "game/interface/display/UIHelper.h"
#include "game/interface/finding/FindManager.h"
#include "game/people/hiring/HirePopups.h"
#include "game/people/hiring/WorkerHire.h"
#include "game/people/jobs/FarmHouse.h"
#include "game/people/window/UIWindowWorkers.h"
#include "game/people/workers/FarmWorker.h"
#include "game/people/workers/WorkersManager.h"

namespace game {
namespace {

WorkerHire& Hiring() {
    return WorkersManager::instance->HireController();
}

}  // namespace

COMPONENT(UIHireWorkersView)

void UIHireWorkersView::Initialize() {
    UIWorkerWindowView::Initialize();
    _scrollList->OnScrollMoved.Add(this, [this] { Parent->HideTooltip(); });
    _premiumItem->OnBuyClick.Add(this, &UIHireWorkersView::HandlePremiumBuyClick);
    _houseLimit->OnClick.Add(this, &UIHireWorkersView::ShowLimitHint);
    _buttonBack->OnClick.Add(this, [this] { _onBackClick(); });
}

void UIHireWorkersView::Enabled() {
    EventAggregator& hub = *EventAggregator::instance;
    hub.OnWorkerHireRefreshed.Add(WhileActive(), [this] {
        UpdateItems();
        // Somebody else may stand there now.
        UIManager::instance->ExpectNoTap();
    });
    hub.OnHireWorkerSlotUpdate.Add(WhileActive(), [](const WorkerHiringState* /*slot*/, bool byTimer) {
        // "Hire" comes up by itself where "Speed up" was.
        if (byTimer)
            UIManager::instance->ExpectNoTap();
    });
    hub.OnLevelUp.Add(WhileActive(), [this] { UpdateItems(); });
    hub.OnSecondTick.Add(WhileActive(), [this] { UpdateRefreshTimer(); });
    hub.OnPremiumWorkerBought.Add(WhileActive(), [this] { OnBuyApproved(); });
    hub.OnPremiumWorkerUpdated.Add(WhileActive(), [this] { UpdatePremiumHireItem(); });
}

void UIHireWorkersView::Activate(const FarmHouse* currentHouse, Callback<> onBackClick) {
    UIWorkerWindowView::Activate(currentHouse, std::move(onBackClick));
    LayOutNow(_houseLimit->GetNode());
    ShowLimitHint();
}

void UIHireWorkersView::UpdateItems() {
    _slots.clear();
    for (const Own<WorkerHiringState>& slot : Hiring().HiringSlots())
        _slots.push_back(Make<WorkerHireScrollData>(static_cast<int>(_slots.size()), slot.Get()));
    UpdatePremiumHireItem();
    _scrollList->SetContent(_slots);
    UpdateRefreshTimer();
    UpdateCounter();
}

void UIHireWorkersView::UpdatePremiumHireItem() {
    const PremiumWorkerPreview* candidate = Hiring().PremiumWorker().WorkerPreview.Get();
    _premiumItem->Show(candidate);
    if (candidate)
        _premiumItem->SetContent(*candidate, Parent->IconClicks());
}

void UIHireWorkersView::UpdateRefreshTimer() {
    _refreshTimer->SetParameters({TimeUtils::GetTimeCaption(std::max(Hiring().TimeToRefresh(), 0.0f))});
}

void UIHireWorkersView::ShowLimitHint() {
    if (!WorkerHire::CanHireByLimit())
        _houseLimitTooltip->Show(_houseLimit, LocalizationEngine::GetTerm("Menu_workers_limit_message_tooltip"));
}

UIWorkerHireItem* UIHireWorkersView::GetSlotByIndex(int index) const {
    for (ScrollListItem* view : _scrollList->ActiveElements()) {
        if (auto* card = dynamic_cast<UIWorkerHireItem*>(view); card && card->Index() == index)
            return card;
    }
    return nullptr;
}

void UIHireWorkersView::HandleItemClick(UIWorkerHireItem& item) {
    const Ref candidate = item.Slot() ? item.Slot()->WorkerPreview.Get() : nullptr;
    if (!candidate)
        return;
    const std::optional<ItemPileState> price = candidate->Cost;
    const HireResult result = Hiring().TryHireWorker(item.Index(), HouseToFill());
    ShowResult(result, price);
    if (result) {
        item.UpdateView();
        OnBuyApproved();
    }
}

void UIHireWorkersView::HandlePremiumBuyClick() {
    const cfg::PremiumWorker* premium = Hiring().PremiumOnOffer();
    if (!premium)
        return;
    const std::optional<ItemPileState> price = WorkerHire::PriceOf(*premium);
    if (!price || !WorkerHire::CanHireByLimit())
        return ShowResult(Hiring().TryHirePremiumWorker(HouseToFill()), price);

    if (const Ref popup = UIManager::instance->ActivatePopup<UIWindowResourcesBuy>()) {
        popup->SetContent(std::vector{GameDataItemWrapper::Of(*premium)}, ResourceType::Worker, PrevWindow::WorkerHire,
                          price);
        popup->TryBuy = [house = HouseToFill()] {
            const HireResult result = Hiring().TryHirePremiumWorker(house);
            WorkerHire::TryShowWorkerStats(result.Worker);
            return result.Refusal != HireRefusal::MissingItems;
        };
    }
}

std::optional<int> UIHireWorkersView::HouseToFill() const {
    return _currentHouse ? std::optional(_currentHouse->Id()) : std::nullopt;
}

void UIHireWorkersView::ShowResult(const HireResult& result, const std::optional<ItemPileState>& price) {
    WorkerHire::TryShowWorkerStats(result.Worker);
    if (result.Refusal == HireRefusal::NoBed) {
        ShopManager::ShowHouseToBuy(PrevWindow::WorkerHire);
        UIHelper::Refuse("Menu_workers_limit_message");
        Parent->Close();
    } else if (result.Refusal == HireRefusal::RatingTooLow) {
        ShopManager::ShowRatingHint();
    } else if (result.Refusal == HireRefusal::MissingItems) {
        OfferMissing(std::vector{*price}, {.From = PrevWindow::WorkerHire});
    }
}

void UIHireWorkersView::OnBuyApproved() {
    if (!_shopReturnObject.empty())
        FindManager::instance->FindTarget(cfg::FindTarget::InShop, _shopReturnObject);
    const Ref building = ReturnBuilding;
    Parent->Close();
    UpdateCounter();
    if (building && building->View())
        building->View()->EnterUi();
}

void UIHireWorkersView::HandleRefreshClick(UIWorkerHireItem& item) {
    const Ref popup = UIManager::instance->ActivatePopup<UIWindowWorkerSkip>();
    if (!popup)
        return;
    // The candidate owns the answer: if another has come meanwhile, that one stays.
    const WorkerPreview& candidate = *item.Slot()->WorkerPreview;
    popup->SetContent(candidate, {&candidate, [index = item.Index(), card = Ref(&item)] {
                                      if (Hiring().TrySkipWorker(index) && card)
                                          card->UpdateView();
                                  }});
}

void UIHireWorkersView::HandleSpeedUpClick(UIWorkerHireItem& item) {
    WorkerHiringState& slot = *item.Slot();
    if (!WorkerHire::CanSpeedUpWorkerSlot(slot))
        return;
    // The card hears of its new candidate by itself.
    SpeedupManager::instance->ShowSpeedupConfirm([&slot] { return slot.DelayTimer.Remaining(); },
                                                 {&slot, [&slot] { Hiring().TrySpeedUpWorkerSlot(slot); }});
}

}  // namespace game
