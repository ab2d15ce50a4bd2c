#include "game/people/heroes/FarmCharacterView.h"

#include "engine/draw/Particles.h"
#include "engine/motion/NodeTweens.h"
#include "engine/scene/ComponentClass.h"
#include "game/core/time/TimeManager.h"
#include "game/people/figures/CharacterSpineAnimation.h"
#include "game/people/walking/NavMeshWalker.h"

namespace game {
namespace {

constexpr float VanishSeconds = 0.35f;
constexpr float SecondsBetweenWaves = 5;

}  // namespace

COMPONENT(FarmCharacterView)

FarmCharacterView::FarmCharacterView() = default;
FarmCharacterView::~FarmCharacterView() = default;

void FarmCharacterView::Created() {
    _walker = GetNode()->Get<NavMeshWalker>();
    _walker->FreeWalk = false;
}

void FarmCharacterView::Init(const cfg::ChibiCharacter& look) {
    _characterAnimations = Make<CharacterSpineAnimation>(*GetNode(), look);
    Idle();
}

NavMeshWalker& FarmCharacterView::Walker() const {
    return *_walker;
}

void FarmCharacterView::Update(float deltaTime) {
    if (_characterAnimations)
        _characterAnimations->Update(deltaTime);
}

// Standing

void FarmCharacterView::Stand(AnimationType type) {
    if (_walker->State() == NavMeshWalker::WalkState::Walk)
        _walker->ResetWalker();
    SetState(type);
}

void FarmCharacterView::SetState(AnimationType type) {
    _characterAnimations->SetState(type);
}

void FarmCharacterView::PlayAnimationForced(std::string_view animation) {
    SetState(AnimationType::None);
    _characterAnimations->PlayAnimation(animation);
}

void FarmCharacterView::UpdateAnimationSpeed(float speed) {
    _characterAnimations->UpdateAnimationSpeed(speed);
}

std::string FarmCharacterView::GetClip() const {
    return _characterAnimations->GetClipSpine();
}

void FarmCharacterView::StartCapturingAttention() {
    StopCaptureTheAttention();
    _attention = TimeManager::instance->RepeatCall(this, SecondsBetweenWaves,
                                                   [this] { _characterAnimations->CaptureTheAttention(); });
}

// Walking

void FarmCharacterView::Run(Vec3 point, std::string_view icon, AnimationType runType) {
    if (runType == AnimationType::None)
        runType = icon.empty() ? AnimationType::RunEmpty : AnimationType::RunPackage;
    SetState(runType);
    _walker->MoveTo(point);
}

void FarmCharacterView::Walk(float speed, Vec3 toPosition) {
    UpdateSpeed(speed, true);
    _walker->MoveTo(toPosition);
}

void FarmCharacterView::UpdateSpeed(float speed, bool walk) {
    _walker->SetSpeed(speed);
    if (walk)
        SetState(AnimationType::Walking);
}

void FarmCharacterView::Pause() {
    _storedAnimation = _characterAnimations->CurrentState;
    _walker->Stop();
    Idle();
}

void FarmCharacterView::Resume() {
    if (_storedAnimation != AnimationType::None)
        SetState(_storedAnimation);
    _walker->MoveToLastPosition();
}

// Coming and going

void FarmCharacterView::Teleport(Vec3 position, bool present) {
    _vanishing.Finish();
    _walker->Warp(position);
    PlayEffect(present);
}

void FarmCharacterView::Disable(Callback<> action) {
    _vanishing.Stop();
    PlayEffect(false);
    _vanishing = TweenScale(this, _figure, 0.0f, VanishSeconds).With(Ease::InBack).OnComplete([this, action] {
        _figure->SetLocalScale(Vec3(1));
        _poofVfx->SetActive(false);
        action();
    });
}

void FarmCharacterView::PlayEffect(bool present) {
    _presentVFx->SetActive(present);
    _poofVfx->SetActive(!present);
    Particles::PlayAll(present ? *_presentVFx : *_poofVfx);
}

}  // namespace game
