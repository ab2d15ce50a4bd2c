#include "game/analytics/IAnalytics.h"

#include <algorithm>

#include "engine/core/Errors.h"

namespace game {
namespace {

IAnalytics nullAnalytics;
std::unique_ptr<IAnalytics> providedAnalytics;

}  // namespace

void AnalyticsParameters::Set(std::string_view name, Value value) {
    if (const auto known = std::ranges::find(_entries, name, &Entry::first); known != _entries.end())
        known->second = std::move(value);
    else
        _entries.emplace_back(name, std::move(value));
}

void IAnalytics::LogEvent(std::string_view name, const AnalyticsParameters& parameters) {
    Guarded("Reporting an event", [&] { Send(name, parameters); });
}

void IAnalytics::LogEvent(std::string_view name, std::string_view parameterName, AnalyticsParameters::Value parameter) {
    AnalyticsParameters parameters;
    parameters.Set(parameterName, std::move(parameter));
    LogEvent(name, parameters);
}

IAnalytics& AnalyticsLocator::Current() {
    return providedAnalytics ? *providedAnalytics : nullAnalytics;
}

void AnalyticsLocator::Provide(std::unique_ptr<IAnalytics> analytics) {
    providedAnalytics = std::move(analytics);
}

}  // namespace game
