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
    /// The offset is in units of the world for a thing of the farm, and in canvas units for one of the interface.
    HandPlace(Node* anchor, Vec3 offset = Vec3(0)) : Anchor(anchor), Offset(offset) {}
    HandPlace(const Component* part, Vec3 offset = Vec3(0)) : HandPlace(part ? part->GetNode() : nullptr, offset) {}
    template <class T>
    HandPlace(const Ref<T>& anchor, Vec3 offset = Vec3(0)) : HandPlace(anchor.Get(), offset) {}

    Ref<Node> Anchor;
    Vec3 Offset;
};

/// The hand of the lessons. It taps, or acts out a drag over and over, until it is hidden or shown something else. It
/// follows the places that it points at, and is hidden while one of them is hidden.
class TutorialHand : public UIBase {
public:
    /// Null until `Get` is first called.
    static inline Ref<TutorialHand> Instance;
    static TutorialHand& Get();
    static void Hide();
    /// Whether something lies over the lesson that has come by itself, as a new level does. Hand and bubble rest until
    /// the player has closed it.
    static bool IsLessonCovered();

    /// Taps a spot of the target that nothing covers. Where the hand would leave the screen, it turns from `angle`.
    void Show(const HandPlace& target, HandAngle angle = HandAngle::BottomRight);
    /// Comes from the middle of the screen and then taps, for a target that is easily overlooked.
    void ShowFromCenter(const HandPlace& target, HandAngle angle = HandAngle::BottomRight);
    /// Presses the first place, passes over the others, and lets go on the last.
    void ShowSwipe(std::vector<HandPlace> path);
    /// Acts out the same drag as `ShowSwipe`, with a picture under the finger.
    void ShowIconDrag(std::string_view icon, std::vector<HandPlace> path);
    /// Lets the hand appear only after so many seconds. The bubble of the lessons leaves it room at once.
    void ComeAfter(float seconds) { _seconds = -seconds; }
    /// Without `finger` an arrow points in its place, until the hand is shown something else. It stands over what hangs
    /// above a building.
    void ChangeArrow(bool finger);

    /// Where the fingertip goes, in pixels: one point for a tap, more for a drag, and none while the hand is hidden.
    const std::vector<Vec2>& Points() const { return _points; }
    /// The node that the hand taps, or at which it begins its drag. Null while it is hidden.
    Node* Target() const { return _points.empty() ? nullptr : _places.front().Anchor.Get(); }
    /// The part of the screen that must stay in view for the hand to be understood, in pixels.
    const std::optional<Rect>& Reach() const { return _reach; }

private:
    void Enabled() override;
    void Update(float deltaTime) override { _seconds += deltaTime; }

    bool IsArrow() const { return _arrowIcon->IsActive(); }
    void Begin(std::vector<HandPlace> places, HandAngle angle);
    void Follow();
    bool TryFindPoints();
    /// Sorts spots of the target, in shares of its size, by how much text the hand would hide there, and then by how
    /// much of other buttons.
    void PutClearestFirst(std::vector<Vec2>& spots, const Rect& area) const;
    Vec2 UncoveredSpot(const Node& target, const Rect& area);
    void ActTap();
    void ActDrag();
    void Pose(Vec2 pixel, float pressure, float ripple, float opacity);

    Ref<Node> _tip, _ripple, _wrist, _arrowIcon;
    Ref<PointingHand> _fingerIcon;
    Ref<Image> _dragIcon;

    std::vector<HandPlace> _places;
    HandAngle _angle = HandAngle::BottomRight;
    bool _comesFromCenter = false;
    float _seconds = 0;  // since it was first seen, or since the drag last began; below zero until it comes

    std::vector<Vec2> _points;
    std::optional<Rect> _reach;
    Vec2 _side{1, -1};          // from the fingertip towards the wrist
    std::optional<Vec2> _spot;  // in shares of the target's size, from its middle
    Ref<Node> _orb;             // over the target; the arrow points at it instead
    double _nextLookAtCover = 0;

    BOOST_DESCRIBE_CLASS(TutorialHand, (UIBase), (), (), (_tip, _ripple, _wrist, _arrowIcon, _fingerIcon, _dragIcon))
};

}  // namespace game
