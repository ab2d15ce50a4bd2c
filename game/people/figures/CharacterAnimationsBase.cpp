/*
 * Looks a person's state up in a table and plays its steps on track 0. `SetState` fills the queue
 * and starts the first step at once; `Update` counts the timer down and takes the next step when
 * it has run out. `PlayAnimation` and `Interject` put other clips in between: the first stops the
 * queue until the next `SetState`, the second only stops the timer for a while. The remaining
 * methods switch the effects of the person's template.
 */
#include "game/people/figures/CharacterAnimationsBase.h"

#include <map>
#include <stdexcept>
#include <vector>

#include "engine/core/Random.h"
#include "engine/draw/visuals/Particles.h"
#include "engine/scene/Node.h"
#include "game/interface/orbs/ResourceOrbs.h"

namespace game {
namespace {

// The queue is a span into these vectors, so the table has to stay unchanged while the program
// runs. Seconds count only for a step that another one follows. A state without a row, such as
// `None`, empties the queue and starts nothing.
const std::map<AnimationType, std::vector<CharacterAnimationsBase::Step>> states = {
    {AnimationType::Idle, {{"idle"}}},
    {AnimationType::IdlePackage, {{"idle_hands"}}},
    {AnimationType::RunEmpty, {{"run"}}},
    {AnimationType::Sleep, {{"sleep"}}},
    {AnimationType::RunPackage, {{"run_hands"}}},
    {AnimationType::RunFeed, {{"run_feed"}}},
    {AnimationType::RunFeedPerk, {{"run_feed_02"}}},
    {AnimationType::Walking, {{"walk"}}},
    {AnimationType::Device_Working, {{"work_bowl", 30}, {"work_book"}}},
    {AnimationType::Pasture_Working, {{"work_broom"}}},
    {AnimationType::Pasture_Resting, {{"sleep"}}},
    {AnimationType::Field_Working, {{"work_broom"}}},
    {AnimationType::Field_Resting, {{"sleep"}}},
    {AnimationType::Rest, {{"sleep"}, {"work_book"}}},  // one of the two
    {AnimationType::IdleAfterRest, {{"hand_wave", 4}, {"idle"}}},
    {AnimationType::NoWork, {{"hand_wave", 4}, {"sleep"}}},
    {AnimationType::NoWorkBuilding, {{"sleep"}}},
    {AnimationType::Attention, {{"hand_wave"}}},
};

void ShowEffect(Node* effect, bool show) {
    if (!effect)
        return;
    // Particles that begin by themselves as they are switched on are not begun twice.
    const bool wasShown = effect->IsActive();
    effect->SetActive(show);
    if (show && (wasShown || !Particles::IsAnyPlaying(*effect)))
        Particles::PlayAll(*effect);
}

}  // namespace

void CharacterAnimationsBase::SetState(AnimationType type) {
    _needChangeSequence = true;
    // A repeated state ends here, so its clip does not start over; at most a queue that
    // `PlayAnimation` stopped runs on.
    if (std::exchange(CurrentState, type) == type)
        return;
    _animationQueue = {};
    const auto state = states.find(type);
    if (state == states.end())
        return;

    _animationQueue = state->second;
    // One step is picked at random and the queue is empty after it, so the person stays with that
    // clip.
    if (type == AnimationType::Rest)
        _animationQueue =
            _animationQueue.subspan(Random::Shared().Range(0, static_cast<int>(_animationQueue.size())), 1);
    ChangeSequence();
    // The smoke ends with the old state, so `WorkingSmoke` has to be asked for after `SetState`,
    // not before.
    SetStateParticle(StateParticles::None);
}

void CharacterAnimationsBase::PlayAnimation(std::string_view animationName, int trackIndex) {
    _needChangeSequence = false;
    if (trackIndex == 0)
        _interruptedClip.clear();
    SetAnimation(animationName, trackIndex);
}

void CharacterAnimationsBase::Interject(std::string_view animationName, float seconds) {
    _interjectionTimer = seconds;
    // A second interjection keeps the clip that the first one interrupted. Otherwise the person
    // would return to the first interjection.
    if (_interruptedClip.empty())
        _interruptedClip = GetClipSpine();
    if (GetClipSpine() != animationName)
        SetAnimation(animationName, 0);
}

void CharacterAnimationsBase::Update(float deltaTime) {
    if (!_interruptedClip.empty()) {
        if ((_interjectionTimer -= deltaTime) <= 0)
            SetAnimation(std::exchange(_interruptedClip, {}), 0);
        // The state's timer stands still meanwhile: `work_bowl`, interrupted after 10 of its 30
        // seconds, still has 20 to go.
        return;
    }
    if (!_needChangeSequence || _animationQueue.empty())
        return;
    if (_changeSequenceTimer <= 0)
        ChangeSequence();
    _changeSequenceTimer -= deltaTime;
}

void CharacterAnimationsBase::ChangeSequence() {
    const Step& next = _animationQueue.front();
    _animationQueue = _animationQueue.subspan(1);
    _changeSequenceTimer = next.Seconds;
    _interruptedClip.clear();
    SetAnimation(next.Name, 0);
}

void CharacterAnimationsBase::SetStateParticle(StateParticles type) {
    if (_effects.Smoke)
        _effects.Smoke->SetActive(type == StateParticles::WorkingSmoke);
}

void CharacterAnimationsBase::ShowSpecialEffect(bool show, SpecialParticles type, Node* building,
                                                const std::string& icon) {
    switch (type) {
        case SpecialParticles::DropResource:
            if (show && building)
                UIOrbResourceAdd::ShowAddItemsAnimation(building, icon, -1);
            return;
        case SpecialParticles::ActiveAbilities: return ShowEffect(_effects.Abilities, show);
        case SpecialParticles::LevelUp:
            // A template without an effect for the new level shows that of the abilities instead.
            return ShowEffect(_effects.LevelUp ? _effects.LevelUp : _effects.Abilities, show);
        case SpecialParticles::LevelUpFireworks:
            if (const Particles* fireworks = _effects.LevelUpFireworks; fireworks && !fireworks->IsPlaying())
                ShowEffect(fireworks->GetNode(), show);
            return;
    }
    throw std::out_of_range("type");
}

}  // namespace game
