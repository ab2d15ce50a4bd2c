#include "engine/navigation/Crowd.h"

#include <stdexcept>

#include <glm/gtc/type_ptr.hpp>
#include <recastnavigation/DetourCrowd.h>

namespace engine {
namespace {

constexpr int MostMembers = 256, MostPolygonsOfTile = 1024, MostSearchNodes = 8192;
/// How many polygons a member's corridor holds. A longer way is walked in stages.
constexpr int LongestWay = 255;
/// Towards each other, members are as wide as their heads.
constexpr float MemberRadius = 0.32f;
/// How far a polite member looks for others; a heedless one sees nobody.
constexpr float PoliteSight = 1.25f, HeedlessSight = 0.001f;
constexpr float ShortcutSight = 8;
/// A member is at full speed within the inverse of this, in seconds.
constexpr float Briskness = 10;
/// The longest step in seconds: in longer ones, runners overshoot corners and goals.
constexpr float LongestStep = 0.05f;

Vec3 OnGround(const float* point) {
    return {point[0], 0, point[2]};
}

}  // namespace

Crowd::Crowd(const Rect& land)
    : _land(land),
      _mesh(dtAllocNavMesh(), dtFreeNavMesh),
      _query(dtAllocNavMeshQuery(), dtFreeNavMeshQuery),
      _crowd(dtAllocCrowd(), dtFreeCrowd) {
    const glm::ivec2 count = NavMeshTiles::CountFor(land);
    const dtNavMeshParams layout{
        {land.Min.x, 0, land.Min.y}, NavMeshTiles::Size, NavMeshTiles::Size, count.x * count.y, MostPolygonsOfTile};
    if (dtStatusFailed(_mesh->init(&layout)) || dtStatusFailed(_query->init(_mesh.get(), MostSearchNodes)) ||
        !_crowd->init(MostMembers, MemberRadius, _mesh.get()))
        throw std::runtime_error("The land is too large for a walkable mesh");

    // A quarter of the usual samples: people who pass each other a little clumsily look no worse.
    dtObstacleAvoidanceParams avoidance = *_crowd->getObstacleAvoidanceParams(0);
    avoidance.velBias = 0.5f;
    avoidance.horizTime = 1;
    avoidance.adaptiveDivs = 5;
    avoidance.adaptiveRings = 2;
    avoidance.adaptiveDepth = 2;
    _crowd->setObstacleAvoidanceParams(0, &avoidance);
}

Crowd::~Crowd() = default;

void Crowd::ReplaceTile(glm::ivec2 index, const NavMeshTiles::Data& data) {
    if (const dtTileRef old = _mesh->getTileRefAt(index.x, index.y, 0))
        _mesh->removeTile(old, nullptr, nullptr);
    NavMeshTiles::Data& kept = _tiles[{index.x, index.y}] = data;
    if (!kept.empty() && dtStatusFailed(_mesh->addTile(kept.data(), static_cast<int>(kept.size()), 0, 0, nullptr)))
        throw std::runtime_error("A tile does not fit into the walkable mesh");
}

std::optional<Crowd::Spot> Crowd::SpotWithin(Vec3 point, float distance) const {
    point.y = 0;
    const Vec3 reach(distance, 1, distance);
    Spot spot{};
    _query->findNearestPoly(value_ptr(point), value_ptr(reach), _crowd->getFilter(0), &spot.Polygon,
                            value_ptr(spot.Point));
    spot.Point.y = 0;
    return spot.Polygon && glm::distance(spot.Point, point) <= distance ? std::optional(spot) : std::nullopt;
}

std::optional<Crowd::Spot> Crowd::ClosestSpot(Vec3 point) const {
    // The search begins at the land's edge, so that a point far outside costs no more than one inside.
    const Vec2 onLand = glm::clamp(Vec2(point.x, point.z), _land.Min, _land.Max);
    for (float distance = 1; distance < 2 * glm::length(_land.Size()); distance *= 2) {
        if (const auto spot = SpotWithin({onLand.x, 0, onLand.y}, distance))
            return spot;
    }
    return std::nullopt;
}

std::optional<int> Crowd::Join(const Spot& spot) {
    dtCrowdAgentParams body{};
    body.radius = MemberRadius;
    body.height = NavMeshTiles::WalkerHeight;
    body.collisionQueryRange = HeedlessSight;
    body.pathOptimizationRange = ShortcutSight;
    const int member = _crowd->addAgent(value_ptr(spot.Point), &body);
    return member >= 0 ? std::optional(member) : std::nullopt;
}

void Crowd::Leave(int member) {
    _crowd->removeAgent(member);
}

void Crowd::Put(int member, const Spot& spot) {
    dtCrowdAgent& agent = *_crowd->getEditableAgent(member);
    std::copy_n(value_ptr(spot.Point), 3, agent.npos);
    agent.corridor.reset(spot.Polygon, agent.npos);
    agent.boundary.reset();
    agent.state = DT_CROWDAGENT_STATE_WALKING;
    _crowd->resetMoveTarget(member);
}

Vec3 Crowd::Send(int member, const Spot& goal) {
    // The way is searched here and not in the crowd's queue, which takes frames to tell that a goal is out of reach.
    dtCrowdAgent& agent = *_crowd->getEditableAgent(member);
    const dtQueryFilter* filter = _crowd->getFilter(0);
    dtPolyRef way[LongestWay];
    int length = 0;
    const auto searchWayTo = [&](const Spot& spot) {
        _query->findPath(agent.corridor.getFirstPoly(), spot.Polygon, agent.npos, value_ptr(spot.Point), filter, way,
                         &length, LongestWay);
        if (length > 0)
            _query->closestPointOnPoly(way[length - 1], value_ptr(spot.Point), agent.targetPos, nullptr);
    };
    searchWayTo(goal);
    if (length > 0 && way[length - 1] != goal.Polygon) {
        // A search that fails ends only roughly beside the goal.
        Spot closest{};
        _query->moveAlongSurface(way[length - 1], agent.targetPos, value_ptr(goal.Point), filter,
                                 value_ptr(closest.Point), way, &length, LongestWay);
        closest.Polygon = length > 0 ? way[length - 1] : 0;
        searchWayTo(closest);
    }
    if (length == 0) {
        Halt(member);
        return Position(member);
    }
    agent.targetRef = way[length - 1];
    agent.corridor.setCorridor(agent.targetPos, way, length);
    agent.targetState = DT_CROWDAGENT_TARGET_VALID;
    return OnGround(agent.targetPos);
}

void Crowd::Halt(int member) {
    _crowd->resetMoveTarget(member);
    dtCrowdAgent& agent = *_crowd->getEditableAgent(member);
    agent.corridor.reset(agent.corridor.getFirstPoly(), agent.npos);
    std::ranges::fill(agent.vel, 0);
    std::ranges::fill(agent.nvel, 0);
}

void Crowd::SetGait(int member, float speed, Manner manner) {
    dtCrowdAgent& agent = *_crowd->getEditableAgent(member);
    agent.params.maxSpeed = speed;
    agent.params.maxAcceleration = speed * Briskness;
    agent.params.collisionQueryRange = manner == Manner::Polite ? PoliteSight : HeedlessSight;
    agent.params.updateFlags = DT_CROWD_OPTIMIZE_VIS;
    // Avoiding is what takes the time, and walls alone need none of it.
    if (agent.nneis > 0)
        agent.params.updateFlags |= DT_CROWD_OBSTACLE_AVOIDANCE;
}

bool Crowd::IsWayIntact(int member) const {
    return _crowd->getEditableAgent(member)->corridor.isValid(LongestWay, _query.get(), _crowd->getFilter(0));
}

Vec3 Crowd::Position(int member) const {
    return OnGround(_crowd->getAgent(member)->npos);
}

bool Crowd::IsTakenFor(int member, Vec3 point) const {
    const dtCrowdAgent& agent = *_crowd->getAgent(member);
    return std::any_of(agent.neis, agent.neis + agent.nneis, [&](const dtCrowdNeighbour& neighbour) {
        const dtCrowdAgent& other = *_crowd->getAgent(neighbour.idx);
        return other.targetState == DT_CROWDAGENT_TARGET_NONE &&
               glm::distance(OnGround(other.npos), point) < 2 * MemberRadius;
    });
}

void Crowd::Advance(float seconds) {
    const int steps = static_cast<int>(std::ceil(seconds / LongestStep));
    for (int step = 0; step < steps; ++step)
        _crowd->update(seconds / steps, nullptr);
}

}  // namespace engine
