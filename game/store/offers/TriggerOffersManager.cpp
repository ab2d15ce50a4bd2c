#include "game/store/offers/TriggerOffersManager.h"

#include <algorithm>

#include <boost/describe/enum_to_string.hpp>

#include "game/analytics/AnalyticsManager.h"
#include "game/configuration/DB.h"
#include "game/configuration/documents/Store.h"
#include "game/core/EventAggregator.h"
#include "game/core/Unasked.h"
#include "game/economy/InventoryManager.h"
#include "game/economy/rewards/RewardManager.h"
#include "game/farm/land/Expansion.h"
#include "game/interface/UIManager.h"
#include "game/interface/finding/FindManager.h"
#include "game/network/NetworkEngine.h"
#include "game/player/PlayerState.h"
#include "game/scripting/LuaExtension.h"
#include "game/store/BillingManager.h"
#include "game/store/offers/OfferWindows.h"

namespace game {
namespace {

using TriggerKind = cfg::OfferTriggerTypeType;

int64_t WholeMilliseconds(auto duration) {
    return std::chrono::duration_cast<std::chrono::milliseconds>(duration).count();
}

}  // namespace

void TriggerOffersManager::Initialize(PlayerState& state) {
    _state = &state.BillingState.TriggerOfferState;
    EventAggregator::instance->OnPurchaseGivenUp.Add(this, &TriggerOffersManager::HandlePurchaseGivenUp);
    EventAggregator::instance->OnExpansionUnlocked.Add(this, [this](const Expansion* plot) {
        if (plot->IsBought())
            HandleExpansionBought();
    });
    EventAggregator::instance->OnBankDeactivation.Add(this, &TriggerOffersManager::HandleBankDeactivation);
    EventAggregator::instance->OnBillingProcessCompleted.Add(this, [this] { HandleOfferBought(); });
}

// The moments

void TriggerOffersManager::HandlePurchaseGivenUp(PrevWindow source) {
    switch (source) {
        case PrevWindow::ResourceBuy: return HandleFailedBuyFairTickets();
        case PrevWindow::Inventory: return HandleFailedUpgradeInventory();
        case PrevWindow::SocialBuild: return HandleFailedBuildSocial();
        case PrevWindow::ExpansionBuy: return HandleFailedBuyExpansion();
        case PrevWindow::UpgradeHero: return HandleFailedUpgradeHero();
        case PrevWindow::WorkerUpgrade: return HandleFailedUpgradeWorker();
        default: break;
    }
}

void TriggerOffersManager::HandleFailedBuyFairTickets() {
    TryShowOffer(TriggerKind::FairTickets, PrevWindow::ResourceBuy);
}

void TriggerOffersManager::HandleFailedUpgradeHero() {
    TryShowOffer(TriggerKind::HeroUpgrade, PrevWindow::UpgradeHero);
}

void TriggerOffersManager::HandleFailedUpgradeWorker() {
    TryShowOffer(TriggerKind::WorkerUpgrade, PrevWindow::WorkerUpgrade);
}

void TriggerOffersManager::HandleFailedUpgradeInventory() {
    TryShowOffer(TriggerKind::StorageUpgrade, PrevWindow::Inventory);
}

void TriggerOffersManager::HandleFailedBuildSocial() {
    TryShowOffer(TriggerKind::SocialBuild, PrevWindow::SocialBuild);
}

void TriggerOffersManager::HandleFailedBuyExpansion() {
    TryShowOffer(TriggerKind::ExpansionSoft, PrevWindow::ExpansionBuy);
}

void TriggerOffersManager::HandleExpansionBought() {
    TryShowOffer(TriggerKind::ExpansionBought, PrevWindow::ExpansionBuy);
}

void TriggerOffersManager::HandleBankDeactivation(bool openedManually, bool purchaseCompleted, BillingType type,
                                                  PrevWindow /*openFrom*/, bool offersExpanded) {
    if (purchaseCompleted || (openedManually && !offersExpanded))
        return;
    if (type == BillingType::SoftCurrency)
        TryShowOffer(openedManually ? TriggerKind::BankSoftOffers : TriggerKind::BankSoft, PrevWindow::Bank);
    else if (type == BillingType::HardCurrency)
        TryShowOffer(openedManually ? TriggerKind::BankHardOffers : TriggerKind::BankHard, PrevWindow::Bank);
}

// Choosing and waiting

bool TriggerOffersManager::TryShowOffer(TriggerKind type, PrevWindow source) {
    if (_offerActive || !Unasked::Offers)
        return false;
    const auto offers = DB::instance->GameData.GetTriggerOffers();
    const auto offer = std::ranges::find(offers, type, [](const auto& each) { return each.TriggerType->Type; });
    if (offer == offers.end() || !MayShow(*offer))
        return false;

    _offerActive = true;
    WaitForFreeScreen(*offer, source);
    return true;
}

bool TriggerOffersManager::MayShow(const cfg::TriggerOffer& offer) const {
    // Without the store there is no price to show.
    if (!offer.ProductId.empty() && BillingManager::instance->GetPriceString(offer.ProductId).empty())
        return false;
    return (offer.Limit == -1 || GetShowCount(offer.Id) < offer.Limit) && OfferCoolDownLeft(offer) < 1 &&
           CommonCoolDownLeft() < 1 && LuaExtension::IsTrue(offer.Requirement);
}

void TriggerOffersManager::WaitForFreeScreen(const cfg::TriggerOffer& offer, PrevWindow source) {
    StopDelay();
    const auto show = [this, &offer, source] {
        // An offer would cover what the pointer is just showing, and end it.
        if (UIManager::instance->HasBlockingActivities() || FindManager::instance->IsPointerActive())
            return WaitForFreeScreen(offer, source);
        StopDelay();
        _offerActive = false;
        if (const Ref window = UIManager::instance->EnqueueWindow<UIWindowTriggerOffers>(source))
            window->SetContent(offer);
    };
    UIManager::instance->WaitForActivities(this, [this, &offer, source, show] {
        _delayedOffer = TimeManager::instance->DelayedCall(this, offer.Delay, show);
        EventAggregator::instance->OnActivityStart.Add(this,
                                                       [this, &offer, source] { WaitForFreeScreen(offer, source); });
    });
}

void TriggerOffersManager::StopDelay() {
    _delayedOffer.Cancel();
    EventAggregator::instance->OnActivityStart.RemoveAll(this);
}

// Showing and answering

void TriggerOffersManager::HandleOfferShown(const cfg::TriggerOffer& offer) {
    _currentOffer = &offer;
    if (!HasSeen(offer.Id))
        _state->ShownOffers.push_back({offer.Id});
    TriggeredOffer& record = *FindRecord(offer.Id);
    ++record.Counter;
    record.ShowTimeStamp = TimeUtils::CurrentUnixTime();
    EventAggregator::instance->HandleTriggerOfferShow(&offer, !offer.ProductId.empty());
}

OfferResult TriggerOffersManager::TryBuyOffer() {
    if (!_currentOffer)
        return OfferResult::NotForSale;
    const cfg::TriggerOffer& offer = *_currentOffer;
    const std::string trigger = boost::describe::enum_to_string(offer.TriggerType->Type, "");
    if (!offer.ProductId.empty()) {
        if (!NetworkEngine::IsConnectedToInternet())
            return OfferResult::Offline;
        constexpr int None = BillingManager::NoneOfferId;
        BillingManager::instance->BuyProduct(offer.ProductId, PurchaseSource::TriggerOffer, None, None, trigger,
                                             &offer);
        return OfferResult::SentToStore;
    }

    const cfg::ItemPile& price = *offer.CustomPurchase->Price;
    if (!InventoryManager::instance->Take(price))
        return OfferResult::CannotPay;
    Answer(TriggeredOfferActions::Bought);
    const std::vector<ItemPileState> goods = RewardManager::GetComplexRewardList(*offer.CustomPurchase->Reward);
    RewardManager::instance->GiveInBox(RewardObject(goods), CurrencySource::InstantOffer);
    AnalyticsManager::instance->SpendCurrency(price.Item->Id, CurrencySource::InstantOffer, goods.at(0).ItemName,
                                              price.Count, trigger);
    return OfferResult::Bought;
}

void TriggerOffersManager::HandleOfferBought() {
    // By the purchase and not by the window: it may have been paid for in an earlier run.
    const std::string& id = BillingManager::instance->LastDelivered().TriggerOfferId;
    if (TriggeredOffer* record = FindRecord(id))
        record->LastAction = TriggeredOfferActions::Bought;
    if (_currentOffer && _currentOffer->Id == id)
        _currentOffer = nullptr;
}

void TriggerOffersManager::Answer(TriggeredOfferActions action) {
    if (const cfg::TriggerOffer* offer = std::exchange(_currentOffer, nullptr))
        FindRecord(offer->Id)->LastAction = action;
}

// The records

TriggeredOffer* TriggerOffersManager::FindRecord(std::string_view id) const {
    const auto record = std::ranges::find(_state->ShownOffers, id, &TriggeredOffer::Id);
    return record != _state->ShownOffers.end() ? &*record : nullptr;
}

int TriggerOffersManager::GetShowCount(std::string_view id) const {
    const TriggeredOffer* record = FindRecord(id);
    return record ? record->Counter : 0;
}

int64_t TriggerOffersManager::OfferCoolDownLeft(const cfg::TriggerOffer& offer) const {
    const TriggeredOffer* record = FindRecord(offer.Id);
    return record ? record->ShowTimeStamp + WholeMilliseconds(offer.CooldDown) - TimeUtils::CurrentUnixTime() : 0;
}

int64_t TriggerOffersManager::CommonCoolDownLeft() const {
    TriggeredOffer last;
    for (const TriggeredOffer& record : _state->ShownOffers) {
        if (record.ShowTimeStamp >= last.ShowTimeStamp)
            last = record;
    }
    const cfg::TriggerOfferSettings& settings = DB::instance->GameData.TriggerOfferSettings();
    auto pause = settings.BaseCooldown;
    if (!BillingManager::instance->IsPaying())
        pause += settings.NonPayingExtraTimer;
    if (last.LastAction == TriggeredOfferActions::Bought)
        pause += settings.PrevOfferExtraTimer;
    return last.ShowTimeStamp + WholeMilliseconds(pause) - TimeUtils::CurrentUnixTime();
}

}  // namespace game
