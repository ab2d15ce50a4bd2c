#include "game/interface/display/RoomWithinDisplay.h"

#include "engine/draw/Screen.h"
#include "engine/ui/Geometry.h"
#include "game/interface/UIManager.h"

namespace game {

Rect RoomWithinDisplay() {
    constexpr Insets Display{190, 136, 190, 210};
    const float unit = UIManager::instance->GetScreenDivider();
    const Rect safe = Screen::SafeArea();
    const Vec2 middle = Screen::Size() / 2.0f;
    return Display.Shrink({(safe.Min - middle) / unit, (safe.Max - middle) / unit});
}

}  // namespace game
