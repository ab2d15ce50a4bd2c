#pragma once

#include <array>
#include <vector>

#include "game/configuration/Catalogue.h"
#include "game/core/Grid.h"
#include "game/core/LineSegment.h"

/// The outline of a plot, seen from above: a vector's y is the world's z.
namespace game {

Rect ToRect(const Area& area);
/// The ground that a box covers.
Rect ToRect(const Bounds& box);
/// The corners, clockwise from the one with the smallest coordinates.
std::array<Vec2, 4> GetCorners(const Area& area);
/// The sides. Each ends in the corner of the same index.
std::array<LineSegment, 4> GetSegments(const Area& area);
float PointSegmentDistance(Vec2 point, const LineSegment& segment);

/// The plots that lead to this one on any of its ways, one way after the other.
std::vector<const cfg::Expansion*> GetRequiredExpansions(const cfg::Expansion& expansion);

}  // namespace game
