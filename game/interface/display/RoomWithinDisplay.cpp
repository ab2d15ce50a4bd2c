#include "game/interface/display/RoomWithinDisplay.h"

#include "engine/draw/Screen.h"
#include "engine/ui/RectFrame.h"
#include "game/interface/UIManager.h"
#include "game/interface/orbs/OrbSpacing.h"

namespace game {

Rect RoomWithinDisplay() {
    const float unit = UIManager::instance->GetScreenDivider();
    const Rect safe = Screen::SafeArea();
    const Vec2 middle = Screen::Size() / 2.0f;
    return DisplayDepth.Shrink({(safe.Min - middle) / unit, (safe.Max - middle) / unit});
}

void KeepWithinDisplay(Node& orb, Node& sheet) {
    const Rect room = RoomWithinDisplay(), words = RectFrame::Of(&sheet).Area();
    const Vec2 place(orb.LocalPosition()), corner(sheet.LocalPosition());
    const Vec2 lowest = room.Min - corner - words.Min, highest = room.Max - corner - words.Max;
    const Vec2 kept = glm::max(lowest, glm::min(place, highest)), shift = kept + corner;
    // The row of offers reaches into that room.
    const Vec2 way = OrbFence::WayOutOfAll({words.Min + shift, words.Max + shift});
    orb.SetLocalPosition(Vec3(kept + way, 0));
}

}  // namespace game
