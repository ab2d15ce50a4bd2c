#include "game/store/bank/UIWindowPiggyBank.h"

#include "engine/scene/ComponentClass.h"
#include "game/configuration/DB.h"
#include "game/configuration/documents/Store.h"
#include "game/core/EventAggregator.h"
#include "game/core/texts/GroupDigits.h"
#include "game/interface/UIManager.h"
#include "game/interface/popups/Notices.h"
#include "game/store/BillingManager.h"
#include "game/store/offers/OfferWindows.h"
#include "game/store/offers/UIOffersTrackerPanel.h"

namespace game {

COMPONENT(UIWindowPiggyBank)
COMPONENT(UIPopupPiggyHint)

void UIWindowPiggyBank::Initialize() {
    UIWindowBase::Initialize();
    _notEnoughOk->OnClick.Add(this, [this] { Close(); });
    _buy->OnClick.Add(this, [this] {
        if (BillingManager::instance->PiggyBank().TryBuyPiggyBank(_offerData) == OfferResult::Offline)
            UIPopupBankError::ShowOffline();
    });
    _arrowLeft->OnClick.Add(this, [this] { HandleArrowClick(false); });
    _arrowRight->OnClick.Add(this, [this] { HandleArrowClick(true); });
    HelpButton->OnClick.Add(this, [] {
        if (const Ref hint = UIManager::instance->ActivatePopup<UIPopupPiggyHint>())
            hint->SetContent(BillingManager::instance->PiggyBank().CurrentData().value());
    });
}

void UIWindowPiggyBank::Opened() {
    EventAggregator& hub = *EventAggregator::instance;
    // A bank that fills up meanwhile is another product, at another price.
    hub.OnPiggyBankIncome.Add(WhileOpen(), [this] { UpdateFullness(); });
    hub.OnBillingProcessCompleted.Add(WhileOpen(), [this] { Close(); });
    hub.OnOfferCompleted.Add(WhileOpen(), [this](int offerId) {
        if (offerId == _offerData.OfferId)
            Close();
    });
    UpdateFullness();
}

void UIWindowPiggyBank::SetContent(const OfferData& offerData) {
    _offerData = offerData;
    for (UIButton* arrow : {_arrowLeft, _arrowRight})
        arrow->Show(UIOffersTrackerPanel::GetNextOffer(offerData, true) != nullptr);
    UpdateTime();
}

void UIWindowPiggyBank::UpdateFullness() {
    const PiggyBank& bank = BillingManager::instance->PiggyBank();
    const PiggyBankData limits = bank.CurrentData().value_or(PiggyBankData());
    const auto max = static_cast<float>(std::max(1, limits.Max));
    _bar->SetProgress(static_cast<float>(bank.Accumulated()), max, {.IgnoreCaption = true});
    _minSum->SetAnchoredPosition({_barRect->Width() * static_cast<float>(limits.MinToBuy) / max, 0});
    _maxSum->SetLocalScale(Vec3(bank.IsFull() ? 1.3f : 1));
    _accumulated->SetText(GroupDigits(bank.Accumulated()));
    _minSumCaption->SetText(GroupDigits(limits.MinToBuy));
    _maxSumCaption->SetText(GroupDigits(limits.Max));

    _fullPig->SetActive(bank.IsFull());
    _inProgressPig->SetActive(!bank.IsFull());
    _buy->GetNode()->SetActive(bank.HasMinimum());
    _notEnoughOk->GetNode()->SetActive(!bank.HasMinimum());
    _buy->SetTerm("PiggyBank_buy", {BillingManager::instance->GetPriceString(bank.CurrentProductId())});

    const cfg::PiggyBankSettings& settings = DB::PiggyBankSettings();
    if (bank.HasMinimum())
        _description->SetTerm(bank.IsFull() ? settings.PopupFullCaption : settings.PopupMinimumCaption);
    else
        _description->SetTerm(settings.PopupEmptyCaption, {GroupDigits(limits.MinToBuy)});
}

void UIWindowPiggyBank::UpdateTime() {
    const float seconds = _offerData.SecondsLeft();
    const bool isEnding = seconds < static_cast<float>(DB::PiggyBankSettings().WarningTime);
    _timeLeft->SetText(TimeUtils::GetTimeCaption(seconds));
    _warningIcon->SetActive(isEnding);
    _clockIcon->SetActive(!isEnding);
}

void UIWindowPiggyBank::HandleArrowClick(bool forward) {
    const OfferData* next = UIOffersTrackerPanel::GetNextOffer(_offerData, forward);
    if (!next)
        return;
    if (const Ref window = UIManager::instance->EnqueueWindow<UIWindowOffers>())
        window->SetContent(*next);
    Close();
}

void UIPopupPiggyHint::SetContent(const PiggyBankData& data) {
    const cfg::PiggyBankSettings& settings = DB::PiggyBankSettings();
    _requestAdd->SetText(fmt::format("+{}", settings.BoardAccumulation));
    _truckAdd->SetText(fmt::format("+{}", settings.TruckAccumulation));
    _taskAdd->SetText(fmt::format("+{}", settings.TaskAccumulation));
    _mainTutorial->SetParameters({GroupDigits(data.MinToBuy), GroupDigits(data.Max)});
}

}  // namespace game
