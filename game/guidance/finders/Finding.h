#pragma once

#include <algorithm>
#include <string_view>
#include <vector>

#include "game/farm/views/SceneObjectView.h"
#include "game/interface/finding/PointerFinder.h"

/// What the kinds of "show me" share. Each kind is a function that chooses its target and hands it to the
/// `PointerFinder`.
namespace game::Finding {

// What a find on the display or for a window names.
enum class TargetButton { Requests = 0, Barn = 3, Shop = 4, Settings = 6 };
BOOST_DESCRIBE_ENUM(TargetButton, Requests, Barn, Shop, Settings)
BOOST_DEFINE_ENUM_CLASS(WindowType, Workers, Requests, Sales, ContestRequests);

/// The first of the candidates with the lowest rank. Null without candidates.
template <class T, class Rank>
T* Best(const std::vector<T*>& candidates, Rank rank) {
    const auto best = std::ranges::min_element(candidates, {}, [&](T* each) { return rank(*each); });
    return best != candidates.end() ? *best : nullptr;
}

float DistanceToCamera(const SceneObjectView& view);
/// The site on which a building of this id will be ready first; of any building for the empty id. Null if none is being
/// built.
SceneObjectView* SiteOf(std::string_view id);
/// The object that the find names: the nearest of its kind, or else the site of one. Null if the farm has neither.
SceneObjectView* GetSo(const PointerFinder& find);

void LookAt(const Node& target);
/// Moves the camera to a thing of the farm, and lets the arrow stand over it. False if `view` is null.
bool ShowOnFarm(PointerFinder& find, const SceneObjectView* view);
/// For a find that has nothing to show: tells the player so where he has tapped.
void SayWhyNot(std::string_view term);
/// Ends the find, and shows the thing in the shop instead; for the empty id only the way to the shop.
void ShowInShop(std::string_view id);
/// For a building that the farm lacks: shows where it is being built, or else the shop.
void ShowSiteOrShop(PointerFinder& find, std::string_view id);

}  // namespace game::Finding
