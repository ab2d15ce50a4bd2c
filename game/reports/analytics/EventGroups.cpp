#include "game/reports/analytics/EventGroups.h"

#include "game/core/EventAggregator.h"

namespace game {
namespace {

class EventGroup : public AnalyticsEventBase {
public:
    explicit EventGroup(Reports::Group* subscribe) : _subscribe(subscribe) {}

    void Start() override {
        AnalyticsEventBase::Start();
        _subscribe(*EventAggregator::instance, this);
    }

private:
    Reports::Group* _subscribe;
};

}  // namespace

std::vector<Own<AnalyticsEventBase>> CreateEventGroups() {
    using namespace Reports;
    std::vector<Own<AnalyticsEventBase>> groups;
    for (Group* group :
         {TimeDependentEvents, MiniGameEvents, OrdersEvents, AdsEvents,        LocationEvents, InventoryEvents,
          BuildingEvents,      WorkersEvents,  HeroesEvents, PlayerEvents,     RateUs,         NotificationEvents,
          ReminderEvents,      FarmEvents,     UiEvents,     SalesTruckEvents, PostEvents,     RewardEvents,
          BillingEvents,       RatingEvents})
        groups.emplace_back(Make<EventGroup>(group));
    return groups;
}

}  // namespace game
