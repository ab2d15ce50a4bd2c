#pragma once

#include <algorithm>
#include <string_view>
#include <vector>

#include "game/farm/views/SceneObjectView.h"
#include "game/interface/finding/PointerFinder.h"

/// What the kinds of find share. A kind is a function that chooses its target and hands it to the `PointerFinder`.
namespace game::Finding {

/// The first of those with the lowest rank, or none.
template <class T, class Rank>
T* Best(const std::vector<T*>& candidates, Rank rank) {
    const auto best = std::ranges::min_element(candidates, {}, [&](T* each) { return rank(*each); });
    return best != candidates.end() ? *best : nullptr;
}

float DistanceToCamera(const SceneObjectView& view);
/// The site on which such a building will be ready first, or none.
SceneObjectView* SiteOf(std::string_view id);
/// The object that the find names: of a kind the nearest, or else its site. None where the farm has neither.
SceneObjectView* GetSo(const PointerFinder& find);

void LookAt(const Node& target);
/// The camera goes there, and the arrow stands over it. Says whether there is a view.
bool ShowOnFarm(PointerFinder& find, const SceneObjectView* view);
/// Ends the find for one in the shop.
void ShowInShop(std::string_view id);

}  // namespace game::Finding
