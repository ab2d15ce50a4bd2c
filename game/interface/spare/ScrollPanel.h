// Not used by the game yet.

#pragma once

#include "engine/ui/scroll/ScrollView.h"
#include "game/Game.h"

namespace game {

/// Scrolls along an axis only while its content is too large along it.
class ScrollPanel : public ScrollView {
public:
    bool AutoHorizontal = true;
    bool AutoVertical = true;

private:
    void Update(float deltaTime) override;

    BOOST_DESCRIBE_CLASS(ScrollPanel, (ScrollView), (AutoHorizontal, AutoVertical), (), ())
};

}  // namespace game
