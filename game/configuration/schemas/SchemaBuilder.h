/*
 * Derives a run-time table from a type's Boost.Describe description. `BuildSchema` makes a sample
 * document, and `MembersOf` pairs each field's name and address with the shape that `shapes::Of`
 * picks from its C++ type. The function in the source file then turns addresses into offsets. A
 * member's holder lets code that knows only a `void` pointer count, read, add and clear the
 * field's values.
 */
#pragma once

#include <array>
#include <cstddef>

#include "game/configuration/Document.h"
#include "game/configuration/Schema.h"

/// Turns the description of a document type into its table. Only the files of this folder include it: they share the
/// types among them, so that none takes long to compile.
namespace cfg {

namespace holders {

/// A value as `Member` hands it around.
template <class T>
const void* Erase(const T& value) {
    // The cast to the base has to come before the type is lost. A base may lie at another address
    // than the whole object, and the receiver casts the `void` pointer back to exactly that base.
    if constexpr (std::derived_from<T, Data>)
        return static_cast<const Data*>(&value);
    else if constexpr (std::derived_from<T, AnyReference>)
        return static_cast<const AnyReference*>(&value);
    else if constexpr (std::derived_from<T, std::string>)
        return static_cast<const std::string*>(&value);
    else
        return &value;
}

extern const Holder OfOne;
extern const Holder OfEmbedded;

// `At` may be called only when `Count` is 1, since it dereferences the optional unchecked. `Add`
// replaces a value that is already there.
template <class T>
constexpr Holder OfOptional{
    .IsList = false,
    .Count = [](const void* field) -> size_t { return static_cast<const std::optional<T>*>(field)->has_value(); },
    .At = [](const void* field, size_t) { return Erase(**static_cast<const std::optional<T>*>(field)); },
    .Add = [](void* field, const Member&) -> void* { return &static_cast<std::optional<T>*>(field)->emplace(); },
    .Clear = [](void* field) { static_cast<std::optional<T>*>(field)->reset(); },
};

// A pointer from `Add` or `At` holds only until the next `Add`, which may move the whole vector.
// The index is not checked. `std::vector<bool>` has no usable `data()`, so such a field does not
// compile.
template <class T>
constexpr Holder OfList{
    .IsList = true,
    .Count = [](const void* field) { return static_cast<const std::vector<T>*>(field)->size(); },
    .At = [](const void* field,
             size_t index) { return Erase(static_cast<const std::vector<T>*>(field)->data()[index]); },
    .Add = [](void* field,
              const Member&) { return const_cast<void*>(Erase(static_cast<std::vector<T>*>(field)->emplace_back())); },
    .Clear = [](void* field) { static_cast<std::vector<T>*>(field)->clear(); },
};

}  // namespace holders

// The lambda is called on the spot, only to unpack the described enumerators into an array, in the
// order of their description.
template <class E>
constexpr auto EnumeratorsOf = []<template <class...> class List, class... Each>(List<Each...>) {
    return std::array{Enumerator{Each::name, static_cast<uint32_t>(Each::value)}...};
}(boost::describe::describe_enumerators<E>{});

/// What the C++ type of a field says about its member. A field of any other type does not compile.
namespace shapes {

// Overload resolution does the work here: the pointers passed in are null, and only their type
// counts.
constexpr Member Of(const std::string*) {
    return {.Kind = Kind::Text};
}
constexpr Member Of(const TextKey*) {
    return {.Kind = Kind::TextKey};
}
constexpr Member Of(const ScriptCondition*) {
    return {.Kind = Kind::Condition};
}
constexpr Member Of(const int*) {
    return {.Kind = Kind::Integer};
}
constexpr Member Of(const float*) {
    return {.Kind = Kind::Number};
}
constexpr Member Of(const double*) {
    return {.Kind = Kind::Double};
}
constexpr Member Of(const bool*) {
    return {.Kind = Kind::Logical};
}
constexpr Member Of(const Duration*) {
    return {.Kind = Kind::Time};
}

template <engine::DescribedEnum E>
constexpr Member Of(const E*) {
    return {.Kind = Kind::PickList, .Enumerators = EnumeratorsOf<E>};
}
template <class E>
constexpr Member Of(const Flags<E>*) {
    return {.Kind = Kind::Flags, .Enumerators = EnumeratorsOf<E>};
}
// A document held by value names no holder, so it gets `OfOne` later.
template <std::derived_from<Data> T>
constexpr Member Of(const T*) {
    return {.Kind = Kind::Document, .Target = TypeOf<T>()};
}
template <class T>
constexpr Member Of(const DataReference<T>*) {
    return {.Kind = Kind::Reference, .Target = TypeOf<T>()};
}
template <class T>
constexpr Member Of(const Embedded<T>*) {
    return {.Kind = Kind::Document, .Target = TypeOf<T>(), .Holder = &holders::OfEmbedded};
}

// A wrapper takes the shape of what it wraps and swaps the holder: `std::optional<int>` is an
// `Integer` held by `OfOptional<int>`. The inner call finds only overloads declared above it,
// because argument-dependent lookup does not search `shapes`. The order of these functions
// therefore matters.
template <class T>
constexpr Member Of(const std::optional<T>*) {
    Member member = Of(static_cast<const T*>(nullptr));
    member.Holder = &holders::OfOptional<T>;
    return member;
}

template <class T>
constexpr Member Of(const std::vector<T>*) {
    Member member = Of(static_cast<const T*>(nullptr));
    member.Holder = &holders::OfList<T>;
    return member;
}

/// `Unread` adds nothing to what it holds, so whatever handles the bare field handles this one.
template <class T>
constexpr Member Of(const Unread<T>*) {
    // The member's offset leads to the wrapper, while its holder expects the bare field at that
    // address.
    static_assert(offsetof(Unread<T>, Value) == 0);
    Member member = Of(static_cast<const T*>(nullptr));
    member.IsRead = false;
    return member;
}

// A variable and not a call, so that `SampleField` can point to it.
template <class T>
constexpr Member OfField = Of(static_cast<const T*>(nullptr));

}  // namespace shapes

/// A member as it is found in one document of its type.
struct SampleField {
    const char* Name;
    const Member* Shape;
    // Valid only while the sample lives. `BuildSchema` passes a temporary, which lasts until the
    // members are made.
    const void* Address;
};

std::vector<Member> MembersOf(const Data& sample, std::initializer_list<SampleField> fields,
                              bool (*isRequired)(std::string_view name));

// `sample` is const, so the field's type comes out as a const reference and has to be stripped
// before its shape is looked up.
template <class T, template <class...> class List, class... Each>
std::vector<Member> MembersOf(const T& sample, List<Each...>) {
    return MembersOf(sample,
                     {{Each::name, &shapes::OfField<std::remove_cvref_t<decltype(sample.*Each::pointer)>>,
                       &(sample.*Each::pointer)}...},
                     engine::IsRequired<T>);
}

template <class T>
Schema BuildSchema() {
    using namespace boost::describe;
    // Private, protected and static members are left out. `Delete` casts back to the real type, so
    // the right destructor runs even if `Data` has no virtual one.
    return {.Members = MembersOf(T{}, describe_members<T, mod_public | mod_inherited>{}),
            .New = []() -> Data* { return new T; },
            .Delete = [](Data* document) { delete static_cast<T*>(document); }};
}

}  // namespace cfg
