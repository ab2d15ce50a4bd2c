#include "game/fair/tractor/Level.h"

#include <algorithm>
#include <utility>

#include "engine/core/Random.h"

namespace game::tractor {

bool Level::IsBlocked(Vec2 centre, float radius) const {
    const Vec2 room = Size / 2.0f - radius;
    return !Rect{-room, room}.Contains(centre) || std::ranges::any_of(Obstacles, [&](const Obstacle& obstacle) {
        return glm::distance(obstacle.Position, centre) < obstacle.Radius + radius;
    });
}

std::optional<Vec2> Level::GetItemSpawnPosition(std::span<const Vec2> taken) {
    constexpr float Room = 1;
    std::vector<Vec2> empty, preferred;
    for (const Vec2& point : ItemSpawnPositions) {
        const auto isNear = [&](Vec2 other) { return glm::distance(point, other) < Room + 2 * Tractor::Radius; };
        if (IsBlocked(point, Room) || std::ranges::any_of(taken, isNear))
            continue;
        empty.push_back(point);
        if (point != _prevPos && point != _prevPrevPos && IsOnScreen(point))
            preferred.push_back(point);
    }
    const std::vector<Vec2>& candidates = preferred.empty() ? empty : preferred;
    if (candidates.empty())
        return std::nullopt;
    const Vec2 chosen = candidates[Random::Shared().Range(0, static_cast<int>(candidates.size()))];
    _prevPrevPos = std::exchange(_prevPos, chosen);
    return chosen;
}

}  // namespace game::tractor
