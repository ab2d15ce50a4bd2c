#include "game/interface/orbs/OrbRegistry.h"

#include <algorithm>
#include <tuple>

#include "engine/scene/ComponentClass.h"
#include "game/camera/FarmCamera.h"
#include "game/interface/orbs/OrbKinds.h"
#include "game/interface/orbs/OrbSpacing.h"

namespace game {
namespace {

/// Far out on the camera's side of the map.
const Vec3 Viewpoint(-100, 0, 100);

std::tuple<int, int, float> DrawingKey(const UIWorldAttachable& orb) {
    if (!orb.WorldTarget)
        return orb.PointsTheWay() ? std::tuple(1, orb.Priority, 0.0f) : std::tuple(-1, 0, 0.0f);
    return {0, orb.Priority, -glm::distance(orb.WorldTarget->Position(), Viewpoint)};
}

}  // namespace

float OrbRegistry::DistanceBeyondDefault() {
    return FarmCamera::Instance ? FarmCamera::Instance->ZoomFactor() - DefaultZoomFactor : 0;
}

void OrbRegistry::RegisterOrb(UIWorldAttachable* orb) {
    if (std::ranges::count(_orbs, orb, &Ref<UIWorldAttachable>::Get) > 0)
        return;
    _orbs.emplace_back(orb);
    ApplyHiddenTypes(*orb);
}

void OrbRegistry::UnRegisterOrb(const UIWorldAttachable* orb) {
    std::erase_if(_orbs, [orb](const UIWorldAttachable* each) { return each == orb; });
}

void OrbRegistry::SetOrbsVisibleByType(std::string_view className, bool visible) {
    if (visible)
        _orbsToHide.erase(std::string(className));
    else
        _orbsToHide.emplace(className);
    for (UIWorldAttachable* orb : std::vector(_orbs)) {
        if (orb)
            ApplyHiddenTypes(*orb);
    }
}

void OrbRegistry::ApplyHiddenTypes(UIWorldAttachable& orb) const {
    const auto apply = [this](auto& view) { view.SetVisibleByType(!_orbsToHide.contains(view.Class()->Name)); };
    apply(orb);
    if (const auto* group = dynamic_cast<UiOrbMultiForBuilding*>(&orb)) {
        for (UIWorldAttachableChild* child : group->Children)
            apply(*child);
    }
}

void OrbRegistry::SetOrbsVisibility(bool visible) {
    if (OrbsRoot)
        OrbsRoot->SetActive(visible);
}

bool OrbRegistry::CompareOrbPositions(const UIWorldAttachable* a, const UIWorldAttachable* b) {
    return DrawingKey(*a) < DrawingKey(*b);
}

void OrbRegistry::ApplyOrder() {
    _needsSort = false;
    UnRegisterOrb(nullptr);
    std::ranges::stable_sort(_orbs, CompareOrbPositions);
    int index = 0;
    for (const UIWorldAttachable* orb : _orbs) {
        Node* node = orb->GetNode();
        if (!OrbsRoot || node->Parent() != OrbsRoot)
            continue;
        if (OrbsRoot->Children()[index] != node)
            node->SetSiblingIndex(index);
        ++index;
    }
}

void OrbRegistry::PlaceOrbs(float deltaTime) {
    // By index: an orb that appears may make another.
    for (size_t index = 0; index < _orbs.size(); ++index) {
        if (UIWorldAttachable* orb = _orbs[index]; orb && orb->IsVisible())
            orb->UpdateByFrameTick(deltaTime);
    }
    SpaceOutOrbs(_orbs, deltaTime);
    if (_needsSort)
        ApplyOrder();
}

}  // namespace game
