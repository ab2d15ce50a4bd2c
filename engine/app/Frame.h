#pragma once

#include <functional>

namespace engine {

/// One frame of everything but drawing, so many seconds after the one before.
void RunFrame(float seconds);

/// For whoever runs frames faster than real time. It is called before a frame hands out the answers of requests and
/// loads, and may wait for them: then the speed of other threads doesn't decide in which frame they come.
inline std::function<void()> BeforeAnswers;

}  // namespace engine
