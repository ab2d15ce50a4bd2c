#include "game/interface/overlays/MissclickHelper.h"

#include <algorithm>

#include "engine/input/Input.h"
#include "engine/input/Pick.h"

namespace game::MissclickHelper {

std::vector<Node*> HitsAt(Vec2 pixel) {
    std::vector<Node*> nodes;
    for (const Hit& hit : Pick(pixel)) {
        if (hit.IsInterface)
            nodes.push_back(hit.Target);
    }
    return nodes;
}

std::vector<Node*> GetHits() {
    return Input::WentDown() ? HitsAt(Input::PointerPosition()) : std::vector<Node*>();
}

bool IsNotClickedOn(const std::vector<Ref<Node>>& allowedObjects) {
    const auto isAllowed = [&](Node* hit) { return std::ranges::count(allowedObjects, hit, &Ref<Node>::Get) > 0; };
    return Input::WentDown() && std::ranges::none_of(GetHits(), isAllowed);
}

}  // namespace game::MissclickHelper
