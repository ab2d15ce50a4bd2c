#include "game/fair/tractor/HintArrow.h"

#include <algorithm>

#include "engine/draw/Camera.h"
#include "engine/motion/NodeTweens.h"
#include "engine/scene/ComponentClass.h"
#include "engine/scene/Node.h"
#include "engine/ui/paint/Image.h"

namespace game::tractor {

COMPONENT(HintArrow)

void HintArrow::PointAt(Node* target, std::string_view picture, Camera* camera) {
    _target = target;
    _camera = camera;
    _picture->SetPicture(picture);
    GetNode()->SetLocalScale(Vec3(0));
}

void HintArrow::LateUpdate(float /*deltaTime*/) {
    if (!_target)
        return GetNode()->Destroy();
    const Vec3 seen = _camera->WorldToViewport(_target->Position());
    SetShown(seen.z < 0 || !Rect{Vec2(0), Vec2(1)}.Contains(Vec2(seen)));
    if (!_isShown)
        return;

    // In the camera's own space, where the direction holds even for what lies behind it.
    const Vec2 direction(_camera->GetNode()->ToLocal(_target->Position()));
    const Vec2 shares = glm::abs(direction) / (RectFrame::Of(GetNode()->Parent()).Size() / 2.0f);
    RectFrame::Of(this).SetAnchoredPosition(direction / std::max(shares.x, shares.y));
    _tip->SetLocalEuler({0, 0, glm::degrees(std::atan2(direction.y, direction.x))});
}

void HintArrow::SetShown(bool isShown) {
    if (std::exchange(_isShown, isShown) == isShown)
        return;
    StopTweens(GetNode());
    TweenScale(this, GetNode(), isShown ? 1.0f : 0.0f, 0.3f).With(isShown ? Ease::OutBack : Ease::InBack);
}

}  // namespace game::tractor
