// Videos, purchases and offers, and the fair's games.

#include <climits>

#include "game/configuration/documents/Store.h"
#include "game/economy/LevelManager.h"
#include "game/fair/FairManager.h"
#include "game/farm/shop/UnlockManager.h"
#include "game/orders/trucks/SalesTruckManager.h"
#include "game/orders/visitor/DirectorEventManager.h"
#include "game/player/state/FairState.h"
#include "game/reports/analytics/Reporting.h"
#include "game/store/BillingManager.h"
#include "game/store/bank/UIWindowBank.h"
#include "game/store/videos/AdManager.h"

namespace game::Reports {
namespace {

// Builds the part that all video records share. Any source other than the order board and the
// truck takes its remaining views from the director's trucks.
EventsData::AdEventDataBase AboutVideo(AdSource source) {
    const int viewsLeft = source == AdSource::OrderBoard ? AdManager::instance->OrderBoardAdRemain()
                          : source == AdSource::Truck    ? AdManager::instance->TruckAdRemain()
                                                         : DirectorEventManager::instance->RemainTrucksToday();
    return {TextOf(source), viewsLeft, SubscriptionIsActive(), SubscriptionDaysLeft()};
}

// The order board has no time limit to report, so it leaves the switch and gets 0.
int TimeLeftAt(AdSource source) {
    switch (source) {
        case AdSource::Truck:
            return Rounded(SalesTruckManager::instance->GetTimeLeft(AdManager::instance->TruckIndex()));
        case AdSource::Producer: return Rounded(DirectorEventManager::instance->UntilTruckLeaves());
        case AdSource::OrderBoard: break;
    }
    return 0;
}

/// What was just bought still counts as available.
int CountAvailableOffers(const OfferData* justBought = nullptr) {
    // The limit is strict: an offer with exactly 600 seconds left is not counted, one with 601 is.
    constexpr float LeastSecondsLeft = 10 * 60;
    const BillingManager& billing = *BillingManager::instance;
    return static_cast<int>(std::ranges::count_if(billing.GetOffersData(), [&](const OfferData& offer) {
        // An offer without a saved state never counts, not even the one just bought.
        const auto saved = std::ranges::find(billing.OffersStates(), offer.OfferId, &OfferState::OfferId);
        // The bought offer is recognised by its address, so justBought has to point at the very
        // element in the billing manager's offers; a copy with the same id would not match.
        const bool isAvailable =
            saved != billing.OffersStates().end() && (saved->Type == OfferStateType::Active || &offer == justBought);
        return isAvailable && offer.SecondsLeft() > LeastSecondsLeft;
    }));
}

/// The purchase's record, with the server's price.
template <std::derived_from<EventsData::PurchaseStart> Record>
Record AboutPurchase(PurchaseSource source, const std::string& itemId, const std::string& offerId,
                     const std::string& trigger) {
    // Offers put their id before the item: offer "A" with item "gem" is reported as "A_gem". A
    // trigger offer does so too, except in a failed purchase, which reports plain "gem".
    const bool namesOffer = source == PurchaseSource::Offer || (source == PurchaseSource::TriggerOffer &&
                                                                !std::same_as<Record, EventsData::PurchaseFailed>);
    Record record;
    record.ItemId = namesOffer ? offerId + "_" + itemId : itemId;
    record.Source = Record::SourceNaming(source);
    // Source has to be set before this line, because it stands in for the trigger when there is
    // neither an offer ("-1") nor a known trigger.
    record.Trigger = offerId == "-1" && trigger == "Undefined" ? record.Source : trigger;
    record.PreviousWindow = TextOf(UIWindowBank::OpenFrom);
    record.Subscription = SubscriptionIsActive();
    record.SubscriptionDaysLeft = SubscriptionDaysLeft();
    // The number is asked for by the record's name joined to the finished ItemId, so ItemId must
    // be set first. Starts, completions and failures of the same item therefore use separate keys.
    record.SequenceNumber = GetSequenceNumber(std::string(Record::Name) + record.ItemId);
    // The price is looked up by the bare item id, not by ItemId, which may carry the offer's
    // prefix.
    record.Price = BillingManager::instance->GetPriceFromOurServer(itemId);
    record.OffersAvailable = CountAvailableOffers();
    return record;
}

// Gives "True" as soon as the game appears once among the bought ones; how often it was bought
// does not matter.
std::string WasPaidFor(const FairState& fair, std::string_view game) {
    return TextOf(std::ranges::count(fair.BoughtGames, game, &BoughtMiniGame::Id) > 0);
}

// Chooses the record by the game's name. Score, launch counts and whether the game was paid for
// are common to all; the known games add their own values, and any other game is sent with its
// name so that it can be told apart.
void SendMiniGameComplete(std::string name, FairManager* manager, int score) {
    // The details of a run are not in the event but stored under fixed keys, so they must be
    // written before OnMiniGameComplete fires.
    const auto value = [](const char* key) { return UnlockManager::instance->GetMiniGameValue(key); };
    // Any value other than 0 means a win.
    const auto outcome = [&](const char* key) { return value(key) != 0 ? "Win" : "Fail"; };
    const GameCounters counters = manager->CountersOf(name);
    const int playOns = manager->CurrentPlayOns();

    using namespace EventsData;
    const CompleteMiniGameBase run{score, counters.DayLaunches, counters.AllLaunches,
                                   WasPaidFor(manager->State(), name)};
    if (name == FairManager::TractorMiniGameName)
        Send(CompleteMiniGameTractor{run, outcome("TractorWin"), value("TractorHP"), value("TractorLenght"), playOns});
    else if (name == FairManager::SliceMiniGameName)
        Send(CompleteMiniGameSlice{run, value("SliceSoftBoardHitAmount"), value("SliceHardBoardHitAmount"),
                                   outcome("SliceWin"), playOns});
    else if (name == FairManager::Merge2048MiniGameName)
        Send(CompleteMiniGame2048{run, value("Merge2048_maxLevelElement"), playOns});
    else
        Send(CompleteMiniGame{run, name, playOns});
}

}  // namespace

void AdsEvents(EventAggregator& hub, const Object* group) {
    // One start time is shared by the start and fail handlers and lives as long as they do. A new
    // start overwrites it, so a failure is measured from the latest start, whatever its source.
    const auto started = std::make_shared<DateTime>();
    hub.OnTruckMoveIn.Add(group, [] {
        Send(EventsData::AdProducerAvailable{DirectorEventManager::instance->RemainTrucksToday(),
                                             DirectorEventManager::instance->TodayTrucks()});
    });
    hub.OnAdStart.Add(group, [started](AdSource source) {
        *started = TimeUtils::ServerDateTime();
        Send(EventsData::AdStart{AboutVideo(source), TimeLeftAt(source)});
    });
    hub.OnAdCompleted.Add(group, [](AdSource source) { Send(EventsData::AdCompleted{AboutVideo(source)}); });
    hub.OnAdFail.Add(group, [started](AdSource source, std::string reason) {
        // Both times come from the server's clock, so the difference does not depend on the
        // device's own clock setting.
        const std::chrono::duration<double> watched = TimeUtils::ServerDateTime() - *started;
        // The clamp keeps the seconds within what an int can hold before Rounded converts them,
        // and turns a negative difference into 0. A failure after 12.4 seconds reports 12.
        Send(EventsData::AdFail{AboutVideo(source), Rounded(std::clamp<double>(watched.count(), 0, INT_MAX)), reason});
    });
}

void BillingEvents(EventAggregator& hub, const Object* group) {
    using namespace EventsData;
    hub.OnPurchaseStarted.Add(group,
                              [](PurchaseSource source, std::string item, std::string offer, std::string trigger) {
                                  auto record = AboutPurchase<PurchaseStart>(source, item, offer, trigger);
                                  // Replaces the server's price that AboutPurchase filled in, so
                                  // it has to come after that call. Only the start of a purchase
                                  // reports this other price.
                                  record.Price = BillingManager::instance->GetPrice(item);
                                  Send(record);
                              });
    hub.OnPurchaseCompleted.Add(group, [](PurchaseSource source, std::string item, std::string offer,
                                          const OfferData* data, std::string trigger) {
        auto record = AboutPurchase<PurchaseCompleted>(source, item, offer, trigger);
        // The bought offer may no longer be active, so it is counted on purpose and then taken off
        // again. With two other active offers, and all three having more than ten minutes left,
        // the count is 3 and 2 is reported.
        record.OffersAvailable = CountAvailableOffers(data) - 1;
        // A purchase made without an offer reports 0 seconds left.
        record.TimeLeft = data ? static_cast<int>(data->SecondsLeft()) : 0;
        Send(record);
    });
    hub.OnPurchaseFailed.Add(
        group, [](PurchaseSource source, std::string item, std::string offer, std::string reason, std::string trigger) {
            // The record type matters beyond its name here: for PurchaseFailed, a trigger offer's
            // id is kept out of ItemId.
            auto record = AboutPurchase<PurchaseFailed>(source, item, offer, trigger);
            record.Reason = reason;
            Send(record);
        });
    // The time arrives in milliseconds and is cut to whole seconds, so 90500 becomes 90. The
    // trigger is built from the player's current level, for example "LevelUp_12".
    hub.OnNewOffer.Add(group, [](std::string name, int64_t milliseconds, std::string product) {
        Send(OfferAvailable{.OfferName = name + "_" + product,
                            .Trigger = "LevelUp_" + std::to_string(LevelManager::instance->CurrentLevel()),
                            .SequenceNumber = GetSequenceNumber("OfferAvailable"),
                            .TimeLeft = static_cast<int>(milliseconds / 1000),
                            .Price = BillingManager::instance->GetPriceFromOurServer(product)});
    });
    // Sends the same record as OnNewOffer and asks for its sequence number by the same key, so
    // both kinds of offer share one numbering. These offers report no time limit, shown as -1, and
    // the price is -1 too when the offer names no product.
    hub.OnTriggerOfferShow.Add(group, [](const cfg::TriggerOffer* offer, bool fromServer) {
        Send(OfferAvailable{.OfferName = offer->Id + "_" + offer->ProductId,
                            .Trigger = TextOf(offer->TriggerType->Type),
                            .SequenceNumber = GetSequenceNumber("OfferAvailable"),
                            .TimeLeft = -1,
                            .OfferCurrency = fromServer ? "Real" : "Bucks",
                            .Price = offer->ProductId.empty()
                                         ? -1
                                         : BillingManager::instance->GetPriceFromOurServer(offer->ProductId)});
    });
}

void MiniGameEvents(EventAggregator& hub, const Object* group) {
    // DayLaunches is read from the fair's state as it stands when the event fires, and covers the
    // fair as a whole rather than this game's own counters.
    hub.OnMiniGameStart.Add(group, [](std::string name, FairManager* fair) {
        Send(EventsData::MiniGameStart{name, fair->State().DayLaunches, GetSequenceNumber("MiniGameStart"),
                                       WasPaidFor(fair->State(), name)});
    });
    hub.OnMiniGameComplete.Add(group, SendMiniGameComplete);
}

}  // namespace game::Reports
