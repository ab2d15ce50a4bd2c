#pragma once

#include <map>
#include <optional>
#include <string>
#include <vector>

#include "game/settings/notifications/NotificationPayload.h"

namespace game {

struct RequestState;

/// Something that is going to happen on the farm.
struct Estimate {
    float TimeLeft = 0;  ///< in seconds
    NotificationTarget Target;
};

/// What the buildings hold and are making at one moment, by item.
struct ProductionSnapshot {
    static ProductionSnapshot OfTheFarm();

    /// Seconds until the last thing that the order lacks is made. None if it lacks nothing, or what nobody makes.
    std::optional<float> GetRequestTime(const RequestState& request) const;

    std::map<std::string, int> ItemsInStorages;
    /// For each unit that is being made, the seconds until it is done, ascending.
    std::map<std::string, std::vector<float>> ItemsOnProduction;
};

/// Looks ahead from the farm as it is now. Make one for each plan.
class NotificationEstimators {
public:
    /// When the event comes, and where. None if there is nothing to announce. Of full factories, fields and pastures
    /// only the soonest is announced.
    std::optional<Estimate> When(cfg::NotificationEvent event) const;
    /// For trying a notification out: what it would show if it were due, whether or not it is.
    static std::optional<NotificationTarget> SampleTarget(cfg::NotificationEvent event);

private:
    ProductionSnapshot _production = ProductionSnapshot::OfTheFarm();
};

}  // namespace game
