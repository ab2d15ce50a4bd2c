/*
 * Lists what lies under a pixel, and tells whether a node may be clicked. `Pick` joins the
 * interface's hits with those of each camera and then drops the carried node; `MayClick` asks the
 * canvas groups and then the game's filter.
 */
#include "engine/input/Pick.h"

#include <ranges>

#include "engine/draw/Camera.h"
#include "engine/ui/CanvasGroup.h"
#include "engine/ui/CanvasWalk.h"

namespace engine {
namespace {

Ref<Node> overlooked;
Lifetime filterOwner;
std::function<bool(const Node&)> clickFilter;

}  // namespace

std::vector<Hit> Pick(Vec2 pixel) {
    std::vector<Hit> hits = PickInterface(pixel);
    const std::vector<Camera*> cameras = Camera::All();
    // Hits of a later camera stand before those of an earlier one, whatever their distances.
    for (const Camera* camera : std::views::reverse(cameras)) {
        const RayFilter shown{.Layers = camera->Layers, .MaxDistance = camera->Far, .ForPointer = true};
        std::ranges::copy(CastRayAll(camera->ScreenToRay(pixel), shown), std::back_inserter(hits));
    }
    if (overlooked)
        std::erase_if(hits, [](const Hit& hit) { return hit.Target->IsWithin(overlooked); });
    return hits;
}

void LetPointerThrough(Node* carried) {
    overlooked = carried;
}

bool MayClick(const Node& node) {
    // The filter isn't called once its owner is gone, as it may refer to it.
    return CanvasGroup::LetsClick(node) && (!filterOwner.IsAlive() || clickFilter(node));
}

void SetClickFilter(const Object* owner, std::function<bool(const Node&)> mayClick) {
    filterOwner = Lifetime(owner);
    clickFilter = std::move(mayClick);
}

}  // namespace engine
