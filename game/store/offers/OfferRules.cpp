// What an offer for a moment of need must have: goods, one price, and a moment of its own.

#include <algorithm>
#include <set>

#include "game/configuration/ContentChecker.h"
#include "game/configuration/documents/Store.h"
#include "game/economy/rewards/RewardManager.h"
#include "game/store/billing/TestStore.h"

namespace game {
namespace {

const ContentRule triggerOffersCanBeSold([](ContentChecker& check) {
    const std::vector<PaymentOption> sold = TestStore::ReadShelf().Products;
    const auto isSold = [&](const std::string& id) {
        return id.empty() || std::ranges::count(sold, id, &PaymentOption::productId) > 0;
    };
    std::set<cfg::OfferTriggerTypeType> moments;
    for (const cfg::TriggerOffer& offer : check.Documents().GetTriggerOffers()) {
        const auto& purchase = offer.CustomPurchase;
        check.Expect(purchase && purchase->Reward && !RewardManager::GetComplexRewardList(*purchase->Reward).empty(),
                     {offer, "CustomPurchase"}, "must have a reward");
        check.Expect(offer.ProductId.empty() == (purchase && purchase->Price), {offer, "ProductId"},
                     "an offer has either a product or a price of its own");
        check.Expect(isSold(offer.ProductId) && isSold(offer.OldProductId), {offer, "ProductId"},
                     "the server doesn't sell this product, or the former one");
        check.Expect(offer.Limit != 0, {offer, "Limit"}, "an offer with 0 is never made; -1 is no limit");
        check.Expect(moments.insert(offer.TriggerType->Type).second, {offer, "TriggerType"},
                     "only the first offer of a moment is ever shown");
    }
});

}  // namespace
}  // namespace game
