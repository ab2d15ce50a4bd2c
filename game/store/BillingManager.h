#pragma once

#include <functional>
#include <string>
#include <string_view>
#include <vector>

#include "engine/core/Event.h"
#include "game/core/BaseManager.h"
#include "game/core/EventPayloads.h"
#include "game/network/ServerRecords.h"
#include "game/store/billing/OfferData.h"
#include "game/store/billing/PiggyBank.h"
#include "game/store/billing/Store.h"

namespace cfg {
struct Billing;
struct Subscriptions;
struct TriggerOffer;
}  // namespace cfg

namespace game {

struct WorkerPreview;

/// Sells for real money. The server says what there is and what it holds, the store what it costs.
///
/// What was paid for arrives exactly once, wherever the game ends or the server fails: the goods are saved with the
/// purchase before the store asks, the server verifies the receipt, goods and receipt are saved together, and only then
/// is the store told to close the purchase. Until then it reports it again at every start.
class BillingManager : public BaseManager<BillingManager>, private StoreListener {
public:
    using Piles = std::vector<ItemPileState>;
    static constexpr int NoneOfferId = -1;

    /// The store is open.
    Event<> Initialized;
    Event<> OffersLoaded;

    /// The next purchase in the bank is unpacked in a popup, as an offer always is.
    bool ShowRewardWindow = false;

    void Initialize(PlayerState& state) override;

    bool IsInitialized() const { return _isInitialized; }
    bool IsPaying() const { return _state->PlayerIsPaying; }
    game::PiggyBank& PiggyBank() const { return *_piggyBank; }

    // Buying

    /// The hub tells how it ends. It does nothing while the store is closed, and for a product without goods.
    /// A trigger offer's reward comes with the product's own, as one purchase.
    void BuyProduct(const std::string& productId, PurchaseSource source, int exclusiveId = NoneOfferId,
                    int offerId = NoneOfferId, const std::string& trigger = "Undefined",
                    const cfg::TriggerOffer* triggerOffer = nullptr);
    /// Begins to buy an offer of the server.
    OfferResult TryBuyOffer(const OfferData& offer);
    /// For those who hear `OnBillingProcessCompleted`: the purchase that it is about.
    const OfferPendingPurchase& LastDelivered() const { return _lastDelivered; }

    // Products

    /// Empty where the store doesn't sell it.
    std::string GetPriceString(std::string_view productId) const;
    /// -1 while the store is closed and for no id, 0 where the store doesn't sell it.
    double GetPrice(std::string_view productId) const;
    /// -1 where the server doesn't list it.
    double GetPriceFromOurServer(std::string_view productId) const;
    /// The offer's goods, or without one the product's own.
    Piles GetProductDrop(std::string_view productId, int offerId = NoneOfferId, bool forSubscription = false) const;
    std::vector<const cfg::Billing*> GetProductsData(BillingType type) const;
    static const cfg::Billing* GetProductData(std::string_view productId);
    std::pair<const cfg::Subscriptions*, const PaymentOption*> GetSubscriptionData(std::string_view productId) const;

    // The server's offers

    /// The callback comes only with the offers.
    void LoadOffersData(std::function<void()> callback = {});
    const std::vector<OfferData>& GetOffersData() const { return _offers; }
    const OfferData* GetOfferData(int exclusiveId, int offerId) const;
    const std::vector<OfferState>& OffersStates() const { return _state->OffersStates; }
    /// Neither bought nor over.
    bool IsActive(const OfferData& offer) const;
    static Own<WorkerPreview> GetWorkerFromStats(const WorkerOfferStats& stats);

private:
    void OnInitialized() override;
    void ProcessPurchase(const StorePurchase& purchase) override;
    void OnPurchaseFailed(const std::string& productId, PurchaseFailureReason reason) override;

    void LoggedToServerHandler(bool isLoggedIn);
    void GetPaymentsData();
    void ReportOpenPurchases();
    void StartPurchase(OfferPendingPurchase order, PurchaseSource source, const std::string& trigger);
    void AttachReceipt(std::string_view productId, const std::string& receiptId);
    void HandleVerified(const StorePurchase& purchase, const std::string& receiptId);
    void HandleNotVerified(const StorePurchase& purchase, const std::string& receiptId, ResultCode code);
    bool CanDeliver(const OfferPendingPurchase& order) const;
    void Deliver(const OfferPendingPurchase& order);
    /// What the purchase would hold if it began now.
    OfferPendingPurchase MakeOrder(const std::string& productId, int offerId) const;
    /// With an empty receipt id, the product's latest attempt that has no receipt.
    OfferPendingPurchase* FindPending(std::string_view productId, std::string_view receiptId) const;
    /// Removes it, and gives its offer's id.
    int DropPending(std::string_view productId, std::string_view receiptId);
    void ShowDelivered();
    void ReportFailure(const std::string& productId, int offerId, std::string_view reason) const;

    const PaymentOption* FindOption(std::string_view productId, std::optional<BillingType> type = {}) const;
    const OfferData* FindOffer(int offerId) const;
    OfferState* FindOfferState(int offerId) const;
    void RebuildOffers(const std::vector<ExclusiveInfo>& exclusives);
    void ListOffer(const ExclusiveInfo& exclusive, const OfferExtendedInfo& info);

    BillingState* _state = nullptr;
    std::vector<PaymentOption> _paymentsData;
    std::vector<OfferData> _offers;
    Own<game::PiggyBank> _piggyBank;
    Own<IStore> _store;
    bool _isInitialized = false;

    // Of the last purchase that began in this run
    PurchaseSource _cachedSource = PurchaseSource::Bank;
    std::string _cachedTrigger;
    OfferPendingPurchase _lastDelivered;
};

}  // namespace game
