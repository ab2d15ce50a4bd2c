#include "game/tutorial/TutorialHand.h"

#include <algorithm>
#include <cmath>

#include "engine/draw/Camera.h"
#include "engine/draw/Screen.h"
#include "engine/input/Pick.h"
#include "engine/input/Pointer.h"
#include "engine/motion/Ease.h"
#include "engine/scene/ComponentClass.h"
#include "engine/ui/RectFrame.h"
#include "engine/ui/layout/Layout.h"
#include "engine/ui/paint/Image.h"
#include "engine/ui/paint/Panel.h"
#include "game/camera/FarmCamera.h"
#include "game/interface/Fades.h"
#include "game/interface/UIManager.h"
#include "game/interface/display/ReadableAreas.h"
#include "game/interface/orbs/UIWorldAttachable.h"
#include "game/interface/pointing/HighlightController.h"

namespace game {

COMPONENT(TutorialHand)

namespace {

// In units of the canvas.
constexpr float HandLength = 150, RoomAroundFingertip = 60, DragUnitsPerSecond = 650;

constexpr float AppearSeconds = 0.2f, TapSeconds = 0.8f, PressSeconds = 0.4f, ReleaseSeconds = 0.6f;
constexpr float RestInCenterSeconds = 0.5f, FromCenterSeconds = 0.8f;
constexpr float SecondsBetweenLooksAtCover = 0.3f;

float ShareOf(float seconds, float whole) {
    return std::clamp(seconds / whole, 0.0f, 1.0f);
}

/// In pixels. On the farm it is what can be tapped there, or a mere point.
Rect AreaOnScreen(const HandPlace& place) {
    if (RectFrame::Find(place.Anchor)) {
        const RectFrame& frame = RectFrame::Of(PointingHand::PartToTap(*place.Anchor));
        const Vec2 offset(place.Offset);
        return frame.ToPixels()(Rect{frame.Area().Min + offset, frame.Area().Max + offset});
    }
    const Camera& camera = *FarmCamera::Instance->EngineCamera();
    const Collider* collider = place.Offset == Vec3(0) ? place.Anchor->GetBelow<Collider>() : nullptr;
    if (collider && collider->TakesPointer)
        return collider->ScreenArea(camera);
    const Vec2 pixel = camera.WorldToScreen(place.Anchor->Position() + place.Offset);
    return {pixel, pixel};
}

/// What hangs over a place of the farm, and takes taps for it. Null where nothing does.
Node* OrbOver(const Node& place) {
    for (const UIWorldAttachable* orb : UIManager::instance->OrbsRoot->GetAllBelow<UIWorldAttachable>()) {
        const Panel* bubble = orb->GetNode()->GetBelow<Panel>();
        if (bubble && orb->WorldTarget && orb->WorldTarget->IsWithin(&place))
            return bubble->GetNode();
    }
    return nullptr;
}

Vec2 TopOf(Node& orb) {
    const Rect area = RectFrame::Of(&orb).ScreenArea();
    return {area.Center().x, area.Max.y - area.Size().y * 0.1f};
}

/// False where the display's counters cover the orb's top, or the screen's edge would cut the arrow.
bool HasRoomOver(Node& orb) {
    const Vec2 top = TopOf(orb);
    const std::vector<Hit> hits = Pick(top);
    return top.y + HandLength * UIManager::instance->GetScreenDivider() < Screen::Size().y && !hits.empty() &&
           hits.front().Target->IsWithin(orb.GetAbove<UIWorldAttachable>()->GetNode());
}

}  // namespace

TutorialHand& TutorialHand::Get() {
    if (!Instance)
        Instance = UIManager::CreateView<TutorialHand>("Tutorial/Hand", UIManager::instance->OverlayRoot);
    return *Instance;
}

void TutorialHand::Hide() {
    if (Instance)
        Instance->Begin({}, HandAngle::BottomRight);
}

bool TutorialHand::IsLessonCovered() {
    const UIOverlayBase* top = UIManager::instance->GetTop();
    // A highlight lies over that as well, and is tapped away first.
    if (!top || !top->ComesUnasked || (HighlightController::instance && HighlightController::instance->IsEnabled()))
        return false;
    const Node* target = Instance && !Instance->_places.empty() ? Instance->_places.front().Anchor.Get() : nullptr;
    return !target || !target->IsWithin(top->GetNode());
}

void TutorialHand::Show(const HandPlace& target, HandAngle angle) {
    Begin({target}, angle);
}

void TutorialHand::ShowFromCenter(const HandPlace& target, HandAngle angle) {
    Begin({target}, angle);
    _comesFromCenter = true;
}

void TutorialHand::ShowSwipe(std::vector<HandPlace> path) {
    Begin(std::move(path), HandAngle::BottomRight);
}

void TutorialHand::ShowIconDrag(std::string_view icon, std::vector<HandPlace> path) {
    ShowSwipe(std::move(path));
    _dragIcon->SetPicture(icon);
    _dragIcon->GetNode()->SetActive(true);
}

void TutorialHand::ChangeArrow(bool finger) {
    _wrist->SetActive(finger);
    _arrowIcon->SetActive(!finger);
}

void TutorialHand::Begin(std::vector<HandPlace> places, HandAngle angle) {
    _places = std::move(places);
    _angle = angle;
    _comesFromCenter = false;
    _seconds = 0;
    _points.clear();
    _reach.reset();
    _spot.reset();
    _dragIcon->GetNode()->SetActive(false);
    _tip->SetActive(false);
    ChangeArrow(true);
    GetNode()->SetActive(!_places.empty());
}

void TutorialHand::Enabled() {
    // The hand follows last: by then the camera, the orbs and the lists have all moved.
    OnAfterLayout().Add(WhileActive(), [this] { Follow(); });
}

void TutorialHand::Follow() {
    const bool isSeen = TryFindPoints() && _seconds >= 0;
    _tip->SetActive(isSeen);
    if (!isSeen) {
        _points.clear();
        _seconds = std::min(_seconds, 0.0f);
    } else if (_points.size() == 1)
        ActTap();
    else
        ActDrag();
}

bool TutorialHand::TryFindPoints() {
    _points.clear();
    _reach.reset();
    const auto isThere = [](const HandPlace& place) {
        return place.Anchor && place.Anchor->IsActiveInTree() &&
               (RectFrame::Find(place.Anchor) || FarmCamera::Instance);
    };
    if (_places.empty() || IsLessonCovered() || !std::ranges::all_of(_places, isThere))
        return false;

    const float unit = UIManager::instance->GetScreenDivider();
    const Rect first = AreaOnScreen(_places.front());
    _side = PointingHand::DirectionOf(_angle);
    for (const int axis : {Horizontal, Vertical}) {
        const float wrist = first.Center()[axis] + _side[axis] * (first.Size()[axis] * 0.4f + HandLength * unit);
        if (wrist < 0 || wrist > Screen::Size()[axis])
            _side[axis] = -_side[axis];
    }

    Rect reach = first;
    for (const HandPlace& place : _places) {
        const Rect area = AreaOnScreen(place);
        const Vec2 point = _places.size() == 1 ? UncoveredSpot(*place.Anchor, area) : area.Center();
        const Vec2 wrist = point + (IsArrow() ? Vec2(0, 1) : _side) * HandLength * unit;
        const Vec2 room(RoomAroundFingertip * unit);
        _points.push_back(point);
        reach = Union(Union(reach, area), Union({point - room, point + room}, {wrist, wrist}));
    }
    _reach = reach;
    return true;
}

void TutorialHand::PutClearestFirst(std::vector<Vec2>& spots, const Rect& area) const {
    constexpr float HandBreadth = 110, SmallChange = 300;  // a timer that ticks under the hand doesn't make it dance
    const float unit = UIManager::instance->GetScreenDivider();
    const std::vector<Rect> texts = ReadableAreas(Readable::Texts);
    std::vector<Rect> withButtons = ReadableAreas(Readable::TextsAndButtons);
    std::erase_if(withButtons, [&](const Rect& each) {  // the button that the hand presses
        return glm::distance(each.Min, area.Min) + glm::distance(each.Max, area.Max) < 1;
    });
    std::ranges::stable_sort(spots, {}, [&](Vec2 spot) {
        const Vec2 tip = area.Center() + area.Size() * spot, wrist = tip + _side * HandBreadth * unit;
        const auto covered = [&](const std::vector<Rect>& readable) {
            float sum = 0;
            for (const Rect& each : readable) {
                const Vec2 shared = Intersection({glm::min(tip, wrist), glm::max(tip, wrist)}, each).Size() / unit;
                sum += shared.x * shared.y;
            }
            return std::floor(sum / SmallChange);
        };
        return std::pair(covered(texts), covered(withButtons));
    });
}

Vec2 TutorialHand::UncoveredSpot(const Node& target, const Rect& area) {
    if (!_spot || Clock::Time() >= _nextLookAtCover) {
        _nextLookAtCover = Clock::Time() + SecondsBetweenLooksAtCover;
        // At the corner, the hand leaves a button's words in view; on a card, that may be another place.
        // Low on a building, the arrow leaves in view what hangs over that.
        const Vec2 best = RectFrame::Find(&target) ? _side * 0.4f : Vec2(0, -0.1f);
        std::vector<Vec2> spots = {_spot.value_or(best), best};
        // In a tall card's middle there is room for the whole hand, so that none of it lies on the next card.
        if (area.Size().y > 3 * HandLength * UIManager::instance->GetScreenDivider())
            spots.push_back(Vec2(0));
        for (const Vec2& share : {Vec2(1, 0), Vec2(0, 1), Vec2(0.5f), Vec2(0), Vec2(1, -1), Vec2(-1, 1)})
            spots.push_back(best * share);
        PutClearestFirst(spots, area);
        for (const float distance : {0.15f, 0.3f}) {
            for (const Vec2& direction : {Vec2(0, -1), Vec2(1, 0), Vec2(-1, 0), Vec2(0, 1)})
                spots.push_back(direction * distance);
        }
        const auto uncovered = std::ranges::find_if(spots, [&](Vec2 spot) {
            const std::vector<Hit> hits = Pick(area.Center() + area.Size() * spot);
            if (hits.empty() || !hits.front().Target->IsWithin(&target))
                return false;
            // A button on a card would keep the tap from the card.
            const ClickHandler* wanted = target.Get<ClickHandler>();
            return !wanted || hits.front().Target->GetAbove<ClickHandler>() == wanted;
        });
        _spot = uncovered != spots.end() ? *uncovered : best;
        _orb = IsArrow() ? OrbOver(target) : nullptr;
        if (_orb && !HasRoomOver(*_orb))
            _orb = nullptr;
    }
    // On the building itself the arrow would hide the orb, and a small building with it.
    if (_orb && _orb->IsActiveInTree())
        return TopOf(*_orb);
    return area.Center() + area.Size() * *_spot;
}

void TutorialHand::ActTap() {
    const float way = _comesFromCenter ? ShareOf(_seconds - RestInCenterSeconds, FromCenterSeconds) : 1;
    const float beat = way < 1 ? 0 : std::fmod(_seconds, TapSeconds) / TapSeconds;
    const Vec2 pixel = Blend(Screen::Size() / 2.0f, _points.front(), Eased(Ease::InOutSine, way));
    Pose(pixel, std::max(0.0f, 1 - std::abs(beat - 0.25f) * 4), ShareOf(beat - 0.25f, 0.75f),
         ShareOf(_seconds, AppearSeconds));
}

void TutorialHand::ActDrag() {
    const float speed = DragUnitsPerSecond * UIManager::instance->GetScreenDivider();
    float onTheWay = _seconds - PressSeconds;
    Vec2 pixel = _points.front();
    for (size_t next = 1; next < _points.size() && onTheWay > 0; ++next) {
        const float leg = std::max(glm::distance(pixel, _points[next]) / speed, 0.05f);
        pixel = Blend(pixel, _points[next], ShareOf(onTheWay, leg));
        onTheWay -= leg;
    }
    const float pressed = ShareOf(_seconds, PressSeconds), released = ShareOf(onTheWay, ReleaseSeconds);
    Pose(pixel, pressed - released, pressed, ShareOf(_seconds, AppearSeconds) - Eased(Ease::InCubic, released));
    if (released == 1)
        _seconds = 0;
}

void TutorialHand::Pose(Vec2 pixel, float pressure, float ripple, float opacity) {
    RectFrame::Of(_tip).MoveToPixel(pixel);
    SetOpacity(_tip, opacity);
    _wrist->SetLocalScale(Vec3(1 - 0.14f * pressure));
    _ripple->SetLocalScale(Vec3(0.3f + Eased(Ease::OutQuad, ripple)));
    SetOpacity(_ripple, ripple > 0 ? 1 - ripple : 0);
    using enum HandAngle;
    _fingerIcon->PointAt(_tip,
                         _side.y > 0 ? (_side.x > 0 ? TopRight : TopLeft) : (_side.x > 0 ? BottomRight : BottomLeft));
}

}  // namespace game
