#pragma once

#include <memory>
#include <optional>

#include "engine/scene/Node.h"

namespace engine {

class Crowd;

/// Walks its node over the current `NavMeshSurface`, around obstacles and other agents. It leaves the node's height
/// and rotation alone. While it is switched off, the node may be moved by hand; switched on, it goes on from the
/// nearest point of the mesh, as it does when an obstacle is put down on it.
///
/// Every walk ends. An agent that is held up by others squeezes past them, and one that stands is never pushed.
class NavMeshAgent : public Component {
public:
    enum class Progress {
        None,
        Walking,
        /// It stands at the point of the mesh that is nearest to the destination, or beside another agent who stands
        /// there.
        Arrived,
        /// No way leads there, and it has come as close as it can.
        CutOff,
    };

    /// How fast the agent walks, in units a second.
    float Speed = 1;
    float StoppingDistance = 0.1f;

    void SetDestination(Vec3 destination);
    /// Makes the agent stand, without a destination.
    void ResetPath();
    /// Makes the agent stand, or go on. A stopped agent keeps its destination.
    void SetStopped(bool isStopped);
    /// Puts the agent on the nearest point of the mesh at once. It keeps its destination.
    void Warp(Vec3 position);

    Progress GetProgress() const { return _progress; }

private:
    friend class NavMeshSurface;

    void Enabled() override;
    void Disabled() override;

    void BeforeStep(const std::shared_ptr<Crowd>& crowd);
    void AfterStep(float deltaTime);
    void HandleMeshChanged();

    bool IsMoving() const { return _progress == Progress::Walking && !_isStopped; }
    void LeaveCrowd();
    void Plan();
    void EndWay();
    void WatchForJam(Vec3 position, float deltaTime);

    std::shared_ptr<Crowd> _crowd;
    std::optional<int> _member;
    Progress _progress = Progress::None;
    bool _isStopped = false;
    bool _needsPlan = false;
    Vec3 _destination{0};
    /// Where the agent's way ends, and whether that is the destination's point of the mesh.
    Vec3 _wayEnd{0};
    bool _isWayComplete = false;

    /// Where the agent was when it was last looked at for a jam.
    Vec3 _checkpoint{0};
    float _secondsSinceCheckpoint = 0;
    float _squeezingSeconds = 0;

    BOOST_DESCRIBE_CLASS(NavMeshAgent, (Component), (Speed, StoppingDistance), (), ())
};

}  // namespace engine
