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

/// What the views of factories, fields and pastures share, above all the orb over the building that says how things
/// stand there.
class ProductionView : public BuildingView {
public:
    void Initialize(SceneObjectBase& sceneObject, bool initialCreation) override;
    void PostInitialize() override;

    ProductionObjectBase& Building() const;
    /// The worker who runs the production. Null while nobody does.
    FarmWorker* GetWorker() const;
    /// Whether one more queue place, cell or animal is for sale here.
    virtual bool CanBySlot() const { return false; }
    /// Sends the building's workers to their places.
    virtual void SendWorkers();

    // Called on the views of all fields, or all pastures, when one of their windows opens or closes. `fromThisView`
    // tells the one whose building the window shows.
    virtual void HandleWindowOpen(bool /*fromThisView*/) {}
    virtual void HandleWindowClose(bool /*fromThisView*/) {}

    /// The node of the orb that says how things stand. Null in a scene without an interface.
    Node* OrbTransform() const;
    /// The panel over a field or a pasture that says who works there. Null until the building's window has first been
    /// open.
    UIOrbWorkerPanel* WorkerPanelOrb() const { return _workerPanelOrb; }

    /// Points out for a few seconds that the building wants a worker with this skill.
    void FlashNeedSkillOrb(const cfg::WorkerSkill& skillData);

protected:
    /// An override calls its base.
    void Destroyed() override;
    void HandleEditStateChange() override;

    // For a window that leaves the farm in view: whether the building's worker panel shows, and whether its worker
    // takes taps.
    void UpdateWorkerOrb(bool isShown);
    void UpdateInteractOrb(bool isShown);

    /// Says how things stand in the building, and follows it by itself. A tap on it enters the building. Null in a
    /// scene without an interface.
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
