#pragma once

#include "game/people/workers/BuildingView.h"

namespace cfg {
struct WorkerSkill;
}

namespace game {

class FarmWorker;
class ProductionObjectBase;
class UIOrbGroupProduction;
class UIOrbIcon;
class UIOrbWorkerInteract;
class UIOrbWorkerPanel;

/// What the views of factories, fields and pastures share: the orb that says how things stand there.
class ProductionView : public BuildingView {
public:
    void Initialize(SceneObjectBase& sceneObject, bool initialCreation) override;
    void PostInitialize() override;

    ProductionObjectBase& Building() const;
    /// The one who runs the production, or none.
    FarmWorker* GetWorker() const;
    /// Whether one more place, cell or animal is for sale.
    virtual bool CanBySlot() const { return false; }
    /// The building's workers take their places.
    virtual void SendWorkers();

    /// A production window opens or closes, for this building or for another one.
    virtual void HandleWindowOpen(bool /*fromThisView*/) {}
    virtual void HandleWindowClose(bool /*fromThisView*/) {}

    /// The orb that says how things stand, or none.
    Node* OrbTransform() const;
    /// Of a field or a pasture. None until its window has first been open.
    UIOrbWorkerPanel* WorkerPanelOrb() const { return _workerPanelOrb; }

    /// Points out for a few seconds that the building wants a worker with this skill.
    void FlashNeedSkillOrb(const cfg::WorkerSkill& skillData);

protected:
    /// An override calls its base.
    void Destroyed() override;

    // For a window that lies over the farm: the panel that says who works here, and the worker taking taps.
    void UpdateWorkerOrb(bool isShown);
    void UpdateInteractOrb(bool isShown);

    /// It follows the model by itself, and a tap on it enters the building. None in a scene without an interface.
    Ref<UIOrbGroupProduction> OrbGroup;

private:
    void CreateOrb();

    Ref<Node> _orbAnchor;
    Ref<UIOrbIcon> _needSkillOrb;
    Ref<UIOrbWorkerPanel> _workerPanelOrb;
    Ref<UIOrbWorkerInteract> _interactOrb;
    RunningTween _needSkillFlash;

    BOOST_DESCRIBE_CLASS(ProductionView, (BuildingView), (), (), ())
};

}  // namespace game
