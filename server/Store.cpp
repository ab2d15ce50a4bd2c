// Products, payments and offers.

#include "engine/core/Digest.h"
#include "server/Call.h"

namespace server {
namespace {

/// How often an offer can be had, and how often it still can. A total of 0 is no limit.
Json CountsOfOffer(const Call& call, const Json& offer) {
    const int64_t id = offer.at("id");
    const auto bought = call.Db.Find("SELECT count FROM bought_offers WHERE user = ? AND offer = ?", call.User, id);
    return {{"id", id}, {"useCount", bought ? bought->Number(0) : 0}, {"totalCount", offer.value("totalCount", 0)}};
}

/// A device that has lost its account gets another, which a social login connects with the same farm again.
bool IsSamePlayer(const Call& call, const std::string& user) {
    return call.Db
        .Find("SELECT 1 FROM users AS a JOIN users AS b ON a.storage = b.storage WHERE a.id = ? AND b.id = ?",
              call.User, user)
        .has_value();
}

}  // namespace

Json ListProducts(Call& call) {
    return call.Content.Store.value("products", Json::object());
}

Json VerifyPayment(Call& call) {
    const std::string key = call.Content.Store.value("key", "");
    const std::string& signedData = call.Text("signedData");
    if (key.empty() ||
        !engine::Digest::AreEqual(engine::Digest::Signature(key, signedData), call.Text("dataSignature")))
        throw Refusal::InvalidPayment;

    // The test store's key is known to everybody, so a signature doesn't make this harmless.
    constexpr size_t LongestOrderId = 200;
    const Json purchase = ParseRequest(signedData);
    const std::string orderId = purchase.at("orderId"), productId = purchase.at("productId");
    if (orderId.size() > LongestOrderId)
        throw Refusal::InvalidPayment;
    if (const auto earlier = call.Db.Find("SELECT user FROM payments WHERE id = ?", orderId))
        throw IsSamePlayer(call, earlier->Texts[0]) ? Refusal::PaymentAlreadyVerified : Refusal::PaymentOfAnotherPlayer;
    for (const Json& product : ListProducts(call)) {
        if (product.at("productId") == productId) {
            call.Db.Run("INSERT INTO payments VALUES (?, ?, ?, ?)", orderId, call.User, productId,
                        product.value("price", 0));
            return productId;
        }
    }
    throw Refusal::InvalidPayment;
}

Json ListExclusives(Call& call) {
    const std::string& language = call.Text("locale");
    Json exclusives = Json::array();
    for (const Json& entry : call.Content.Exclusives) {
        const Round round = Round::Of(entry, call.RegistrationTime(), call.Now);
        if (!round.IsRunning())
            continue;
        Json offers = Json::array();
        for (const Json& offer : entry.at("offers")) {
            offers.push_back(CountsOfOffer(call, offer));
            offers.back().update({{"attributes", AttributesOf(offer)}, {"localizedStrings", TextsOf(offer, language)}});
        }
        exclusives.push_back({{"id", entry.at("id")},
                              {"name", entry.value("name", "")},
                              {"sinceStartedMillis", round.SinceStarted},
                              {"durationMillis", round.Duration},
                              {"offers", std::move(offers)},
                              {"attributes", AttributesOf(entry)},
                              {"localizedStrings", TextsOf(entry, language)}});
    }
    return {{"exclusives", std::move(exclusives)}};
}

Json BuyOffer(Call& call) {
    const int64_t id = call.Payload().at("offerId");
    for (const Json& exclusive : call.Content.Exclusives) {
        for (const Json& offer : exclusive.at("offers")) {
            if (offer.at("id") != id)
                continue;
            if (const Json counts = CountsOfOffer(call, offer);
                counts["totalCount"] > 0 && counts["useCount"] >= counts["totalCount"])
                throw Refusal::OfferOutOfStock;
            call.Db.Run("INSERT INTO bought_offers VALUES (?, ?, 1) ON CONFLICT DO UPDATE SET count = count + 1",
                        call.User, id);
            return {{"offer", CountsOfOffer(call, offer)}};
        }
    }
    throw Refusal::OfferNotFound;
}

Json GetSettings(Call& call) {
    Json settings = GetProfile(call);
    settings.update(ListExclusives(call));
    return settings;
}

}  // namespace server
