#pragma once

#include <variant>

#include "game/guidance/lessons/AbstractTutorialSequence.h"

namespace game {

/// What the player is to do next. Without a target, there is nothing to do but wait.
struct NextMove {
    /// An index in the lesson's settings, or an id.
    using BubbleName = std::variant<std::monostate, int, std::string_view>;

    Node* Target = nullptr;
    BubbleName Bubble;
    /// For a drag: the picture that is carried, and what it is to pass over.
    std::string Icon;
    std::vector<Node*> Over;
    /// What may be touched as well, to the same end.
    std::vector<Node*> Also;
    bool IsFromCenter = false;

    static NextMove Tap(LessonTarget target, BubbleName bubble = {}) { return {target.Place, bubble}; }
    /// The hand comes from the middle of the screen, for a target that is easily overlooked.
    static NextMove TapFromCenter(LessonTarget target, BubbleName bubble = {}) {
        return {.Target = target.Place, .Bubble = bubble, .IsFromCenter = true};
    }
    bool operator==(const NextMove&) const = default;
};

/// One step, for a way of several touches. It reads the next one off the screen in each frame, so the hand is right
/// wherever a restart, a slip or a timer has left the player. Only that touch counts, and what is open stays open.
void Lead(LessonScript& script, std::function<NextMove()> next, StepCondition isDone);

}  // namespace game
