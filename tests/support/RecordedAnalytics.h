#pragma once

#include <fmt/format.h>

#include "game/analytics/IAnalytics.h"

namespace tests {

/// Writes down each analytics event as "Name key=value …", from `Start` until the farm ends.
class RecordedAnalytics : public game::IAnalytics {
public:
    static const std::vector<std::string>& Start() {
        auto recorder = std::make_unique<RecordedAnalytics>();
        const std::vector<std::string>& events = recorder->_events;
        game::AnalyticsLocator::Provide(std::move(recorder));
        return events;
    }

private:
    using Parameters = game::AnalyticsParameters;

    static std::string TextOf(std::monostate) { return ""; }
    static std::string TextOf(const Parameters::Enumerator& enumerator) { return enumerator.Name; }
    static std::string TextOf(const auto& value) { return fmt::format("{}", value); }

    void Send(std::string_view name, const Parameters& parameters) override {
        std::string& line = _events.emplace_back(name);
        for (const auto& [key, value] : parameters.Entries())
            line += fmt::format(" {}={}", key, std::visit([](const auto& each) { return TextOf(each); }, value));
    }

    std::vector<std::string> _events;
};

}  // namespace tests
