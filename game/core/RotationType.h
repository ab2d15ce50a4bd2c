#pragma once

#include <boost/describe.hpp>

namespace game {

/// Which way a farm object faces. `Right` is the mirror image of `Left`.
enum class RotationType { Left = 0, Right = 1 };
BOOST_DESCRIBE_ENUM(RotationType, Left, Right)

}  // namespace game
