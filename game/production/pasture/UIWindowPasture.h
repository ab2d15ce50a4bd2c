#pragma once

#include "game/production/staff/UIWorkerListProduction.h"
#include "game/production/units/UIWindowProductionHitRect.h"

namespace game {

class PastureView;
class UIDropCollector;
enum class AnimalStatus;

/// Turns taps on the farm into taps on animals while a pasture's window is open.
class UIWindowPastureHitRect : public UIWindowProductionHitRect {
public:
    /// The animal under a pixel that has this status; with `useOrbs` also one whose product is there.
    static FarmAnimalView* GetAnimal(Vec2 pixel, bool useOrbs, AnimalStatus filterBy);

private:
    bool TryInteractWithUnit(const PointerEvent& event) override;

    BOOST_DESCRIBE_CLASS(UIWindowPastureHitRect, (UIWindowProductionHitRect), (), (), ())
};

/// Lies over the farm, which stays in view. It offers a basket while any animal is ready, and that collects from all
/// pastures that it is swept over.
class UIWindowPasture : public UIWorkerListProduction {
public:
    /// An open window turns to that pasture.
    void SetContent(PastureView& view);
    PastureView* View() const;
    UIDropCollector* DropCollector() const;

    BuildingObjectBase* GetTargetDevice() const override;
    Node* FlyPortraitTarget() const override;
    void HandlePortraitLanded() override;
    HudHiding HidesOfHud() const override { return HudHiding::Bottom; }
    PrevWindow AsSource() const override { return PrevWindow::FarmPasture; }
    bool IsMisscliked() const override;
    void HandleDeactivationStarted() override;

private:
    void Initialize() override;
    void Opened() override;
    void FrameUpdate(float /*deltaTime*/) override { UpdateDropPanel(); }
    void TellPastures(bool isOpen);
    void UpdateDropPanel();
    void SetSweeping(bool isSweeping);
    void HandleDropCollectorDrag(const PointerEvent& event);

    Ref<UIDropCollector> _dropCollector;
    Ref<UIWindowPastureHitRect> _pastureRect;

    Ref<PastureView> _view;
    std::vector<Ref<PastureView>> _pastureViews;

    BOOST_DESCRIBE_CLASS(UIWindowPasture, (UIWorkerListProduction), (), (), (_dropCollector, _pastureRect))
};

}  // namespace game
