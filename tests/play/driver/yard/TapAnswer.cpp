/*
 * Plays the sound and then the node's clip on a click, unless `MayClick` refuses it.
 */
#include "tests/play/driver/yard/TapAnswer.h"

#include "engine/input/Pick.h"
#include "engine/motion/clips/ClipPlayer.h"
#include "engine/scene/ComponentClass.h"
#include "game/core/SoundEngine.h"

namespace game {

COMPONENT(TapAnswer)

void TapAnswer::OnPointerClick(const PointerEvent& /*event*/) {
    if (!MayClick(*GetNode()))
        return;
    SoundEngine::PlaySound(_sound);
    // A node without a `ClipPlayer` answers with the sound alone.
    if (auto* player = GetNode()->Get<ClipPlayer>())
        player->Play();
}

}  // namespace game
