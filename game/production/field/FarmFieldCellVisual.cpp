/*
 * Turns a cell's status and growth into a phase and plays that phase's movement on the crop's
 * node. SetState can be called again and again, because only a changed phase stops the running
 * tweens and starts new ones. Grow sets the whole pose anew, so it can follow any earlier phase,
 * and Disabled forgets the phase before the next use.
 */
#include "game/production/field/FarmFieldCellVisual.h"

#include <algorithm>
#include <cmath>

#include "engine/draw/visuals/Visual.h"
#include "engine/motion/NodeTweens.h"
#include "engine/scene/ComponentClass.h"

namespace game {

COMPONENT(FarmFieldCellVisual)

int FarmFieldCellVisual::GrowingState(float progress) {
    // Rounding up gives thirds: 0.3 becomes ceil(0.9) = 1 and 0.5 becomes ceil(1.5) = 2. The clamp
    // lifts a progress of exactly 0 to stage 1.
    return std::clamp(static_cast<int>(std::ceil(progress * 3)), 1, 3);
}

FarmFieldCellVisual::AnimState FarmFieldCellVisual::PhaseOf(FieldCellStatus status, int growingAmount) {
    switch (status) {
        // The cast relies on Grow_1 to Grow_3 having the values 1 to 3, so their order in
        // AnimState matters.
        case FieldCellStatus::Growing: return static_cast<AnimState>(growingAmount);
        case FieldCellStatus::Harvesting: return AnimState::Grow_3;
        case FieldCellStatus::Harvested: return AnimState::Harvested;
        case FieldCellStatus::Collected: return AnimState::Collected;
        case FieldCellStatus::Empty: break;
    }
    return AnimState::Empty;
}

void FarmFieldCellVisual::SetState(FieldCellStatus status, int growingAmount) {
    // Until it may be collected, the grown plant is smaller and still greenish.
    const Color fresh{1, 1, 1, 1}, unripe{0.68f, 0.95f, 0.6f, 1};
    const AnimState phase = PhaseOf(status, growingAmount);
    if (std::exchange(_phase, phase) == phase)
        return;
    StopTweens(this);
    switch (phase) {
        case AnimState::Empty: return GetNode()->SetLocalScale(Vec3(0));
        case AnimState::Grow_1: return Grow(0, 1, fresh);
        case AnimState::Grow_2: return Grow(1, 1, fresh);
        case AnimState::Grow_3: return Grow(2, 0.8f, unripe);
        case AnimState::Harvested: Grow(2, 1, fresh); return Sway();
        case AnimState::Collected: return PullOut();
    }
}

void FarmFieldCellVisual::Grow(size_t body, float size, Color tint) {
    for (size_t index = 0; index < phases.size(); ++index) {
        phases[index]->SetActive(index == body);
        for (Visual* visual : phases[index]->GetAllBelow<Visual>())
            visual->Tint = tint;
    }
    GetNode()->SetLocalPosition(Vec3(0));
    GetNode()->SetLocalEuler(Vec3(0));
    // It starts flat and springs up: for size 0.8 from (0.72, 0.32, 0.72) to 0.8 on each axis.
    GetNode()->SetLocalScale(size * Vec3(0.9f, 0.4f, 0.9f));
    TweenScale(this, GetNode(), size, 0.45f).With(Ease::OutBack);
}

void FarmFieldCellVisual::Sway() {
    // By its place, so that the wind runs across a field in waves.
    const Vec3 place = GetNode()->Position();
    // A linear run through one full turn ends where it began, so the loop shows no jump.
    Tween(this, 0.0f, glm::two_pi<float>(), 2.6f,
          [this, lead = place.x - place.z](float turn) {
              const float lean = 3 * std::sin(turn + lead);
              GetNode()->SetLocalEuler({lean, 0, lean});
          })
        .With(Ease::Linear)
        .Loops();
}

void FarmFieldCellVisual::PullOut() {
    TweenLocalPosition(this, GetNode(), {0, 0.6f, 0}, 0.3f);
    // Stretching for 0.1 and shrinking for 0.2 end together with the rise of 0.3.
    TweenSequence(this)
        .Append(TweenScale(this, GetNode(), Vec3(0.85f, 1.3f, 0.85f), 0.1f))
        .Append(TweenScale(this, GetNode(), 0.0f, 0.2f).With(Ease::InQuad));
}

void FarmFieldCellVisual::Disabled() {
    StopTweens(this);
    // Otherwise a crop enabled again in the same phase would return early from SetState, with its
    // tweens stopped.
    _phase = AnimState::Empty;
}

}  // namespace game
