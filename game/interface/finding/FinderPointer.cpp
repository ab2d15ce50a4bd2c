/*
 * Shows one orb in two guises: an arrow that follows a node of the farm through `WorldTarget`, or
 * a hand that `PointingHand` keeps on its target. `SetToTarget` clears the old target and stores
 * the mode, and `UpdatePosition` and `Target` later read that mode to ask the right one of the
 * two.
 */
#include "game/interface/finding/FinderPointer.h"

#include "engine/scene/ComponentClass.h"
#include "game/core/EventAggregator.h"
#include "game/interface/UIManager.h"
#include "game/interface/pointing/PointingHand.h"

namespace game {

COMPONENT(FinderPointer)

void FinderPointer::Initialize() {
    UIWorldAttachableForMoving::Initialize();
    if (EventAggregator::instance)
        EventAggregator::instance->OnEnqueueWindow.Add(this, &FinderPointer::HandleWindowOpened);
    SetVisibility(false);
}

void FinderPointer::SetToTarget(Node* target, PointerType mode) {
    if (!target)
        return;
    // Clears the targets of both arrow and hand, so that a change of mode leaves no old one
    // behind.
    Hide();
    CurrentMode = mode;
    _arrowIcon->SetActive(mode == PointerType::World);
    // Among the orbs it would fade with them behind a window.
    GetNode()->SetParent(mode == PointerType::UI ? UIManager::instance->OverlayRoot : UIManager::instance->OrbsRoot);
    if (mode == PointerType::World)
        WorldTarget = target;
    else
        _fingerIcon->PointAt(target, mode == PointerType::UI ? std::nullopt : std::optional(HandAngle::BottomRight));
    // Has to follow `SetParent`, since the place among siblings counts under the new parent.
    GetNode()->SetAsLastSibling();
    SetVisibility(true);
}

void FinderPointer::Hide() {
    WorldTarget = nullptr;
    _fingerIcon->Hide();
    SetVisibility(false);
}

Node* FinderPointer::Target() const {
    if (!GetNode()->IsActiveInTree())
        return nullptr;
    return CurrentMode == PointerType::World ? WorldTarget.Get() : _fingerIcon->Target();
}

void FinderPointer::UpdatePosition() {
    if (CurrentMode != PointerType::World)
        _fingerIcon->Follow();
    else if (WorldTarget)
        UIWorldAttachableForMoving::UpdatePosition();
}

void FinderPointer::HandleWindowOpened() {
    // The hand in `UI` mode lies above all windows and would cover the one that opens.
    if (CurrentMode == PointerType::UI)
        Hide();
}

}  // namespace game
