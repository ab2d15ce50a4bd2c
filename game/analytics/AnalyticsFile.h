#pragma once

#include <filesystem>
#include <map>

#include "game/analytics/IAnalytics.h"

namespace game {

/// Stands in for an analytics service: a file of JSON lines in the data folder, from which nothing leaves the machine.
/// A full one takes the place of its one predecessor, "<name>.old".
///
///     {"time":1767614400,"event":"OrderBoard","parameters":{"SequenceNumber":1, …}}
///     {"time":1767614400,"property":"Level","parameters":{"value":"2"}}             only when it has changed
class AnalyticsFile : public IAnalytics {
public:
    static constexpr uintmax_t MostBytes = 512 * 1024;

    explicit AnalyticsFile(std::string_view fileName);

    void SetUserProperty(std::string_view name, std::string_view property) override;
    void SetUserId(std::string_view id) override { SetUserProperty("UserId", id); }

protected:
    void Send(std::string_view name, const AnalyticsParameters& parameters) override {
        Write("event", name, parameters);
    }
    /// A disk that refuses is logged once, and the line is lost.
    void Write(const char* kind, std::string_view name, const AnalyticsParameters& parameters);

private:
    std::filesystem::path _path;
    std::map<std::string, std::string, std::less<>> _properties;
    bool _hasFailed = false;
};

}  // namespace game
