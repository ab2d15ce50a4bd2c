#pragma once

#include <string>
#include <string_view>

namespace game {

/// The news that the count of an item has changed.
struct InventoryItemsEvent {
    enum class EventType { ItemAdded, ItemRemoved };

    EventType Type = EventType::ItemAdded;
    std::string ItemId;
    /// The count after the change.
    int ItemCount = 0;
    int DeltaCount = 0;
    /// True: counters show the change at once. False: they wait until a flight brings it.
    bool UpdateView = true;
    /// A mark that the caller of `Put` or `Take` may set, for those who listen.
    bool OuterChange = false;

    /// The news of an unchanged count, for those who must look again.
    static InventoryItemsEvent Create(std::string_view itemName);
};

}  // namespace game
