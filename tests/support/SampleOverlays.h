#pragma once

#include "game/interface/overlays/UIContextMenuBase.h"
#include "game/interface/overlays/UIPopupBase.h"

/// Overlays of each kind with nothing in them, for table tests and scenarios of the window manager.
namespace tests {

class FirstWindow : public game::UIWindowBase {
public:
    int Ticks = 0;

private:
    void FrameUpdate(float /*deltaTime*/) override { ++Ticks; }
    BOOST_DESCRIBE_CLASS(FirstWindow, (game::UIWindowBase), (), (), ())
};

/// A large window that is destroyed when it closes.
class SecondWindow : public game::UIWindowBase {
    BOOST_DESCRIBE_CLASS(SecondWindow, (game::UIWindowBase), (), (), ())
};

class UrgentWindow : public game::UIWindowBase {
    int Priority() const override { return PriorityHigh; }
    game::WindowLoadType LoadType() const override { return game::WindowLoadType::WarmUp; }
    BOOST_DESCRIBE_CLASS(UrgentWindow, (game::UIWindowBase), (), (), ())
};

class SampleMenu : public game::UIContextMenuBase {
    BOOST_DESCRIBE_CLASS(SampleMenu, (game::UIContextMenuBase), (), (), ())
};

/// A popup that also exists under the name "OtherPopup".
class SamplePopup : public game::UIPopupBase {
    game::WindowLoadType LoadType() const override { return game::WindowLoadType::WarmUp; }
    BOOST_DESCRIBE_CLASS(SamplePopup, (game::UIPopupBase), (), (), ())
};

/// Adds the templates of all these overlays to the content.
void MountSampleOverlays();

}  // namespace tests
