#pragma once

#include <filesystem>
#include <vector>

#include "engine/assets/Files.h"

namespace engine::Files {

/// The files in a zip archive. The archive stays open for as long as one of them is kept, so it may be replaced or
/// removed on the disk meanwhile. Throws a ContentError for an archive that cannot be opened; a damaged file in it is
/// noticed only when that file is read.
std::vector<ContentFile> OpenArchive(const std::filesystem::path& archive);

}  // namespace engine::Files
