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

/// The orb over a factory, a field or a pasture. It shows what is ready; else that nobody works there; else what will
/// be ready next. A tap on it enters the building.
class UIOrbGroupProduction : public UiOrbMultiForBuilding {
public:
    /// Shows the building, and follows it from now on.
    void SetContent(ProductionObjectBase& building);
    void RefreshProduction(bool animated);
    /// Whether a tap on what is ready collects it. On the farm it enters the building instead, unless that is locked.
    void ToggleCollectionFromOrb(bool canCollect) { _ableToCollect = canCollect; }
    UIButton* ProductionOrbButton() const;

    void UpdateByFrameTick(float deltaTime) override;

    // Nothing calls this at present.

    /// Whether a missing worker is shown at all. A lesson may switch that off.
    void ToggleNoWorkerOrb(bool isOn);

private:
    void Initialize() override;
    void Subscribe() override { _isStale = true; }
    bool GetExternalVisibility() const override { return _hasGrown && UiOrbMultiForBuilding::GetExternalVisibility(); }
    void HandleProductsClick();
    void EnterBuilding();
    void ShowWork();

    Ref<ProductionOrb> _productionOrb;
    Ref<UIButton> _noWorker, _working;
    Ref<Image> _workIcon;
    Ref<UIProgressBar> _workProgress;

    Ref<ProductionObjectBase> _building;
    bool _ableToCollect = false;
    bool _allowsNoWorkerOrb = true;
    bool _isStale = false;
    /// False while the building's gift has yet to open.
    bool _hasGrown = true;
    float _secondsSinceWorkShown = 0;

    BOOST_DESCRIBE_CLASS(UIOrbGroupProduction, (UiOrbMultiForBuilding), (), (),
                         (_productionOrb, _noWorker, _working, _workIcon, _workProgress))
};

}  // namespace game
