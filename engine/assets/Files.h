#pragma once

#include <filesystem>
#include <functional>
#include <optional>
#include <span>
#include <string>
#include <string_view>
#include <vector>

namespace engine {

/// A file of the content.
struct ContentFile {
    std::string Path;                   ///< as it is spelled where it lies, for messages
    std::function<std::string()> Read;  ///< may be called on any thread; throws a ContentError
};

/// The one index of all content, by path in any letter case. Nothing outside it can be named by a path.
///
/// A file that ends in ".links" gives files further paths, one a line: "Sprites/Egg = emoji/1f95a". Lines that start
/// with "#" are comments. The other side may also be a template of one line: "Faces/Eve = <Use template=…/>".
///
/// A link for each word of a list is written once, below the list:
///
///     {size} = small, large
///     Sprites/Egg/{size} = emoji/{size}-egg
namespace Files {

/// Adds files to the index. They hide those of the same path that were mounted before.
void Mount(std::vector<ContentFile> files);
/// Mounts everything in and below a folder, with `prefix` before each path.
void MountFolder(const std::filesystem::path& folder, std::string_view prefix = "");
/// Mounts one file that exists only in memory.
void MountText(std::string path, std::string text);
/// Like `Mount`, until `UnmountTemporary` puts the index back as it was before the first of these calls.
void MountTemporary(std::vector<ContentFile> files);
void UnmountTemporary();
void UnmountAll();

/// The file at `path` with one of the extensions (".png"), the first that exists. The path may have no extension or
/// another one: pictures are asked for as ".png" whatever they are. Without `extensions` the path must be complete.
std::optional<ContentFile> Find(std::string_view path, std::span<const std::string_view> extensions = {});

/// The paths of all files in and below `folder` ("" for all) that end in `extension`, sorted.
std::vector<std::string> List(std::string_view folder, std::string_view extension = "");

struct Link {
    std::string File;  ///< the ".links" file that makes it
    std::string Path;
    std::string Target;
};

/// The links that lead to no file.
std::vector<Link> BrokenLinks();

/// All bytes of a file on disk. Throws a ContentError that names it.
std::string ReadFromDisk(const std::filesystem::path& file);

}  // namespace Files
}  // namespace engine
