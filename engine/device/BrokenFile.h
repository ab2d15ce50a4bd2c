#pragma once

#include <filesystem>
#include <string_view>

namespace engine {

/// Renames a file that cannot be read to "<name>.broken", and logs why. Otherwise the next change would write over what
/// may still be rescued from it.
void PutAside(const std::filesystem::path& file, std::string_view why);

}  // namespace engine
