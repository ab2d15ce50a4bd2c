#include "game/farm/scene/TileGrid.h"

#include <algorithm>
#include <cmath>

#include "engine/input/BodyCollider.h"
#include "game/configuration/ScenesRegistry.h"
#include "game/farm/land/ExpansionsManager.h"
#include "game/farm/scene/ZonesManager.h"
#include "game/farm/views/SceneObjectView.h"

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

/// The rows behind an object that it hides from the camera, which looks down along both axes.
int HiddenRows(const SceneObjectBase& object) {
    constexpr float RowsPerHeight = 0.8f;
    constexpr int Usual = 2;
    const SceneObjectView* view = object.View();
    const auto* shape = view ? dynamic_cast<const BodyCollider*>(view->GeneratedClickTarget.Get()) : nullptr;
    return shape ? std::max(static_cast<int>(std::ceil(shape->Height() * RowsPerHeight)), 1) : Usual;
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
    std::vector<std::pair<Area, int>> others;
    for (const SceneObjectBase* other : _objects) {
        if (other != &object)
            others.emplace_back(other->Footprint(), HiddenRows(*other));
    }
    // In a full village, one that peeps out is better than none.
    for (int covered = 0, hidden = HiddenRows(object); covered < 4; ++covered) {
        const auto withRoom = [covered](const Area& footprint, int rows) {
            const int behind = std::max(rows - covered, 1);
            return Area{footprint.X - 1, footprint.Y - 1, footprint.Width + 1 + behind, footprint.Height + 1 + behind};
        };
        const auto place = FindOnRings(start, range, 1, [&](Point candidate) {
            const Area footprint = object.FootprintAt(candidate), room = withRoom(footprint, hidden);
            return CanPlace(candidate, object) && std::ranges::all_of(others, [&](const auto& other) {
                       return room.Intersection(other.first).IsEmpty() &&
                              footprint.Intersection(withRoom(other.first, other.second)).IsEmpty();
                   });
        });
        if (place)
            return place;
    }
    return std::nullopt;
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
