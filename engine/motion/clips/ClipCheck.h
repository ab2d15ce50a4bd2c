#pragma once

#include <string>
#include <vector>

/// Finds broken clips without playing them. Each problem is one line that names its place.
namespace engine {

class Template;

/// What is wrong in the files under clips/.
std::vector<std::string> CheckClipFiles();

/// The clips, nodes, components, methods and pictures that a template's players name and that aren't there. What is
/// wrong within their own elements, `Template::Check` tells.
std::vector<std::string> CheckClipsOf(const Template& content);

}  // namespace engine
