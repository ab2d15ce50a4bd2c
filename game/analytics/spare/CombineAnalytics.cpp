#include "game/analytics/spare/CombineAnalytics.h"

namespace game {

void CombineAnalytics::Initialize(const Callback<>& onInitialized) {
    const auto count = [this, onInitialized] {
        if (++_initializedAmount >= _analytics.size())
            onInitialized();
    };
    for (const auto& sink : _analytics)
        sink->Initialize({this, count});
}

void CombineAnalytics::SetUserProperty(std::string_view name, std::string_view property) {
    for (const auto& sink : _analytics)
        sink->SetUserProperty(name, property);
}

void CombineAnalytics::SetUserId(std::string_view id) {
    for (const auto& sink : _analytics)
        sink->SetUserId(id);
}

void CombineAnalytics::LogRevenue(std::string_view productId, int quantity, double price) {
    for (const auto& sink : _analytics)
        sink->LogRevenue(productId, quantity, price);
}

void CombineAnalytics::Send(std::string_view name, const AnalyticsParameters& parameters) {
    for (const auto& sink : _analytics)
        sink->LogEvent(name, parameters);
}

}  // namespace game
