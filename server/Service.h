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
    std::optional<std::string> Answer(const std::string& path, const std::string& body, const std::string& sender,
                                      int64_t now);

    /// Whether the request has a password to hash, or much to read.
    static bool TakesLong(const std::string& path, const std::string& body);

private:
    std::mutex _mutex, _longTexts;
    Database _database;
    const Catalogue& _content;
    std::map<std::string, Session> _sessions;
    std::map<std::string, Guesses> _guesses;
    std::map<std::string, std::string> _knownPasswords;
    int _hashRounds;
};

}  // namespace server
