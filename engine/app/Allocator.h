#pragma once

namespace engine {

/// Fits the C library's memory to how frames use it. Once, before the display is opened.
void TuneAllocator();

}  // namespace engine
