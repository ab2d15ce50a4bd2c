#include "game/people/window/UIWorkerAccountingView.h"

#include "engine/scene/ComponentClass.h"
#include "game/camera/FarmCamera.h"
#include "game/configuration/DB.h"
#include "game/configuration/documents/Workers.h"
#include "game/core/EventAggregator.h"
#include "game/core/utils/Sequences.h"
#include "game/interface/ShowCopies.h"
#include "game/interface/UIManager.h"
#include "game/interface/display/UIHelper.h"
#include "game/people/hiring/HirePopups.h"
#include "game/people/skills/SkillUtils.h"
#include "game/people/window/UIWindowWorkers.h"
#include "game/people/window/UIWorkerUpgrade.h"
#include "game/people/workers/FarmWorker.h"
#include "game/people/workers/WorkersManager.h"

namespace game {

COMPONENT(UIWorkerAccountingView)

void UIWorkerAccountingView::Initialize() {
    UIWorkerWindowView::Initialize();
    _cardPopup->OnFindClick.Add(this, &UIWorkerAccountingView::HandleWorkerFindClick);
    _cardPopup->OnRemoveClick.Add(this, &UIWorkerAccountingView::HandleWorkerRemoveClick);
    _cardPopup->OnLevelUpClick.Add(this, &UIWorkerAccountingView::HandleLevelUpClick);
    _scroll->OnScrolled.Add(this, &UIWorkerAccountingView::HandleScrollMoved);
    _toHireButton->OnClick.Add(this, [this] { Parent->OpenTab(WorkersTabs::ToHireWorkers); });
}

void UIWorkerAccountingView::Enabled() {
    // What a training takes may be bought or spent over the page.
    EventAggregator::instance->OnInventoryItemsChanged.Add(WhileActive(), [this] {
        for (UIWorkerAccountItem* card : _workerCards) {
            if (FarmWorker* worker = card->Worker())
                card->SetContent(*worker, Parent->IconClicks());
        }
    });
}

void UIWorkerAccountingView::UpdateItems() {
    // Together with the card that leads to the candidates, they fill one row.
    constexpr size_t MostAboveMeadow = 4;
    HideTooltip();
    const auto& workers = WorkersManager::instance->GetTotalWorkers();
    _meadow->SetActive(workers.size() <= MostAboveMeadow);
    _workerCards = ShowCopies(*_accountItemPrefab, *_scroll->Content().GetNode(), workers.size());
    for (size_t i = 0; i < workers.size(); ++i) {
        UIWorkerAccountItem* card = _workerCards[i];
        card->SetContent(*workers[i], Parent->IconClicks());
        card->ClearOnClick(this);
        card->OnClick.Add(this, [this, card] { SelectCard(*card); });
    }
    UpdateCounter();
}

void UIWorkerAccountingView::SelectCard(UIWorkerAccountItem& card) {
    // A little longer than the list glides, as scrolling hides the popup.
    constexpr float GlideSeconds = 0.25f;
    _lastSelected = &card;
    _focusDelay.Cancel();
    const auto show = [this, &card] {
        const Vec2 place = _scroll->PointRelativeToViewport(Vec2(card.GetNode()->Position()));
        _cardPopup->Show(card, place.y > RectFrame::Of(_scroll).Area().Center().y);
    };
    if (_scroll->Focus(card.GetNode()))
        _focusDelay = DelayedCall(WhileActive(), GlideSeconds, show);
    else
        show();
}

void UIWorkerAccountingView::HandleScrollMoved(Vec2 scrolled) {
    if (glm::distance(scrolled, _lastScrolled) < 1)
        return;
    _lastScrolled = scrolled;
    HideTooltip();
    Parent->HideTooltip();
}

UIWorkerAccountingView::CardToLevel UIWorkerAccountingView::GetWorkerToLevel() {
    _scroll->SetScrolled(Vec2(0));
    for (UIWorkerAccountItem* card : _workerCards) {
        if (card->Worker() && card->Worker()->Training().CanLevel()) {
            _scroll->Focus(card->GetNode());
            return {card, true};
        }
    }
    return {ElementAt(_workerCards, 0), false};
}

void UIWorkerAccountingView::HandleWorkerFindClick() {
    if (const FarmWorker* worker = SelectedWorker()) {
        Parent->Close();
        FarmCamera::LookAt(worker->Position(), false, false);
    }
}

void UIWorkerAccountingView::HandleWorkerRemoveClick() {
    FarmWorker* worker = SelectedWorker();
    if (!worker)
        return;
    if (!WorkersManager::instance->CanRemoveWorker(worker->WorkerId()))
        return UIHelper::Refuse(DB::WorkerSettings().RemoveLockedCaption);
    if (!_lastSelected->CanBeRemoved())
        return UIHelper::Refuse(DB::WorkerSettings().RemoveAcademyCaption);

    HideTooltip();
    if (const Ref popup = UIManager::instance->ActivatePopup<UIPopupConfirmRemove>()) {
        popup->SetContent(*worker, {worker, [worker, page = Ref(this)] {
                                        WorkersManager::instance->DeleteWorker(*worker);
                                        page->UpdateItems();
                                    }});
    }
}

void UIWorkerAccountingView::HandleLevelUpClick() {
    FarmWorker* worker = SelectedWorker();
    if (!worker)
        return;
    if (worker->Training().IsMaxSkillLevel())
        return SkillUtils::ShowLevelingLockCaption(*worker);

    HideTooltip();
    if (const Ref popup = UIManager::instance->ActivatePopup<UIWorkerUpgrade>()) {
        popup->SetContent(*worker);
        popup->OnDeactivationStarted.AddOnce(this, &UIWorkerAccountingView::UpdateItems);
    }
}

}  // namespace game
