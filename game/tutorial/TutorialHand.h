#pragma once

#include <optional>
#include <string_view>
#include <vector>

#include "game/interface/pointing/PointingHand.h"

namespace engine {
class Image;
}

namespace game {

/// Something that the hand can point at: a node or a component, of the interface or of the farm.
struct HandPlace {
    /// The offset is in the world's units on the farm, and in the element's own in the interface.
    HandPlace(Node* anchor, Vec3 offset = Vec3(0)) : Anchor(anchor), Offset(offset) {}
    HandPlace(const Component* part, Vec3 offset = Vec3(0)) : HandPlace(part ? part->GetNode() : nullptr, offset) {}
    template <class T>
    HandPlace(const Ref<T>& anchor, Vec3 offset = Vec3(0)) : HandPlace(anchor.Get(), offset) {}

    Ref<Node> Anchor;
    Vec3 Offset;
};

/// The hand of the lessons. It taps, or acts out a drag over and over, until it is hidden or shown something else. It
/// stays on its places wherever they move, and is unseen while one of them is.
class TutorialHand : public UIBase {
public:
    static constexpr float DefaultDragSpeed = 5;

    /// None before it is first needed.
    static inline Ref<TutorialHand> Instance;
    static TutorialHand& Get();
    static void Hide();

    /// Taps a spot of the target that nothing covers. Whatever the angle, it turns rather than leave the screen.
    void Show(const HandPlace& target, HandAngle angle = HandAngle::BottomRight);
    /// Comes from the middle of the screen first, for a target that is easily overlooked.
    void ShowFromCenter(const HandPlace& target, HandAngle angle = HandAngle::BottomRight);
    /// Presses the first place, passes over the others, and lets go on the last.
    void ShowSwipe(std::vector<HandPlace> path, float moveSpeed = DefaultDragSpeed);
    /// The same with a picture under the finger.
    void ShowIconDrag(std::string_view icon, std::vector<HandPlace> path, float moveSpeed = DefaultDragSpeed);
    /// What it has just been shown is seen only after so many seconds. The bubble leaves it room at once.
    void ComeAfter(float seconds) { _seconds = -seconds; }
    /// An arrow in place of the finger, until something else is shown.
    void ChangeArrow(bool finger);

    /// In pixels: one for a tap, more for a drag, and none while it is unseen.
    const std::vector<Vec2>& Points() const { return _points; }
    /// What it taps or presses first.
    Node* Target() const { return _points.empty() ? nullptr : _places.front().Anchor.Get(); }
    /// In pixels: what must stay in view for the hand to be understood.
    const std::optional<Rect>& Reach() const { return _reach; }

private:
    void Enabled() override;
    void Update(float deltaTime) override { _seconds += deltaTime; }

    void Begin(std::vector<HandPlace> places, HandAngle angle);
    void Follow();
    bool TryFindPoints();
    Vec2 UncoveredSpot(const Node& target, const Rect& area);
    void ActTap();
    void ActDrag();
    void Pose(Vec2 pixel, float pressure, float ripple, float opacity);

    Ref<Node> _tip, _ripple, _wrist, _arrowIcon;
    Ref<PointingHand> _fingerIcon;
    Ref<Image> _dragIcon;

    std::vector<HandPlace> _places;
    HandAngle _angle = HandAngle::BottomRight;
    float _moveSpeed = DefaultDragSpeed;
    bool _comesFromCenter = false;
    float _seconds = 0;  // since it was first seen, or since the drag last began; below zero until it comes

    std::vector<Vec2> _points;
    std::optional<Rect> _reach;
    Vec2 _side{1, -1};          // from the fingertip towards the wrist
    std::optional<Vec2> _spot;  // in shares of the target's size, from its middle
    double _nextLookAtCover = 0;

    BOOST_DESCRIBE_CLASS(TutorialHand, (UIBase), (), (), (_tip, _ripple, _wrist, _arrowIcon, _fingerIcon, _dragIcon))
};

}  // namespace game
