#pragma once

#include "engine/motion/Tween.h"
#include "engine/ui/CanvasGroup.h"
#include "game/Game.h"

namespace game {

/// Covers the game while it waits for the server.
class ConnectionBlocker : public Component {
public:
    bool IsUp() const { return _isUp; }
    void SetUp(bool isUp);

private:
    bool _isUp = false;
    RunningTween _fade;

    BOOST_DESCRIBE_CLASS(ConnectionBlocker, (Component), (), (), ())
};

}  // namespace game
