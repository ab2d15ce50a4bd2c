#pragma once

#include <functional>
#include <string>
#include <string_view>
#include <vector>

#include "engine/core/Event.h"
#include "engine/time/Routine.h"
#include "game/core/BaseManager.h"
#include "game/core/EventPayloads.h"
#include "game/economy/rewards/RewardObject.h"
#include "game/store/billing/Assortment.h"
#include "game/store/billing/Store.h"

namespace cfg {
struct TriggerOffer;
}

namespace game {

/// Sells for real money. The server says what there is and what it holds, the store what it costs: see `Assortment` and
/// `IStore`.
///
/// What was paid for arrives exactly once, wherever the game ends or the server fails: the goods are saved with the
/// purchase before the store asks, the server verifies the receipt, goods and receipt are saved together, and only then
/// is the store told to close the purchase. Until then it reports it again at every start.
class BillingManager : public BaseManager<BillingManager>, public Assortment, private StoreListener {
public:
    /// Raised when the store has opened.
    Event<> Initialized;
    /// Raised when the server's offers have come.
    Event<> OffersLoaded;

    /// If set, the next purchase in the bank is unpacked in a popup. An offer always is.
    bool ShowRewardWindow = false;

    void Initialize(PlayerState& state) override;

    bool IsInitialized() const { return _isInitialized; }
    bool IsPaying() const { return _state->PlayerIsPaying; }
    /// Asks the server for its offers. `callback` is called when they have come, and never if they don't.
    void LoadOffersData(std::function<void()> callback = {});

    /// The price as the player reads it, with its currency. Empty if the store doesn't sell the product.
    std::string GetPriceString(std::string_view productId) const;
    /// The store's price. -1 while the store is closed or without an id, and 0 if the store doesn't sell the product.
    double GetPrice(std::string_view productId) const;

    // Buying

    /// Begins a purchase in the store; the hub tells how it ends. Nothing happens while the store is closed, or for a
    /// product without goods. The reward of a trigger offer comes with the product's own goods, as one purchase.
    void BuyProduct(const std::string& productId, PurchaseSource source, int exclusiveId = NoneOfferId,
                    int offerId = NoneOfferId, const std::string& trigger = "Undefined",
                    const cfg::TriggerOffer* triggerOffer = nullptr);
    /// Begins to buy an offer that the server makes.
    OfferResult TryBuyOffer(const OfferData& offer);
    /// Has the store report once more what was paid for and has not arrived.
    void RestorePurchases();
    /// The purchase that `OnBillingProcessCompleted` has just told of.
    const OfferPendingPurchase& LastDelivered() const { return _lastDelivered; }

private:
    void OnInitialized() override;
    void ProcessPurchase(const StorePurchase& purchase) override;
    void OnPurchaseFailed(const std::string& productId, PurchaseFailureReason reason) override;

    void LoggedToServerHandler(bool isLoggedIn);
    void GetPaymentsData();
    void StartPurchase(OfferPendingPurchase order, PurchaseSource source, const std::string& trigger);
    void AttachReceipt(std::string_view productId, const std::string& receiptId);
    void HandleVerified(const StorePurchase& purchase, const std::string& receiptId);
    void HandleNotVerified(const StorePurchase& purchase, const std::string& receiptId, ResultCode code);
    bool CanDeliver(const OfferPendingPurchase& order) const;
    void Deliver(const OfferPendingPurchase& order);
    /// The order that a purchase would place now, with the goods that it would bring.
    OfferPendingPurchase MakeOrder(const std::string& productId, int offerId) const;
    /// An open purchase of the product, by its receipt. With an empty receipt id it is the latest attempt without a
    /// receipt.
    OfferPendingPurchase* FindPending(std::string_view productId, std::string_view receiptId) const;
    /// Removes an open purchase, and returns the id of its offer.
    int DropPending(std::string_view productId, std::string_view receiptId);
    void ShowDelivered();
    Routine UnpackInSight(RewardObject goods);
    void ReportFailure(const std::string& productId, int offerId, std::string_view reason) const;

    BillingState* _state = nullptr;
    Own<IStore> _store;
    bool _isInitialized = false;

    // What the last purchase that began in this run is reported with
    PurchaseSource _cachedSource = PurchaseSource::Bank;
    std::string _cachedTrigger;
    OfferPendingPurchase _lastDelivered;
};

}  // namespace game
