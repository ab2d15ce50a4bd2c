/*
 * Joins a figure's clips to its walking, for the views built on it. Requests for clips go straight
 * to `_characterAnimations` without a check, so a derived view has to fill it before anyone calls
 * them.
 */
#include "game/people/figures/FigureView.h"

#include "game/core/time/TimeManager.h"
#include "game/people/figures/CharacterSpineAnimation.h"
#include "game/people/walking/NavMeshWalker.h"

namespace game {
namespace {

constexpr float SecondsBetweenWaves = 5;

}  // namespace

// Both are defined here because the header only declares `CharacterAnimationsBase`, and an owner
// needs the whole type to destroy it.
FigureView::FigureView() = default;
FigureView::~FigureView() = default;

void FigureView::Created() {
    _walker = GetNode()->Get<NavMeshWalker>();
}

NavMeshWalker& FigureView::Walker() const {
    return *_walker;
}

void FigureView::SetState(AnimationType type) {
    _characterAnimations->SetState(type);
}

void FigureView::PlayAnimationForced(std::string_view animation) {
    // The state that he had before would count as still playing, and not start again afterwards.
    SetState(AnimationType::None);
    _characterAnimations->PlayAnimation(animation);
}

void FigureView::UpdateAnimationSpeed(float speed) {
    _characterAnimations->UpdateAnimationSpeed(speed);
}

std::string FigureView::GetClip() const {
    return _characterAnimations->GetClipSpine();
}

void FigureView::Walk(float speed, Vec3 toPosition) {
    UpdateSpeed(speed, true);
    _walker->MoveTo(toPosition);
}

// Without `walk` only the pace changes, and the present clip stays.
void FigureView::UpdateSpeed(float speed, bool walk) {
    _walker->SetSpeed(speed);
    if (walk)
        SetState(AnimationType::Walking);
}

void FigureView::StartCapturingAttention() {
    // The former timer ends first, so that starting twice never leaves two of them running.
    StopCaptureTheAttention();
    _attention = TimeManager::instance->RepeatCall(this, SecondsBetweenWaves,
                                                   [this] { _characterAnimations->CaptureTheAttention(); });
}

}  // namespace game
