/*
 * Shows a character's standing, walking, pausing, appearing and vanishing by keeping three things
 * in step: the walker that moves him, the animation that he plays, and the effects around him. The
 * walker and the state setter come from the base class, while Init() supplies the animations, so
 * it has to run before Pause().
 */
#include "game/people/heroes/FarmCharacterView.h"

#include "engine/draw/visuals/Particles.h"
#include "engine/motion/NodeTweens.h"
#include "engine/scene/ComponentClass.h"
#include "game/people/figures/CharacterSpineAnimation.h"
#include "game/people/walking/NavMeshWalker.h"

namespace game {
namespace {

constexpr float VanishSeconds = 0.35f;

}  // namespace

COMPONENT(FarmCharacterView)

void FarmCharacterView::Created() {
    FigureView::Created();
    _walker->FreeWalk = false;
}

void FarmCharacterView::Init(const cfg::ChibiCharacter& look) {
    _characterAnimations = Make<CharacterSpineAnimation>(*GetNode(), look);
    Idle();
}

void FarmCharacterView::Update(float deltaTime) {
    if (_characterAnimations)
        _characterAnimations->Update(deltaTime);
}

// Standing

void FarmCharacterView::Stand(AnimationType type) {
    // A walk under way has to be dropped, or he would glide on in a standing pose.
    if (_walker->State() == NavMeshWalker::WalkState::Walk)
        _walker->ResetWalker();
    SetState(type);
}

// Walking

void FarmCharacterView::Run(Vec3 point, std::string_view icon, AnimationType runType) {
    if (runType == AnimationType::None)
        runType = icon.empty() ? AnimationType::RunEmpty : AnimationType::RunPackage;
    SetState(runType);
    _walker->MoveTo(point);
}

// The animation is stored before Idle() replaces it, so that Resume() can bring it back.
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
        // The tween leaves the figure at scale 0. Without this he would be invisible the next time
        // he is switched on.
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
