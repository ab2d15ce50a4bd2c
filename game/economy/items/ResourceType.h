#pragma once

#include <boost/describe/enum.hpp>

namespace game {

/// The kind of thing that a cell shows or a popup sells.
BOOST_DEFINE_ENUM_CLASS(ResourceType, ProductionResources, Materials, Animals, AnimalFood, FieldCells, Truck,
                        BuildingSkin, FairToken, FairTicket, Worker, Undefined);

/// Whether the game can show the player the way to a thing of this kind.
constexpr bool CanBeFound(ResourceType type) {
    using enum ResourceType;
    return type == ProductionResources || type == Materials || type == FairToken;
}

}  // namespace game
