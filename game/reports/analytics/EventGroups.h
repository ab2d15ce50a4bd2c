#pragma once

#include <vector>

#include "game/analytics/AnalyticsManager.h"

namespace game {

class EventAggregator;

/// All groups of analytics events, in the order in which they start.
std::vector<Own<AnalyticsEventBase>> CreateEventGroups();

/// A group is a function that says which news of the hub becomes which event. `group` owns its subscriptions.
namespace Reports {

using Group = void(EventAggregator& hub, const Object* group);

Group TimeDependentEvents, PlayerEvents, UiEvents, RewardEvents, RateUs, PostEvents, NotificationEvents, ReminderEvents;
Group FarmEvents, InventoryEvents;
Group BuildingEvents, LocationEvents, RatingEvents;
Group OrdersEvents, SalesTruckEvents;
Group WorkersEvents, HeroesEvents;
Group AdsEvents, BillingEvents, MiniGameEvents;

}  // namespace Reports
}  // namespace game
