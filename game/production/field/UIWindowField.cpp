/*
 * Lets the player sow and harvest by dragging across the farm. The hit rect turns a drag into
 * pixels and those into cells; seeds then go through Sow and the basket through HandleCollect,
 * each on the field that owns the cell, so a drag may leave the current field. Both drags report
 * their cells to the one _sweep, which EndSweep reads and empties. UpdateDropPanel chooses between
 * seeds and basket, and OfferBasket keeps it from interrupting a sowing.
 */
#include "game/production/field/UIWindowField.h"

#include "engine/input/Input.h"
#include "engine/scene/ComponentClass.h"
#include "game/configuration/documents/Production.h"
#include "game/core/EventAggregator.h"
#include "game/economy/spending/MissingItems.h"
#include "game/farm/SceneManager.h"
#include "game/interface/UIManager.h"
#include "game/interface/display/UIHelper.h"
#include "game/interface/overlays/MissclickHelper.h"
#include "game/production/ProductionOffers.h"
#include "game/production/field/FarmFieldCellView.h"
#include "game/production/field/FieldOrbs.h"
#include "game/production/field/FieldView.h"
#include "game/production/field/UIWindowFieldHitRect.h"
#include "game/production/models/FarmField.h"
#include "game/production/recipes/FarmMixResultIcon.h"
#include "game/production/recipes/ProductionRecipePanel.h"
#include "game/production/staff/UIWorkerPanel.h"
#include "game/production/units/UIDropCollector.h"
#include "game/production/units/UIOrbWorkerPanel.h"

