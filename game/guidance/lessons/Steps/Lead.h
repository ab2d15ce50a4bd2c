#pragma once

#include <variant>

#include "game/guidance/lessons/AbstractTutorialSequence.h"

namespace game {

/// The touch that the player is to make next. Without a target, there is nothing to do but wait.
struct NextMove {
    /// A bubble, by its index in the lesson's settings or by its id.
    using BubbleName = std::variant<std::monostate, int, std::string_view>;

    Node* Target = nullptr;
    BubbleName Bubble;
    /// For a drag: the picture that the finger carries, and the nodes that it is to pass over.
    std::string Icon;
    std::vector<Node*> Over;
    /// Other nodes that may be touched to the same end.
    std::vector<Node*> Also;
    /// The hand comes from the middle of the screen, for a target that is easily overlooked.
    bool IsFromCenter = false;
    /// The side of the fingertip on which the hand lies.
    HandAngle Side = HandAngle::BottomRight;

    static NextMove Tap(LessonTarget target, BubbleName bubble = {}) { return {target.Place, bubble}; }
    static NextMove TapFromCenter(LessonTarget target, BubbleName bubble = {}) {
        return {.Target = target.Place, .Bubble = bubble, .IsFromCenter = true};
    }
    /// The same move, with the hand at another side: on a row's first card it would lie on the second.
    NextMove With(HandAngle side) const {
        NextMove move = *this;
        move.Side = side;
        return move;
    }
    bool operator==(const NextMove&) const = default;
};

/// Appends a single step that leads the player through several touches. `next` reads the next touch off the screen in
/// each frame, so the hand is right wherever a restart, a slip or a timer has left the player. Only that touch counts,
/// and a tap beside an overlay doesn't close it.
void Lead(LessonScript& script, std::function<NextMove()> next, StepCondition isDone);

}  // namespace game
