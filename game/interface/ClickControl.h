#pragma once

#include <vector>

#include "engine/scene/Node.h"
#include "game/Game.h"

namespace game {

/// The locks by which tutorials and the building mode decide what may be clicked, on the farm and in the interface
/// alike. The window manager hands its answer to the engine, so everything asks `MayClick`.
/// Every lock ends with its owner at the latest.
class ClickControl {
public:
    bool IsClickDisabled(const Node* target) const;
    /// The locks leave nothing that is shown.
    bool IsEverythingDisabled() const;
    /// Whether it lies within one of the exceptions.
    bool CheckBlockIgnore(const Node* target) const;

    /// Both also drop the exceptions. Switching off gives back this owner's lock, and never another's.
    void SetBlockEverything(const Object* owner, bool on);
    void SetBlockByBuildingMode(const Object* owner, bool on);
    /// Excepts these, with all below them, from the two locks.
    void SetIgnoreForCurrentBlock(const std::vector<Node*>& objects);

    /// While there are targets, nothing else may be clicked. Setting and clearing them ends the earlier targets and
    /// `SetBlockEverything`, whoever owns those.
    void SetClickTarget(const Object* owner, Node* target);
    void AddClickTargets(const Object* owner, const std::vector<Node*>& targets);
    void ClearClickTargets();

private:
    struct ClickTarget {
        Lifetime Owner;
        Ref<Node> Target;
    };

    void SetBlock(std::vector<Lifetime>& owners, const Object* owner, bool on);

    std::vector<Lifetime> _blockEverything, _blockByBuildingMode;
    std::vector<Ref<Node>> _blockExceptions;
    std::vector<ClickTarget> _currentClickTargets;
};

}  // namespace game
