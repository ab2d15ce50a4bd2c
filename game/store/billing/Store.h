#pragma once

#include <string>
#include <string_view>
#include <vector>

#include "engine/core/Describe.h"
#include "engine/core/Object.h"
#include "game/Game.h"
#include "game/core/texts/LocalizationEngine.h"

namespace game {

struct StoreProduct {
    std::string Id;
    int Cents = 0;
    std::string Currency;

    double Price() const { return Cents / 100.0; }
    /// With its currency, as the player reads it.
    std::string PriceText() const {
        return LocalizationEngine::GetTerm("Unit_money", Cents / 100, Cents % 100, Currency);
    }
};

/// A purchase that is paid for, and open until the game confirms it.
struct StorePurchase {
    std::string ProductId;
    /// The proof of the payment: JSON whose "Payload" is JSON again, with the signed "json" and its "signature".
    std::string Receipt;

    bool operator==(const StorePurchase&) const = default;
};
BOOST_DESCRIBE_STRUCT(StorePurchase, (), (ProductId, Receipt))

BOOST_DEFINE_ENUM_CLASS(PurchaseFailureReason, PurchasingUnavailable, UserCancelled, PaymentDeclined,
                        DuplicateTransaction);

/// Hears from a store what becomes of purchases.
class StoreListener {
public:
    /// Called when the store has opened; never if it cannot be reached.
    virtual void OnInitialized() = 0;
    /// Called for a purchase that is paid for. It may come any number of times for one purchase, in this run and in
    /// later ones.
    virtual void ProcessPurchase(const StorePurchase& purchase) = 0;
    virtual void OnPurchaseFailed(const std::string& productId, PurchaseFailureReason reason) = 0;

protected:
    ~StoreListener() = default;
};

/// A store that takes the player's money.
class IStore : public Object {
public:
    /// Opens the store, which then reports the purchases that are still open.
    virtual void Initialize(const std::vector<std::string>& productIds) = 0;
    /// The store's entry for the product. Null if the store doesn't sell it.
    virtual const StoreProduct* FindProduct(std::string_view productId) const = 0;
    virtual void InitiatePurchase(const StoreProduct& product) = 0;
    virtual void ReportOpenPurchases() = 0;
    /// Closes a purchase for good, so that the store no longer reports it.
    virtual void ConfirmPendingPurchase(const StorePurchase& purchase) = 0;
};

}  // namespace game
