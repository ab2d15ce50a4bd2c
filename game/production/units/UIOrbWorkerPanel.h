#pragma once

#include <vector>

#include "engine/core/Callback.h"
#include "engine/motion/Tween.h"
#include "game/core/EventPayloads.h"
#include "game/interface/orbs/OrbKinds.h"
#include "game/production/units/UIAnimalBuyButton.h"

namespace game {

class UIPerkIcon;
class UITooltipUpgrade;
class UIWorkerSkillIcon;
class WorkerPanelBuyer;

/// The panel over a field or a pasture whose window is open: who works there, the skill that helps, and what can be
/// bought. It is created hidden. While it shows, it follows the building by itself.
class UIOrbWorkerPanel : public UIWorldAttachableForMoving {
public:
    /// Where the portrait of a newly assigned worker flies to.
    Ref<Node> FlyPortraitTarget;
    Ref<UIAnimalBuyButton> AnimalBuyButton;
    /// Whether the panel may scroll the farm to keep itself in view.
    bool EnableCameraMove = true;

    UIOrbWorkerPanel();
    ~UIOrbWorkerPanel() override;

    /// Sets the building whose panel this is. The orb's target must be the middle of that building.
    void SetContent(ProductionObjectBase& building);
    void SetVisibility(bool value) override;
    /// The parts of the panel on which a press doesn't close the building's window.
    std::vector<Ref<Node>> ClickTargets() const { return {_animTarget}; }

    void UpdateBuildingPanel();
    /// Shows who works in the building now, and lets the portrait pop in.
    void UpdateOnWorkerAssign();
    /// Shows what is for sale now. With `onBuy`, a button that turns from buying to upgrading does so with a show.
    void UpdateUpgradeButtons(bool onBuy);

private:
    void Initialize() override;
    void Enabled() override;
    void Disabled() override;
    bool CheckVisibleOnScreen() const override { return false; }
    Vec2 GetScreenSpaceOffset() const override;

    /// The highest that the panel's foot can be with its top still below the counters, in canvas units from the middle.
    float HighestPlace() const;
    /// With its name plate, and what is for sale.
    Vec2 PanelSize() const;
    float HintHeight() const;
    std::optional<Vec2> FarCorner() const;
    void HandleWorkerClicked();
    void HandleBuyClick();
    void UpdateUpgradeHint();
    void Reposition(bool mayZoom = true);

    Ref<Node> _animTarget, _size, _plusIcon;
    float _widthWithoutOffer = 0;
    Ref<UIButton> _button, _workerPortrait, _assignButton, _changeButton;
    Ref<Text> _buildingCaption;
    Ref<Image> _workerImage;
    Ref<UIWorkerSkillIcon> _skillIcon;
    Ref<UIPerkIcon> _perkIcon;
    Ref<UITooltipUpgrade> _upgradeTooltip;

    Ref<ProductionObjectBase> _building;
    Own<WorkerPanelBuyer> _currentBuyer;
    RunningTween _animSequence;
    PendingCall _delayedShowHint, _nextReposition;
    bool _offersUpgrade = false;
    bool _upgradeWasClicked = false;

    BOOST_DESCRIBE_CLASS(UIOrbWorkerPanel, (UIWorldAttachableForMoving), (FlyPortraitTarget, AnimalBuyButton), (),
                         (_animTarget, _size, _plusIcon, _widthWithoutOffer, _button, _workerPortrait, _assignButton,
                          _changeButton, _buildingCaption, _workerImage, _skillIcon, _perkIcon, _upgradeTooltip))
};

}  // namespace game
