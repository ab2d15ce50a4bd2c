#pragma once

// The game has only one sink at present, and no use for this.

#include <memory>
#include <vector>

#include "game/analytics/IAnalytics.h"

namespace game {

/// Tells several sinks the same, one after the other. It is ready when all of them are.
class CombineAnalytics : public IAnalytics, public Object {
public:
    explicit CombineAnalytics(std::vector<std::unique_ptr<IAnalytics>> sinks) : _analytics(std::move(sinks)) {}

    void Initialize(const Callback<>& onInitialized) override;
    void SetUserProperty(std::string_view name, std::string_view property) override;
    void SetUserId(std::string_view id) override;
    void LogRevenue(std::string_view productId, int quantity, double price) override;

private:
    void Send(std::string_view name, const AnalyticsParameters& parameters) override;

    std::vector<std::unique_ptr<IAnalytics>> _analytics;
    size_t _initializedAmount = 0;
};

}  // namespace game
