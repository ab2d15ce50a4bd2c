/*
 * Gathers the clip players once at the start, then holds them in every update but those where
 * enough time has added up.
 */
#include "game/interface/clips/SpineManualUpdate.h"

#include <cmath>

#include "engine/motion/clips/ClipPlayer.h"
#include "engine/scene/ComponentClass.h"
#include "engine/scene/Node.h"

namespace game {

COMPONENT(SpineManualUpdate)

void SpineManualUpdate::Started() {
    for (ClipPlayer* clip : GetNode()->GetAllBelow<ClipPlayer>(Search::All))
        _clips.emplace_back(clip);
}

void SpineManualUpdate::Update(float deltaTime) {
    _accumulator += deltaTime;
    const bool isDue = _timeBetweenFrames > 0 && _accumulator > _timeBetweenFrames;
    // Only the remainder is kept, so a long frame releases the clips once: 0.1 s at 1/24 s leaves
    // about 0.017 s.
    if (isDue)
        _accumulator = std::fmod(_accumulator, _timeBetweenFrames);
    for (ClipPlayer* clip : _clips) {
        if (clip)
            clip->SetHeld(!isDue);
    }
}

}  // namespace game
