/*
 * Fills a row of recipe cards for one building and answers what the player does with them: taps,
 * drags and presses elsewhere. SetContent comes first, since it sets the building and the window
 * that the handlers work with. Each refresh goes through UpdateRecipeList, which picks the
 * recipes, fits the cards to them and passes on the worker's time factor. The recipe popup and the
 * tooltip of a locked recipe are closed together by ClearPopupInfo before either is opened, so the
 * two don't stand side by side.
 */
#include "game/production/recipes/ProductionRecipePanel.h"

#include <algorithm>

#include "engine/input/Input.h"
#include "engine/scene/ComponentClass.h"
#include "game/configuration/documents/Production.h"
#include "game/configuration/documents/SceneObjects.h"
#include "game/core/EventAggregator.h"
#include "game/economy/LevelManager.h"
#include "game/interface/ShowCopies.h"
#include "game/interface/controls/buttons/UIButton.h"
#include "game/interface/controls/lists/UIScrollRect.h"
#include "game/interface/overlays/MissclickHelper.h"
#include "game/interface/tooltips/TextTooltips.h"
#include "game/production/ProductionObjectBase.h"
#include "game/production/recipes/ProductionInfoPopup.h"

namespace game {

COMPONENT(ProductionRecipePanel)

void ProductionRecipePanel::Initialize() {
    UIBase::Initialize();
    productionInfo->StartRecipeButton()->OnClick.Add(this, &ProductionRecipePanel::StartProductionOnTap);
    // The popup stands at an icon that moves along with the row, so scrolling closes it.
    _scrollRect->OnDragStarted.Add(this, &ProductionRecipePanel::ClearPopupInfo);
    EventAggregator::instance->OnLevelUp.Add(this, &ProductionRecipePanel::UpdateRecipeList);
}

// The row

std::vector<const cfg::Recipe*> ProductionRecipePanel::RecipesToShow(std::vector<const cfg::Recipe*> recipes,
                                                                     int level) {
    // The search below needs ascending levels to land on the lowest locked one. The sort is
    // stable, so recipes of the same level keep their configured order.
    std::ranges::stable_sort(recipes, {}, &cfg::Recipe::RequiredLevelToUnlock);
    const auto locked = std::ranges::find_if(
        recipes, [level](const cfg::Recipe* recipe) { return !LevelManager::IsUnlocked(*recipe, level); });
    if (locked != recipes.end()) {
        // With levels 1, 3, 5, 5, 8 and the first locked recipe at 5, only the 8 goes; both
        // recipes of level 5 stay as a preview.
        const int nextLevel = (*locked)->RequiredLevelToUnlock;
        std::erase_if(recipes, [=](const cfg::Recipe* recipe) { return recipe->RequiredLevelToUnlock > nextLevel; });
    }
    return recipes;
}

void ProductionRecipePanel::SetContent(IUIWindowProduction& window, ProductionObjectBase& building) {
    _parent = &window;
    _building = &building;
    // The panel can be given another building later, so it stops following the former one first.
    _followingBuilding.Remove();
    _followingBuilding = building.OnWorkerChanged.Add(this, [this] {
        // In the next frame the building has its new pace.
        NextFrameCall(this, [this] { UpdateRecipeList(); });
    });
    // What is open may still be about a recipe of the former building.
    ClearPopupInfo();
    UpdateRecipeList();
    _scrollRect->SetScrolled(Vec2(0));
}

void ProductionRecipePanel::UpdateRecipeList() {
    // A level-up can arrive before any building has been set.
    if (!_building)
        return;
    const cfg::SceneObject& data = _building->Data();
    // A building without factory data is read as a field, so it must have field data.
    const auto& listed = data.FactoryData ? data.FactoryData->Recipes : data.FieldData->Recipes;
    const std::vector<const cfg::Recipe*> own(listed.begin(), listed.end());
    std::vector<const cfg::Recipe*> shown = RecipesToShow(own, LevelManager::instance->CurrentLevel());
    // The worker's own come last.
    for (const cfg::Recipe* recipe : _building->Recipes()) {
        // Compared with the building's whole list, not with what is shown: a recipe held back for
        // its level must not slip in here as if it were the worker's.
        if (std::ranges::find(own, recipe) == own.end())
            shown.push_back(recipe);
    }
    _slots = ShowCopies(*_recipePrefab, *_recipeItemsParent, shown.size());
    for (size_t i = 0; i < shown.size(); ++i)
        _slots[i]->SetContent(*shown[i], *this, _building->WorkerTimeMod());
    // Raised last, when each card has its recipe, so that listeners can look the cards up.
    OnRecipeListUpdated.Raise();
}

FarmMixRecipeSlot* ProductionRecipePanel::GetFirstSlot(std::string_view id) const {
    const auto slot = std::ranges::find_if(_slots, [id](FarmMixRecipeSlot* each) { return each->Data().Id == id; });
    return slot != _slots.end() ? *slot : nullptr;
}

// Taps

void ProductionRecipePanel::HandleUnlockedRecipeClick(FarmMixResultIcon& icon) {
    ClearPopupInfo();
    _parent->HandleRecipeSlotClick(icon.Data(), icon.GetNode());
}

void ProductionRecipePanel::HandleLockedRecipeClick(FarmMixResultIcon& icon) {
    // Must be read before ClearPopupInfo hides the tooltip, or a second tap would open it again.
    // The icon stays remembered after the tooltip has closed by other means, so visibility is
    // tested as well.
    const bool wasShown = _lockedRecipeTooltip->IsVisible() && _explainedIcon == &icon;
    ClearPopupInfo();
    if (wasShown)
        return;
    _explainedIcon = &icon;
    const cfg::Recipe& recipe = icon.Data();
    _lockedRecipeTooltip->Show(GetFirstSlot(recipe.Id), recipe.Name, "Menu_required_level_to_unlock_message", {},
                               {std::to_string(recipe.RequiredLevelToUnlock)});
}

void ProductionRecipePanel::SetPopupInfo(FarmMixResultIcon& icon, bool fromTap) {
    using enum ProductionInfoPopup::Styles;
    ClearPopupInfo();
    if (!_building)
        return;
    // The popup's start button acts on this icon, so the short popup of a drag leaves it as it is.
    if (fromTap)
        LastClickedIcon = &icon;
    productionInfo->SetContent(icon.Data(), fromTap ? Full : Short, _building->WorkerTimeMod());
    productionInfo->StandAt(*icon.GetNode());
}

void ProductionRecipePanel::ClearPopupInfo() {
    productionInfo->Hide();
    _lockedRecipeTooltip->Hide();
}

bool ProductionRecipePanel::IsFullPopupActive() const {
    return productionInfo->IsVisible() && productionInfo->Style() == ProductionInfoPopup::Styles::Full;
}

void ProductionRecipePanel::StartProductionOnTap() {
    if (LastClickedIcon)
        HandleUnlockedRecipeClick(*LastClickedIcon);
}

/// A press on a card is left to that card, whose tap may mean to close what is shown.
void ProductionRecipePanel::Update(float /*deltaTime*/) {
    if (!Input::WentDown() || !(productionInfo->IsVisible() || _lockedRecipeTooltip->IsVisible()))
        return;
    // A press inside the popup doesn't close it either, or its start button could be gone before
    // the click is complete.
    const auto isOurs = [](const Node* hit) {
        return hit->GetAbove<ProductionInfoPopup>() || hit->GetAbove<FarmMixRecipeSlot>();
    };
    // A press that hits nothing at all also closes them, as none_of is true for an empty list.
    if (std::ranges::none_of(MissclickHelper::GetHits(), isOurs))
        ClearPopupInfo();
}

// Dragging

bool ProductionRecipePanel::IsDragging() const {
    return std::ranges::any_of(_slots, &FarmMixRecipeSlot::IsDragging);
}

void ProductionRecipePanel::HandleDragBegin(FarmMixResultIcon& icon) {
    if (_hideTooltipOnRecipeMove)
        ClearPopupInfo();
    else
        SetPopupInfo(icon, false);
}

void ProductionRecipePanel::HandleDrag(const PointerEvent& event, FarmMixResultIcon& icon) {
    // If the drag's beginning has closed the popup, there is nothing to move here.
    if (productionInfo->IsVisible())
        productionInfo->StandAt(*icon.GetNode());
    OnRecipeDragging.Raise(event, icon);
}

void ProductionRecipePanel::HandleDragEnd(FarmMixResultIcon& /*icon*/) {
    ClearPopupInfo();
    OnRecipeDragEnded.Raise();
}

}  // namespace game
