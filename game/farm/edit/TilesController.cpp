/*
 * Shows the ground under a carried object with pooled squares and a marker with arrows.
 * `AcquireTiles` fits both to a footprint and must run before `UpdatePosition`, which moves them,
 * asks the grid about each tile and colours the squares. `CanPlace` only reads those colours, so
 * its answer is as old as the last colouring.
 */
#include "game/farm/edit/TilesController.h"

#include "engine/draw/visuals/Ground.h"
#include "engine/scene/ComponentClass.h"
#include "engine/scene/Template.h"
#include "game/farm/SceneManager.h"
#include "game/farm/scene/GroundPoints.h"
#include "game/farm/scene/TileGrid.h"

namespace game {

COMPONENT(TileView)
COMPONENT(SceneObjectMovingBase)

namespace {

/// The squares hover, so that they also show over fields and flower beds.
constexpr float SquaresHeight = 0.2f;
// The gap between the edge of the footprint and an arrow.
constexpr float ArrowDistance = 0.38f;
constexpr float OutlineWidth = 0.09f;

}  // namespace

void TileView::SetAvailable(bool isAvailable) {
    _isAvailable = isAvailable;
    _free->SetActive(isAvailable);
    _taken->SetActive(!isAvailable);
}

void SceneObjectMovingBase::SetSize(Point size) {
    // Stores the new size and compares the old one in one step, so an unchanged size rebuilds
    // nothing.
    if (std::exchange(_size, size) == size)
        return;
    const Vec2 extent(size.X, size.Y);
    _outline->Size = extent;
    // Leaves a rim on all sides: for 3 by 2 the plane measures 2.82 by 1.82.
    _plane->Size = extent - 2 * OutlineWidth;
    _outline->Rebuild();
    _plane->Rebuild();
    _shadow->SetLocalScale({extent.x, 1, extent.y});
    // Multiplied by axis, so only the side an arrow faces counts: at 4 by 2, one that looks along
    // x sits at 2 + 0.38 = 2.38.
    for (Node* arrow : _arrows)
        arrow->SetLocalPosition(arrow->Forward() * (Vec3(extent.x, 0, extent.y) / 2.0f + ArrowDistance));
}

void SceneObjectMovingBase::SetPosition(Point position) {
    // `position` is the corner, the node the centre, hence half the size. `SetSize` therefore has
    // to come first.
    GetNode()->SetPosition(ToWorld(position) + ToWorld(_size) / 2.0f);
}

void SceneObjectMovingBase::SetOutlineVisible(bool isVisible) {
    _outline->GetNode()->SetActive(isVisible);
}

void TilesController::Created() {
    _squares = Node::Create("Tiles", GetNode());
    _movingBase = Instantiate<SceneObjectMovingBase>("SceneObjects/moving_base", GetNode());
    _pool = Make<ComponentObjectPool<TileView>>(
        [this] { return Instantiate<TileView>("SceneObjects/SceneObjectTile", _squares); });
    SetVisibility(false);
    SetMovingArrowVisible(false);
}

void TilesController::AcquireTiles(Point size) {
    _movingBase->SetSize(size);
    // Squares that still fit are kept. From 3 by 2 to 2 by 3, (2, 0) and (2, 1) return to the
    // pool, and (0, 2) and (1, 2) are fetched.
    std::erase_if(_tiles, [&](const auto& entry) {
        const bool isOutside = entry.first.X >= size.X || entry.first.Y >= size.Y;
        if (isOutside)
            _pool->Release(entry.second);
        return isOutside;
    });
    for (int x = 0; x < size.X; ++x) {
        for (int y = 0; y < size.Y; ++y) {
            Ref<TileView>& tile = _tiles[{x, y}];
            if (!tile)
                tile = _pool->Get(true);
            tile->GetNode()->SetLocalPosition(ToWorld({x, y}));
        }
    }
}

bool TilesController::UpdatePosition(Point position, const SceneObjectBase& object) {
    _squares->SetPosition(ToWorld(position) + Axis::Up * SquaresHeight);
    _movingBase->SetPosition(position);
    for (const auto& [offset, tile] : _tiles) {
        tile->CurrentPosition = position + offset;
        tile->SetAvailable(SceneManager::instance->Grid().TileIsFree(tile->CurrentPosition, object));
    }
    Visual::SetInFront(*_squares, true);
    const bool isBlocked = !CanPlace();
    SetVisibility(isBlocked);
    return isBlocked;
}

void TilesController::ShowForBlocker(Point size, Point position, const SceneObjectBase& object) {
    AcquireTiles(size);
    UpdatePosition(position, object);
    // Overrides the colours that `UpdatePosition` has just set; it may also have hidden the
    // squares, so they are shown again below.
    for (const auto& [offset, tile] : _tiles)
        tile->SetAvailable(true);
    Visual::SetInFront(*_squares, false);  // the obstacle stands on them
    SetVisibility(true);
}

bool TilesController::CanPlace() const {
    // Also true while there are no squares.
    return std::ranges::all_of(_tiles, [](const auto& entry) { return entry.second->IsAvailable(); });
}

}  // namespace game
