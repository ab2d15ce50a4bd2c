#pragma once

#include <filesystem>
#include <optional>
#include <string>

#include "engine/draw/textures/PackedBitmap.h"

/// Pictures of models on the disk, so that each is drawn only once. Any thread may look for one.
///
/// Each is a file named after all that it was drawn from. So nothing in here is ever out of date, several games may
/// share the folder, and whoever deletes from it costs the next game a few moments.
namespace engine::KeptPictures {

/// Chooses the folder, and empties it of what nobody has looked for in the longest time where it has grown too large.
/// Without a folder, as at first, or where it cannot be written to, nothing is kept.
void KeepIn(const std::filesystem::path& folder);

/// The name of what is drawn from a description, by this very build of the program.
std::string NameOf(std::string_view description);

std::optional<PackedBitmap> Find(const std::string& name, glm::ivec2 size);
void Keep(const std::string& name, const PackedBitmap& picture);

}  // namespace engine::KeptPictures
