#pragma once

#include <functional>
#include <optional>
#include <vector>

#include "game/farm/models/SceneObjectBase.h"

namespace game {

struct SceneData;

/// Why an object may not stand somewhere. Of several reasons, the player is told the last in this list.
enum class Placement { Free, Taken, WrongGround, LockedLand };

/// `start` itself, or the first place that fits on square rings around it, each walked clockwise from its lower left.
std::optional<Point> FindOnRings(Point start, int range, int spacing, const std::function<bool(Point)>& fits);

/// Says where on the farm an object may stand: `SceneManager::instance->Grid()`. An object is never in its own way.
class TileGrid {
public:
    /// `scene` and `objects` outlive the grid.
    TileGrid(const SceneData& scene, const std::vector<SceneObjectBase*>& objects);

    bool TileIsFree(Point tile, const SceneObjectBase& object) { return Judge(tile, object) == Placement::Free; }
    /// Whether the object fits there, facing as it does now.
    bool CanPlace(Point position, const SceneObjectBase& object) {
        return JudgePlace(position, object) == Placement::Free;
    }
    Placement JudgePlace(Point position, const SceneObjectBase& object);

    /// The nearest place where the object fits, as `FindOnRings` finds it.
    std::optional<Point> FindEmptyPlace(Point start, const SceneObjectBase& object, int range);
    /// The same for a place with so much room around that the object neither hides another nor is hidden.
    std::optional<Point> FindRoomyPlace(Point start, const SceneObjectBase& object, int range);

    /// Call it when an object has come, gone or moved.
    void Forget() {
        _isKnown = false;
        ++_changes;
    }
    /// How often objects have come, gone or moved.
    int Changes() const { return _changes; }

    // Only tests call this at present.

    /// Whether the tile lies on open land, in whatever zone, with nothing on it.
    bool TailOnGreedIsFree(Point tile) const;

private:
    Placement Judge(Point tile, const SceneObjectBase& object);
    void CalculateLockedTiles(const SceneObjectBase& excluded);
    void Mark(Area area, Placement placement);
    size_t IndexOf(Point tile) const;

    const SceneData& _scene;
    const std::vector<SceneObjectBase*>& _objects;
    Area _bounds;  // around all zones: nothing may stand outside them
    std::vector<Placement> _tiles;
    const SceneObjectBase* _excluded = nullptr;
    bool _isKnown = false;
    int _changes = 0;
};

}  // namespace game
