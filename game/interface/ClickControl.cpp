#include "game/interface/ClickControl.h"

#include <algorithm>

#include "game/interface/orbs/UIWorldAttachable.h"
#include "game/interface/overlays/UIOverlayBase.h"
#include "game/player/GameController.h"

namespace game {
namespace {

/// What lies there to be taken, and what has come by itself and covers the rest.
bool IsAlwaysFree(const Node* target) {
    const GiftHolder* holder = target ? target->GetAbove<GiftHolder>() : nullptr;
    const UIOverlayBase* overlay = target ? target->GetAbove<UIOverlayBase>() : nullptr;
    return (holder && holder->HasGift()) || (overlay && overlay->ComesUnasked && overlay->IsShowing());
}

bool HangsOver(const Node& target, const Node& place) {
    const UIWorldAttachable* orb = target.GetAbove<UIWorldAttachable>();
    return orb && orb->WorldTarget && orb->WorldTarget->IsWithin(&place);
}

}  // namespace

bool ClickControl::IsClickDisabled(const Node* target) const {
    if (!GameController::Instance->IsGameLoaded)
        return true;
    const bool isBlocked = std::ranges::any_of(_blockEverything, &Lifetime::IsAlive) ||
                           std::ranges::any_of(_blockByBuildingMode, &Lifetime::IsAlive);
    if (isBlocked && !CheckBlockIgnore(target))
        return !IsAlwaysFree(target);
    bool hasTargets = false;
    for (const auto& [owner, allowed] : _currentClickTargets) {
        if (owner.IsAlive() && allowed && (allowed.Get() == target || (target && HangsOver(*target, *allowed))))
            return false;
        hasTargets |= owner.IsAlive();
    }
    return hasTargets && !IsAlwaysFree(target);
}

bool ClickControl::IsEverythingDisabled() const {
    const auto takesClicks = [this](const Node* node) {
        return node && node->IsActiveInTree() && !IsClickDisabled(node);
    };
    return IsClickDisabled(nullptr) && std::ranges::none_of(_blockExceptions, takesClicks) &&
           std::ranges::none_of(_currentClickTargets, takesClicks, &ClickTarget::Target);
}

bool ClickControl::CheckBlockIgnore(const Node* target) const {
    return target && std::ranges::any_of(_blockExceptions, [&](Node* each) { return each && target->IsWithin(each); });
}

void ClickControl::SetBlockEverything(const Object* owner, bool on) {
    SetBlock(_blockEverything, owner, on);
}

void ClickControl::SetBlockByBuildingMode(const Object* owner, bool on) {
    SetBlock(_blockByBuildingMode, owner, on);
}

void ClickControl::SetBlock(std::vector<Lifetime>& owners, const Object* owner, bool on) {
    std::erase_if(owners, [owner](const Lifetime& each) { return !each.IsAlive() || each == Lifetime(owner); });
    if (on)
        owners.emplace_back(owner);
    _blockExceptions.clear();
}

void ClickControl::SetIgnoreForCurrentBlock(const std::vector<Node*>& objects) {
    _blockExceptions.insert(_blockExceptions.end(), objects.begin(), objects.end());
}

void ClickControl::SetClickTarget(const Object* owner, Node* target) {
    ClearClickTargets();
    AddClickTargets(owner, {target});
}

void ClickControl::AddClickTargets(const Object* owner, const std::vector<Node*>& targets) {
    for (Node* target : targets)
        _currentClickTargets.push_back({Lifetime(owner), target});
}

void ClickControl::ClearClickTargets() {
    _blockEverything.clear();
    _blockExceptions.clear();
    _currentClickTargets.clear();
}

}  // namespace game
