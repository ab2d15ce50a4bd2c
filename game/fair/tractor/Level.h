#pragma once

#include <functional>
#include <optional>
#include <span>
#include <vector>

#include "game/fair/tractor/Tractor.h"

namespace game::tractor {

/// What wrecks the tractor.
struct Obstacle {
    Vec2 Position{0};
    float Radius = 0;
};

/// The field as the rules see it: a fenced rectangle around the origin.
class Level {
public:
    Vec2 Size{0};
    Pose TractorSpawn;
    std::vector<Obstacle> Obstacles;
    std::vector<Vec2> ItemSpawnPositions;
    std::function<bool(Vec2)> IsOnScreen = [](Vec2) { return true; };

    /// Whether a circle touches the fence or an obstacle.
    bool IsBlocked(Vec2 centre, float radius) const;
    /// An empty spawn point, away from what stands on `taken`: if possible one in view, and neither of the last two.
    std::optional<Vec2> GetItemSpawnPosition(std::span<const Vec2> taken);

private:
    std::optional<Vec2> _prevPos, _prevPrevPos;
};

}  // namespace game::tractor
