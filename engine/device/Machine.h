#pragma once

#include <string>
#include <string_view>

/// What a server is told about this machine, and whether there is a way to one.
namespace engine::Machine {

/// With its version, like "Linux 6.1.0".
std::string OperatingSystem();
std::string Model();

/// Whether a web address is this machine's own, or else a network is connected. It asks nobody.
bool HasNetworkFor(std::string_view address);

}  // namespace engine::Machine
