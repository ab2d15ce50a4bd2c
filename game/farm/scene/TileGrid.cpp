#include "game/farm/scene/TileGrid.h"

#include <algorithm>

#include "game/configuration/ScenesRegistry.h"
#include "game/farm/land/ExpansionsManager.h"
#include "game/farm/scene/ZonesManager.h"

namespace game {
namespace {

Area AroundZones(const SceneData& scene) {
    if (scene.Zones.empty())
        return {};
    Point low{INT_MAX, INT_MAX}, high{INT_MIN, INT_MIN};
    for (const auto& [name, zone] : scene.Zones) {
        const Point end = zone.Area.Position() + zone.Area.Size();
        low = {std::min(low.X, zone.Area.X), std::min(low.Y, zone.Area.Y)};
        high = {std::max(high.X, end.X), std::max(high.Y, end.Y)};
    }
    return {low.X, low.Y, high.X - low.X, high.Y - low.Y};
}

}  // namespace

std::optional<Point> FindOnRings(Point start, int range, int spacing, const std::function<bool(Point)>& fits) {
    if (fits(start))
        return start;
    for (int ring = 1; ring <= range; ++ring) {
        Point place = start - Point{ring * spacing, ring * spacing};
        for (const Point step : {Point{0, spacing}, Point{spacing, 0}, Point{0, -spacing}, Point{-spacing, 0}}) {
            for (int walked = 0; walked < 2 * ring; ++walked, place = place + step) {
                if (fits(place))
                    return place;
            }
        }
    }
    return std::nullopt;
}

TileGrid::TileGrid(const SceneData& scene, const std::vector<SceneObjectBase*>& objects)
    : _scene(scene), _objects(objects), _bounds(AroundZones(scene)) {}

Placement TileGrid::JudgePlace(Point position, const SceneObjectBase& object) {
    Placement worst = Placement::Free;
    for (const Point tile : object.FootprintAt(position).Tiles())
        worst = std::max(worst, Judge(tile, object));
    return worst;
}

Placement TileGrid::Judge(Point tile, const SceneObjectBase& object) {
    if (ExpansionsManager::instance->ExpansionContains(tile))
        return Placement::LockedLand;
    if (!ZonesManager::instance->CanPlace(tile, object))
        return Placement::WrongGround;
    if (!_isKnown || _excluded != &object)
        CalculateLockedTiles(object);
    return _tiles[IndexOf(tile)];
}

bool TileGrid::TailOnGreedIsFree(Point tile) const {
    return !ExpansionsManager::instance->ExpansionContains(tile) && std::ranges::count(_scene.LockedTails, tile) == 0 &&
           std::ranges::none_of(_objects, [&](const SceneObjectBase* object) { return object->ContainTail(tile); });
}

std::optional<Point> TileGrid::FindEmptyPlace(Point start, const SceneObjectBase& object, int range) {
    return FindOnRings(start, range, 1, [&](Point place) { return CanPlace(place, object); });
}

std::optional<Point> TileGrid::FindRoomyPlace(Point start, const SceneObjectBase& object, int range) {
    return FindOnRings(start, range, 1, [&](Point place) {
        return CanPlace(place, object) && HasRoomAround(object.FootprintAt(place));
    });
}

/// Call it only after `Judge` has found free tiles, which has brought the tiles up to date.
bool TileGrid::HasRoomAround(Area footprint) const {
    constexpr int Row = 1;
    // The camera looks along both axes, so what a building hides has higher coordinates.
    constexpr int Hidden = 2;
    const Area room =
        Area{footprint.X - Row, footprint.Y - Row, footprint.Width + Row + Hidden, footprint.Height + Row + Hidden}
            .Intersection(_bounds);
    return std::ranges::none_of(room.Tiles(), [this](Point tile) { return _tiles[IndexOf(tile)] == Placement::Taken; });
}

void TileGrid::CalculateLockedTiles(const SceneObjectBase& excluded) {
    _tiles.assign(static_cast<size_t>(_bounds.Width) * _bounds.Height, Placement::Free);
    for (const SceneObjectBase* object : _objects) {
        if (object != &excluded)
            Mark(object->Footprint(), Placement::Taken);
    }
    for (const Point tile : _scene.LockedTails)
        Mark({tile.X, tile.Y, 1, 1}, Placement::WrongGround);
    _excluded = &excluded;
    _isKnown = true;
}

void TileGrid::Mark(Area area, Placement placement) {
    area = area.Intersection(_bounds);
    for (int y = area.Y; y < area.Y + area.Height; ++y)
        std::fill_n(&_tiles[IndexOf({area.X, y})], area.Width, placement);
}

size_t TileGrid::IndexOf(Point tile) const {
    return static_cast<size_t>(tile.Y - _bounds.Y) * _bounds.Width + (tile.X - _bounds.X);
}

}  // namespace game
