#pragma once

#include <string>

#include <boost/describe.hpp>

namespace game {

/// Points for a leaderboard, spelled as the server takes them.
struct OstrevanLeaderboardScoreDiff {
    std::string name;
    std::string lb;
    int points = 0;
    std::string check;  ///< the score before these points, in decimal
};
BOOST_DESCRIBE_STRUCT(OstrevanLeaderboardScoreDiff, (), (name, lb, points, check))

}  // namespace game
