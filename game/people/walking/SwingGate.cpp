#include <algorithm>

#include "engine/navigation/NavMeshAgent.h"
#include "engine/scene/ComponentClass.h"
#include "engine/scene/Roster.h"
#include "game/Game.h"

namespace game {
namespace {

constexpr float OpenDegrees = -100;
/// Degrees a second: it is open before a runner is there, and falls shut at leisure.
constexpr float OpeningSpeed = 600, ClosingSpeed = 150;
/// How near somebody is for whom it opens.
constexpr float WalkingReach = 1.3f, StandingReach = 0.4f;

/// A gate whose leaf swings out of people's way.
class SwingGate : public Component {
    void Update(float deltaTime) override {
        const bool isWanted = IsAnybodyNear();
        const float step = isWanted ? -OpeningSpeed * deltaTime : ClosingSpeed * deltaTime;
        const float degrees = std::clamp(_degrees + step, OpenDegrees, 0.0f);
        if (std::exchange(_degrees, degrees) != degrees)
            _leaf->SetLocalEuler({0, degrees, 0});
    }

    bool IsAnybodyNear() const {
        const Vec3 middle = GetNode()->Position();
        return std::ranges::any_of(Roster<NavMeshAgent>::All(), [&](const NavMeshAgent* agent) {
            const bool walks = agent->GetProgress() == NavMeshAgent::Progress::Walking;
            return glm::distance(agent->GetNode()->Position(), middle) < (walks ? WalkingReach : StandingReach);
        });
    }

    Ref<Node> _leaf;
    float _degrees = 0;

    BOOST_DESCRIBE_CLASS(SwingGate, (Component), (), (), (_leaf))
};

}  // namespace

COMPONENT(SwingGate)

}  // namespace game
