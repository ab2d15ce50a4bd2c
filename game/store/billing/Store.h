#pragma once

#include <string>
#include <string_view>
#include <vector>

#include "engine/core/Describe.h"
#include "engine/core/Object.h"
#include "game/Game.h"

namespace game {

struct StoreProduct {
    std::string Id;
    std::string PriceText;  ///< with its currency, as the player reads it
    double Price = 0;
};

/// Paid for, and open until it is confirmed.
struct StorePurchase {
    std::string ProductId;
    /// JSON whose "Payload" is JSON again, with the signed "json" and its "signature".
    std::string Receipt;

    bool operator==(const StorePurchase&) const = default;
};
BOOST_DESCRIBE_STRUCT(StorePurchase, (), (ProductId, Receipt))

BOOST_DEFINE_ENUM_CLASS(PurchaseFailureReason, PurchasingUnavailable, UserCancelled, PaymentDeclined,
                        DuplicateTransaction);

/// Whom a store tells what becomes of purchases.
class StoreListener {
public:
    /// Doesn't come where the store cannot be reached.
    virtual void OnInitialized() = 0;
    /// May come any number of times for one purchase, in this run and in later ones.
    virtual void ProcessPurchase(const StorePurchase& purchase) = 0;
    virtual void OnPurchaseFailed(const std::string& productId, PurchaseFailureReason reason) = 0;

protected:
    ~StoreListener() = default;
};

/// Whoever takes the player's money.
class IStore : public Object {
public:
    /// Then reports the purchases that are still open.
    virtual void Initialize(const std::vector<std::string>& productIds) = 0;
    /// None for what it doesn't sell.
    virtual const StoreProduct* FindProduct(std::string_view productId) const = 0;
    virtual void InitiatePurchase(const StoreProduct& product) = 0;
    virtual void ReportOpenPurchases() = 0;
    /// Closes it for good.
    virtual void ConfirmPendingPurchase(const StorePurchase& purchase) = 0;
};

}  // namespace game
