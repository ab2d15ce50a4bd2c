#pragma once

#include <algorithm>
#include <functional>
#include <ranges>
#include <vector>

#include "engine/core/Random.h"
#include "game/Game.h"

/// Picking from sequences. A pick is a pointer, and none where there is nothing to pick: to the element, or, where the
/// elements are pointers, `Ref`s or `Own`s, to what the element points to.
namespace game {

/// The element at an index. None for an index outside.
template <std::ranges::forward_range Source>
auto ElementAt(Source&& source, int index) {
    const auto pointerTo = [](auto& element) {
        if constexpr (std::is_pointer_v<std::remove_reference_t<decltype(element)>>) {
            return element;
        } else if constexpr (requires { element.Get(); }) {
            return element.Get();
        } else {
            static_assert(std::ranges::borrowed_range<Source>, "the pick would point into a temporary");
            return &element;
        }
    };
    const bool isInside = index >= 0 && index < std::ranges::distance(source);
    return isInside ? pointerTo(*std::ranges::next(std::ranges::begin(source), index)) : nullptr;
}

/// The element at an index, or the last one for an index past the end.
template <std::ranges::forward_range Source>
auto AtOrLast(Source&& source, int index) {
    const int last = static_cast<int>(std::ranges::distance(source)) - 1;
    return ElementAt(std::forward<Source>(source), std::min(index, last));
}

/// The index of the first element that fits; -1 if none does.
template <std::ranges::input_range Source, class Predicate>
int FindIndex(Source&& source, Predicate predicate) {
    int index = 0;
    for (auto&& element : source) {
        if (std::invoke(predicate, element))
            return index;
        ++index;
    }
    return -1;
}

/// Any element, each as likely as the others. Its index is -1 for an empty source.
template <std::ranges::forward_range Source>
auto GetRandomItemWithIndex(Source&& source, int& randomIndex) {
    const int count = static_cast<int>(std::ranges::distance(source));
    randomIndex = count > 0 ? Random::Shared().Range(0, count) : -1;
    return ElementAt(std::forward<Source>(source), randomIndex);
}

template <std::ranges::forward_range Source>
auto GetRandomItem(Source&& source) {
    int index = 0;
    return GetRandomItemWithIndex(std::forward<Source>(source), index);
}

// Only tests call these at present.

/// With `Dequeue`, makes a list a stack: the last one in is the first one out.
template <class T>
void Enqueue(std::vector<T>& list, std::type_identity_t<T> element) {
    list.push_back(std::move(element));
}

/// Takes the last element out; an empty T for an empty list.
template <class T>
T Dequeue(std::vector<T>& list) {
    if (list.empty())
        return T{};
    T last = std::move(list.back());
    list.pop_back();
    return last;
}

// Nothing calls this at present.

template <std::ranges::forward_range Source>
auto GetRandomItemInRange(Source&& source) {
    return GetRandomItem(std::forward<Source>(source));
}

}  // namespace game
