#include "engine/device/Machine.h"

#include <fmt/format.h>
#include <ifaddrs.h>
#include <net/if.h>
#include <sys/utsname.h>

namespace engine::Machine {
namespace {

utsname SystemNames() {
    utsname names{};
    uname(&names);
    return names;
}

}  // namespace

std::string OperatingSystem() {
    const utsname names = SystemNames();
    return fmt::format("{} {}", names.sysname, names.release);
}

std::string Model() {
    return SystemNames().machine;
}

bool HasNetworkFor(std::string_view address) {
    for (const std::string_view own : {"://127.", "://localhost", "://[::1]"}) {
        if (address.find(own) != address.npos)
            return true;
    }
    ifaddrs* interfaces = nullptr;
    if (getifaddrs(&interfaces) != 0)
        return true;  // only a request can tell
    bool isConnected = false;
    for (const ifaddrs* each = interfaces; each; each = each->ifa_next)
        isConnected |= (each->ifa_flags & IFF_RUNNING) && !(each->ifa_flags & IFF_LOOPBACK);
    freeifaddrs(interfaces);
    return isConnected;
}

}  // namespace engine::Machine
