#pragma once

#include <optional>
#include <string_view>
#include <utility>
#include <vector>

#include "game/core/EventPayloads.h"
#include "game/network/ServerRecords.h"
#include "game/store/billing/OfferData.h"
#include "game/store/billing/PiggyBank.h"

namespace cfg {
struct Billing;
struct Subscriptions;
}  // namespace cfg

namespace game {

struct WorkerPreview;

/// What the server sells for real money: its products, and the offers that it makes for a limited time.
/// `BillingManager` asks the server for both.
class Assortment {
public:
    using Piles = std::vector<ItemPileState>;
    static constexpr int NoneOfferId = -1;

    // Products

    /// The price on the server's list. -1 if the product isn't on it.
    double GetPriceFromOurServer(std::string_view productId) const;
    /// What the player gets: the goods of the offer, or without an offer those of the product.
    Piles GetProductDrop(std::string_view productId, int offerId = NoneOfferId, bool forSubscription = false) const;
    std::vector<const cfg::Billing*> GetProductsData(BillingType type) const;
    static const cfg::Billing* GetProductData(std::string_view productId);
    std::pair<const cfg::Subscriptions*, const PaymentOption*> GetSubscriptionData(std::string_view productId) const;

    // Offers

    const std::vector<OfferData>& GetOffersData() const { return _offers; }
    const OfferData* GetOfferData(int exclusiveId, int offerId) const;
    const std::vector<OfferState>& OffersStates() const { return *_offersStates; }
    /// Whether the offer can still be bought: it has time left, and the player hasn't bought it yet.
    bool IsActive(const OfferData& offer) const;
    game::PiggyBank& PiggyBank() const { return *_piggyBank; }
    static Own<WorkerPreview> GetWorkerFromStats(const WorkerOfferStats& stats);

protected:
    /// Takes over what the save knows of earlier offers.
    void ReadSave(BillingState& state);
    bool HasProducts() const { return !_products.empty(); }
    void SetProducts(const std::vector<PaymentOption>& products) { _products = products; }
    void SetOffers(const std::vector<ExclusiveInfo>& exclusives);

    const OfferData* FindOffer(int offerId) const;
    OfferState* FindOfferState(int offerId) const;

private:
    const PaymentOption* FindOption(std::string_view productId, std::optional<BillingType> type = {}) const;
    void AddOffer(const ExclusiveInfo& exclusive, const OfferExtendedInfo& info);

    std::vector<PaymentOption> _products;
    std::vector<OfferData> _offers;
    std::vector<OfferState>* _offersStates = nullptr;
    Own<game::PiggyBank> _piggyBank;
};

}  // namespace game
