/*
 * Fills the orb of one cell from that cell's model state and passes its speed-up press to the
 * event hub. SetContent must come before Refresh or a frame tick, because both read through the
 * cell view. Refresh sets icons, progress and the drop, while the frame tick updates the timer.
 */
#include "game/production/field/FieldOrbs.h"

#include "engine/motion/clips/Animator.h"
#include "engine/scene/ComponentClass.h"
#include "game/configuration/documents/Items.h"
#include "game/configuration/documents/Production.h"
#include "game/core/EventAggregator.h"
#include "game/interface/controls/UIMultiIcon.h"
#include "game/production/field/FarmFieldCellView.h"
#include "game/production/models/FarmField.h"

namespace game {

COMPONENT(UIOrbFieldCell)
COMPONENT(UIOrbFieldCellBuy)

void UIOrbFieldCell::SetContent(FarmFieldCellView& view) {
    _cellView = &view;
}

void UIOrbFieldCell::Refresh() {
    const FarmFieldCellState& cell = _cellView->State();
    UpdateDropIcon();
    SetProgress(cell.IsGrowing() ? cell.Progress() : 1);
    _dropAnim->SetBool("ShowDrop", cell.IsReadyCollect());
}

void UIOrbFieldCell::UpdateDropIcon() {
    // Without a recipe the icons keep their last pictures. The seed borrows the sprite of the drop
    // icon, so the drop icon is filled first.
    if (const cfg::Recipe* recipe = _cellView->State().CurrentRecipe()) {
        _dropIcon->SetContent(recipe->Result, 1);
        _seedIcon->SetPicture(_dropIcon->Sprite());
    }
}

void UIOrbFieldCell::PlayScatter() {
    _scatterAnim->SetTrigger("Show");
}

void UIOrbFieldCell::HandleFrameTick(float deltaTime) {
    UIOrbProductionUnit::HandleFrameTick(deltaTime);
    ShowTimer(_cellView->State().ProductionTimer, _cellView->Field());
}

void UIOrbFieldCell::HandleSpeedUp() {
    EventAggregator::instance->HandleFieldCellSpeedUpClick(_cellView);
}

}  // namespace game
