#pragma once

#include <vector>

#include "engine/scene/Node.h"
#include "game/Game.h"

namespace game {

/// Shows so many copies of an inactive `prefab` among the children of `parent`, and returns them in their order. Copies
/// from earlier calls are used again, or hidden.
template <std::derived_from<Component> T>
std::vector<T*> ShowCopies(const T& prefab, Node& parent, size_t count) {
    std::vector<T*> copies;
    for (const Node* child : parent.Children()) {
        if (T* copy = child->Get<T>(); copy && copy != &prefab)
            copies.push_back(copy);
    }
    while (copies.size() < count)
        copies.push_back(prefab.GetNode()->Clone(&parent)->template Get<T>());
    for (size_t i = 0; i < copies.size(); ++i)
        copies[i]->GetNode()->SetActive(i < count);
    copies.resize(count);
    return copies;
}

/// Shows a copy for each entry, and hands the entry to the copy's `SetContent`.
template <std::derived_from<Component> T, class Entry>
std::vector<T*> ShowCopies(const T& prefab, Node& parent, const std::vector<Entry>& entries) {
    std::vector<T*> copies = ShowCopies(prefab, parent, entries.size());
    for (size_t i = 0; i < copies.size(); ++i)
        copies[i]->SetContent(entries[i]);
    return copies;
}

}  // namespace game
