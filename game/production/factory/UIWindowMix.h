#pragma once

#include "game/interface/overlays/UIWindowBase.h"
#include "game/production/recipes/IUIWindowProduction.h"

namespace engine {
class Image;
class Text;
}  // namespace engine

namespace game {

class FarmFactory;
class FarmMixQueueSlot;
class ProductionRecipePanel;

/// The window in which the player runs a factory.
class UIWindowMix : public UIWindowBase, public IUIWindowProduction {
public:
    WindowLoadType LoadType() const override { return WindowLoadType::WarmUp; }
    HudHiding HidesOfHud() const override { return HudHiding::AllButCounters; }
    PrevWindow AsSource() const override { return PrevWindow::Device; }

    void SetContent(FarmFactory& factory);
    /// Not while a recipe is being dragged.
    void Close() override;

    FarmFactory* Device() const { return _device; }
    FarmMixQueueSlot* GetSlot() const { return _queue; }
    ProductionRecipePanel* RecipePanel() const { return _recipePanel; }

private:
    void HandleDeactivationStarted() override;
    void HandleRecipeSlotClick(const cfg::Recipe& recipe, Node* from) override;

    Ref<Text> _title;
    Ref<Image> _titleIcon;
    Ref<FarmMixQueueSlot> _queue;
    Ref<ProductionRecipePanel> _recipePanel;
    Ref<FarmFactory> _device;

    BOOST_DESCRIBE_CLASS(UIWindowMix, (UIWindowBase), (), (), (_title, _titleIcon, _queue, _recipePanel))
};

}  // namespace game
