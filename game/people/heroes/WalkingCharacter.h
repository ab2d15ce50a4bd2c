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
/// he stands idle. His node also carries a `FarmCharacterView`.
///
/// Where he is sent is saved at once: as the place of his job with `fromTask`, and otherwise as his own.
class WalkingCharacter : public Component {
public:
    Ref<SceneCharacterState> SaveState;
    const cfg::ChibiCharacter* ChibiData = nullptr;
    /// Whether he first walks to his saved place.
    bool ToIdleOnSpawn = false;

    WalkingCharacter();
    ~WalkingCharacter() override;

    /// Says who he is, and dresses him. Call it before any command.
    void SetData(const cfg::ChibiCharacter& characterData);
    FarmCharacterView& View() const;

    void WalkTo(Vec3 point, Callback<> onComplete = {}, bool fromTask = false);
    void WalkTo(Node& target, Callback<> onComplete = {}, bool fromTask = false);
    void RunTo(Vec3 point, Callback<> onComplete = {}, bool fromTask = false);
    void RunTo(Node& target, Callback<> onComplete = {}, bool fromTask = false);
    void LookAt(Vec3 point);
    void LookAt(Node& target);
    void PlayAnim(std::string animName, float duration, Callback<> onComplete = {});

    /// Drops all commands, whose completions then never come. With `setSomeState` he stands idle; with `moveToIdle` he
    /// then walks to his resting place.
    void ClearActiveCommandsQueue(bool setSomeState, bool moveToIdle);
    /// Holds up his commands until `Resume`. The current one then begins anew.
    void Pause();
    void Resume();

    /// Puts him somewhere in a puff, or with the stars of a presentation.
    void Teleport(Vec3 position, bool fromTask = false, bool present = false);
    /// Puts him somewhere without any effect, and saves nothing.
    void PlaceAt(Vec3 position);
    void SavePosition(bool fromTask, Vec3 position);
    /// Has him vanish. He is switched off a moment later, unless he has been made `Active` again by then.
    void Disable();

    void Idle();
    void AttentionIdle();
    void StartCapturingAttention();

    void ClearPath();
    bool IsReachTarget() const;
    bool IsWalking() const;
    /// His speed of now, in tiles a second.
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
