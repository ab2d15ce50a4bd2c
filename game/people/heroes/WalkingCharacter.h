#pragma once

#include <memory>
#include <string>

#include "engine/core/Callback.h"
#include "engine/core/Math.h"
#include "engine/scene/Component.h"
#include "game/Game.h"

namespace cfg {
struct ChibiCharacter;
}

namespace game {

class FarmCharacterStateMachine;
class FarmCharacterView;
struct SceneCharacterState;
struct WorkerStateData;
enum class FarmCharacterState;

/// How a hero or a character of the story gets about. His commands are carried out one after the other, and after each
/// he stands idle. Its node also carries a `FarmCharacterView`.
///
/// The goal of a way is saved at once: as the place of his job with `fromTask`, and otherwise as his own.
class WalkingCharacter : public Component {
public:
    Ref<SceneCharacterState> SaveState;
    const cfg::ChibiCharacter* ChibiData = nullptr;
    /// Whether he first walks to his saved place.
    bool ToIdleOnSpawn = false;

    WalkingCharacter();
    ~WalkingCharacter() override;

    /// Dresses him. It comes before any command.
    void SetData(const cfg::ChibiCharacter& characterData);
    FarmCharacterView& View() const;

    void WalkTo(Vec3 point, Callback<> onComplete = {}, bool fromTask = false);
    void WalkTo(Node& target, Callback<> onComplete = {}, bool fromTask = false);
    void RunTo(Vec3 point, Callback<> onComplete = {}, bool fromTask = false);
    void RunTo(Node& target, Callback<> onComplete = {}, bool fromTask = false);
    void LookAt(Vec3 point);
    void LookAt(Node& target);
    void PlayAnim(std::string animName, float duration, Callback<> onComplete = {});

    /// The completions of the dropped commands never come. With `setSomeState` he stands idle; with `moveToIdle` he
    /// then walks to his resting place.
    void ClearActiveCommandsQueue(bool setSomeState, bool moveToIdle);
    /// He stands idle meanwhile; afterwards the current command begins anew.
    void Pause();
    void Resume();

    /// With a puff, or with the stars of a presentation.
    void Teleport(Vec3 position, bool fromTask = false, bool present = false);
    /// Without any effect, and nothing is saved.
    void PlaceAt(Vec3 position);
    void SavePosition(bool fromTask, Vec3 position);
    /// He vanishes, and is switched off a moment later, unless he has been made `Active` again by then.
    void Disable();

    void Idle();
    void AttentionIdle();
    void StartCapturingAttention();

    void ClearPath();
    bool IsReachTarget() const;
    bool IsWalking() const;
    /// In tiles a second.
    float TargetSpeed() const;

protected:
    void Created() override;
    void Started() override;
    void Update(float deltaTime) override;

private:
    void Command(FarmCharacterState command, WorkerStateData data);
    void Go(FarmCharacterState pace, WorkerStateData way, bool fromTask);

    Ref<FarmCharacterView> _view;
    std::unique_ptr<FarmCharacterStateMachine> _stateMachine;
    float _runSpeedOffset = 0;

    BOOST_DESCRIBE_CLASS(WalkingCharacter, (Component), (ToIdleOnSpawn), (), ())
};

}  // namespace game
