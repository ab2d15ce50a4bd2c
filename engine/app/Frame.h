#pragma once

namespace engine {

/// One frame of everything but drawing, so many seconds after the one before.
void RunFrame(float seconds);

}  // namespace engine
