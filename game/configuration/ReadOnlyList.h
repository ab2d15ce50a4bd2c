/*
 * Presents an array of untyped document pointers as a typed, read-only range. The iterator walks
 * the array and dereferences twice, once to the pointer and once to the document, which it casts
 * to T. Nothing checks that cast, so the span must hold documents of type T only. The list owns
 * neither the array nor the documents.
 */
#pragma once

#include <iterator>
#include <ranges>
#include <span>
#include <stdexcept>

#include "game/configuration/Catalogue.h"

namespace game {

/// The documents of one type in a `GameData`, as a range of `const T&`. Cheap to copy, and valid as long as the
/// `GameData`.
template <class T>
class ReadOnlyList {
public:
    class Iterator {
    public:
        using iterator_category = std::random_access_iterator_tag;
        using value_type = T;
        using difference_type = ptrdiff_t;
        using pointer = const T*;
        using reference = const T&;

        Iterator() = default;
        explicit Iterator(const cfg::Data* const* at) : _at(at) {}

        // The cast needs the full definition of T, but is compiled only where it is used. Code
        // that merely passes a list on can do with a forward declaration.
        const T& operator*() const { return static_cast<const T&>(**_at); }
        const T* operator->() const { return &**this; }
        const T& operator[](ptrdiff_t steps) const { return *(*this + steps); }

        // The other steps, apart from the postfix ones, come down to this one. None of them checks
        // bounds.
        Iterator& operator+=(ptrdiff_t steps) { return *this = Iterator(_at + steps); }
        Iterator& operator-=(ptrdiff_t steps) { return *this += -steps; }
        Iterator& operator++() { return *this += 1; }
        Iterator& operator--() { return *this -= 1; }
        Iterator operator++(int) { return Iterator(_at++); }
        Iterator operator--(int) { return Iterator(_at--); }
        friend Iterator operator+(Iterator from, ptrdiff_t steps) { return from += steps; }
        friend Iterator operator+(ptrdiff_t steps, Iterator from) { return from += steps; }
        friend Iterator operator-(Iterator from, ptrdiff_t steps) { return from -= steps; }
        friend ptrdiff_t operator-(Iterator to, Iterator from) { return to._at - from._at; }
        auto operator<=>(const Iterator&) const = default;

    private:
        const cfg::Data* const* _at = nullptr;
    };

    ReadOnlyList() = default;
    explicit ReadOnlyList(std::span<const cfg::Data* const> documents) : _documents(documents) {}

    // A default list has a null pointer and size 0, so `begin()` equals `end()` and a loop does
    // nothing.
    Iterator begin() const { return Iterator(_documents.data()); }
    Iterator end() const { return begin() + std::ssize(_documents); }
    size_t size() const { return _documents.size(); }
    bool empty() const { return _documents.empty(); }

    // These three throw where there is no such document.
    const T& operator[](size_t index) const {
        if (index >= size())
            throw std::out_of_range("A list of documents is shorter than the game expects");
        return begin()[index];
    }
    const T& front() const { return (*this)[0]; }
    // For an empty list `size() - 1` wraps round to the largest `size_t`, which the check in
    // `operator[]` rejects, so this throws too.
    const T& back() const { return (*this)[size() - 1]; }

private:
    std::span<const cfg::Data* const> _documents;
};

}  // namespace game

// The iterators point into the array behind the span and not into the list. They therefore outlive
// a temporary list, and algorithms such as `std::ranges::find` return a usable iterator for one.
template <class T>
constexpr bool std::ranges::enable_borrowed_range<game::ReadOnlyList<T>> = true;
