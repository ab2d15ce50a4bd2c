#pragma once

#include <filesystem>
#include <map>
#include <string>

#include <zip.h>

namespace tests {

/// Writes texts, by their paths, into a new zip archive in the data folder.
std::filesystem::path Pack(const std::map<std::string, std::string>& files, int method = ZIP_CM_DEFLATE);

}  // namespace tests
