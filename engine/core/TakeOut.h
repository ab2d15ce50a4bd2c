#pragma once

#include <iterator>
#include <utility>
#include <vector>

namespace engine {

/// Like `std::erase_if`, but what is taken out is destroyed only once the list is in order again. Lists of callbacks
/// need that: the destructors of what those have captured may look into the list or add to it.
template <class T, class Predicate>
void TakeOut(std::vector<T>& list, Predicate hasEnded) {
    auto kept = list.begin();
    for (T& each : list) {
        if (!hasEnded(each))
            std::swap(*kept++, each);
    }
    const std::vector<T> ended(std::make_move_iterator(kept), std::make_move_iterator(list.end()));
    list.erase(kept, list.end());
}

}  // namespace engine
