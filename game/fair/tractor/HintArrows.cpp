#include "game/fair/tractor/HintArrows.h"

#include <algorithm>

#include "engine/draw/Camera.h"
#include "engine/motion/NodeTweens.h"
#include "engine/scene/ComponentClass.h"
#include "engine/scene/Template.h"
#include "engine/ui/RectFrame.h"
#include "engine/ui/paint/Image.h"

namespace game::tractor {

COMPONENT(HintArrow)
COMPONENT(HintArrows)

void HintArrow::PointAt(Node* target, std::string_view picture, Camera* camera) {
    _target = target;
    _camera = camera;
    _picture->SetPicture(picture);
    GetNode()->SetLocalScale(Vec3(0));
}

void HintArrow::Update(float /*deltaTime*/) {
    if (!_target)
        GetNode()->Destroy();
}

std::optional<Vec2> HintArrow::WayToTarget() const {
    if (!_target)
        return std::nullopt;
    const Vec3 seen = _camera->WorldToViewport(_target->Position());
    if (seen.z > 0 && Rect{Vec2(0), Vec2(1)}.Contains(Vec2(seen)))
        return std::nullopt;
    // This is the camera's own space, in which the direction holds even for what lies behind it.
    return Vec2(_camera->GetNode()->ToLocal(_target->Position()));
}

void HintArrow::Show(Vec2 place, Vec2 way, float deltaTime) {
    // Where two targets change places along the edge, their arrows glide past each other.
    const float share = _isShown ? SharePerFrame(0.2f, deltaTime) : 1;
    RectFrame& frame = RectFrame::Of(this);
    frame.SetAnchoredPosition(glm::mix(frame.AnchoredPosition(), place, share));
    _tip->SetLocalEuler({0, 0, glm::degrees(std::atan2(way.y, way.x))});
    SetShown(true);
}

void HintArrow::SetShown(bool isShown) {
    if (std::exchange(_isShown, isShown) == isShown)
        return;
    StopTweens(GetNode());
    TweenScale(this, GetNode(), isShown ? 1.0f : 0.0f, 0.3f).With(isShown ? Ease::OutBack : Ease::InBack);
}

void HintArrows::PointAt(Node* target, std::string_view picture, Camera* camera) {
    if (auto* arrow = Instantiate<HintArrow>("UI/Fair/HintArrow", GetNode()))
        arrow->PointAt(target, picture, camera);
}

void HintArrows::LateUpdate(float deltaTime) {
    constexpr float Distance = 122;
    std::vector<HintArrow*> needed;
    std::vector<Vec2> ways;
    for (HintArrow* arrow : GetNode()->GetAllBelow<HintArrow>()) {
        if (const std::optional<Vec2> way = arrow->WayToTarget()) {
            needed.push_back(arrow);
            ways.push_back(*way);
        } else {
            arrow->Hide();
        }
    }
    const std::vector<Vec2> places = SpreadAlongEdge(ways, RectFrame::Of(this).Size(), Distance);
    for (size_t index = 0; index < needed.size(); ++index)
        needed[index]->Show(places[index], ways[index], deltaTime);
}

/// Each pair that is too close is pushed apart and back onto the edge, until all have found their room.
std::vector<Vec2> HintArrows::SpreadAlongEdge(std::vector<Vec2> ways, Vec2 size, float distance) {
    constexpr int Rounds = 20;
    const auto putOnEdge = [&](Vec2& place) {
        const Vec2 shares = glm::abs(place) / (size / 2.0f);
        place /= std::max(shares.x, shares.y);
    };
    std::ranges::for_each(ways, putOnEdge);
    for (int round = 0; round < Rounds; ++round) {
        for (size_t i = 0; i < ways.size(); ++i) {
            for (size_t j = 0; j < i; ++j) {
                const Vec2 gap = ways[i] - ways[j];
                const float missing = distance - glm::length(gap);
                if (missing <= 0)
                    continue;
                const Vec2 along = gap == Vec2(0) ? Vec2(-ways[i].y, ways[i].x) : gap;
                const Vec2 push = glm::normalize(along) * (missing / 2);
                putOnEdge(ways[i] += push);
                putOnEdge(ways[j] -= push);
            }
        }
    }
    return ways;
}

}  // namespace game::tractor
