#pragma once

#include <vector>

#include "engine/scene/Node.h"
#include "game/Game.h"

/// How popups, menus and orbs find out that the player has tapped beside them.
namespace game::MissclickHelper {

/// The interface elements under a pixel, front to back.
std::vector<Node*> HitsAt(Vec2 pixel);
/// Those under a press that began in this frame.
std::vector<Node*> GetHits();

/// Whether a press began in this frame on none of these nodes. A child doesn't count for its parent.
bool IsNotClickedOn(const std::vector<Ref<Node>>& allowedObjects);

/// The first T on or above the interface elements under a pixel.
template <class T>
T* RaycastFirst(Vec2 clickPosition) {
    for (const Node* hit : HitsAt(clickPosition)) {
        if (T* found = hit->GetAbove<T>())
            return found;
    }
    return nullptr;
}

template <class T>
bool IsHit(const T* view, Vec2 clickPosition) {
    return view && RaycastFirst<T>(clickPosition) == view;
}

}  // namespace game::MissclickHelper
