#pragma once

#include <cstdint>
#include <filesystem>
#include <map>
#include <string>

#include <nlohmann/json.hpp>

namespace server {

using Json = nlohmann::ordered_json;

/// What the server sells, announces, ranks and hands out: one file of its content folder each.
struct Catalogue {
    /// A file that is missing means none of its kind. Throws for one that is malformed.
    explicit Catalogue(const std::filesystem::path& folder);

    /// The list of bundles, for a client that reaches this server at `address`.
    Json BundleList(const std::string& address, int64_t now) const;
    /// A file of the folder "public", by a path like "/news/harvest.png"; empty for any other.
    std::filesystem::path FindPublic(const std::string& path) const;

    Json Store, Presets, Exclusives, Incomes, Leaderboards;

private:
    Json DescribeBundle(const std::string& path) const;

    std::map<std::string, std::filesystem::path> _publicFiles;
    Json _versions = Json::array();
};

/// One time that an entry of the catalogue runs. Times are milliseconds.
struct Round {
    int64_t Number = 0;
    int64_t SinceStarted = 0;  ///< negative before the first
    int64_t Duration = 0;

    bool IsRunning() const { return SinceStarted >= 0 && SinceStarted < Duration; }

    /// The latest round by the entry's "start", "duration" and "every". Without a start, it starts "after" seconds from
    /// `usualStart`.
    static Round Of(const Json& entry, int64_t usualStart, int64_t now);
};

/// The entry's "attributes", each as a text: designers write JSON in them as it is.
Json AttributesOf(const Json& entry);
/// The entry's "localizedStrings" in this language, or else in English.
Json TextsOf(const Json& entry, const std::string& language);

}  // namespace server
