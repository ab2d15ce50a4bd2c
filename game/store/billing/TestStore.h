#pragma once

#include "game/network/ServerRecords.h"
#include "game/store/billing/Store.h"

namespace game {

/// A store that takes no money, and behaves like one that does: it asks, signs its receipts, and keeps open purchases
/// in a file of the data folder. Its prices and its key are the local server's.
class TestStore : public IStore {
public:
    /// How the store behaves in a test.
    struct Habits {
        bool IsUnreachable = false;
        bool Declines = false;
        bool SkipsDialog = false;
        /// The store takes the payment and reports nothing.
        bool Stalls = false;
        bool LosesConfirmations = false;
    };
    static Habits Habit;

    static constexpr const char* ShelfPath = "server/store.json";
    struct Shelf {
        std::string Key;
        std::vector<PaymentOption> Products;
    };
    /// The products and the key of the local server. Empty if the file is missing.
    static Shelf ReadShelf();

    explicit TestStore(StoreListener& listener) : _listener(listener) {}

    void Initialize(const std::vector<std::string>& productIds) override;
    const StoreProduct* FindProduct(std::string_view productId) const override;
    void InitiatePurchase(const StoreProduct& product) override;
    void ReportOpenPurchases() override;
    void ConfirmPendingPurchase(const StorePurchase& purchase) override;

    /// These two read and write the file of open purchases. They throw if it cannot be opened or written; one that is
    /// damaged is put aside.
    static std::vector<StorePurchase> OpenPurchases();
    static void KeepOpen(const std::vector<StorePurchase>& purchases);
    /// Makes the receipt of a new order.
    static std::string MakeReceipt(std::string_view productId, std::string_view key);

private:
    void Charge(const std::string& productId);

    StoreListener& _listener;
    std::vector<StoreProduct> _products;
    std::string _key;
};

}  // namespace game
