#include "engine/core/Errors.h"

#include <spdlog/spdlog.h>

namespace engine {

void LogFailure(std::string_view what) {
    try {
        throw;
    } catch (const std::exception& error) {
        spdlog::error("{} failed: {}", what, error.what());
    } catch (...) {
        spdlog::error("{} failed with an unknown exception", what);
    }
}

}  // namespace engine
