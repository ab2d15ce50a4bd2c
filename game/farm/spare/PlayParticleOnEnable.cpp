// Spare: no template of the game uses this.
#include "engine/draw/visuals/Particles.h"
#include "engine/scene/ComponentClass.h"
#include "engine/time/Clock.h"
#include "game/Game.h"

namespace game {
namespace {

/// Plays the particles of its node whenever the node is switched on.
class PlayParticleOnEnable : public Component {
public:
    /// Seconds until the node is switched off again; never, if negative.
    float DisableAfter = -1;

private:
    void Enabled() override {
        if (auto* particles = GetNode()->Get<Particles>())
            particles->Play();
        if (DisableAfter >= 0)
            DelayedCall(WhileActive(), DisableAfter, [this] { GetNode()->SetActive(false); });
    }

    BOOST_DESCRIBE_CLASS(PlayParticleOnEnable, (Component), (DisableAfter), (), ())
};

}  // namespace

COMPONENT(PlayParticleOnEnable)

}  // namespace game
