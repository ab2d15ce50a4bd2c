#include "game/store/offers/UIOfferIcon.h"

#include "engine/device/Preferences.h"
#include "engine/scene/ComponentClass.h"
#include "game/configuration/DB.h"
#include "game/configuration/documents/Store.h"
#include "game/core/EventAggregator.h"
#include "game/core/texts/GroupDigits.h"
#include "game/core/time/DateUtils.h"
#include "game/core/time/TimeManager.h"
#include "game/interface/UIManager.h"
#include "game/network/NetworkEngine.h"
#include "game/people/CharacterManager.h"
#include "game/people/heroes/HeroPresentation.h"
#include "game/player/GameController.h"
#include "game/store/BillingManager.h"
#include "game/store/bank/UIWindowPiggyBank.h"
#include "game/store/offers/OfferWindows.h"
#include "game/tutorial/TutorialManager.h"

namespace game {
namespace {

constexpr float SecondsBeforeOpening = 3;
constexpr const char* LastOfferDayKey = "lastOfferDay";

int Today() {
    return static_cast<int>(std::chrono::floor<std::chrono::days>(DateUtils::LocalNow()).time_since_epoch().count());
}

}  // namespace

COMPONENT(UIOfferIcon)
COMPONENT(UIOfferPiggyIcon)

void UIOfferIcon::Initialize() {
    UIButton::Initialize();
    OnClick.Add(this, [this] { OpenDialog(true, PrevWindow::MainScreen); });
}

void UIOfferIcon::SetContent(const OfferData& offer, bool showDialog) {
    Data = offer;
    if (_textOverlay)
        _textOverlay->SetActive(!offer.IconHasText);
    if (_offerBack && !offer.Icon.empty()) {
        NetworkEngine::GetTexture(this, offer.Icon, [this](Asset<Texture> picture) {
            if (picture)
                _offerBack->SetTexture(picture);
        });
    }

    const auto announce = [this, showDialog](Asset<Texture> /*banner*/) {
        if (showDialog)
            TimeManager::instance->DelayedCall(this, SecondsBeforeOpening, [this] { TryOpenDialog(); });
    };
    if (offer.Image.empty())
        announce({});
    else
        NetworkEngine::GetTexture(this, offer.Image, announce);

    TimeManager::instance->RepeatCall(this, 0.9f, [this] { Tick(); });
    UpdateView();
}

void UIOfferIcon::Tick() {
    if (Data.SecondsLeft() > 0)
        UpdateView();
    else
        OnTimeEnd.Raise();
}

void UIOfferIcon::UpdateView() {
    _timerTextNormal->SetText(TimeUtils::GetTimeCaption(Data.SecondsLeft(), 2, false, 75));
}

void UIOfferIcon::TryOpenDialog() {
    if (!GameController::Instance->PlayerControl) {
        TimeManager::instance->DelayedCall(this, SecondsBeforeOpening, [this] { TryOpenDialog(); });
        return;
    }
    // Between two of the first lessons the screen is free, too.
    if (!TutorialManager::instance->IsTutorialCompleted())
        return;
    const auto open = [this] {
        if (WasSeen)
            return;
        if (CharacterManager::instance->Presentation().TryShowOfferCutscene(Data.Drops))
            TimeManager::instance->NextFrameCall(this, [this] { TryOpenDialog(); });
        else
            OpenDialog(false, PrevWindow::Popup);
    };
    UIManager::instance->WaitForActivities(this, open, 1);
}

void UIOfferIcon::OpenDialog(bool fromClick, PrevWindow source) {
    if (!BillingManager::instance->IsActive(Data) || UIManager::instance->GetTop<UIWindowOffers>())
        return;
    WasSeen = true;
    if (!fromClick)
        Preferences::SetInt(LastOfferDayKey, Today());
    OpenOfferWindow(source);
    if (fromClick && Data.Type == OfferType::Piggybank)
        TutorialManager::instance->TryStartPiggyTutorial();
}

bool UIOfferIcon::HasAnyOpenedToday() {
    return Preferences::GetInt(LastOfferDayKey) == Today();
}

void UIOfferIcon::OpenOfferWindow(PrevWindow source) {
    if (const Ref window = UIManager::instance->EnqueueWindow<UIWindowOffers>(source))
        window->SetContent(Data);
}

void UIOfferPiggyIcon::Initialize() {
    UIOfferIcon::Initialize();
    EventAggregator::instance->OnPiggyBankIncome.Add(this, [this] { UpdateView(); });
}

void UIOfferPiggyIcon::OpenOfferWindow(PrevWindow source) {
    if (const Ref window = UIManager::instance->EnqueueWindow<UIWindowPiggyBank>(source))
        window->SetContent(Data);
}

void UIOfferPiggyIcon::UpdateView() {
    const PiggyBank& bank = BillingManager::instance->PiggyBank();
    _timerTextNormal->SetText(GroupDigits(bank.Accumulated()));
    _emptyPiggy->SetActive(bank.Accumulated() == 0);
    _halffullPiggy->SetActive(bank.Accumulated() > 0 && !bank.IsFull());
    _fullPiggy->SetActive(bank.IsFull());
    _offerBadge->SetActive(bank.HasMinimum() || bank.IsFull());
    _offerText->SetTerm(bank.IsFull() ? DB::PiggyBankSettings().WidgetFull : DB::PiggyBankSettings().WidgetBuy);
}

}  // namespace game
