#pragma once

// Nothing in the game uses this sink at present.

#include "game/analytics/IAnalytics.h"

namespace game {

/// For developers: each event's name appears on the screen.
class VisualDebugAnalytics : public IAnalytics {
    void Send(std::string_view name, const AnalyticsParameters& parameters) override;
};

}  // namespace game
