#include "game/interface/spare/ParentFitScaler.h"

#include "engine/scene/ComponentClass.h"
#include "engine/ui/RectFrame.h"

namespace game {

COMPONENT(ParentFitScaler)

namespace {

/// 1 for an anchor on the low edge, -1 for one on the high edge, 0 between.
float Inwards(float anchor) {
    return anchor == 0 ? 1.0f : anchor == 1 ? -1.0f : 0.0f;
}

}  // namespace

void ParentFitScaler::Refresh() {
    _cachedParentSize = ParentSize();
    const float neededWidth = _cachedParentSize.y * TargetRatio;
    const float scale = _cachedParentSize.x < neededWidth ? _cachedParentSize.x / neededWidth : 1;
    GetNode()->SetLocalScale(Vec3(scale));

    if (ChangePosition) {
        RectFrame& frame = RectFrame::Of(this);
        const Vec2 anchor = frame.GetAnchors().Max;
        // Signed so that an element in the bottom right corner nears that corner just as it shrinks.
        const Vec2 direction(Inwards(anchor.x), -Inwards(anchor.y));
        frame.SetAnchoredPosition(TargetAnchoredPosition + (1 - scale) * direction * TargetAnchoredPosition);
    }
}

void ParentFitScaler::Update(float /*deltaTime*/) {
    if (ParentSize() != _cachedParentSize)
        Refresh();
}

Vec2 ParentFitScaler::ParentSize() const {
    const RectFrame* parent = RectFrame::Find(GetNode()->Parent());
    return parent ? parent->Size() : Vec2(0);
}

}  // namespace game
