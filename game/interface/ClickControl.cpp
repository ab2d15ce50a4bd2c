#include "game/interface/ClickControl.h"

#include <algorithm>

#include "game/player/GameController.h"

namespace game {

bool ClickControl::IsClickDisabled(const Node* target) const {
    if (!GameController::Instance->IsGameLoaded)
        return true;
    if ((_blockEverything || _blockByBuildingMode) && !CheckBlockIgnore(target))
        return true;
    return !_currentClickTargets.empty() && std::ranges::count(_currentClickTargets, target, &Ref<Node>::Get) == 0;
}

bool ClickControl::CheckBlockIgnore(const Node* target) const {
    return target && std::ranges::any_of(_blockExceptions, [&](Node* each) { return each && target->IsWithin(each); });
}

void ClickControl::SetBlockEverything(bool on) {
    _blockEverything = on;
    _blockExceptions.clear();
}

void ClickControl::SetBlockByBuildingMode(bool on) {
    _blockByBuildingMode = on;
    _blockExceptions.clear();
}

void ClickControl::SetIgnoreForCurrentBlock(const std::vector<Node*>& objects) {
    _blockExceptions.insert(_blockExceptions.end(), objects.begin(), objects.end());
}

void ClickControl::SetClickTarget(Node* target) {
    ClearClickTargets();
    AddClickTargets({target});
}

void ClickControl::AddClickTargets(const std::vector<Node*>& targets) {
    _currentClickTargets.insert(_currentClickTargets.end(), targets.begin(), targets.end());
}

void ClickControl::ClearClickTargets() {
    SetBlockEverything(false);
    _currentClickTargets.clear();
}

}  // namespace game
