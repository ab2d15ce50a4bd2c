#include "game/analytics/Sinks.h"

namespace game {

void AppAnalytics::Send(std::string_view name, const AnalyticsParameters& parameters) {
    AnalyticsParameters taken;
    for (const auto& [key, value] : parameters.Entries()) {
        if (const bool* truth = std::get_if<bool>(&value))
            taken.Set(key, *truth ? 1 : 0);
        else if (!std::holds_alternative<std::monostate>(value) &&
                 !std::holds_alternative<AnalyticsParameters::Enumerator>(value))
            taken.Set(key, value);
    }
    AnalyticsFile::Send(name, taken);
}

void ProductAnalytics::LogRevenue(std::string_view productId, int quantity, double price) {
    AnalyticsParameters sale;
    sale.Set("quantity", quantity);
    sale.Set("price", price);
    Write("revenue", productId, sale);
}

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
