#pragma once

#include <mutex>
#include <optional>
#include <string>

#include "server/Call.h"

namespace server {

/// Answers the game's requests, whatever they came by: one at a time, but for the hashing of passwords.
class Service {
public:
    Service(Database database, const Catalogue& content, int hashRounds)
        : _database(std::move(database)), _content(content), _hashRounds(hashRounds) {}

    /// The reply as JSON; empty for a path that is no endpoint. A request that is refused changes nothing.
    std::optional<std::string> Answer(const std::string& path, const std::string& body, int64_t now);

    /// Whether requests for this path have a password to hash.
    static bool TakesLong(const std::string& path);

private:
    std::mutex _mutex;
    Database _database;
    const Catalogue& _content;
    std::map<std::string, Session> _sessions;
    int _hashRounds;
};

}  // namespace server
