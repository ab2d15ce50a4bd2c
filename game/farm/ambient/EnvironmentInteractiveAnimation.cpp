/*
 * Plays a creature's sequences one after another and lets taps interrupt them. `Update` adds up
 * time until `_targetTime`, then `SwitchSequenceByTime` picks the next entry; both this path and
 * `SwitchTo` end in `SetSequence`, which restarts the clock. The controller creates the creature
 * from its template and passes taps on to it.
 */
#include "game/farm/ambient/EnvironmentInteractiveAnimation.h"

#include <algorithm>
#include <limits>

#include "engine/motion/clips/ClipPlayer.h"
#include "engine/scene/ComponentClass.h"
#include "engine/scene/Template.h"
#include "game/farm/views/Touches.h"
#include "game/interface/clips/FATMovieClip.h"

namespace game {

COMPONENT(EnvironmentAnimationController)

std::string_view EnvironmentInteractiveAnimation::CurrentSequence() const {
    return _fatClip ? _fatClip->CurrentSequence() : std::string_view();
}

void EnvironmentInteractiveAnimation::SwitchTo(std::string_view name) {
    const auto item = std::ranges::find(_sequences, name, &SequenceItem::Name);
    if (_fatClip && item != _sequences.end() && name != CurrentSequence())
        SetSequence(*item);
}

void EnvironmentInteractiveAnimation::Created() {
    _fatClip = GetNode()->GetBelow<FATMovieClip>(Search::All);
    _sequences = InitializeSequences();
}

void EnvironmentInteractiveAnimation::Update(float deltaTime) {
    _timePassed += deltaTime;
    // The target starts at 0, so the first update already begins the schedule.
    if (_fatClip && _timePassed >= _targetTime)
        SwitchSequenceByTime();
}

void EnvironmentInteractiveAnimation::SetSequence(const SequenceItem& sequence) {
    _fatClip->SetSequence(sequence.Name, true, true);
    _fatClip->Controller().SetLooping(sequence.Loop);
    _timePassed = 0;
    if (sequence.Duration != OwnLength)
        _targetTime = sequence.Duration;
    else
        _targetTime = sequence.Loop ? std::numeric_limits<float>::infinity() : _fatClip->CurrentSequenceDuration();
}

void EnvironmentInteractiveAnimation::SwitchSequenceByTime() {
    const auto current = std::ranges::find(_sequences, CurrentSequence(), &SequenceItem::Name);
    // Starts at the first entry if the current sequence is not in the list. After the last one the
    // search finds nothing and the list begins again, so it must not be empty.
    const auto after = current != _sequences.end() ? current + 1 : _sequences.begin();
    const auto next = std::ranges::find_if(after, _sequences.end(), &SequenceItem::RunByOrder);
    SetSequence(next != _sequences.end() ? *next : _sequences.front());
}

void EnvironmentAnimationController::Created() {
    _animation = Instantiate<EnvironmentInteractiveAnimation>(_template, GetNode());
}

void EnvironmentAnimationController::OnPointerClick(const PointerEvent& /*event*/) {
    if (_animation && TapIsFor(*GetNode()))
        _animation->HandleClick();
}

}  // namespace game
