#pragma once

#include <boost/describe/enum.hpp>

namespace game {

/// What something is missing for, or what kind of thing a cell shows.
BOOST_DEFINE_ENUM_CLASS(ResourceType, ProductionResources, Materials, Animals, AnimalFood, FieldCells, Truck,
                        BuildingSkin, FairToken, FairTicket, Worker, Undefined);

}  // namespace game
