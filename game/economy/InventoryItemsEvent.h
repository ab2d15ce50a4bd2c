#pragma once

#include <string>
#include <string_view>

namespace game {

/// The count of an item has changed.
struct InventoryItemsEvent {
    enum class EventType { ItemAdded, ItemRemoved };

    EventType Type = EventType::ItemAdded;
    std::string ItemId;
    /// After the change.
    int ItemCount = 0;
    int DeltaCount = 0;
    /// Counters show it at once. Otherwise a flight brings them the new count.
    bool UpdateView = true;
    /// The caller's own mark.
    bool OuterChange = false;

    /// Tells the count as it is.
    static InventoryItemsEvent Create(std::string_view itemName);
};

}  // namespace game
