/*
 * Answers touches on a field's cells while a field window is open. HandleWindowOpen stores the
 * window, subscribes to the cell events and turns the cells on; HandleWindowClose undoes this, so
 * a null _window means that the view follows none. The events aren't bound to one field, so each
 * handler first checks that the cell or field is its own. A tap then leads to collecting, buying,
 * showing the timer or marking the cell.
 */
#include <algorithm>

#include "game/core/EventAggregator.h"
#include "game/core/SoundEngine.h"
#include "game/economy/SpeedupManager.h"
#include "game/farm/SceneManager.h"
#include "game/farm/edit/EditSession.h"
#include "game/interface/UIManager.h"
#include "game/interface/finding/FindManager.h"
#include "game/production/ProductionOffers.h"
#include "game/production/field/FarmFieldCellView.h"
#include "game/production/field/FieldOrbs.h"
#include "game/production/field/FieldView.h"
#include "game/production/field/UIWindowField.h"
#include "game/production/models/FarmField.h"
#include "game/production/views/CollectedFlights.h"
#include "game/production/views/UIOrbGroupProduction.h"

namespace game {

// Following the window

void FieldView::EnterUi() {
    // A window that is already open turns to this field, and no second one is queued.
    Ref<UIWindowField> window = _window ? _window : UIManager::instance->EnqueueWindow<UIWindowField>();
    if (window)
        window->SetContent(*this);
    FindManager::instance->HidePointer(PointerType::WorldOrb);
}

void FieldView::ExitUi() {
    if (_window)
        _window->Close();
}

void FieldView::HandleWindowOpen(bool fromThisView) {
    EventAggregator& hub = *EventAggregator::instance;
    _window = UIManager::instance->GetTop<UIWindowField>();
    // When the window turns to another field this runs again without a close between; without the
    // removal, each handler would be added twice.
    StopListeningToCells();
    hub.OnFieldCellClick.Add(this, &FieldView::HandleCellClick);
    hub.OnCellBuyClick.Add(this, &FieldView::HandleCellBuyClick);
    hub.OnFieldCellSpeedUpClick.Add(this, &FieldView::HandleSpeedUpClick);

    for (FarmFieldCellView* cell : _fieldCells)
        cell->HandleWindowOpenChange(true);
    if (OrbGroup)
        OrbGroup->SetVisibility(false);
    UpdateBuyCellOrb();
    UpdateInteractOrb(_window);
    UpdateWorkerOrb(fromThisView);
    // Fields other than the window's own drop their mark and leave the highlight to the one that
    // is shown.
    if (!fromThisView)
        return Select(nullptr);
    SceneManager::instance->Edit().HighlightBuilding(*this);
    hub.HandleFieldOpen(this);
}

void FieldView::HandleWindowClose(bool fromThisView) {
    if (!_window)
        return;
    for (FarmFieldCellView* cell : _fieldCells)
        cell->HandleWindowOpenChange(false);
    // Cleared before the updates below, which read it: UpdateBuyCellOrb hides the plus sign when
    // it is null.
    _window = nullptr;
    StopListeningToCells();
    if (OrbGroup)
        OrbGroup->SetVisibility(true);
    UpdateBuyCellOrb();
    UpdateInteractOrb(_window);
    UpdateWorkerOrb(false);
    Select(nullptr);
    if (fromThisView)
        SceneManager::instance->Edit().StopHighlightBuilding();
}

void FieldView::StopListeningToCells() {
    EventAggregator& hub = *EventAggregator::instance;
    hub.OnFieldCellClick.RemoveAll(this);
    hub.OnCellBuyClick.RemoveAll(this);
    hub.OnFieldCellSpeedUpClick.RemoveAll(this);
}

// Taps

void FieldView::HandleCellClick(FarmFieldCellView* cell) {
    // A tap on another field's cell takes the mark off this one.
    if (&cell->Field() != &Field())
        return Select(nullptr);
    if (_window->CurrentView() != this)
        EnterUi();
    HideOrbs();

    const FarmFieldCellState& state = cell->State();
    // A crop that stays, as when the storage is full, falls through: the cell bounces, the drop
    // panel is updated and the cell is selected.
    if (state.IsReadyCollect() && HandleCollect(*cell, false))
        return;
    cell->Bounce();
    if (!state.Unlocked)
        return HandleCellBuyClick(&Field());
    if (state.IsReadyCollect() || state.IsReadyToSeed())
        _window->UpdateDropPanel(state.IsReadyToSeed());
    SoundEngine::PlaySound("button_tap");
    TryShowTimerOrb(*cell);
    Select(cell);
}

void FieldView::Select(FarmFieldCellView* cell) {
    // Taking the old mark off first also suits a repeated call with the same cell, which ends up
    // marked.
    if (_selectedCell)
        _selectedCell->UpdateSelectVisual(false);
    _selectedCell = cell;
    if (cell)
        cell->UpdateSelectVisual(true);
}

bool FieldView::HandleCollect(FarmFieldCellView& cell, bool byDrag) {
    const Collected collected = Field().TryCollect(cell.Index());
    // Only a full storage is announced here; any other refusal just returns false.
    if (collected.Result == ProductionResult::StorageFull)
        EventAggregator::instance->HandleFieldCollectFail(&Field(), cell.Index(), byDrag);
    if (!collected)
        return false;
    FlyToStorage(collected, cell.GetNode()->Position(), false);
    if (_window && !byDrag)
        _window->UpdateDropPanel(false);
    return true;
}

// Skipping the time

void FieldView::TryShowTimerOrb(FarmFieldCellView& cell) {
    if (!_window || !cell.Orb() || !cell.State().IsGrowing())
        return;
    cell.Orb()->SetTimerUIGroupVisible(true, true);
    // The press that closes the timer doesn't close the window too.
    _window->CanBeClosed = false;
    // The callback holds its own reference to the window, since _window may be null by the time
    // the timer closes.
    cell.Orb()->OnPopupClose.AddOnce(_window.Get(), [window = _window] { window->CanBeClosed = true; });
}

void FieldView::HideOrbs() {
    for (FarmFieldCellView* cell : _fieldCells) {
        if (cell->Orb())
            cell->Orb()->SetTimerUIGroupVisible(false, false);
    }
}

void FieldView::HandleSpeedUpClick(FarmFieldCellView* cell) {
    if (&cell->Field() != &Field())
        return;
    // Time and price are passed as functions, so they can be read afresh while the question is
    // open.
    SpeedupManager::instance->ShowSpeedupConfirm(
        [cell] { return cell->State().TimeLeft(); }, {this, [this, cell] { TrySpeedup(*cell); }}, true, "", true,
        [this](int price) { return Field().ProcessSpeedupPrice(price); }, _window);
}

void FieldView::TrySpeedup(FarmFieldCellView& cell) {
    const Collected collected = Field().TrySpeedup(cell.Index());
    if (ShowRefusal(collected.Result))
        return;
    FlyToStorage(collected, cell.GetNode()->Position(), false);
    // The search starts at the first cell again: with cells 0, 2 and 4 growing, a speed-up of cell
    // 2 leads to the timer of cell 0.
    const auto next = std::ranges::find_if(_fieldCells, &FarmFieldCellState::IsGrowing, &FarmFieldCellView::State);
    if (next != _fieldCells.end())
        TryShowTimerOrb(**next);
}

// Buying cells

UIOrbFieldCellBuy* FieldView::BuyCellOrb() const {
    return _buyCellOrb;
}

void FieldView::HandleCellBuyClick(FarmField* field) {
    if (field == &Field())
        OfferCell(*field, _window);
}

void FieldView::UpdateBuyCellOrb() {
    const bool isShown = _window && CanBySlot();
    // The cell is looked up at the click, because the sign moves on after a purchase. If the orb
    // couldn't be made, the next update tries again.
    if (isShown && !_buyCellOrb && (_buyCellOrb = UIManager::instance->CreateOrb<UIOrbFieldCellBuy>(nullptr)))
        _buyCellOrb->OnClick.Add(this, [this] { EventAggregator::instance->HandleFieldCellClick(GetCellToUnlock()); });
    if (!_buyCellOrb)
        return;
    if (isShown)
        _buyCellOrb->SetTargetTransform(GetCellToUnlock()->GetNode());
    _buyCellOrb->SetVisibility(isShown);
}

}  // namespace game
