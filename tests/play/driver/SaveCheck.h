#pragma once

namespace play {

/// Writes the farm that is being played, reads it back and writes it again, in both forms. Throws where the two differ,
/// and shows the place. Does nothing while the game is loading.
void CheckThatTheFarmSurvivesASave();

}  // namespace play
