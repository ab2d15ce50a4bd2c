#pragma once

#include <functional>

namespace engine {

/// Runs one frame of everything but drawing. `seconds` have passed since the frame before.
void RunFrame(float seconds);

/// Called in each frame before it hands out the answers of requests and loads. Whoever runs frames faster than real
/// time waits for those answers here: then the speed of other threads doesn't decide in which frame they come.
inline std::function<void()> BeforeAnswers;

}  // namespace engine
