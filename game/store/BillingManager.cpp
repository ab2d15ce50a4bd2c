#include "game/store/BillingManager.h"

#include <algorithm>

#include <boost/describe/enum_to_string.hpp>
#include <spdlog/spdlog.h>

#include "engine/core/Digest.h"
#include "game/analytics/AnalyticsManager.h"
#include "game/community/MailManager.h"
#include "game/configuration/documents/Store.h"
#include "game/core/EventAggregator.h"
#include "game/core/time/DateUtils.h"
#include "game/economy/rewards/RewardManager.h"
#include "game/economy/rewards/RewardPopups.h"
#include "game/interface/UIManager.h"
#include "game/network/ConnectivityManager.h"
#include "game/network/NetworkEngine.h"
#include "game/network/Wire.h"
#include "game/network/publisher/PelkoService.h"
#include "game/player/GameController.h"
#include "game/player/PlayerState.h"
#include "game/player/save/SaveEngine.h"
#include "game/store/SubscriptionManager.h"
#include "game/store/bank/UIWindowBank.h"
#include "game/store/billing/TestStore.h"
#include "game/story/conversation/ConversationManager.h"

namespace game {
namespace {

struct SignedReceipt {
    std::string Data, Signature, ProductId;
};

std::optional<SignedReceipt> ReadReceipt(const StorePurchase& purchase) {
    const auto text = [](const Wire::Json& json, const char* name) {
        return Wire::Read<std::string>(Wire::Member(json, name));
    };
    try {
        const Wire::Json payload = Wire::Parse(text(Wire::Parse(purchase.Receipt), "Payload"));
        const std::string data = text(payload, "json");
        return SignedReceipt{data, text(payload, "signature"), text(Wire::Parse(data), "productId")};
    } catch (const Wire::Malformed& error) {
        spdlog::warn("The receipt for {} cannot be read, and stays open: {}", purchase.ProductId, error.what());
        return std::nullopt;
    }
}

/// A farm that is still loading is not saved, and one that the player may yet give up would take the goods with it. The
/// store is asked again once he has it, and keeps it.
bool CanKeepGoods() {
    const GameController& game = *GameController::Instance;
    return game.IsDetached || (game.PlayerControl && NetworkEngine::IsFarmSettled());
}

bool TrySaveToDisk() {
    GameController::Instance->SaveGame(false);
    return GameController::Instance->IsDetached || SaveEngine::TryFlush();
}

}  // namespace

void BillingManager::Initialize(PlayerState& state) {
    _state = &state.BillingState;
    ReadSave(state.BillingState);
    _store = Make<TestStore>(static_cast<StoreListener&>(*this));
    UIManager::instance->OpenBank = UIWindowBank::ShowBank;

    EventAggregator& hub = *EventAggregator::instance;
    hub.OnPlayerControlReceived.Add(this, &BillingManager::RestorePurchases);
    hub.OnBillingProcessCompleted.Add(this, &BillingManager::ShowDelivered);
    // A subscription that was paid for while it still ran has waited for this.
    hub.OnSubscriptionStatusChanged.Add(this, [this](SubscriptionStatus, SubscriptionStatus status) {
        if (status == SubscriptionStatus::CanBuy)
            RestorePurchases();
    });
    // One lost answer must not keep the bank, and a subscription's gems in it, shut for the whole visit.
    hub.OnHalfMinuteTick.Add(this, [this] {
        if (!_isInitialized && !HasProducts())
            LoggedToServerHandler(NetworkEngine::IsLoggedIn());
    });
    NetworkEngine::LoggedIn().Add(this, &BillingManager::LoggedToServerHandler);
    NetworkEngine::FarmSettled().Add(this, &BillingManager::RestorePurchases);
    LoggedToServerHandler(NetworkEngine::IsLoggedIn());
}

void BillingManager::LoggedToServerHandler(bool isLoggedIn) {
    if (!isLoggedIn)
        return;
    if (_isInitialized)
        return RestorePurchases();
    LoadOffersData([this] { GetPaymentsData(); });
    NetworkEngine::GetPlayerProfile(this, [this](const auto& profile) { _state->PaidTotal = profile.paidTotal; }, {});
}

void BillingManager::GetPaymentsData() {
    const auto openStore = [this](const std::vector<PaymentOption>& options) {
        SetProducts(options);
        std::vector<std::string> productIds;
        for (const PaymentOption& option : options)
            productIds.push_back(option.productId);
        if (!_isInitialized)
            _store->Initialize(productIds);
    };
    NetworkEngine::GetPaymentsListRequest(this, openStore, {});
}

void BillingManager::LoadOffersData(std::function<void()> callback) {
    const auto receive = [this, callback](const std::vector<ExclusiveInfo>& exclusives) {
        SetOffers(exclusives);
        OffersLoaded.Raise();
        if (callback)
            callback();
    };
    NetworkEngine::GetExclusivesListRequest(this, receive, {});
}

void BillingManager::OnInitialized() {
    _isInitialized = true;
    Initialized.Raise();
}

void BillingManager::RestorePurchases() {
    if (_isInitialized)
        _store->ReportOpenPurchases();
}

std::string BillingManager::GetPriceString(std::string_view productId) const {
    const StoreProduct* product = _store->FindProduct(productId);
    return product ? product->PriceText() : "";
}

double BillingManager::GetPrice(std::string_view productId) const {
    if (!_isInitialized || productId.empty())
        return -1;
    const StoreProduct* product = _store->FindProduct(productId);
    return product ? product->Price() : 0;
}

void BillingManager::ShowDelivered() {
    const auto comesByMail = [](const ItemPileState& pile) { return pile.Type == ItemPileType::SceneObjects; };
    const OfferPendingPurchase& purchase = LastDelivered();
    if (SubscriptionManager::IsSubscription(purchase.ProductId) || std::ranges::all_of(purchase.Goods, comesByMail))
        return;
    const bool isOffer = purchase.OfferId != NoneOfferId || !purchase.TriggerOfferId.empty();
    const bool isUnpacked = std::exchange(ShowRewardWindow, false) || isOffer;
    if (!isUnpacked || !UIManager::instance->Initialized())
        return RewardManager::ShowAnimatedResources(RewardObject(purchase.Goods), {});
    StartRoutine(this, UnpackInSight(RewardObject(purchase.Goods)));
}

/// Goods that were paid for earlier come at any time, and below a conversation nobody would see their box.
Routine BillingManager::UnpackInSight(RewardObject goods) {
    co_await Until([] { return !ConversationManager::instance->IsConversationActive(); });
    UILootBoxReward::Unpack(goods);
}

// Before the payment

OfferResult BillingManager::TryBuyOffer(const OfferData& offer) {
    if (!IsActive(offer))
        return OfferResult::NotForSale;
    if (!NetworkEngine::IsConnectedToInternet())
        return OfferResult::Offline;
    BuyProduct(offer.ProductId, PurchaseSource::Offer, offer.ExclusiveId, offer.OfferId);
    return OfferResult::SentToStore;
}

void BillingManager::BuyProduct(const std::string& productId, PurchaseSource source, int exclusiveId, int offerId,
                                const std::string& trigger, const cfg::TriggerOffer* triggerOffer) {
    if (!_isInitialized || (source == PurchaseSource::Offer && !GetOfferData(exclusiveId, offerId)))
        return;
    OfferPendingPurchase order = MakeOrder(productId, source == PurchaseSource::Offer ? offerId : NoneOfferId);
    if (triggerOffer) {
        order.TriggerOfferId = triggerOffer->Id;
        if (triggerOffer->CustomPurchase && triggerOffer->CustomPurchase->Reward) {
            for (const ItemPileState& pile : RewardManager::GetComplexRewardList(*triggerOffer->CustomPurchase->Reward))
                ItemPileUtils::AddRewardToPileList(order.Goods, pile);
        }
    }
    ConnectivityManager::instance->CheckConnection(
        this, NetworkEngine::PingRequest, [=, this] { StartPurchase(order, source, trigger); }, {},
        ConnectionCheckType::OpenDisposable, {.BlockGame = true, .ShowRetry = true});
}

OfferPendingPurchase BillingManager::MakeOrder(const std::string& productId, int offerId) const {
    const OfferData* offer = FindOffer(offerId);
    return {.ProductId = productId,
            .OfferId = offerId,
            .Goods = GetProductDrop(productId, offerId),
            .Worker = offer ? offer->WorkerReward : std::nullopt,
            .IsRepeatable = offer && offer->Repeatable,
            .UserId = NetworkEngine::UserId()};
}

bool BillingManager::CanDeliver(const OfferPendingPurchase& order) const {
    if (const cfg::Subscriptions* subscription = GetSubscriptionData(order.ProductId).first) {
        const SubscriptionState* state = SubscriptionManager::instance->GetItemState(subscription->Id);
        if (state && !state->CanBuy())
            return false;
    }
    return order.Worker || std::ranges::any_of(order.Goods, [](const ItemPileState& pile) { return pile.Count > 0; });
}

void BillingManager::StartPurchase(OfferPendingPurchase order, PurchaseSource source, const std::string& trigger) {
    const StoreProduct* product = _store->FindProduct(order.ProductId);
    if (!product || !CanDeliver(order))
        return;
    // An earlier attempt that the store never answered stays: it may have been paid for.
    _state->OffersPendingPurchase.push_back(order);

    _cachedSource = source;
    _cachedTrigger = trigger;
    EventAggregator::instance->HandleStartPurchase(source, order.ProductId, std::to_string(order.OfferId), trigger);
    if (TrySaveToDisk())
        _store->InitiatePurchase(*product);
    else
        OnPurchaseFailed(order.ProductId, PurchaseFailureReason::PurchasingUnavailable);
}

void BillingManager::OnPurchaseFailed(const std::string& productId, PurchaseFailureReason reason) {
    const int offerId = DropPending(productId, "");
    // An earlier attempt may have been paid for: after a restart, this one must not be taken for it.
    if (FindPending(productId, ""))
        TrySaveToDisk();
    ReportFailure(productId, offerId, boost::describe::enum_to_string(reason, ""));
}

// After it

void BillingManager::ProcessPurchase(const StorePurchase& purchase) {
    if (!CanKeepGoods())
        return;
    const std::optional<SignedReceipt> receipt = ReadReceipt(purchase);
    if (!receipt)
        return;
    const std::string id = Digest::Sha256(receipt->Data);
    // The server vouches only for what is signed.
    if (receipt->ProductId != purchase.ProductId)
        return HandleNotVerified(purchase, id, ResultCode::InvalidPayment);
    if (std::ranges::count(_state->SettledReceipts, id))
        return HandleVerified(purchase, id);

    AttachReceipt(purchase.ProductId, id);
    NetworkEngine::VerifyPaymentRequest(
        this, "Bank", purchase.ProductId, receipt->Data, receipt->Signature,
        [=, this](const std::string&) { HandleVerified(purchase, id); },
        [=, this](ResultCode code) {
            // The other player is the same one where this farm began the order with an account that was lost since.
            const OfferPendingPurchase* order = FindPending(purchase.ProductId, id);
            const bool isOwn = order && order->UserId != NetworkEngine::UserId();
            if (code == ResultCode::PaymentAlreadyVerified || (code == ResultCode::PaymentOfAnotherPlayer && isOwn))
                HandleVerified(purchase, id);
            else if (code != ResultCode::None)
                HandleNotVerified(purchase, id, code);
        });
}

void BillingManager::AttachReceipt(std::string_view productId, const std::string& receiptId) {
    OfferPendingPurchase* latest = FindPending(productId, "");
    if (!latest || FindPending(productId, receiptId))
        return;
    latest->ReceiptId = receiptId;
    // The store keeps one purchase of a product open at a time, so the attempts before this one were never paid for.
    while (FindPending(productId, ""))
        DropPending(productId, "");
}

void BillingManager::HandleVerified(const StorePurchase& purchase, const std::string& receiptId) {
    if (!CanKeepGoods())
        return;  // while the server was asked, the player has connected the farm with another device
    if (!std::ranges::count(_state->SettledReceipts, receiptId)) {
        const OfferPendingPurchase* pending = FindPending(purchase.ProductId, receiptId);
        const OfferPendingPurchase order = pending ? *pending : MakeOrder(purchase.ProductId, NoneOfferId);
        if (!CanDeliver(order))
            return spdlog::warn("{} is paid for and cannot be delivered now: it stays open", purchase.ProductId);
        DropPending(purchase.ProductId, receiptId);
        _state->SettledReceipts.push_back(receiptId);
        Deliver(order);
    }
    if (TrySaveToDisk())
        _store->ConfirmPendingPurchase(purchase);
}

void BillingManager::Deliver(const OfferPendingPurchase& order) {
    _lastDelivered = order;
    _state->LastPurchase = DateUtils::LocalNow();
    _state->PlayerIsPaying = true;
    ++_state->PaidTotal;

    const std::string offerId = std::to_string(order.OfferId);
    if (const cfg::Subscriptions* subscription = GetSubscriptionData(order.ProductId).first)
        SubscriptionManager::instance->BuySubscription(*subscription, order.Goods);
    else
        RewardManager::instance->AddReward(RewardObject(order.Goods), CurrencySource::Offer, offerId);
    if (order.Worker)
        MailManager::instance->AddLocalRewardWorker(GetWorkerFromStats(*order.Worker));
    PiggyBank().HandleOfferBuy(order.OfferId, order.Goods);

    OfferState* usedUp = order.IsRepeatable ? nullptr : FindOfferState(order.OfferId);
    if (usedUp) {
        usedUp->Type = OfferStateType::Bought;
        NetworkEngine::BuyOfferRequest(order.OfferId);
    }

    // The game is saved on this news, so nothing above may come after it.
    EventAggregator& hub = *EventAggregator::instance;
    hub.HandleBillingProcessCompleted(order.ProductId, order.OfferId);
    if (usedUp)
        hub.HandleOfferCompleted(order.OfferId);
    AnalyticsManager::instance->AddPaymentEvent(order.ProductId, 1, GetPrice(order.ProductId));
    hub.HandleCompletePurchase(_cachedSource, order.ProductId, offerId, FindOffer(order.OfferId), _cachedTrigger);
    PelkoService::Current().TrackPurchase(order.ProductId);
}

void BillingManager::HandleNotVerified(const StorePurchase& purchase, const std::string& receiptId, ResultCode code) {
    const OfferPendingPurchase* pending = FindPending(purchase.ProductId, receiptId);
    const int offerId = pending ? pending->OfferId : NoneOfferId;
    // Any other may be a payment after all, as one that was made before this device lost its account.
    if (code == ResultCode::InvalidPayment) {
        DropPending(purchase.ProductId, receiptId);
        _store->ConfirmPendingPurchase(purchase);
    }
    ReportFailure(purchase.ProductId, offerId, boost::describe::enum_to_string(code, "Unknown"));
}

OfferPendingPurchase* BillingManager::FindPending(std::string_view productId, std::string_view receiptId) const {
    auto& all = _state->OffersPendingPurchase;
    for (auto pending = all.rbegin(); pending != all.rend(); ++pending) {
        if (pending->ProductId == productId && pending->ReceiptId == receiptId)
            return &*pending;
    }
    return nullptr;
}

int BillingManager::DropPending(std::string_view productId, std::string_view receiptId) {
    const OfferPendingPurchase* pending = FindPending(productId, receiptId);
    if (!pending)
        return NoneOfferId;
    const int offerId = pending->OfferId;
    auto& all = _state->OffersPendingPurchase;
    all.erase(all.begin() + (pending - all.data()));
    return offerId;
}

void BillingManager::ReportFailure(const std::string& productId, int offerId, std::string_view reason) const {
    EventAggregator::instance->HandleFailPurchase(_cachedSource, productId, std::to_string(offerId),
                                                  fmt::format("GameServer_{}", reason), _cachedTrigger);
}

}  // namespace game
