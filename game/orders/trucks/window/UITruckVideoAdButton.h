#pragma once

#include "game/interface/controls/buttons/UIButton.h"

namespace game {

/// Offers a video, and says how many minutes of a truck's trip it saves.
class UITruckVideoAdButton : public UIButton {
public:
    /// Says how many minutes the video saves. A minute that is begun counts.
    void SetTimeSkipText(float seconds);

    BOOST_DESCRIBE_CLASS(UITruckVideoAdButton, (UIButton), (), (), ())
};

}  // namespace game
