#include "engine/navigation/NavMeshSurface.h"

#include <algorithm>

#include "engine/core/Background.h"
#include "engine/navigation/Crowd.h"
#include "engine/navigation/NavMeshAgent.h"
#include "engine/scene/ComponentClass.h"
#include "engine/scene/Roster.h"

namespace engine {

COMPONENT(NavMeshObstacle)
COMPONENT(NavMeshSurface)

NavMeshSurface::NavMeshSurface() = default;
NavMeshSurface::~NavMeshSurface() = default;

NavMeshSurface* NavMeshSurface::Current() {
    NavMeshSurface* latest = Roster<NavMeshSurface>::Latest();
    return latest && latest->IsRunning() && latest->_crowd ? latest : nullptr;
}

void NavMeshSurface::Enabled() {
    Roster<NavMeshSurface>::Join(this);
}

void NavMeshSurface::Disabled() {
    Roster<NavMeshSurface>::Leave(this);
}

void NavMeshSurface::SetObstacles(const std::vector<Outline>& obstacles) {
    struct Change {
        NavMeshTiles::Plan Plan;
        std::optional<NavMeshTiles::Data> Tile;
    };
    const auto changes = std::make_shared<std::vector<Change>>();
    const auto before = std::exchange(_plans, NavMeshTiles::Divide(Land(), obstacles));
    for (size_t tile = 0; tile < _plans.size(); ++tile) {
        if (tile >= before.size() || before[tile] != _plans[tile])
            changes->push_back({_plans[tile], std::nullopt});
    }
    if (changes->empty())
        return;

    const auto build = [changes] {
        for (Change& change : *changes)
            change.Tile = NavMeshTiles::Build(change.Plan);
    };
    const auto putInForce = [this, changes] {
        --_runningBuilds;
        for (const Change& change : *changes) {
            // A build that was asked for later may have come first.
            if (change.Tile && std::ranges::count(_plans, change.Plan) > 0)
                _crowd->ReplaceTile(change.Plan.Index, *change.Tile);
        }
        for (NavMeshAgent* agent : Roster<NavMeshAgent>::All())
            agent->HandleMeshChanged();
        ++_version;
    };
    ++_runningBuilds;
    if (_crowd) {
        Background::Run(this, build, putInForce);
        return;
    }
    _crowd = std::make_shared<Crowd>(Land());
    build();
    putInForce();
}

Rect NavMeshSurface::Land() const {
    const Vec3 middle = GetNode()->Position();
    return {Vec2(middle.x, middle.z) - Size / 2.0f, Vec2(middle.x, middle.z) + Size / 2.0f};
}

std::optional<Vec3> NavMeshSurface::ClosestPoint(Vec3 point) const {
    const auto spot = _crowd ? _crowd->ClosestSpot(point) : std::nullopt;
    return spot ? std::optional(spot->Point) : std::nullopt;
}

bool NavMeshSurface::Contains(Vec3 point, float precision) const {
    return _crowd && _crowd->SpotWithin(point, precision);
}

void NavMeshSurface::Update(float deltaTime) {
    if (Current() != this || deltaTime <= 0)
        return;
    for (NavMeshAgent* agent : Roster<NavMeshAgent>::All())
        agent->BeforeStep(_crowd);
    _crowd->Advance(deltaTime);
    for (NavMeshAgent* agent : Roster<NavMeshAgent>::All())
        agent->AfterStep(deltaTime);
}

}  // namespace engine
