#pragma once

#include <string_view>
#include <vector>

#include "game/production/recipes/IUIWindowProduction.h"
#include "game/production/staff/UIWorkerListProduction.h"
#include "game/production/units/Sweep.h"

namespace game {

class FarmMixResultIcon;
class ProductionRecipePanel;
class UIDropCollector;
class UIWindowFieldHitRect;

/// The window in which the player sows and harvests. It leaves the farm in view: its lower edge holds the seeds, or the
/// basket while something is ripe, and either is dragged across the cells of any field.
class UIWindowField : public UIWorkerListProduction, public IUIWindowProduction {
public:
    enum class ContextState { None, ShowRecipes, ShowCollect };

    /// Turns the window to that field, also while it is open.
    void SetContent(FieldView& view);
    /// Takes in the fields that the farm has now, and shows seeds or basket anew.
    void Refresh();
    /// Shows the seeds or the basket. Without `showRecipes`, seeds show only where nothing is ripe. A basket that is
    /// being dragged stays.
    void UpdateDropPanel(bool showRecipes);

    FieldView* CurrentView() const;
    ContextState Context() const { return _context; }
    /// The selected cell of whichever field has one. Null for none.
    FarmFieldCellView* GetSelectedCell() const;
    ProductionRecipePanel* RecipePanel() const;
    UIDropCollector* DropCollector() const;

    BuildingObjectBase* GetTargetDevice() const override;
    Node* FlyPortraitTarget() const override;
    void HandlePortraitLanded() override;
    WindowLoadType LoadType() const override { return WindowLoadType::WhenQuiet; }
    HudHiding HidesOfHud() const override { return HudHiding::Bottom; }
    bool IsMisscliked() const override;
    void HandleDeactivationStarted() override;

private:
    void Initialize() override;
    void Opened() override;
    void FrameUpdate(float deltaTime) override;
    void FitSeedPanel();

    void HandleRecipeSlotClick(const cfg::Recipe& recipe, Node* from) override;
    void HandleRecipeDragging(const PointerEvent& event, FarmMixResultIcon& icon);
    void Sow(const cfg::Recipe& recipe, const FarmFieldCellView& cell);
    void DropRecipe(const cfg::Recipe& recipe);
    void HandleRecipeDragEnd();

    void OfferBasket();
    void HandleDropCollectorDrag(const PointerEvent& event);
    void HandleDropCollectorEndDrag();
    void EndSweep(std::string_view reasonIfInVain);
    void HandleCollectFail(FarmField* field, int cell, bool byDrag);
    void ResetFailStreak() { _hasSweepFailed = false; }

    Ref<UIWindowFieldHitRect> HitRect;
    Ref<ProductionRecipePanel> _recipePanel;
    Ref<UIDropCollector> _dropCollector;
    Ref<Node> _seedPanel;

    Ref<FieldView> _currentView;
    std::vector<Ref<FieldView>> _fieldViews;
    ContextState _context = ContextState::None;
    Sweep _sweep;
    /// True once a sweep has been told of a full storage. Cells lie so close that a message for each would be a blot.
    bool _hasSweepFailed = false;

    BOOST_DESCRIBE_CLASS(UIWindowField, (UIWorkerListProduction), (), (),
                         (HitRect, _recipePanel, _dropCollector, _seedPanel))
};

}  // namespace game
