#pragma once

#include "game/production/staff/UIWorkerListProduction.h"
#include "game/production/units/Sweep.h"

namespace game {

class PastureView;
class UIDropCollector;
class UIWindowPastureHitRect;

/// The window in which the player collects from animals. It leaves the farm in view, and offers a basket while any
/// animal's product is ready. The basket collects from every pasture over which it is swept.
class UIWindowPasture : public UIWorkerListProduction {
public:
    /// Turns the window to that pasture, also while it is open.
    void SetContent(PastureView& view);
    PastureView* View() const;
    UIDropCollector* DropCollector() const;

    BuildingObjectBase* GetTargetDevice() const override;
    Node* FlyPortraitTarget() const override;
    void HandlePortraitLanded() override;
    WindowLoadType LoadType() const override { return WindowLoadType::WhenQuiet; }
    HudHiding HidesOfHud() const override { return HudHiding::Bottom; }
    PrevWindow AsSource() const override { return PrevWindow::FarmPasture; }
    bool IsMisscliked() const override;
    void HandleDeactivationStarted() override;

private:
    void Initialize() override;
    void Opened() override;
    void FrameUpdate(float deltaTime) override;
    void TellPastures(bool isOpen);
    void UpdateDropPanel();
    void SetSweeping(bool isSweeping);
    void HandleDropCollectorDrag(const PointerEvent& event);
    void HandleDropCollectorEndDrag();

    Ref<UIDropCollector> _dropCollector;
    Ref<UIWindowPastureHitRect> _pastureRect;

    Ref<PastureView> _view;
    std::vector<Ref<PastureView>> _pastureViews;
    Sweep _sweep;

    BOOST_DESCRIBE_CLASS(UIWindowPasture, (UIWorkerListProduction), (), (), (_dropCollector, _pastureRect))
};

}  // namespace game
