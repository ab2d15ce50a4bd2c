#pragma once

#include <string_view>
#include <vector>

#include "engine/sound/Score.h"

namespace engine {

/// The instrument of this name; null if there is none.
const Instrument* FindInstrument(std::string_view name);
const Articulation& UsualManner(const Instrument& instrument);

/// In how many takes equal notes are recorded, to be used in turn: brushes that always hit alike sound like a machine.
size_t TakesOf(const Instrument& instrument);

/// The samples of one note with its release, at full volume. They begin and end in silence.
std::vector<float> PlayNote(const Track& track, const Note& note);

}  // namespace engine
