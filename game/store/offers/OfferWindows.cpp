#include "game/store/offers/OfferWindows.h"

#include "engine/scene/ComponentClass.h"
#include "engine/scene/Scene.h"
#include "engine/scene/Template.h"
#include "engine/ui/CanvasGroup.h"
#include "game/configuration/AssetPaths.h"
#include "game/configuration/DB.h"
#include "game/configuration/documents/Presentation.h"
#include "game/configuration/documents/Store.h"
#include "game/core/EventAggregator.h"
#include "game/economy/items/UIItemTooltip.h"
#include "game/economy/rewards/RewardManager.h"
#include "game/economy/spending/MissingItems.h"
#include "game/interface/Fades.h"
#include "game/interface/UIManager.h"
#include "game/interface/popups/Notices.h"
#include "game/interface/popups/Questions.h"
#include "game/interface/tooltips/TextTooltips.h"
#include "game/store/BillingManager.h"
#include "game/store/offers/OfferPanel.h"
#include "game/store/offers/TriggerOffersManager.h"
#include "game/store/offers/UIOfferIcon.h"
#include "game/store/offers/UIOffersTrackerPanel.h"

namespace game {

COMPONENT(UIWindowOffers)
COMPONENT(UIWindowTriggerOffers)

void OfferWindow::Present(const OfferData& offer, std::string panelPath) {
    if (!Exists<Template>(panelPath))
        panelPath = DefaultPanel;
    if (std::exchange(_panelPath, panelPath) != panelPath) {
        if (_offerPanel)
            _offerPanel->GetNode()->Destroy();
        _offerPanel = Instantiate<UIWindowOfferPanelBase>(panelPath, _panelParent);
        if (_offerPanel) {
            _offerPanel->ButtonBuy().OnClick.Add(this, [this] { BuyItem(); });
            _offerPanel->OnItemClick.Add(this, [this](UIResourceItem* cell) { _popup->Show(cell); });
        }
    }
    _title->SetTerm(offer.TitleLocalization.empty() ? "Offers_title" : offer.TitleLocalization);
    if (_offerPanel)
        _offerPanel->SetContent(offer, *_workerInfoPopup);
}

// The server's

void UIWindowOffers::Initialize() {
    OfferWindow::Initialize();
    _arrowLeft->OnClick.Add(this, [this] { HandleArrowClick(false); });
    _arrowRight->OnClick.Add(this, [this] { HandleArrowClick(true); });
}

void UIWindowOffers::Opened() {
    // Bought, or its time is up.
    EventAggregator::instance->OnOfferCompleted.Add(WhileOpen(), [this](int offerId) {
        if (offerId == _offer.OfferId)
            Close();
        else
            UpdateArrows();
    });
}

void UIWindowOffers::SetContent(const OfferData& offerData) {
    _offer = offerData;
    WindowName = fmt::format("offer_{}", _offer.OfferId);
    Present(_offer, "Prefabs/offers/" + _offer.Prefab);
    const bool isAllMoney =
        !_offer.WorkerReward && RewardObject(_offer.Drops).CurrencyCount() == std::ssize(_offer.Drops);
    _titleIcon->SetPicture(isAllMoney ? "Goods/money" : "Signs/gift");
    UpdateArrows();
    const auto* tracker = FindAnywhere<UIOffersTrackerPanel>(Search::All);
    if (UIOfferIcon* icon = tracker ? tracker->GetOfferIcon(_offer.OfferId) : nullptr)
        icon->WasSeen = true;
}

void UIWindowOffers::UpdateArrows() {
    const bool hasOthers = UIOffersTrackerPanel::GetNextOffer(_offer, true);
    _arrowLeft->Show(hasOthers);
    _arrowRight->Show(hasOthers);
}

void UIWindowOffers::HandleArrowClick(bool forward) {
    const OfferData* next = UIOffersTrackerPanel::GetNextOffer(_offer, forward);
    if (!next)
        return;
    SetContent(*next);
    if (!_offerPanel)
        return;
    _pageFade.Stop();
    SetOpacity(_offerPanel->GetNode(), 0);
    _pageFade = Fade(_offerPanel, _offerPanel->GetNode(), 1, OpenAnimationTime());
}

void UIWindowOffers::BuyItem() {
    const OfferResult result = BillingManager::instance->TryBuyOffer(_offer);
    if (result == OfferResult::Offline)
        UIPopupBankError::ShowOffline();
    else if (result == OfferResult::NotForSale)
        Close();
}

// For a moment of need

void UIWindowTriggerOffers::SetContent(const cfg::TriggerOffer& offerData) {
    _lastOffer = &offerData;
    WindowName = "offer_" + offerData.Id;
    OfferData offer{.ProductId = offerData.ProductId,
                    .OldOfferProductId = offerData.OldProductId,
                    .Drops = BillingManager::instance->GetProductDrop(offerData.ProductId),
                    .TitleLocalization = offerData.Title,
                    .Description = offerData.Description};
    for (const ItemPileState& pile : RewardManager::GetComplexRewardList(*offerData.CustomPurchase->Reward))
        ItemPileUtils::AddRewardToPileList(offer.Drops, pile);
    Present(offer, PrefabPath(offerData));
    if (_offerPanel && offerData.ProductId.empty())
        _offerPanel->SetLocalPrice(*offerData.CustomPurchase->Price);
}

void UIWindowTriggerOffers::Opened() {
    TriggerOffersManager::instance->HandleOfferShown(*_lastOffer);
    EventAggregator::instance->OnBillingProcessCompleted.Add(WhileOpen(), [this] {
        if (BillingManager::instance->LastDelivered().TriggerOfferId == _lastOffer->Id)
            Close();
    });
    ShowButtons();
}

void UIWindowTriggerOffers::ShowButtons() {
    for (Node* button : {_closeButton->GetNode(), _offerPanel ? _offerPanel->ButtonBuy().GetNode() : nullptr}) {
        if (!button)
            continue;
        SetOpacity(button, 0);
        CanvasGroup* group = button->Get<CanvasGroup>();
        group->TakesClicks = false;
        Fade(WhileOpen(), button, 1, DB::UiSettings().ButtonShowTime)
            .Delay(DB::instance->GameData.TriggerOfferSettings().ShowButtonsDelay)
            .OnComplete([group] { group->TakesClicks = true; });
    }
}

void UIWindowTriggerOffers::BuyItem() {
    switch (TriggerOffersManager::instance->TryBuyOffer()) {
        case OfferResult::Bought: return Close();
        case OfferResult::Offline: return UIPopupBankError::ShowOffline();
        case OfferResult::CannotPay: return OfferMissing(std::vector{*_lastOffer->CustomPurchase->Price});
        default: break;
    }
}

void UIWindowTriggerOffers::HandleClose() {
    const Ref question = UIManager::instance->ActivatePopup<UIPopupWaringConfirm>();
    if (!question)
        return Close();
    const auto reject = [this, question] {
        TriggerOffersManager::instance->HandleOfferRejected();
        question->Close();
        Close();
    };
    question->SetContent("Menu_reject_offer_cancel_title", "Menu_reject_offer_cancel_desc", "Menu_reject_offer_button",
                         "Menu_reject_offer_cancel_button", {this, reject},
                         {question, [question] { question->Close(); }});
}

}  // namespace game
