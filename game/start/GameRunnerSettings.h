#pragma once

#include <string>
#include <vector>

#include <boost/describe.hpp>

namespace game {

/// What "RunnerSettings.json" says.
struct GameRunnerSettings {
    static constexpr const char* SettingsPath = "RunnerSettings.json";
    /// Throws a ContentError where the file is missing or malformed.
    static GameRunnerSettings Read();

    std::string PublisherApplicationId;
    std::string PublisherApplicationSecret;
    std::string AdApplicationKey;
    /// Templates that are made before and after the main scene, and outlast every scene.
    std::vector<std::string> InstantiateBeforeLoad;
    std::vector<std::string> InstantiateAfterLoad;
};
BOOST_DESCRIBE_STRUCT(GameRunnerSettings, (),
                      (PublisherApplicationId, PublisherApplicationSecret, AdApplicationKey, InstantiateBeforeLoad,
                       InstantiateAfterLoad))

}  // namespace game
