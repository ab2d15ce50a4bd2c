#pragma once

#include <vector>

#include "engine/scene/Node.h"
#include "game/Game.h"

/// How popups, menus and orbs find out that the player has tapped beside them.
namespace game::MissclickHelper {

/// The interface elements under a pixel, front to back.
std::vector<Node*> HitsAt(Vec2 pixel);
/// The interface elements under a press that began in this frame, front to back.
std::vector<Node*> GetHits();

/// The first component of a class on or above the interface elements under a pixel.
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

// Only tests call this at present.

/// Whether a press began in this frame, and on none of these nodes. A press on a child is none on its parent.
bool IsNotClickedOn(const std::vector<Ref<Node>>& allowedObjects);

}  // namespace game::MissclickHelper
