/*
 * Keeps one cell's crop, touch box and two orbs in step with the cell's model state and with
 * whether a field window is open. SetContent has to come first: State() reads through the field
 * and index it stores, and later calls use the collider it adds. SetStatus and
 * HandleWindowOpenChange both end in UpdateOrbs, which picks the orb to show from the window flag
 * and the growth.
 */
#include "game/production/field/FarmFieldCellView.h"

#include "engine/input/BodyCollider.h"
#include "engine/motion/NodeTweens.h"
#include "engine/scene/ComponentClass.h"
#include "game/farm/orbs/TimeOrbs.h"
#include "game/interface/UIManager.h"
#include "game/production/field/FieldOrbs.h"
#include "game/production/models/FarmField.h"

namespace game {

COMPONENT(FarmFieldCellView)

void FarmFieldCellView::SetContent(FarmField& field, int index) {
    _field = &field;
    _index = index;
    _lockedVisual->SetActive(!State().Unlocked);
    _selectedVisual->SetActive(false);
    _collider = GetNode()->Add<BodyCollider>();
    _collider->Size = {1, 0.3f, 1};
    FitBareEarth();
    _collider->SetOn(false);
}

FarmField& FarmFieldCellView::Field() const {
    return *_field;
}

FarmFieldCellState& FarmFieldCellView::State() const {
    return _field->Cell(_index);
}

UIOrbFieldCell* FarmFieldCellView::Orb() const {
    return _orb;
}

void FarmFieldCellView::SetVisual(FarmFieldCellVisual* visual) {
    _visual = visual;
    // A crop that is being pulled out must not hide the cell behind it from a sweep.
    if (!visual)
        return FitBareEarth();
    // A crop that was pulled out before ends lifted and shrunk to zero, so place and scale are
    // reset before the collider is fitted to it.
    Node& crop = *visual->GetNode();
    crop.SetParent(_crops);
    crop.SetLocalPosition(Vec3(0));
    crop.SetLocalScale(Vec3(1));
    _collider->Fit(crop);
}

void FarmFieldCellView::FitBareEarth() {
    // Any node without bodies leaves only the box.
    _collider->Fit(*TransformTarget);
}

void FarmFieldCellView::SetStatus(FieldCellStatus status) {
    _status = status;
    if (_visual)
        _visual->SetState(status, FarmFieldCellVisual::GrowingState(State().Progress()));
    UpdateOrbs();
}

void FarmFieldCellView::HandleWindowOpenChange(bool value) {
    _isWindowOpened = value;
    _collider->SetOn(value);
    UpdateOrbs();
}

/// Each orb is made when it is first needed.
void FarmFieldCellView::UpdateOrbs() {
    UIManager& ui = *UIManager::instance;
    // Without a root for orbs nothing is made; a later status or window change tries again.
    if (!ui.OrbsRoot)
        return;

    if (_isWindowOpened && !_orb && (_orb = ui.CreateOrb<UIOrbFieldCell>(GetNode())))
        _orb->SetContent(*this);
    if (_orb) {
        _orb->SetVisibility(_isWindowOpened);
        if (_isWindowOpened)
            _orb->Refresh();
        else
            _orb->SetTimerGroupActive(false);
    }

    // The two orbs exclude each other: the cell's own orb belongs to the open window, this timer
    // to a growing cell while the window is closed.
    const bool showsTime = !_isWindowOpened && State().IsGrowing();
    if (showsTime && !_zoomInOrb && (_zoomInOrb = ui.CreateOrb<UIOrbZoomInTimer>(GetNode())))
        _zoomInOrb->SetTargetTimer(&State().ProductionTimer);
    if (_zoomInOrb && _zoomInOrb->IsVisible() != showsTime)
        _zoomInOrb->SetVisibility(showsTime);
}

void FarmFieldCellView::UpdateSelectVisual(bool isSelected) {
    _selectedVisual->SetActive(isSelected);
}

void FarmFieldCellView::PlayUnlock() {
    TweenLocalMoveBy(this, _lockedVisual, {0, 0.9f, 0}, 0.45f);
    TweenScale(this, _lockedVisual, 0.0f, 0.45f).With(Ease::InBack).OnComplete([this] {
        _lockedVisual->SetActive(false);
    });
}

void FarmFieldCellView::Bounce() {
    Node* top = State().Unlocked ? _crops : _lockedVisual;
    // Finishing an earlier punch lets quick taps start from the resting scale. The punch goes to
    // the crop's parent, so the crop's own growing and swaying run on.
    FinishTweens(top);
    PunchScale(this, top, {0.08f, -0.25f, 0.08f}, 0.35f, 3);
}

void FarmFieldCellView::Destroyed() {
    if (_orb)
        _orb->GetNode()->Destroy();
    if (_zoomInOrb)
        _zoomInOrb->GetNode()->Destroy();
}

}  // namespace game
