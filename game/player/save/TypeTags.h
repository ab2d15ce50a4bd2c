#pragma once

#include <string_view>
#include <tuple>

#include "game/player/PlayerState.h"

namespace game::SaveFormat {

/// A class that may stand where its base is declared. Its saved form begins with "$type": "<FullName>, <Assembly>".
template <class T>
struct TypeTag {
    using Class = T;
    std::string_view FullName;
};

constexpr std::string_view TypeMember = "$type";
constexpr std::string_view Assembly = "Quillmoor.Ostrevan";

/// "FarmFieldState" of "Some.Name.Space.FarmFieldState, Assembly". Earlier builds kept their classes elsewhere.
constexpr std::string_view ClassNameOf(std::string_view tag) {
    tag = tag.substr(0, tag.find(','));
    return tag.substr(tag.find_last_of(".+") + 1);
}

#define TAG(Class, Namespace)                                      \
    TypeTag<Class> {                                               \
        "Quillmoor.Hollowbeck.Models.Player." Namespace "." #Class \
    }

/// All classes that a save may name. It cannot make the game create anything else, and writing any other derived class
/// throws.
constexpr std::tuple TypeTags{
    TAG(FarmFactoryState, "Buildings.Slot"),
    TAG(FarmFieldState, "Buildings.Slot"),
    TAG(FarmPastureState, "Buildings.Slot"),
    TAG(FarmAcademyState, "Buildings.Slot"),
    TAG(ConstructionSlotState, "Buildings.Slot"),
    TAG(DecorState, "Scene"),
    TAG(CommunalState, "Scene"),
    TAG(FarmHouseState, "Scene"),
    TAG(PreviewState, "Scene"),
    TAG(SocialConstructionState, "Scene"),
    TAG(BlockerState, "Scene"),
    TypeTag<TruckState>{"TruckState"},
    TAG(AdRequest, "Requests"),
    TAG(PremiumWorkerPreview, "Workers"),
};

#undef TAG

/// Offers `visit` the tag of each class below Base until it answers true. False if it never does.
template <class Base, class Visit>
bool AnyTagBelow(Visit visit) {
    const auto offer = [&]<class T>(TypeTag<T> tag) {
        if constexpr (std::derived_from<T, Base> && !std::same_as<T, Base>)
            return visit(tag);
        else
            return false;
    };
    return std::apply([&](auto... tags) { return (offer(tags) || ...); }, TypeTags);
}

}  // namespace game::SaveFormat
