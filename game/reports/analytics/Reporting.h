#pragma once

#include <initializer_list>
#include <span>
#include <string>
#include <vector>

#include "engine/core/Parse.h"
#include "game/analytics/EventsData.h"
#include "game/analytics/IAnalytics.h"
#include "game/core/EventAggregator.h"
#include "game/player/ItemPileState.h"
#include "game/reports/analytics/EventGroups.h"

/// What the groups of events share.
namespace game::Reports {

using Value = AnalyticsParameters::Value;
using Piles = std::span<const ItemPileState>;

/// An event's parameters while they are gathered: `Report().Add({{"Level", 3}}).AddPiles(price).Send("LevelUp")`.
class Report {
public:
    Report& Add(std::initializer_list<AnalyticsParameters::Entry> entries);
    /// Adds each item's count under its id and the suffix, but for the items in `except`.
    Report& AddPiles(Piles piles, const std::vector<std::string>& except = {}, const std::string& suffix = "");
    /// Adds what the player holds of each item, under its id; the reports know the paintbrush as "Brush".
    Report& AddHoldings(std::initializer_list<const char*> itemIds);
    /// Adds the fair's tokens among the piles as "FairRed", "FairGreen" and "FairBlue".
    Report& AddTokens(Piles piles);
    void Send(std::string_view name) const { AnalyticsLocator::Current().LogEvent(name, _parameters); }

private:
    AnalyticsParameters _parameters;
};

inline void Send(std::string_view name, std::initializer_list<AnalyticsParameters::Entry> entries) {
    Report().Add(entries).Send(name);
}
template <Described Record>
void Send(const Record& record) {
    AnalyticsLocator::Current().LogEvent(record);
}

std::string TextOf(DescribedEnum auto value) {
    return std::string(NameOf(value));
}
inline std::string TextOf(bool value) {
    return value ? "True" : "False";
}
inline std::string FinishType(bool fromSpeedUp) {
    return fromSpeedUp ? "Paid" : "Free";
}
int SizeOf(const auto& range) {
    return static_cast<int>(std::size(range));
}
/// The nearest whole number; halves go to the even neighbour.
int Rounded(double value);

/// The count of the first pile of that item; 0 without one.
int CountIn(Piles piles, std::string_view itemId);
int SumIn(Piles piles, std::string_view itemId);
std::vector<std::string> TokenIds();

inline int GetSequenceNumber(const std::string& id) {
    return AnalyticsEventBase::GetSequenceNumber(id);
}
std::string SubscriptionIsActive();
int SubscriptionDaysLeft();

}  // namespace game::Reports
