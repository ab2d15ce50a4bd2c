#pragma once

#include "game/analytics/Sinks.h"

namespace game {

/// Passes events on, and once the game is loaded tells before each one how the player stands.
class AnalyticsWithUserProperty : public AnalyticsLogWrapper {
public:
    using AnalyticsLogWrapper::AnalyticsLogWrapper;

private:
    void Send(std::string_view name, const AnalyticsParameters& parameters) override;
    void SetUserProperties();
};

}  // namespace game
