/*
 * Starts the groups of analytics events and reports spending and payments to the current analytics
 * service. StartLog comes first and starts just the first group; Initialize brings the player's
 * state and starts those that don't log yet. The numbering of events lives in that state, so it
 * needs Initialize to have run.
 */
#include "game/analytics/AnalyticsManager.h"

#include "engine/core/Strings.h"
#include "game/analytics/EventsData.h"
#include "game/analytics/IAnalytics.h"
#include "game/configuration/DB.h"
#include "game/configuration/documents/Items.h"
#include "game/player/PlayerState.h"

namespace game {

// Counts up before returning, so a counter at 4 gives 5 and keeps it.
int AnalyticsEventBase::GetSequenceNumber(const std::string& id) {
    return ++AnalyticsManager::instance->_counters->AnalyticsCounters[id];
}

void AnalyticsManager::StartLog(std::vector<Own<AnalyticsEventBase>> groups) {
    _events = std::move(groups);
    if (!_events.empty())
        _events.front()->Start();
}

void AnalyticsManager::Initialize(PlayerState& state) {
    // Set before the groups start, as they may ask for sequence numbers. Only a pointer is kept,
    // so the state must outlive its use here.
    _counters = &state.UnlockState;
    for (const Own<AnalyticsEventBase>& group : _events) {
        if (!group->IsLogging())
            group->Start();
    }
}

void AnalyticsManager::TearDown() {
    _events.clear();
    AnalyticsLocator::Provide(nullptr);
    BaseManager::TearDown();
}

void AnalyticsManager::SpendCurrency(std::string_view currencyId, std::string_view sourceType,
                                     std::string_view purchasedItemId, int spentCount, std::string_view spentGroup) {
    const bool isHard = EqualsIgnoringCase(currencyId, DB::CurrencySettings().HardCurrencyItem.Id);
    // Items other than the two currencies are not reported.
    if (!isHard && !EqualsIgnoringCase(currencyId, DB::CurrencySettings().SoftCurrencyItem.Id))
        return;
    // The group comes before the count here, the other way round than in the parameters.
    const EventsData::CurrencySpend spend{std::string(sourceType), std::string(purchasedItemId),
                                          std::string(spentGroup), spentCount};
    AnalyticsLocator::Current().LogEvent(isHard ? "BucksSpent" : "CoinsSpent", spend);
}

void AnalyticsManager::SpendCurrency(std::string_view currencyId, CurrencySource sourceType,
                                     std::string_view purchasedItemId, int spentCount, std::string_view spentGroup) {
    // The name of the source selects the overload for text, so this doesn't call itself.
    SpendCurrency(currencyId, NameOf(sourceType), purchasedItemId, spentCount, spentGroup);
}

void AnalyticsManager::AddPaymentEvent(std::string_view productId, int quantity, double price) {
    Guarded("Reporting a payment", [&] { AnalyticsLocator::Current().LogRevenue(productId, quantity, price); });
}

}  // namespace game
