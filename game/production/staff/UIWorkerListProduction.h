#pragma once

#include "game/core/EventPayloads.h"
#include "game/interface/UIComponentBase.h"
#include "game/interface/overlays/UIWindowBase.h"

namespace game {

class UIButton;
class UIContextMenuWorkersListItem;
class UIWorkerPanel;

/// The window of a building that needs a worker. It brings the panel from which one is chosen: that comes up on the
/// hub's `OnWorkerAssignClick`, and by itself where nobody works yet.
///
///     <UIWindowBeehive anchors="stretch">
///       <Node name="_recipeRow"> … </Node>                  optional: what gives way to the panel
///       <Use template="UI/Production/WorkerPanel"/>
class UIWorkerListProduction : public UIWindowBase {
public:
    /// The building that the window shows. Null before the window has its content.
    virtual BuildingObjectBase* GetTargetDevice() const = 0;
    /// The node to which the portrait of a newly chosen worker flies.
    virtual Node* FlyPortraitTarget() const { return nullptr; }
    /// Shows who works in the building now. Called when the portrait has landed, and when the worker was taken off.
    virtual void HandlePortraitLanded() {}

    bool WorkerPanelOpened() const;
    /// Opens or closes the panel of workers. Unless `forced`, nothing happens while a worker is moving in.
    void ToggleWorkerPanel(bool open, bool animate, bool forced);
    void TryClosePanel() { ToggleWorkerPanel(false, true, false); }

    /// Raised when the panel has closed by itself, after a worker was put to work or taken off.
    Event<>& OnWorkerMovedIn() const;

    // What lessons and "show me" point at and change
    /// The button that brings the suggested worker here, or leads to a new one. Null where nobody can come.
    UIButton* GetSuggestedButton() const;
    UIContextMenuWorkersListItem* GetFreeWorkerSlot() const;
    UIContextMenuWorkersListItem* GetAndSelectFirstWorker();
    UIContextMenuWorkersListItem* GetSelectedWorkerSlot() const;
    void SetScrollEnabled(bool isEnabled);

    /// An override calls its base.
    void HandleDeactivationStarted() override;

    // Nothing calls this at present.

    Node* GetWorkerPanelHitArea() const;

protected:
    // An override calls its base.
    void Initialize() override;
    void Opened() override { HandleProductionOpened(); }
    /// Follows the building that the window shows. To be called again when the open window turns to another one.
    void HandleProductionOpened();
    /// Answers a change at one of the building's places; null for a worker who has left.
    virtual void HandleWorkerChanged(FarmWorker* /*worker*/, int /*slotId*/) {}
    /// Closes the window when a new level waits for it to be celebrated, and the player's hand has come to rest. For a
    /// window in which he may work for minutes; call it in each frame.
    void GiveWayToLevelUp(float deltaTime);

private:
    void HandleAssignClick(BuildingObjectBase* forBuilding, int slotId);
    bool LacksRequiredWorker() const;
    void ToggleRecipePanel(bool open, bool animate);

    Ref<UIWorkerPanel> _workersPanel;
    Ref<UIComponentBase> _panelCloseButton;
    OptionalRef<Node> _recipeRow;
    bool _workerAssignRequired = true;
    float _secondsAtRest = 0;

    Subscription _workerChanges;
    RunningTween _recipeFade;

    BOOST_DESCRIBE_CLASS(UIWorkerListProduction, (UIWindowBase), (), (),
                         (_workersPanel, _panelCloseButton, _recipeRow, _workerAssignRequired))
};

}  // namespace game
