// What the bank's documents need: rewards, and products that the server sells.

#include <algorithm>

#include "game/configuration/ContentChecker.h"
#include "game/configuration/GameDataExtensions.h"
#include "game/configuration/documents/Store.h"
#include "game/store/billing/TestStore.h"

namespace game {
namespace {

const ContentRule bankIsStocked([](ContentChecker& check) {
    const std::vector<PaymentOption> sold = TestStore::ReadShelf().Products;
    for (const PaymentOption& option : sold) {
        for (const auto& [item, count] : option.drop)
            check.NeedDocument({TestStore::ShelfPath}, cfg::DocumentType::Item, item);
    }
    const auto needProduct = [&](const auto& document) {
        const auto option = std::ranges::find(sold, GetStoreId(document), &PaymentOption::productId);
        check.Expect(option != sold.end() && !option->drop.empty(), {document, "GooglePlayId"},
                     "the server has no goods for this product");
    };
    for (const cfg::Billing& product : check.Documents().GetBillings()) {
        if (!product.InAppImageId.empty())
            needProduct(product);
        check.Expect(std::ranges::count(sold, GetStoreId(product), &PaymentOption::productId) > 0,
                     {product, "GooglePlayId"}, "the server doesn't sell this product");
    }
    for (const cfg::Subscriptions& subscription : check.Documents().GetSubscriptions()) {
        needProduct(subscription);
        check.Expect(subscription.ResetTime.count() > 0 && subscription.ResetTime <= subscription.ActivePeriod,
                     {subscription, "ResetTime"}, "must be above 0 and within the active period");
    }
    for (const cfg::FreeBankOptions& gift : check.Documents().GetFreeBankOptions())
        check.Expect(!gift.Reward.empty(), {gift, "Reward"}, "must not be empty");
});

}  // namespace
}  // namespace game
