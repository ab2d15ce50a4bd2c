#pragma once

#include "game/production/recipes/IUIWindowProduction.h"
#include "game/production/staff/UIWorkerListProduction.h"

namespace engine {
class Image;
class Text;
}  // namespace engine

namespace game {

class FarmFactory;
class FarmMixQueueSlot;
class FarmMixWorker;
class ProductionRecipePanel;
class UIButton;

/// The window in which the player runs a factory.
class UIWindowMix : public UIWorkerListProduction, public IUIWindowProduction {
public:
    WindowLoadType LoadType() const override { return WindowLoadType::WarmUp; }
    PrevWindow AsSource() const override { return PrevWindow::Device; }

    void SetContent(FarmFactory& factory);
    /// Closes the window, unless a recipe is being dragged.
    void Close() override;

    /// Dims the window's content, or shows it again.
    void Blackout(bool state);

    FarmFactory* Device() const { return _device; }
    BuildingObjectBase* GetTargetDevice() const override;
    FarmMixWorker* WorkerCard() const { return _worker; }
    FarmMixQueueSlot* GetSlot() const { return _queue; }
    ProductionRecipePanel* RecipePanel() const { return _recipePanel; }

private:
    void Initialize() override;
    Node* FlyPortraitTarget() const override;
    void HandlePortraitLanded() override;
    void HandleWorkerChanged(FarmWorker* worker, int slotId) override;
    void HandleDeactivationStarted() override;
    void HandleRecipeSlotClick(const cfg::Recipe& recipe, Node* from) override;
    void SwitchDevice(FarmFactory* device);

    Ref<Text> _title;
    Ref<Image> _titleIcon;
    /// The factory's own wall, over the paper of all windows.
    Ref<Image> _background;
    /// Turn the window to the factory before this one, and to the one after it.
    Ref<UIButton> _leftArrow, _rightArrow;
    Ref<FarmMixWorker> _worker;
    Ref<FarmMixQueueSlot> _queue;
    Ref<ProductionRecipePanel> _recipePanel;
    Ref<Node> _blackoutImage;
    Ref<FarmFactory> _device;
    RunningTween _blackout;

    BOOST_DESCRIBE_CLASS(UIWindowMix, (UIWorkerListProduction), (), (),
                         (_title, _titleIcon, _background, _leftArrow, _rightArrow, _worker, _queue, _recipePanel,
                          _blackoutImage))
};

}  // namespace game
