#pragma once

#include <boost/describe/enum.hpp>

namespace game {

/// What something is missing for, or what kind of thing a cell shows.
BOOST_DEFINE_ENUM_CLASS(ResourceType, ProductionResources, Materials, Animals, AnimalFood, FieldCells, Truck,
                        BuildingSkin, FairToken, FairTicket, Worker, Undefined);

/// Whether the player can be shown the way to such a thing.
constexpr bool CanBeFound(ResourceType type) {
    using enum ResourceType;
    return type == ProductionResources || type == Materials || type == FairToken;
}

}  // namespace game
