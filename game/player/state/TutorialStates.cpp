#include "game/player/state/TutorialStates.h"

#include <algorithm>

namespace game {

TutorialSequenceState* TutorialState::FindSequence(std::string_view name) const {
    const auto found = std::ranges::find(Sequences, name, &TutorialSequenceState::Name);
    return found != Sequences.end() ? found->Get() : nullptr;
}

TutorialSequenceState& TutorialState::GetOrAdd(std::string_view name) {
    if (!FindSequence(name))
        Sequences.emplace_back(Make<TutorialSequenceState>())->Name = name;
    return *FindSequence(name);
}

bool TutorialState::SequenceIsActive(std::string_view name) const {
    const TutorialSequenceState* sequence = FindSequence(name);
    return sequence && sequence->Active;
}

bool TutorialState::SequenceIsCompleted(std::string_view name) const {
    const TutorialSequenceState* sequence = FindSequence(name);
    return sequence && sequence->Completed;
}

void TutorialState::ActivateSequence(std::string_view name) {
    GetOrAdd(name).Active = true;
}

void TutorialState::CompleteSequence(std::string_view name) {
    TutorialSequenceState& sequence = GetOrAdd(name);
    sequence.Active = false;
    sequence.Completed = true;
}

void TutorialState::UnCompleteSequence(std::string_view name) {
    std::erase_if(Sequences, [name](const auto& sequence) { return sequence->Name == name; });
}

bool TutorialState::PartIsCompleted(std::string_view sequenceName, std::string_view step) const {
    const TutorialSequenceState* sequence = FindSequence(sequenceName);
    return sequence && std::ranges::count(sequence->CompletedParts, step) > 0;
}

bool TutorialState::HasCompletedParts(std::string_view sequenceName) const {
    const TutorialSequenceState* sequence = FindSequence(sequenceName);
    return sequence && !sequence->CompletedParts.empty();
}

void TutorialState::CompletePart(std::string_view sequenceName, std::string_view step) {
    if (!PartIsCompleted(sequenceName, step))
        GetOrAdd(sequenceName).CompletedParts.emplace_back(step);
}

void TutorialState::UnCompletePart(std::string_view sequenceName, std::string_view step) {
    if (TutorialSequenceState* sequence = FindSequence(sequenceName))
        std::erase(sequence->CompletedParts, step);
}

}  // namespace game
