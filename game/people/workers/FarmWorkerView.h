#pragma once

#include "engine/input/Pointer.h"
#include "engine/motion/Tween.h"
#include "engine/scene/Node.h"
#include "engine/time/Clock.h"
#include "game/people/figures/AnimationType.h"
#include "game/people/workers/IWorkerView.h"

namespace engine {
class Particles;
}

namespace game {

class CharacterAnimationsBase;
class NavMeshWalker;
class UIOrbWorkerInteract;

/// A worker as the player sees him: it shows what he is told to do, walks him there, and hands touches on to him.
/// Its node also carries a `NavMeshWalker` and a collider, and has the figure below it.
class FarmWorkerView : public Component, public IWorkerView, public PressHandler, public ClickHandler {
public:
    /// The clip track on which a perk shows.
    static constexpr int TrackPerk = 2;

    /// None until the interface is there.
    Ref<UIOrbWorkerInteract> InteractOrb;

    FarmWorkerView();
    ~FarmWorkerView() override;

    void Init(FarmWorker& worker) override;
    Node* GetTransform() const override { return GetNode(); }

    /// These three end a walk that nobody waits for any more.
    void Idle() override;
    void AttentionIdle() override;
    void Work() override;
    void SetState(AnimationType type);
    void PlayAnimationForced(std::string_view animation) override;
    void UpdateAnimationSpeed(float speed) override;
    /// The name of the clip that the figure plays.
    std::string GetClip() const;

    void Run(Vec3 point, std::string_view icon, std::string_view gait) override;
    void Walk(float speed, Vec3 toPosition);
    void UpdateSpeed(float speed, bool walk) override;
    bool IsReachTarget() const override;
    /// It ends his walk. A free worker makes room for one who stands there already.
    void Teleport(Vec3 position) override;
    void ClearPath() override;
    void MoveToLastPosition() override;

    void Pause() override;
    void Resume(bool moveToLastPosition) override;

    void TogglePerk(bool hasPerk) override;
    void ShowParticle(bool show, SpecialParticles type, Node* building = nullptr, const std::string& icon = {});
    void ShowCreateNewEffect() override;
    /// He waves every few seconds.
    void StartCapturingAttention() override;
    void StopCaptureTheAttention() { _attention.Cancel(); }

private:
    void Created() override;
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
    /// He gives a start, and waves unless he is on his way somewhere.
    void Greet();

    OptionalRef<Node> _fxSmoke, _fxAbility, _fxLevelUp;
    OptionalRef<Particles> _fxLevelUpFireworks;
    Ref<Node> _perkEffects;

    Ref<FarmWorker> _worker;
    Ref<NavMeshWalker> _walker;
    Own<CharacterAnimationsBase> _characterAnimations;
    AnimationType _storedAnimation = AnimationType::None;
    PendingCall _attention;
    RunningTween _bounce;
    bool _needsRoom = false;

    BOOST_DESCRIBE_CLASS(FarmWorkerView, (Component), (), (),
                         (_fxSmoke, _fxAbility, _fxLevelUp, _fxLevelUpFireworks, _perkEffects))
};

}  // namespace game
