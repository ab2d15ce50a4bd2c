#include "game/analytics/Sinks.h"

#include <spdlog/spdlog.h>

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

void AnalyticsErrorLogWrapper::Send(std::string_view name, const AnalyticsParameters& parameters) {
    spdlog::info("Reported: {}", name);
    AnalyticsLogWrapper::Send(name, parameters);
}

}  // namespace game
