#pragma once

#include <string_view>
#include <vector>

#include "game/production/recipes/FarmMixRecipeSlot.h"
#include "game/production/recipes/IUIWindowProduction.h"

namespace game {

class ProductionInfoPopup;
class ProductionObjectBase;
class UIScrollRect;
class UITextPopup;

/// The row of recipes at the bottom of a production window: `<Use template="UI/Production/RecipePanel"/>`. It follows
/// the building's worker and the player's level by itself.
class ProductionRecipePanel : public UIBase {
public:
    /// The icon whose tap opened the popup last.
    Ref<FarmMixResultIcon> LastClickedIcon;

    Event<FarmMixResultIcon&> OnRecipeDragBegin;
    /// Whenever the finger moves.
    Event<const PointerEvent&, FarmMixResultIcon&> OnRecipeDragging;
    Event<> OnRecipeListUpdated;
    /// After the drop, and also for a drag that was cancelled.
    Event<FarmMixResultIcon&> OnRecipeDragEnd;

    /// By their levels: those that are unlocked, and those that the next level with any will bring.
    static std::vector<const cfg::Recipe*> RecipesToShow(std::vector<const cfg::Recipe*> recipes, int level);

    /// Back at the row's start. The window is the one that the panel is a part of.
    void SetContent(IUIWindowProduction& window, ProductionObjectBase& building);
    void UpdateRecipeList();
    /// Also hides the tooltip of a locked recipe.
    void ClearPopupInfo();

    const std::vector<FarmMixRecipeSlot*>& GetRecipeSlots() const { return _slots; }
    /// None for a recipe that is not shown.
    FarmMixRecipeSlot* GetFirstSlot(std::string_view id) const;
    bool IsDragging() const;
    ProductionInfoPopup* RecipePopup() const { return productionInfo; }
    bool IsFullPopupActive() const;

    // For the cards and their icons

    void SetPopupInfo(FarmMixResultIcon& icon, bool fromTap);
    void HandleUnlockedRecipeClick(FarmMixResultIcon& icon);
    /// A second tap on the same recipe closes its tooltip.
    void HandleLockedRecipeClick(FarmMixResultIcon& icon);
    void HandleDragBegin(FarmMixResultIcon& icon);
    void HandleDrag(const PointerEvent& event, FarmMixResultIcon& icon);
    void HandleDragEnd(FarmMixResultIcon& icon);

private:
    void Initialize() override;
    void Update(float deltaTime) override;
    void StartProductionOnTap();

    Ref<UIScrollRect> _scrollRect;
    Ref<Node> _recipeItemsParent;
    Ref<FarmMixRecipeSlot> _recipePrefab;
    Ref<ProductionInfoPopup> productionInfo;
    Ref<UITextPopup> _lockedRecipeTooltip;
    /// Or the popup follows a dragged icon.
    bool _hideTooltipOnRecipeMove = true;

    IUIWindowProduction* _parent = nullptr;
    Ref<ProductionObjectBase> _building;
    Subscription _followingBuilding;
    std::vector<FarmMixRecipeSlot*> _slots;  // never destroyed, only hidden
    Ref<FarmMixResultIcon> _explainedIcon;

    BOOST_DESCRIBE_CLASS(ProductionRecipePanel, (UIBase), (), (),
                         (_scrollRect, _recipeItemsParent, _recipePrefab, productionInfo, _lockedRecipeTooltip,
                          _hideTooltipOnRecipeMove))
};

}  // namespace game
