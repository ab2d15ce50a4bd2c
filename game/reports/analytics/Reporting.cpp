/*
 * Gathers the parameters of an analytics event and works out the counts, item ids and subscription
 * figures that the event groups put into them. The adders of Report return the report itself, so
 * calls can be chained up to the final Send. TokenIds fixes the order of the fair's tokens, and
 * AddTokens depends on that order to match each one to its colour.
 */
#include "game/reports/analytics/Reporting.h"

#include <cmath>

#include "engine/core/Strings.h"
#include "game/configuration/documents/Items.h"
#include "game/economy/InventoryManager.h"
#include "game/fair/FairManager.h"
#include "game/store/SubscriptionManager.h"

namespace game::Reports {

Report& Report::Add(std::initializer_list<AnalyticsParameters::Entry> entries) {
    for (const auto& [name, value] : entries)
        _parameters.Set(name, value);
    return *this;
}

Report& Report::AddPiles(Piles piles, const std::vector<std::string>& except, const std::string& suffix) {
    for (const ItemPileState& pile : piles) {
        // Exceptions match without regard to case, as in CountIn, so an item found there is also
        // left out here.
        if (std::ranges::none_of(except, [&](const std::string& id) { return EqualsIgnoringCase(id, pile.ItemName); }))
            _parameters.Set(pile.ItemName + suffix, pile.Count);
    }
    return *this;
}

Report& Report::AddHoldings(std::initializer_list<const char*> itemIds) {
    for (const std::string_view id : itemIds)
        _parameters.Set(id == "Paintbrush" ? "Brush" : std::string(id), InventoryManager::instance->Count(id));
    return *this;
}

// All three colours are always added, with 0 for a token that the piles lack.
Report& Report::AddTokens(Piles piles) {
    const std::vector<std::string> tokens = TokenIds();
    return Add({{"FairRed", CountIn(piles, tokens[0])},
                {"FairGreen", CountIn(piles, tokens[1])},
                {"FairBlue", CountIn(piles, tokens[2])}});
}

int Rounded(double value) {
    return static_cast<int>(std::nearbyint(value));
}

int CountIn(Piles piles, std::string_view itemId) {
    const auto pile =
        std::ranges::find_if(piles, [&](const auto& each) { return EqualsIgnoringCase(each.ItemName, itemId); });
    return pile == piles.end() ? 0 : pile->Count;
}

// Unlike CountIn, this adds up every pile of the item and compares ids with their case. Piles of 2
// and 3 of one item give 5 here and 2 there.
int SumIn(Piles piles, std::string_view itemId) {
    int sum = 0;
    for (const ItemPileState& pile : piles)
        sum += pile.ItemName == itemId ? pile.Count : 0;
    return sum;
}

std::vector<std::string> TokenIds() {
    return {FairManager::TokenItem(0).Id, FairManager::TokenItem(1).Id, FairManager::TokenItem(2).Id};
}

// A subscription counts as active both while its reward can be collected and while it waits for
// the next one.
std::string SubscriptionIsActive() {
    const SubscriptionManager& subscriptions = *SubscriptionManager::instance;
    return TextOf(subscriptions.AnyInStatus(SubscriptionStatus::CanCollectReward) ||
                  subscriptions.AnyInStatus(SubscriptionStatus::WaitForNextReward));
}

// Only full days count: 36 hours left give 1, and less than a day gives 0, the same as having no
// running subscription.
int SubscriptionDaysLeft() {
    constexpr float SecondsADay = 24 * 60 * 60;
    const SubscriptionState* running = SubscriptionManager::instance->GetItemState();
    return running ? static_cast<int>(running->EndTimer.Remaining() / SecondsADay) : 0;
}

}  // namespace game::Reports
