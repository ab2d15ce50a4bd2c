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
    /// Above all windows. A template brings its own with `<Use template="UI/PointingHand"/>`.
    static Ref<PointingHand> Create();
    /// From the fingertip towards the wrist.
    static Vec2 DirectionOf(HandAngle angle);
    /// The button of an orb; anything else itself.
    static Node* PartToTap(Node& target);

    /// Of an orb, it takes the button. Without an angle it comes from the middle of the screen, and so is never cut
    /// off.
    void PointAt(Node* target, std::optional<HandAngle> angle = {});
    /// At the part of that name, at any depth. Throws a ContentError if there is none.
    void PointAt(const Node& window, std::string_view part, std::optional<HandAngle> angle = {});
    void Hide() { PointAt(nullptr); }

    /// What it is seen pointing at, or none.
    Node* Target() const;
    /// It does so by itself in each frame.
    void Follow();

private:
    void LateUpdate(float /*deltaTime*/) override { Follow(); }

    Ref<Node> _picture;
    Ref<Node> _target;
    std::optional<HandAngle> _angle;

    BOOST_DESCRIBE_CLASS(PointingHand, (UIBase), (), (), (_picture))
};

}  // namespace game
