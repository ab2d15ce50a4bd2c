#pragma once

#include "game/analytics/Sinks.h"

namespace game {

/// Once the game is loaded, tells before each event how the player stands.
class AnalyticsWithUserProperty : public AnalyticsLogWrapper {
public:
    using AnalyticsLogWrapper::AnalyticsLogWrapper;

private:
    void Send(std::string_view name, const AnalyticsParameters& parameters) override;
    void SetUserProperties();
};

/// For developers: each event's name appears on the screen.
class VisualDebugAnalytics : public IAnalytics {
    void Send(std::string_view name, const AnalyticsParameters& parameters) override;
};

}  // namespace game
