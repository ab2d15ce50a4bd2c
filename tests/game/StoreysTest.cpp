#include <filesystem>
#include <fstream>
#include <map>

#include "game/core/Content.h"
#include "tests/support/Support.h"

namespace tests {
namespace {

namespace fs = std::filesystem;

enum Storey { Engine, Ground, Hall, Features, Roof };

/// Every room of the house. One may include those of its own storey and below.
const std::map<std::string, Storey> Rooms = {
    {"game/start", Roof},
    {"game/guidance", Roof},
    {"game/reports", Roof},
    {"game/developer", Roof},
    {"game/hud", Roof},

    {"game/economy", Features},
    {"game/tutorial", Features},
    {"game/farm", Features},
    {"game/people", Features},
    {"game/production", Features},
    {"game/story", Features},
    {"game/store", Features},
    {"game/orders", Features},
    {"game/community", Features},
    {"game/fair", Features},
    {"game/settings", Features},

    {"game/interface", Hall},
    {"game/camera", Hall},
    {"game/player", Hall},
    {"game/network", Hall},
    {"game/scripting", Hall},
    {"game/analytics", Hall},

    {"game/core", Ground},
    {"game/configuration", Ground},
    {"game/Game.h", Ground},

    {"engine", Engine},
    {"server", Engine},
};

/// "game/farm" for "game/farm/land/Plot.h", "engine" for all of the engine.
std::string RoomOf(const std::string& path) {
    return path.substr(0, path.find('/', path.starts_with("game/") ? 5 : 0));
}

bool MayInclude(const std::string& room, const std::string& included) {
    // The server stands beside the house: the game starts it, and otherwise knows it only through the web.
    if (included == "server")
        return room == "server" || room == "game/start";
    return Rooms.contains(included) && Rooms.at(included) <= Rooms.at(room);
}

/// Libraries are included in angle brackets, and don't count.
std::vector<std::string> IncludesOf(const fs::path& file) {
    constexpr std::string_view Start = "#include \"";
    std::vector<std::string> includes;
    std::ifstream in(file);
    for (std::string line; std::getline(in, line);) {
        if (line.starts_with(Start))
            includes.push_back(line.substr(Start.size(), line.find('"', Start.size()) - Start.size()));
    }
    return includes;
}

TEST(Storeys, NoIncludeRunsUp) {
    const fs::path house = game::HomeFolder();
    int includes = 0;
    for (const char* floor : {"engine", "game", "server"}) {
        if (!fs::exists(house / floor))
            continue;
        for (const fs::directory_entry& entry : fs::recursive_directory_iterator(house / floor)) {
            if (entry.path().extension() != ".h" && entry.path().extension() != ".cpp")
                continue;
            const std::string file = entry.path().lexically_relative(house).generic_string();
            ASSERT_TRUE(Rooms.contains(RoomOf(file))) << file << " stands in no known room";
            for (const std::string& included : IncludesOf(entry)) {
                EXPECT_TRUE(MayInclude(RoomOf(file), RoomOf(included))) << file << " may not include " << included;
                ++includes;
            }
        }
    }
    EXPECT_GT(includes, 0) << "no sources in " << house;
}

}  // namespace
}  // namespace tests
