#pragma once

#include "engine/input/Pointer.h"
#include "engine/motion/Tween.h"
#include "game/people/figures/FigureView.h"
#include "game/people/workers/IWorkerView.h"

namespace engine {
class Particles;
}

namespace game {

class UIOrbItemDelivering;
class UIOrbWorkerInteract;

/// What can be shown over a worker. Only the first has an orb so far.
BOOST_DEFINE_ENUM_CLASS(InfoType, None, DeliveryOrb, DebugOrb, LevelUpOrb, HighlightBuildingTarget, HighlightMoveTarget,
                        EnergyRegenOrb, NodeOrb);

/// A worker as the player sees him: it shows what he is told to do, walks him there, and hands touches on to him.
/// Its node also carries a collider, and has the figure below it.
class FarmWorkerView : public FigureView, public IWorkerView, public PressHandler, public ClickHandler {
public:
    /// The clip track on which a perk shows.
    static constexpr int TrackPerk = 2;

    /// The orb that takes touches on him while a production window is open. Null until the interface is there.
    Ref<UIOrbWorkerInteract> InteractOrb;

    FarmWorkerView();
    ~FarmWorkerView() override;

    void Init(FarmWorker& worker) override;
    Node* GetTransform() const override { return GetNode(); }

    // Standing and working end a walk.

    void Idle() override;
    void AttentionIdle() override;
    void Work() override;
    void PlayAnimationForced(std::string_view animation) override { FigureView::PlayAnimationForced(animation); }
    void UpdateAnimationSpeed(float speed) override { FigureView::UpdateAnimationSpeed(speed); }

    void Run(Vec3 point, std::string_view icon, std::string_view gait) override;
    void UpdateSpeed(float speed, bool walk) override { FigureView::UpdateSpeed(speed, walk); }
    bool IsReachTarget() const override;
    /// Ends his walk, and puts him somewhere. A free worker steps aside for one who stands there already.
    void Teleport(Vec3 position) override;
    void ClearPath() override;
    void MoveToLastPosition() override;

    void Pause() override;
    void Resume(bool moveToLastPosition) override;

    void TogglePerk(bool hasPerk) override;
    void ShowDeliveryOrb(std::string_view icon) override;
    void DisableDeliveryOrb() override;
    void ShowParticle(bool show, SpecialParticles type, Node* building = nullptr, const std::string& icon = {});
    void ShowCreateNewEffect() override;
    bool IsShowingInfo(InfoType type) const;
    /// Lets stars rise round him, so that he is found in a crowd.
    void ShowNodeEffect();
    void StartCapturingAttention() override { FigureView::StartCapturingAttention(); }

private:
    void Enabled() override;
    void Disabled() override;
    void Destroyed() override;
    void Update(float deltaTime) override;
    void OnPointerDown(const PointerEvent& event) override;
    void OnPointerUp(const PointerEvent& event) override;
    void OnPointerClick(const PointerEvent& event) override;

    void Stand(AnimationType type);
    void MakeRoom();
    void CreateInteractOrb();
    void InstanceOnOnWorkerClicked(FarmWorker* clicked);
    /// Calls a function soon, or when the last window has closed: its effect would be lost behind one.
    void ShowOnceInSight(void (FarmWorkerView::*show)());
    void Appear();
    void HandleTrained();
    void Celebrate();
    /// Has him give a start, and wave unless he is on his way somewhere.
    void Greet();

    OptionalRef<Node> _fxSmoke, _fxAbility, _fxLevelUp;
    OptionalRef<Particles> _fxLevelUpFireworks, _fxShowNode;
    Ref<Node> _perkEffects;

    Ref<FarmWorker> _worker;
    /// Null before his first delivery.
    Ref<UIOrbItemDelivering> _uiOrbItemDelivering;
    RunningTween _bounce;
    bool _needsRoom = false;
    bool _hasNewLevel = false;

    BOOST_DESCRIBE_CLASS(FarmWorkerView, (Component), (), (),
                         (_fxSmoke, _fxAbility, _fxLevelUp, _fxLevelUpFireworks, _fxShowNode, _perkEffects))
};

}  // namespace game
