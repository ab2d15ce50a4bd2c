#pragma once

#include <variant>

#include "game/player/state/Records.h"

namespace game {

/// A value that a lesson wants to remember: none, or one of these kinds.
using CustomValue = std::variant<std::monostate, bool, int64_t, double, std::string>;

/// How far the player has come in one lesson.
struct TutorialSequenceState : Object {
    bool Active = false;
    bool Completed = false;
    std::vector<std::string> CompletedParts;
    std::string Name;
    IdMap<CustomValue> CustomData;  ///< whatever the lesson wants to remember
};
BOOST_DESCRIBE_STRUCT(TutorialSequenceState, (), (Active, Completed, CompletedParts, Name, CustomData))

struct TutorialState {
    bool IsTutorialCompleted = false;
    std::vector<Own<TutorialSequenceState>> Sequences;
    std::deque<std::string> SequencesToRun;
    std::optional<int> TutorialWorker;
    bool SlotBought = false;
    bool PiggybankInfoViewed = false;

    /// What is known of a lesson. Null for one that never began.
    TutorialSequenceState* FindSequence(std::string_view name) const;
    bool SequenceIsActive(std::string_view name) const;
    bool SequenceIsCompleted(std::string_view name) const;
    void ActivateSequence(std::string_view name);
    void CompleteSequence(std::string_view name);
    /// Forgets the lesson, as if it had never begun.
    void UnCompleteSequence(std::string_view name);

    bool PartIsCompleted(std::string_view sequenceName, std::string_view step) const;
    bool HasCompletedParts(std::string_view sequenceName) const;
    void CompletePart(std::string_view sequenceName, std::string_view step);
    void UnCompletePart(std::string_view sequenceName, std::string_view step);

private:
    TutorialSequenceState& GetOrAdd(std::string_view name);
};
BOOST_DESCRIBE_STRUCT(TutorialState, (),
                      (IsTutorialCompleted, Sequences, SequencesToRun, TutorialWorker, SlotBought, PiggybankInfoViewed))

struct TutorialHintsState {};
BOOST_DESCRIBE_STRUCT(TutorialHintsState, (), ())

}  // namespace game
