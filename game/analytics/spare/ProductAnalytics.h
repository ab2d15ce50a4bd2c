#pragma once

// Nothing in the game uses this sink at present.

#include "game/analytics/AnalyticsFile.h"

namespace game {

/// A service that takes every value, and revenue too.
class ProductAnalytics : public AnalyticsFile {
public:
    ProductAnalytics() : AnalyticsFile("product-analytics.jsonl") {}
    void LogRevenue(std::string_view productId, int quantity, double price) override;
};

}  // namespace game
