#pragma once

#include <deque>
#include <limits>
#include <optional>

#include "engine/scene/Node.h"
#include "engine/time/Clock.h"
#include "game/Game.h"

namespace engine {
class NavMeshAgent;
}

namespace game {

class Direction;

/// Takes a person to a target: over the walkable mesh as far as that goes, and from there in a straight step. One who
/// has stepped off the mesh first steps back onto it. Heights don't count.
///
/// Where no way leads to the target, the person walks as close as possible and is then put there.
class NavMeshWalker : public Component {
public:
    enum class WalkState { Walk, Idle, Suspended };
    static constexpr float FreeWalkIdleTime = 2.5f;

    /// Whether the person strolls about while there is nowhere to go.
    bool FreeWalk = true;
    /// How far the person steps off the mesh. For a target deeper within a building, the walk ends at the wall.
    float LongestStep = std::numeric_limits<float>::infinity();

    float Speed() const;
    void SetSpeed(float speed);
    WalkState State() const { return _state; }

    void MoveTo(Vec3 position);
    /// Whether the walk has ended. True as well for a person who was never sent anywhere.
    bool IsReachTarget() const { return _path.empty(); }
    bool HasPath() const { return !_path.empty(); }
    /// The end of the path. Zero without a path.
    Vec3 GetFinalTargetPoint() const { return HasPath() ? _path.back().Point : Vec3(0); }
    static std::optional<Vec3> GetClosestPoint(Vec3 point);

    /// Puts the person exactly there. A walk goes on from the new place.
    void Warp(Vec3 to);
    /// Halts the walk, which `Resume` goes on with.
    void Stop();
    void Resume();
    /// Takes up the walk that was stopped, if there is one.
    void MoveToLastPosition();
    /// Ends the walk where the person stands.
    void ResetWalker();

    void LookAt(Vec3 point);
    void FaceCamera();

    // Nothing calls this at present.

    /// Hesitates for a moment.
    void Suspend();

private:
    struct TargetNode {
        enum class Type { OnNavMesh, NoNavMesh };
        Type SurfaceWalkType;
        Vec3 Point;
    };

    void Created() override;
    void Update(float deltaTime) override;

    void BuildPath();
    void SetNextPointInNavAgent();
    void UpdateWalk(float deltaTime);
    void NextTargetNodeOrStop();
    void UpdateIdle(float deltaTime);
    void FindFooting();
    void MoveToRandomPositionOnNavMesh();
    Vec3 GroundPosition() const;

    Ref<NavMeshAgent> _navMeshAgent;
    Ref<Direction> _direction;
    WalkState _state = WalkState::Idle;
    /// The points that are still to be reached.
    std::deque<TargetNode> _path;
    Vec3 _target{0};
    std::optional<Vec3> _lastDestination;
    int _meshVersion = 0;
    bool _needsFooting = true;
    float _freeWalkIdleTime = 0;
    PendingCall _suspension;

    BOOST_DESCRIBE_CLASS(NavMeshWalker, (Component), (FreeWalk, LongestStep), (), ())
};

}  // namespace game
