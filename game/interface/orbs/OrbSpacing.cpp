#include "game/interface/orbs/OrbSpacing.h"

#include <algorithm>
#include <cmath>

#include "engine/scene/ComponentClass.h"
#include "engine/ui/CanvasGroup.h"
#include "engine/ui/RectFrame.h"
#include "game/interface/orbs/UIWorldAttachable.h"

namespace game {
namespace {

/// How far a bubble goes from its place, in canvas units. Further off it would seem to be another building's; and so it
/// would sooner where the camera is far away, and all is smaller.
constexpr float Farthest = 90;
/// Lower down it would take the taps of what it hangs over.
constexpr float Lowest = -24;
/// Shares of the way in a 60th of a second. The way back is slow, or it would press touching bubbles together.
constexpr float StepOut = 0.2f, StepBack = 0.01f;
constexpr float Gap = 12;

std::vector<OrbFence*> fences;

/// The bubble as it hangs over its target. It bobs, which counts for nothing: others would rock with it.
const Rect& ShapeOf(UIWorldAttachable& orb) {
    constexpr float Bobbing = 12;
    const Rect seen = RectFrame::Of(&orb).BoundsIn(*orb.GetNode());
    Rect& shape = orb.MadeRoom.Shape;
    const Vec2 change = glm::max(glm::abs(seen.Min - shape.Min), glm::abs(seen.Max - shape.Max));
    if (std::max(change.x, change.y) > Bobbing)
        shape = seen;
    return shape;
}

Vec2 WayFromDisplay(const Rect& bubble, float farthest) {
    const Vec2 way = OrbFence::WayOutOfAll(bubble);
    // With its target beneath the buttons, a bubble goes there too. It hangs above the target, so a way up leads off
    // it.
    const Vec2 reach = bubble.Size() / 2.0f + farthest;
    const bool leavesTarget = std::abs(way.x) > reach.x || way.y < -reach.y || way.y > farthest;
    return leavesTarget ? Vec2(0) : way;
}

/// The way that takes a rectangle off another one: the shorter one, or that to the side if it isn't much longer.
Vec2 WayOff(const Rect& from, const Rect& other) {
    const Vec2 apart = from.Center() - other.Center();
    const Vec2 common = (from.Size() + other.Size()) / 2.0f + Gap - glm::abs(apart);
    if (std::min(common.x, common.y) <= 0)
        return Vec2(0);
    return common.x < common.y * 1.5f ? Vec2(std::copysign(common.x, apart.x), 0)
                                      : Vec2(0, std::copysign(common.y, apart.y));
}

struct Bubble {
    UIWorldAttachable* Orb;
    Rect Area;
    Vec2 Push{0};
};

std::vector<Bubble> FindBubbles(const std::vector<Ref<UIWorldAttachable>>& orbs) {
    constexpr float Nothing = 20;
    std::vector<Bubble> bubbles;
    for (UIWorldAttachable* orb : orbs) {
        if (!orb || !orb->WorldTarget || !orb->GetNode()->IsActiveInTree() || !orb->MakesRoom())
            continue;
        const Rect& shape = ShapeOf(*orb);
        const Vec2 place(orb->GetNode()->LocalPosition());
        const float scale = orb->GetNode()->LocalScale().x;
        if (shape.Size().x > Nothing)
            bubbles.push_back({orb, {place + shape.Min * scale, place + shape.Max * scale}});
    }
    return bubbles;
}

void FadeIfCovered(const UIWorldAttachable& orb, bool isCovered, float deltaTime) {
    constexpr float Seconds = 0.2f;
    CanvasGroup* group = orb.GetNode()->GetOrAdd<CanvasGroup>();
    group->BlocksPointer = !isCovered;
    const float step = deltaTime / Seconds;
    group->Opacity = std::clamp(group->Opacity + (isCovered ? -step : step), 0.0f, 1.0f);
}

/// A bubble that a panel had covered may have grown into what the player has asked for, and no longer makes room.
void ShowOffers(const std::vector<Ref<UIWorldAttachable>>& orbs, float deltaTime) {
    for (const UIWorldAttachable* orb : orbs) {
        if (orb && orb->MadeRoom.Shape.Size() != Vec2(0) && !orb->MakesRoom())
            FadeIfCovered(*orb, false, deltaTime);
    }
}

}  // namespace

COMPONENT(OrbFence)

void SpaceOutOrbs(const std::vector<Ref<UIWorldAttachable>>& orbs, float deltaTime) {
    std::vector<Bubble> bubbles = FindBubbles(orbs);
    for (size_t i = 0; i < bubbles.size(); ++i) {
        for (size_t k = i + 1; k < bubbles.size(); ++k) {
            const Vec2 way = WayOff(bubbles[i].Area, bubbles[k].Area) / 2.0f;
            bubbles[i].Push += way;
            bubbles[k].Push -= way;
        }
    }
    const float out = SharePerFrame(StepOut, deltaTime), back = SharePerFrame(StepBack, deltaTime);
    for (const Bubble& bubble : bubbles) {
        auto& [shape, fromDisplay, fromOthers] = bubble.Orb->MadeRoom;
        const Vec2 aside = fromDisplay + fromOthers;
        const float scale = bubble.Orb->GetNode()->LocalScale().x, farthest = Farthest * scale;
        const Vec2 way = WayFromDisplay({bubble.Area.Min - aside, bubble.Area.Max - aside}, farthest);
        fromDisplay = glm::mix(fromDisplay, way, out);

        // Nor do others push it back under the buttons.
        const Vec2 push = glm::mix(bubble.Push, Vec2(0), glm::lessThan(bubble.Push * way, Vec2(0)));
        fromOthers = fromOthers * (1 - back) + push * out;
        fromOthers *= farthest / std::max(farthest, glm::length(fromOthers));
        fromOthers.y = std::max(fromOthers.y, Lowest * scale);
        FadeIfCovered(*bubble.Orb, OrbFence::IsUnderPanel(bubble.Area), deltaTime);
    }
    ShowOffers(orbs, deltaTime);
}

// OrbFence

Vec2 OrbFence::WayOutOfAll(const Rect& bubble) {
    Vec2 way(0);
    for (const OrbFence* fence : fences)
        way += fence->WayOut({bubble.Min + way, bubble.Max + way});
    return way;
}

bool OrbFence::IsUnderPanel(const Rect& bubble) {
    return std::ranges::any_of(
        fences, [&](const OrbFence* fence) { return fence->_to == Vec2(0) && Overlap(fence->Row(), bubble); });
}

Rect OrbFence::Row() const {
    return Affine::Flat(GetNode()->WorldMatrix())(RectFrame::Of(this).Area());
}

Vec2 OrbFence::WayOut(const Rect& bubble) const {
    const Rect row = Row();
    // A row is empty until the first of its buttons opens.
    if (std::min(row.Size().x, row.Size().y) <= 0 || !Overlap(row, bubble))
        return Vec2(0);
    return glm::max(_to, Vec2(0)) * (row.Max - bubble.Min + Gap) +
           glm::min(_to, Vec2(0)) * (bubble.Max - row.Min + Gap);
}

void OrbFence::Enabled() {
    fences.push_back(this);
}

void OrbFence::Disabled() {
    std::erase(fences, this);
}

}  // namespace game
