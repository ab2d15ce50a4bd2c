#include "game/people/heroes/WalkingCharacter.h"

#include "engine/core/Random.h"
#include "game/configuration/GameDataExtensions.h"
#include "game/configuration/documents/Characters.h"
#include "game/people/heroes/FarmCharacterStateMachine.h"
#include "game/people/heroes/FarmCharacterView.h"
#include "game/people/walking/NavMeshWalker.h"
#include "game/player/state/HeroStates.h"

namespace game {
namespace {

constexpr float WalkSpeed = 0.5f, RunSpeed = 2;
/// By this share speeds differ, so that two who set out together don't run in step.
constexpr float RunSpeedSpread = 0.1f;

}  // namespace

WalkingCharacter::WalkingCharacter() = default;
WalkingCharacter::~WalkingCharacter() = default;

void WalkingCharacter::Created() {
    _view = GetNode()->Get<FarmCharacterView>();
    _stateMachine = std::make_unique<FarmCharacterStateMachine>(*_view);
}

void WalkingCharacter::SetData(const cfg::ChibiCharacter& characterData) {
    ChibiData = &characterData;
    _view->Init(characterData);
}

FarmCharacterView& WalkingCharacter::View() const {
    return *_view;
}

void WalkingCharacter::Started() {
    // A hero may have been sent to his job before his first frame.
    if (ToIdleOnSpawn && SaveState && !_stateMachine->HasCommands())
        WalkTo(SaveState->Position);
}

void WalkingCharacter::Update(float deltaTime) {
    _stateMachine->Update(deltaTime);
    if (!_stateMachine->Paused)
        _view->UpdateSpeed(TargetSpeed(), IsWalking());
}

// Commands

void WalkingCharacter::Command(FarmCharacterState command, WorkerStateData data) {
    _stateMachine->EnqueueCommand(command, std::move(data));
    _stateMachine->EnqueueCommand(FarmCharacterState::Idle);
}

void WalkingCharacter::Go(FarmCharacterState pace, WorkerStateData way, bool fromTask) {
    _runSpeedOffset = Random::Shared().Range(-RunSpeedSpread / 2, RunSpeedSpread / 2);
    SavePosition(fromTask, way.transform ? way.transform->Position() : *way.targetPosition);
    Command(pace, std::move(way));
}

void WalkingCharacter::WalkTo(Vec3 point, Callback<> onComplete, bool fromTask) {
    Go(FarmCharacterState::Walk, {.targetPosition = point, .action = std::move(onComplete)}, fromTask);
}

void WalkingCharacter::WalkTo(Node& target, Callback<> onComplete, bool fromTask) {
    Go(FarmCharacterState::Walk, {.transform = &target, .action = std::move(onComplete)}, fromTask);
}

void WalkingCharacter::RunTo(Vec3 point, Callback<> onComplete, bool fromTask) {
    Go(FarmCharacterState::Run, {.targetPosition = point, .action = std::move(onComplete)}, fromTask);
}

void WalkingCharacter::RunTo(Node& target, Callback<> onComplete, bool fromTask) {
    Go(FarmCharacterState::Run, {.transform = &target, .action = std::move(onComplete)}, fromTask);
}

void WalkingCharacter::LookAt(Vec3 point) {
    Command(FarmCharacterState::LookAt, {.targetPosition = point});
}

void WalkingCharacter::LookAt(Node& target) {
    Command(FarmCharacterState::LookAt, {.transform = &target});
}

void WalkingCharacter::PlayAnim(std::string animName, float duration, Callback<> onComplete) {
    Command(FarmCharacterState::WaitWithAnim,
            {.action = std::move(onComplete), .waitTime = duration, .animation = std::move(animName)});
}

void WalkingCharacter::ClearActiveCommandsQueue(bool setSomeState, bool moveToIdle) {
    _stateMachine->ClearActiveCommands();
    ClearPath();
    if (setSomeState)
        Idle();
    if (moveToIdle)
        WalkTo(ToVector3(*ChibiData->IdlePosition));
}

void WalkingCharacter::Pause() {
    _view->Pause();
    _stateMachine->Pause();
}

void WalkingCharacter::Resume() {
    _view->Resume();
    _stateMachine->Resume();
}

// Coming and going

void WalkingCharacter::Teleport(Vec3 position, bool fromTask, bool present) {
    _view->Teleport(position, present);
    SavePosition(fromTask, position);
}

void WalkingCharacter::PlaceAt(Vec3 position) {
    _view->Walker().Warp(position);
}

void WalkingCharacter::SavePosition(bool fromTask, Vec3 position) {
    (fromTask ? SaveState->TaskPosition : SaveState->Position) = position;
}

void WalkingCharacter::Disable() {
    ClearActiveCommandsQueue(true, false);
    SaveState->Active = false;
    _view->Disable({this, [this] { GetNode()->SetActive(SaveState && SaveState->Active); }});
}

// Standing

void WalkingCharacter::Idle() {
    _view->Idle();
}

void WalkingCharacter::AttentionIdle() {
    _view->AttentionIdle();
}

void WalkingCharacter::StartCapturingAttention() {
    _view->StartCapturingAttention();
}

void WalkingCharacter::ClearPath() {
    _view->Walker().ResetWalker();
}

bool WalkingCharacter::IsReachTarget() const {
    return _view->Walker().IsReachTarget();
}

bool WalkingCharacter::IsWalking() const {
    return _stateMachine->CurrentState() == FarmCharacterState::Walk;
}

float WalkingCharacter::TargetSpeed() const {
    return IsWalking() ? WalkSpeed : RunSpeed + _runSpeedOffset;
}

}  // namespace game
