#pragma once

#include <map>

#include "game/core/Grid.h"
#include "game/core/utils/ComponentObjectPool.h"

namespace engine {
class Patch;
}

namespace game {

class SceneObjectBase;

/// One green or red square under what is carried.
class TileView : public Component {
public:
    Point CurrentPosition;

    bool IsAvailable() const { return _isAvailable; }
    void SetAvailable(bool isAvailable);

private:
    Ref<Node> _free, _taken;
    bool _isAvailable = true;

    BOOST_DESCRIBE_CLASS(TileView, (Component), (), (), (_free, _taken))
};

/// Marks the ground on which the carried object would land, with an arrow at each side.
class SceneObjectMovingBase : public Component {
public:
    void SetSize(Point size);
    void SetPosition(Point position);
    void SetVisible(bool isVisible) { GetNode()->SetActive(isVisible); }

    // Nothing calls this at present.

    void SetOutlineVisible(bool isVisible);

private:
    /// The arrows of the marker. Each is put beyond the side towards which it looks.
    std::vector<Ref<Node>> _arrows;
    Ref<Patch> _outline, _plane;
    Ref<Node> _shadow;
    Point _size;

    BOOST_DESCRIBE_CLASS(SceneObjectMovingBase, (Component), (), (), (_arrows, _outline, _plane, _shadow))
};

/// What lies under the object that is moved or placed: the marker, and, where something is in the way, the squares
/// that show what.
class TilesController : public Component {
public:
    /// Makes squares and marker fit a footprint.
    void AcquireTiles(Point size);
    /// Moves squares and marker there, and colours the squares for that object. If one is red, the squares show, and
    /// the answer is true.
    bool UpdatePosition(Point position, const SceneObjectBase& object);
    /// Shows the footprint of an obstacle, all green.
    void ShowForBlocker(Point size, Point position, const SceneObjectBase& object);
    bool CanPlace() const;
    /// The squares, by their offsets within the footprint.
    const std::map<Point, Ref<TileView>>& Tiles() const { return _tiles; }

    void SetVisibility(bool isVisible) { _squares->SetActive(isVisible); }
    void SetMovingArrowVisible(bool isVisible) { _movingBase->SetVisible(isVisible); }

private:
    void Created() override;

    Ref<Node> _squares;
    Ref<SceneObjectMovingBase> _movingBase;
    Own<ComponentObjectPool<TileView>> _pool;
    std::map<Point, Ref<TileView>> _tiles;
};

}  // namespace game
