/*
 * Keeps a hand at an element of the interface by placing it anew from the element's rectangle, at
 * once in PointAt and then in each LateUpdate. Target decides whether there is something to point
 * at, and Follow hides the picture or sets its place and mirroring from that. Follow switches the
 * picture and leaves the hand's own node as it is.
 */
#include "game/interface/pointing/PointingHand.h"

#include "engine/core/Errors.h"
#include "engine/draw/Screen.h"
#include "engine/scene/ComponentClass.h"
#include "engine/ui/RectFrame.h"
#include "game/interface/UIManager.h"
#include "game/interface/controls/buttons/UIButton.h"
#include "game/interface/orbs/UIWorldAttachable.h"

namespace game {

COMPONENT(PointingHand)

namespace {

/// From the target's middle to the fingertip, in shares of its size: the hand leaves the target in view.
constexpr float FingertipReach = 0.4f;

}  // namespace

Vec2 PointingHand::DirectionOf(HandAngle angle) {
    using enum HandAngle;
    return {angle == TopRight || angle == BottomRight ? 1 : -1, angle == TopRight || angle == TopLeft ? 1 : -1};
}

Node* PointingHand::PartToTap(Node& target) {
    // An orb without a button below it is itself the part to tap.
    const UIButton* button = target.Get<UIWorldAttachable>() ? target.GetBelow<UIButton>() : nullptr;
    return button ? button->GetNode() : &target;
}

Ref<PointingHand> PointingHand::Create() {
    return UIManager::CreateView<PointingHand>("PointingHand", UIManager::instance->OverlayRoot);
}

void PointingHand::PointAt(Node* target, std::optional<HandAngle> angle) {
    _target = target;
    _angle = angle;
    Follow();
}

void PointingHand::PointAt(const Node& window, std::string_view part, std::optional<HandAngle> angle) {
    // Looked up before anything changes, so a wrong name leaves the hand at its old target.
    Node* target = window.FindDeep(part);
    if (!target)
        throw ContentError("{} has no part '{}' to point at", window.Name(), part);
    PointAt(target, angle);
}

Node* PointingHand::Target() const {
    if (!_target || !_target->IsActiveInTree() || !RectFrame::Find(_target))
        return nullptr;
    return PartToTap(*_target);
}

void PointingHand::Follow() {
    Node* target = Target();
    _picture->SetActive(target != nullptr);
    if (!target)
        return;
    const Rect area = RectFrame::Of(target).ScreenArea();
    const Vec2 place = area.Center() - Screen::Size() / 2.0f;
    // Without an angle, towards the middle of the screen. On 1000 x 800, a target of 100 x 100
    // around (800, 200) has the place (300, -200) and the direction (-1, 1), so the fingertip goes
    // to (760, 240).
    const Vec2 direction = _angle ? DirectionOf(*_angle) : Vec2(place.x > 0 ? -1 : 1, place.y < 0 ? 1 : -1);
    RectFrame::Of(this).MoveToPixel(area.Center() + area.Size() * direction * FingertipReach);
    // The picture shows the hand at the bottom right of what it points at.
    _picture->SetLocalScale({direction.x, -direction.y, 1});
}

}  // namespace game
