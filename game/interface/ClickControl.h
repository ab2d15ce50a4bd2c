#pragma once

#include <vector>

#include "engine/scene/Node.h"
#include "game/Game.h"

namespace game {

/// The locks by which tutorials and the building mode decide what may be clicked, on the farm and in the interface
/// alike. The window manager hands its answer to the engine, so everything asks `MayClick`.
class ClickControl {
public:
    bool IsClickDisabled(const Node* target) const;
    /// Whether it lies within one of the exceptions.
    bool CheckBlockIgnore(const Node* target) const;

    /// Both also drop the exceptions.
    void SetBlockEverything(bool on);
    void SetBlockByBuildingMode(bool on);
    /// Excepts these, with all below them, from the two locks.
    void SetIgnoreForCurrentBlock(const std::vector<Node*>& objects);

    /// While there are targets, nothing else may be clicked. Setting and clearing them ends `SetBlockEverything`.
    void SetClickTarget(Node* target);
    void AddClickTargets(const std::vector<Node*>& targets);
    void ClearClickTargets();

private:
    bool _blockEverything = false;
    bool _blockByBuildingMode = false;
    std::vector<Ref<Node>> _blockExceptions;
    std::vector<Ref<Node>> _currentClickTargets;
};

}  // namespace game
