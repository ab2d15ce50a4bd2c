#include "game/people/walking/Walkways.h"

#include "engine/draw/visuals/Ground.h"
#include "engine/scene/ComponentClass.h"
#include "game/configuration/ScenesRegistry.h"
#include "game/configuration/documents/SceneObjects.h"
#include "game/farm/SceneManager.h"
#include "game/farm/edit/EditSession.h"
#include "game/farm/land/ExpansionsManager.h"
#include "game/farm/scene/TileGrid.h"
#include "game/farm/views/SceneObjectView.h"

namespace game {
namespace {

Outline OutlineAround(Area tiles) {
    const Vec2 low(tiles.X, tiles.Y), high = low + Vec2(tiles.Width, tiles.Height);
    return {low, {low.x, high.y}, high, {high.x, low.y}};
}

Outline OutlineInWorld(const Node& node, Outline outline) {
    for (Vec2& corner : outline) {
        const Vec3 inWorld = node.ToWorld({corner.x, 0, corner.y});
        corner = {inWorld.x, inWorld.z};
    }
    return outline;
}

/// By the object's saved place: its view may be bouncing, or still growing out of the ground.
Outline OutlineAtHome(const NavMeshObstacle& part, const SceneObjectBase& object) {
    const Area tiles = object.Footprint();
    const Vec2 middle = Vec2(tiles.X, tiles.Y) + Vec2(tiles.Width, tiles.Height) / 2.0f;
    const Vec3 offset = part.GetNode()->LocalPosition();
    Outline outline = part.Figure();
    for (Vec2& corner : outline) {
        corner += Vec2(offset.x, offset.z);
        corner = middle + (object.SavedRotation() == RotationType::Right ? Vec2(corner.y, corner.x) : corner);
    }
    return outline;
}

void AddObstaclesOf(const SceneObjectBase& object, std::vector<Outline>& obstacles) {
    if (object.Data().Type == cfg::SceneObjectType::Field)
        return;
    const size_t before = obstacles.size();
    if (const Node* offset = object.View() ? object.View()->OffsetTransform() : nullptr) {
        for (const Node* child : offset->Children()) {
            if (const auto* part = child->Get<NavMeshObstacle>())
                obstacles.push_back(OutlineAtHome(*part, object));
        }
    }
    if (obstacles.size() == before)
        obstacles.push_back(OutlineAround(object.Footprint()));
}

}  // namespace

COMPONENT(Walkways)

Walkways::Stamp Walkways::CurrentStamp() {
    return {SceneManager::instance->Grid().Changes(), ExpansionsManager::instance->Expansions().size()};
}

bool Walkways::IsUpToDate() const {
    return NavMeshSurface::IsUpToDate() && _stamp == CurrentStamp() &&
           !SceneManager::instance->Edit().GetFlyingSceneObject();
}

void Walkways::FindLandscape() {
    const Node& scene = *GetNode()->Parent();
    for (const Water* water : scene.GetAllBelow<Water>())
        _landscape.push_back(OutlineInWorld(*water->GetNode(), water->Figure()));
    for (const NavMeshObstacle* obstacle : scene.GetAllBelow<NavMeshObstacle>())
        _landscape.push_back(OutlineInWorld(*obstacle->GetNode(), obstacle->Figure()));
}

void Walkways::Update(float deltaTime) {
    if (!SceneManager::instance)
        return;
    if (!_stamp)
        FindLandscape();
    if (const Stamp stamp = CurrentStamp(); std::exchange(_stamp, stamp) != stamp) {
        std::vector<Outline> obstacles = _landscape;
        for (const auto& [id, plot] : SceneManager::instance->CurrentSceneData().Expansions) {
            if (ExpansionsManager::instance->Expansions().contains(id))
                obstacles.push_back(OutlineAround(plot.Area));
        }
        for (const SceneObjectBase* object : SceneManager::instance->SceneObjects())
            AddObstaclesOf(*object, obstacles);
        SetObstacles(obstacles);
    }
    NavMeshSurface::Update(deltaTime);
}

}  // namespace game
