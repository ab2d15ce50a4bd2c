#pragma once

namespace game {

/// Gives a new farm its herder and its cook, at work in henhouse and kitchen. A farm that has had them gets nobody.
void HireStartWorkers();

}  // namespace game
