#pragma once

#include <optional>
#include <string_view>

#include "game/interface/UIBase.h"

namespace game {

/// On which side of its fingertip the hand lies.
enum class HandAngle { TopRight, TopLeft, BottomRight, BottomLeft };

/// The hand that says "tap here". Its node stands at the fingertip, and stays on an element of the interface wherever
/// that moves. It is unseen while the element is, and never takes a touch.
///
///     _hand = PointingHand::Create();                       whoever makes it also destroys it
///     _hand->PointAt(*window->GetNode(), "_closeButton");
class PointingHand : public UIBase {
public:
    /// Makes a hand above all windows. A template brings its own with `<Use template="UI/PointingHand"/>`.
    static Ref<PointingHand> Create();
    /// The direction from the fingertip towards the wrist.
    static Vec2 DirectionOf(HandAngle angle);
    /// The part of the target that the player should tap: the button of an orb, and anything else itself.
    static Node* PartToTap(Node& target);

    /// Points at a target, or at the button of an orb. Without an angle the hand comes from the middle of the screen,
    /// and so is never cut off.
    void PointAt(Node* target, std::optional<HandAngle> angle = {});
    /// Points at the part of that name, at any depth. Throws a ContentError if there is none.
    void PointAt(const Node& window, std::string_view part, std::optional<HandAngle> angle = {});
    void Hide() { PointAt(nullptr); }

    /// The node at which the player sees the hand point. Null while the hand isn't seen.
    Node* Target() const;
    /// Moves the hand to its target. It does so by itself in each frame.
    void Follow();

private:
    void LateUpdate(float /*deltaTime*/) override { Follow(); }

    Ref<Node> _picture;
    Ref<Node> _target;
    std::optional<HandAngle> _angle;

    BOOST_DESCRIBE_CLASS(PointingHand, (UIBase), (), (), (_picture))
};

}  // namespace game
