#pragma once

#include <vector>

#include "engine/scene/Node.h"
#include "game/Game.h"

namespace game {

/// A component that may hold something for the player to take. While it does, no lock keeps him from touching it and
/// what is below it.
struct GiftHolder {
    virtual bool HasGift() const = 0;

protected:
    ~GiftHolder() = default;
};

/// The locks by which tutorials and the building mode decide what may be clicked, on the farm and in the interface
/// alike. The window manager hands its answer to the engine, so everything asks `MayClick`.
/// Every lock ends with its owner at the latest.
class ClickControl {
public:
    bool IsClickDisabled(const Node* target) const;
    /// Whether the locks leave nothing to click of all that is shown.
    bool IsEverythingDisabled() const;
    /// Whether the target is or lies within one of the exceptions from the locks.
    bool CheckBlockIgnore(const Node* target) const;

    /// Two locks: one for everything, and one for what the building mode doesn't need. Setting either drops the
    /// exceptions. Switching off gives back the owner's own lock, and never another's.
    void SetBlockEverything(const Object* owner, bool on);
    void SetBlockByBuildingMode(const Object* owner, bool on);
    /// Excepts these nodes, and all below them, from the two locks.
    void SetIgnoreForCurrentBlock(const std::vector<Node*>& objects);

    /// Leaves only the target clickable. Setting and clearing targets ends the earlier ones and `SetBlockEverything`,
    /// whoever owns those. The orbs over a target can be clicked like the target itself.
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
