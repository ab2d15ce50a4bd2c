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
    /// The icon whose tap has opened the popup last.
    Ref<FarmMixResultIcon> LastClickedIcon;

    /// Raised whenever the finger moves while it carries an icon.
    Event<const PointerEvent&, FarmMixResultIcon&> OnRecipeDragging;
    Event<> OnRecipeDragEnded;
    Event<> OnRecipeListUpdated;

    /// Picks and sorts what the player may see at a level: all unlocked recipes, and those of the next level that
    /// unlocks any.
    static std::vector<const cfg::Recipe*> RecipesToShow(std::vector<const cfg::Recipe*> recipes, int level);

    /// Shows the building's recipes from the row's start. `window` is the one that the panel is a part of.
    void SetContent(IUIWindowProduction& window, ProductionObjectBase& building);
    void UpdateRecipeList();
    /// Hides the popup about a recipe, and the tooltip of a locked one.
    void ClearPopupInfo();

    const std::vector<FarmMixRecipeSlot*>& GetRecipeSlots() const { return _slots; }
    /// The card of a recipe. Null for one that is not shown.
    FarmMixRecipeSlot* GetFirstSlot(std::string_view id) const;
    bool IsDragging() const;
    ProductionInfoPopup* RecipePopup() const { return productionInfo; }
    bool IsFullPopupActive() const;

    // For the cards and their icons

    void SetPopupInfo(FarmMixResultIcon& icon, bool fromTap);
    void HandleUnlockedRecipeClick(FarmMixResultIcon& icon);
    /// Explains which level unlocks the recipe. A second tap on the same recipe closes the explanation.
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
    /// True: dragging closes the popup. False: the popup follows the icon.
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
