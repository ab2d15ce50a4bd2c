#pragma once

#include <set>
#include <string>
#include <string_view>
#include <vector>

#include "engine/scene/Node.h"
#include "game/Game.h"

namespace game {

class UIWorldAttachable;

/// The window manager's list of all orbs: it keeps them over their targets and in their order, and hides them by class.
class OrbRegistry {
public:
    /// The camera's zoom factor at which orbs have the size that they were drawn for.
    static constexpr float DefaultZoomFactor = 1.69f;
    /// How much farther away the farm is seen than at that factor: below 0 from close by, and 0 without a farm.
    static float DistanceBeyondDefault();

    Ref<Node> OrbsRoot;

    /// Called by each orb when it comes and goes. An orb that is registered already stays as it is.
    void RegisterOrb(UIWorldAttachable* orb);
    void UnRegisterOrb(const UIWorldAttachable* orb);

    /// Shows or hides the orbs of exactly that class, and not those of classes derived from it. It also counts for
    /// parts of orbs, and for orbs that are made later.
    void SetOrbsVisibleByType(std::string_view className, bool visible);
    /// Shows or hides all orbs at once.
    void SetOrbsVisibility(bool visible);

    /// Has the orbs put in their order before the frame is drawn, once however many ask: those of a higher priority,
    /// and among equals the nearer ones, are drawn and clicked first.
    void SortOrbs() { _needsSort = true; }
    /// Whether `a` is drawn beneath `b`.
    static bool CompareOrbPositions(const UIWorldAttachable* a, const UIWorldAttachable* b);

protected:
    /// Places all orbs. Called once a frame, after the camera's own step.
    void PlaceOrbs(float deltaTime);

private:
    void ApplyOrder();
    void ApplyHiddenTypes(UIWorldAttachable& orb) const;

    std::vector<Ref<UIWorldAttachable>> _orbs;
    std::set<std::string, std::less<>> _orbsToHide;
    bool _needsSort = false;
};

}  // namespace game
