#pragma once

#include <string>

#include <fmt/format.h>

namespace tests {

/// A configuration file with these collections.
inline std::string FileOf(std::string_view collections) {
    return fmt::format(R"({{"Collections": {{{}}}}})", collections);
}

}  // namespace tests
