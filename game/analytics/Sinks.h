#pragma once

#include <memory>

#include "game/analytics/AnalyticsFile.h"

namespace game {

/// The service that the game reports to. It takes numbers and texts, and truth as 1 and 0; all else is left out.
class AppAnalytics : public AnalyticsFile {
public:
    static constexpr const char* FileName = "analytics.jsonl";
    AppAnalytics() : AnalyticsFile(FileName) {}

private:
    void Send(std::string_view name, const AnalyticsParameters& parameters) override;
};

/// Passes everything on to one sink; the base of those that add something on the way.
class AnalyticsLogWrapper : public IAnalytics {
public:
    explicit AnalyticsLogWrapper(std::unique_ptr<IAnalytics> wrapped) : _wrapped(std::move(wrapped)) {}

    void Initialize(const Callback<>& onInitialized) override { _wrapped->Initialize(onInitialized); }
    void SetUserProperty(std::string_view name, std::string_view property) override {
        _wrapped->SetUserProperty(name, property);
    }
    void SetUserId(std::string_view id) override { _wrapped->SetUserId(id); }
    void LogRevenue(std::string_view productId, int quantity, double price) override {
        _wrapped->LogRevenue(productId, quantity, price);
    }

protected:
    void Send(std::string_view name, const AnalyticsParameters& parameters) override {
        _wrapped->LogEvent(name, parameters);
    }

private:
    std::unique_ptr<IAnalytics> _wrapped;
};

/// Notes each event in the log too, so that a developer sees what had happened before an error.
class AnalyticsErrorLogWrapper : public AnalyticsLogWrapper {
public:
    using AnalyticsLogWrapper::AnalyticsLogWrapper;

private:
    void Send(std::string_view name, const AnalyticsParameters& parameters) override;
};

}  // namespace game
