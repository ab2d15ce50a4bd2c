#include "game/analytics/spare/ProductAnalytics.h"

namespace game {

void ProductAnalytics::LogRevenue(std::string_view productId, int quantity, double price) {
    AnalyticsParameters sale;
    sale.Set("quantity", quantity);
    sale.Set("price", price);
    Write("revenue", productId, sale);
}

}  // namespace game
