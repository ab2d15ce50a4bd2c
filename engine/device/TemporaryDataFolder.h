#pragma once

#include <string>

namespace engine {

/// An empty data folder that is removed afterwards: tests and measurements never touch a player's saves.
class TemporaryDataFolder {
public:
    TemporaryDataFolder();
    TemporaryDataFolder(const TemporaryDataFolder&) = delete;
    TemporaryDataFolder& operator=(const TemporaryDataFolder&) = delete;
    ~TemporaryDataFolder();

private:
    std::string _path;
};

}  // namespace engine
