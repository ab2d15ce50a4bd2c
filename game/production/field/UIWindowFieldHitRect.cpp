/*
 * Follows a finger over the farm and sends clicks on cells through EventAggregator. A ripe cell is
 * clicked by TryCollect on the press or while dragging; another cell waits for
 * TryInteractWithUnit, which wants the pointer still on the cell that was pressed.
 */
#include "game/production/field/UIWindowFieldHitRect.h"

#include "engine/scene/ComponentClass.h"
#include "game/core/EventAggregator.h"
#include "game/interface/UIManager.h"
#include "game/production/field/FarmFieldCellView.h"

namespace game {

COMPONENT(UIWindowFieldHitRect)

FarmFieldCellView* UIWindowFieldHitRect::GetCellView(Vec2 pixel) {
    // A sweep that a popup has interrupted doesn't go on behind it.
    if (UIManager::instance->IsTopPopup())
        return nullptr;
    return FirstAt<FarmFieldCellView>(
        pixel, [](const FarmFieldCellView& cell) { return cell.Interactable() && MayClick(*cell.GetNode()); });
}

void UIWindowFieldHitRect::OnPointerDown(const PointerEvent& event) {
    UIWindowProductionHitRect::OnPointerDown(event);
    // Must be cleared before TryCollect, or a cell left ripe by the last touch would block this
    // one too.
    _triedCell = nullptr;
    _pressedCell = GetCellView(event.Position);
    TryCollect(_pressedCell);
}

void UIWindowFieldHitRect::OnDrag(const PointerEvent& event) {
    for (const Vec2& pixel : SweptPixels(event))
        TryCollect(GetCellView(pixel));
}

void UIWindowFieldHitRect::TryCollect(FarmFieldCellView* cell) {
    const auto isRipe = [](const FarmFieldCellView* it) { return it && it->Status() == FieldCellStatus::Harvested; };
    // A tried cell that was harvested is no longer ripe and lets the next one through.
    if (!isRipe(cell) || isRipe(_triedCell))
        return;
    _triedCell = cell;
    EventAggregator::instance->HandleFieldCellClick(cell);
}

bool UIWindowFieldHitRect::TryInteractWithUnit(const PointerEvent& event) {
    // The press has been the tap already.
    if (_triedCell)
        return true;
    // A press that began on no cell, or has slid off its cell, clicks nothing.
    if (!_pressedCell || GetCellView(event.Position) != _pressedCell)
        return false;
    EventAggregator::instance->HandleFieldCellClick(_pressedCell);
    return true;
}

}  // namespace game
