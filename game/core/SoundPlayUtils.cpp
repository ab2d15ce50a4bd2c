#include "engine/core/LinkTo.h"
#include "engine/scene/ComponentClass.h"
#include "game/core/SoundEngine.h"

namespace game {

/// Lets a clip play an effect that the template names.
class SoundPlayUtils : public Component {
public:
    LinkTo<cfg::Sfx> soundName;

    void PlaySound() { SoundEngine::PlaySound(soundName); }

    BOOST_DESCRIBE_CLASS(SoundPlayUtils, (Component), (soundName, PlaySound), (), ())
};
COMPONENT(SoundPlayUtils)

}  // namespace game
