#pragma once

#include "game/interface/overlays/UIWindowBase.h"

namespace game {

/// Thanks those whose work the game uses. All of it is in its template.
class CreditsWindow : public UIWindowBase {
    BOOST_DESCRIBE_CLASS(CreditsWindow, (UIWindowBase), (), (), ())
};

}  // namespace game