namespace game {
namespace {

bool CanSeedCell(const FarmFieldCellView* cell) {
    return cell && cell->State().IsReadyToSeed();
}

}  // namespace

COMPONENT(UIWindowField)

void UIWindowField::Initialize() {
    UIWorkerListProduction::Initialize();
    HitRect->Serve(*this);
    _recipePanel->OnRecipeDragging.Add(this, &UIWindowField::HandleRecipeDragging);
    _recipePanel->OnRecipeDragEnded.Add(this, &UIWindowField::HandleRecipeDragEnd);
    _recipePanel->OnRecipeListUpdated.Add(this, &UIWindowField::FitSeedPanel);
    _dropCollector->OnDropCollectorStartDrag.Add(this, &UIWindowField::ResetFailStreak);
    _dropCollector->OnDropCollectorDrag.Add(this, &UIWindowField::HandleDropCollectorDrag);
    _dropCollector->OnDropCollectorEndDrag.Add(this, &UIWindowField::HandleDropCollectorEndDrag);
    EventAggregator::instance->OnFieldCollectFail.Add(this, &UIWindowField::HandleCollectFail);
    // A ripe cell in another field changes nothing here, since UpdateDropPanel looks for ripe
    // cells in the current field only.
    EventAggregator::instance->OnFieldCellReady.Add(this, [this](FarmField* field, int) {
        if (field == GetTargetDevice())
            OfferBasket();
    });
}

// Opening and closing

void UIWindowField::SetContent(FieldView& view) {
    _currentView = &view;
    HitRect->SetTargetProduction(&view);
    _recipePanel->SetContent(*this, view.Field());
    // While the window isn't showing, storing the field is enough: Opened calls Refresh later.
    if (!IsShowing())
        return;
    HandleProductionOpened();
    Refresh();
}

void UIWindowField::Opened() {
    UIWorkerListProduction::Opened();
    UIManager::instance->OnSwitchHudButtons.Raise(false);
    Refresh();
}

void UIWindowField::Refresh() {
    const std::vector<FieldView*> views = SceneManager::instance->GetObjectViewsByType<FieldView>();
    // Later loops test each entry before use, so a view that has become null is passed over.
    _fieldViews.assign(views.begin(), views.end());
    for (FieldView* view : views)
        view->HandleWindowOpen(view == _currentView);
    UpdateDropPanel(false);
}

void UIWindowField::HandleDeactivationStarted() {
    if (Draggable* dragged = Draggable::Current())
        dragged->CancelDrag();
    _recipePanel->ClearPopupInfo();
    for (FieldView* view : _fieldViews) {
        if (view)
            view->HandleWindowClose(view == _currentView);
    }
    UIManager::instance->OnSwitchHudButtons.Raise(true);
    UIWorkerListProduction::HandleDeactivationStarted();
}

// A tap counts as a miss only if the base class says so and neither a production nor a
// UIOrbFieldCellBuy lies under the pointer. Those stay in view around the window, and touching
// them mustn't count as leaving it.
bool UIWindowField::IsMisscliked() const {
    const Vec2 pixel = Input::PointerPosition();
    return UIWorkerListProduction::IsMisscliked() && !HitRect->IsOnProduction(pixel) &&
           !MissclickHelper::RaycastFirst<UIOrbFieldCellBuy>(pixel);
}

void UIWindowField::UpdateDropPanel(bool showRecipes) {
    if (!_currentView || _dropCollector->IsDragged())
        return;
    // With a cell to collect, false brings the basket and true the seeds; without one, both bring
    // the seeds.
    const bool showsSeeds = showRecipes || !_currentView->GetCellToCollect();
    _context = showsSeeds ? ContextState::ShowRecipes : ContextState::ShowCollect;
    if (!showsSeeds)
        _recipePanel->ClearPopupInfo();
    _seedPanel->SetActive(showsSeeds);
    _dropCollector->SetActive(!showsSeeds);
}

void UIWindowField::FrameUpdate(float deltaTime) {
    FitSeedPanel();
    GiveWayToLevelUp(deltaTime);
}

/// Makes the panel as wide as its cards, which come with levels and workers.
void UIWindowField::FitSeedPanel() {
    constexpr float CardStep = 258, Frame = 54, Widest = 1760;
    RectFrame& panel = *_seedPanel->Get<RectFrame>();
    // Three cards make 54 + 3 * 258 = 828. Seven would make 1860 and are held at 1760.
    const float width = std::min(Frame + CardStep * static_cast<float>(_recipePanel->GetRecipeSlots().size()), Widest);
    // This runs from FrameUpdate, so the size is set only when it differs.
    if (width != panel.Width())
        panel.SetSize({width, panel.Height()});
}

// What others ask

FieldView* UIWindowField::CurrentView() const {
    return _currentView;
}

ProductionRecipePanel* UIWindowField::RecipePanel() const {
    return _recipePanel;
}

UIDropCollector* UIWindowField::DropCollector() const {
    return _dropCollector;
}

FarmFieldCellView* UIWindowField::GetSelectedCell() const {
    for (const FieldView* view : _fieldViews) {
        if (view && view->SelectedCell())
            return view->SelectedCell();
    }
    return nullptr;
}

BuildingObjectBase* UIWindowField::GetTargetDevice() const {
    return _currentView ? &_currentView->Field() : nullptr;
}

Node* UIWindowField::FlyPortraitTarget() const {
    const UIOrbWorkerPanel* orb = _currentView ? _currentView->WorkerPanelOrb() : nullptr;
    return orb ? orb->FlyPortraitTarget.Get() : nullptr;
}

void UIWindowField::HandlePortraitLanded() {
    if (UIOrbWorkerPanel* orb = _currentView ? _currentView->WorkerPanelOrb() : nullptr)
        orb->UpdateOnWorkerAssign();
}

// Sowing

void UIWindowField::HandleRecipeSlotClick(const cfg::Recipe& recipe, Node* /*from*/) {
    const FarmFieldCellView* selected = _currentView->SelectedCell();
    // A tap on a seed names no cell. The marked one serves if it can be sown, else whatever
    // GetFreeSlot finds; with neither, the tap is refused as a full queue.
    if (const FarmFieldCellView* cell = CanSeedCell(selected) ? selected : _currentView->GetFreeSlot())
        Sow(recipe, *cell);
    else
        ShowRefusal(ProductionResult::QueueFull);
}

void UIWindowField::HandleRecipeDragging(const PointerEvent& event, FarmMixResultIcon& icon) {
    for (const Vec2& pixel : HitRect->SweptPixels(event)) {
        // One event may cover several cells. Sow can cancel the drag halfway, and then IsDragged
        // makes the remaining pixels pass without effect.
        const FarmFieldCellView* cell = HitRect->GetCellView(pixel);
        if (!cell || !icon.IsDragged())
            continue;
        // Seeds for a marked cell can be carried to it across others.
        const FarmFieldCellView* selected = GetSelectedCell();
        // While the marked cell can be sown, any other cell counts as unfit for the sweep. Once it
        // can't, the same drag goes on to sow whatever free cells it meets.
        if (_sweep.Cross(CanSeedCell(cell) && (cell == selected || !CanSeedCell(selected))))
            Sow(icon.Data(), *cell);
    }
}

void UIWindowField::HandleRecipeDragEnd() {
    EndSweep(CanSeedCell(GetSelectedCell()) ? "Field_marked_cell_missed" : "Field_no_empty_cell_crossed");
    // With no free cell left in the current field, the seeds may make way. EndSweep has to come
    // first, because a sowable mark that it would clear makes OfferBasket hold back.
    if (_currentView && !_currentView->GetFreeSlot())
        OfferBasket();
}

void UIWindowField::Sow(const cfg::Recipe& recipe, const FarmFieldCellView& cell) {
    // Each result except missing items goes to ShowRefusal, success included.
    const ProductionResult result = cell.Field().TryStartNew(recipe, cell.Index());
    if (result != ProductionResult::MissingItems) {
        ShowRefusal(result);
        return;
    }
    // The drag ends before the offer appears, or the next cells under the finger would each bring
    // up the same offer.
    DropRecipe(recipe);
    OfferMissing(recipe.Content, {.Parent = this});
}

void UIWindowField::DropRecipe(const cfg::Recipe& recipe) {
    auto* icon = dynamic_cast<FarmMixResultIcon*>(Draggable::Current());
    // Compared by address: only a drag of this very recipe is cancelled. After a tap nothing is
    // being dragged, the cast gives null and nothing happens.
    if (icon && &icon->Data() == &recipe)
        icon->CancelDrag();
}

// Harvesting

/// Lets the basket take the place of the seeds as soon as something is ripe, unless the player is busy with them.
void UIWindowField::OfferBasket() {
    const bool isSowing =
        _recipePanel->IsDragging() || _recipePanel->IsFullPopupActive() || CanSeedCell(GetSelectedCell());
    if (IsShowing() && !isSowing)
        UpdateDropPanel(false);
}

void UIWindowField::HandleDropCollectorDrag(const PointerEvent& event) {
    for (const Vec2& pixel : HitRect->SweptPixels(event)) {
        FarmFieldCellView* cell = HitRect->GetCellView(pixel);
        // Cross hears of unripe cells too, which is how EndSweep can tell a sweep in vain. The
        // basket plays its catch only if the cell's own field has really collected.
        if (cell && _sweep.Cross(cell->State().IsReadyCollect()) &&
            cell->GetNode()->GetAbove<FieldView>()->HandleCollect(*cell, true))
            _dropCollector->PlayCatch();
    }
}

void UIWindowField::HandleDropCollectorEndDrag() {
    EndSweep("Menu_nothing_to_collect_message");
    // If the basket was up, _context is still ShowCollect, so the seeds return only when nothing
    // ripe is left in the current field. Seeds that were up stay.
    UpdateDropPanel(_context == ContextState::ShowRecipes);
}

/// A mark serves one sweep, or it would hold up the next, made long after the player has forgotten it.
void UIWindowField::EndSweep(std::string_view reasonIfInVain) {
    // Emptied at once, so that the early return below can't leave old crossings to the next drag.
    const Sweep sweep = std::exchange(_sweep, {});
    if (sweep.IsInVain())
        UIHelper::Refuse(reasonIfInVain);
    if (!sweep.HasCrossed())
        return;
    // The mark may be in a field other than the current one, so all are cleared.
    for (FieldView* view : _fieldViews) {
        if (view)
            view->Select(nullptr);
    }
}

void UIWindowField::HandleCollectFail(FarmField* /*field*/, int /*cell*/, bool byDrag) {
    // A drag over three ripe cells with a full storage gives one message, for the first. A tap
    // gives its message each time, and the start of the next basket drag resets the flag.
    if (!std::exchange(_hasSweepFailed, true) || !byDrag)
        ShowRefusal(ProductionResult::StorageFull);
}

}  // namespace game
