#pragma once

#include "game/interface/orbs/OrbKinds.h"

namespace engine {
class Image;
}

namespace game {

class ProductionObjectBase;
class ProductionOrb;
class UIButton;
class UIProgressBar;

/// Over a factory, a field or a pasture: what is ready, else that nobody works there, else what will be ready next.
/// A tap on it enters the building.
class UIOrbGroupProduction : public UiOrbMultiForBuilding {
public:
    /// It follows the building from now on.
    void SetContent(ProductionObjectBase& building);
    void RefreshProduction(bool animated);
    /// For a lesson that wants no marker for the missing worker.
    void ToggleNoWorkerOrb(bool isOn);
    UIButton* ProductionOrbButton() const;

    void UpdateByFrameTick(float deltaTime) override;

private:
    void Initialize() override;
    void Subscribe() override { _isStale = true; }
    void EnterBuilding();
    void ShowWork();

    Ref<ProductionOrb> _productionOrb;
    Ref<UIButton> _noWorker, _working;
    Ref<Image> _workIcon;
    Ref<UIProgressBar> _workProgress;

    Ref<ProductionObjectBase> _building;
    bool _allowsNoWorkerOrb = true;
    bool _isStale = false;
    float _secondsSinceWorkShown = 0;

    BOOST_DESCRIBE_CLASS(UIOrbGroupProduction, (UiOrbMultiForBuilding), (), (),
                         (_productionOrb, _noWorker, _working, _workIcon, _workProgress))
};

}  // namespace game
