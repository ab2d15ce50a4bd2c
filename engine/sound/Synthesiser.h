#pragma once

#include "engine/sound/Score.h"
#include "engine/sound/SoundClip.h"

namespace engine {

/// Plays a score into memory: the same samples every time, as loud as the score says but never clipped.
SoundClip Synthesise(const Score& score);

}  // namespace engine
