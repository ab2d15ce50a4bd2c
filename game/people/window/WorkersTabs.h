#pragma once

#include <boost/describe/enum.hpp>

namespace game {

/// The pages of the workers' window. Analytics knows them by these names.
BOOST_DEFINE_ENUM_CLASS(WorkersTabs, None, ActiveWorkers, ToHireWorkers, Heroes);

}  // namespace game
