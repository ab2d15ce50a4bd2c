#include "engine/device/BrokenFile.h"

#include <spdlog/spdlog.h>

namespace engine {

void PutAside(const std::filesystem::path& file, std::string_view why) {
    const std::string aside = file.string() + ".broken";
    std::error_code ignored;
    std::filesystem::rename(file, aside, ignored);
    spdlog::error("Cannot read {}, which is kept as {}: {}", file.string(), aside, why);
}

}  // namespace engine
