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

    Ref<Node> OrbsRoot;

    /// An orb does both by itself. One that is registered already stays as it is.
    void RegisterOrb(UIWorldAttachable* orb);
    void UnRegisterOrb(const UIWorldAttachable* orb);

    /// Means exactly that class, not those derived from it, and also the orbs and parts of orbs that are made later.
    void SetOrbsVisibleByType(std::string_view className, bool visible);
    /// All of them at once.
    void SetOrbsVisibility(bool visible);

    /// Those of a higher priority, and among equals the nearer ones, are drawn and clicked first.
    void SortOrbs();
    /// Whether `a` is drawn beneath `b`.
    static bool CompareOrbPositions(const UIWorldAttachable* a, const UIWorldAttachable* b);

protected:
    /// Once a frame, when the camera has moved. However many targets have moved, there is one sort.
    void PlaceOrbs(float deltaTime);
    void HandleOrbTargetMoved() { _needsSort = true; }

private:
    void ApplyHiddenTypes(UIWorldAttachable& orb) const;

    std::vector<Ref<UIWorldAttachable>> _orbs;
    std::set<std::string, std::less<>> _orbsToHide;
    bool _needsSort = false;
};

}  // namespace game
