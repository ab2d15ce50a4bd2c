#pragma once

#include <algorithm>
#include <optional>
#include <string_view>
#include <type_traits>
#include <vector>

#include <boost/describe.hpp>
#include <boost/mp11.hpp>

/// Names the members of a described type that may not be missing where one is read. `REQUIRED` stands after the type,
/// in its namespace; a wrong name does not compile. The single slots of a component need no mention, as their type says
/// it.
#define REQUIRED(Type, ...)                                                                 \
    [[maybe_unused]] constexpr std::string_view RequiredMembers(std::type_identity<Type>) { \
        return #__VA_ARGS__;                                                                \
    }

/// Reading what `BOOST_DESCRIBE_STRUCT`, `_CLASS` and `_ENUM` say about a type.
namespace engine {

template <class T>
concept Described = boost::describe::has_describe_members<T>::value;

template <class T>
concept DescribedEnum = boost::describe::has_describe_enumerators<T>::value;

template <class T, template <class...> class Of>
constexpr bool IsInstanceOf = false;
template <template <class...> class Of, class... Args>
constexpr bool IsInstanceOf<Of<Args...>, Of> = true;

/// Calls `visit` with each data member, inherited and private ones too: `member.name`, `value.*member.pointer`.
template <Described T, class Visit>
constexpr void ForEachMember(Visit&& visit) {
    using namespace boost::describe;
    boost::mp11::mp_for_each<describe_members<T, mod_any_access | mod_inherited>>(visit);
}

namespace detail {

/// The first name of "a, b, c"; the list loses it.
constexpr std::string_view TakeName(std::string_view& list) {
    const std::string_view name = list.substr(0, list.find_first_of(", "));
    list.remove_prefix(std::min(list.size(), list.find_first_not_of(", ", name.size())));
    return name;
}

template <Described T>
constexpr bool AreMembers(std::string_view list) {
    bool found = true;
    while (found && !list.empty()) {
        const std::string_view name = TakeName(list);
        found = false;
        ForEachMember<T>([&](auto member) { found |= name == member.name; });
    }
    return found;
}

}  // namespace detail

/// Whether `REQUIRED` names this member for T or for one of its bases.
template <Described T>
constexpr bool IsRequired(std::string_view member) {
    bool required = false;
    if constexpr (requires { RequiredMembers(std::type_identity<T>{}); }) {
        constexpr std::string_view names = RequiredMembers(std::type_identity<T>{});
        static_assert(detail::AreMembers<T>(names), "REQUIRED names something that is no described member");
        for (std::string_view rest = names; !rest.empty() && !required;)
            required = detail::TakeName(rest) == member;
    }
    using Bases = boost::describe::describe_bases<T, boost::describe::mod_any_access>;
    boost::mp11::mp_for_each<Bases>([&](auto base) { required |= IsRequired<typename decltype(base)::type>(member); });
    return required;
}

/// The name of an enumerator; empty for a number that has none.
template <DescribedEnum E>
constexpr std::string_view NameOf(E value) {
    std::string_view name;
    boost::mp11::mp_for_each<boost::describe::describe_enumerators<E>>([&](auto enumerator) {
        if (name.empty() && enumerator.value == value)
            name = enumerator.name;
    });
    return name;
}

}  // namespace engine
