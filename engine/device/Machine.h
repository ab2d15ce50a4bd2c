#pragma once

#include <string>
#include <string_view>

/// What a server is told about this machine, and whether there is a way to one.
namespace engine::Machine {

/// The operating system with its version, like "Linux 6.1.0".
std::string OperatingSystem();
std::string Model();

/// Whether a web address could be reached: it is this machine's own, or some network is connected. Nothing is sent to
/// find out.
bool HasNetworkFor(std::string_view address);

}  // namespace engine::Machine
