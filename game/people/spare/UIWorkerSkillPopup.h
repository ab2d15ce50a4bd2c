#pragma once

#include "game/people/cards/WorkerTooltips.h"

// Spare: no window has such a tooltip yet.

namespace game {

/// A tooltip for skills alone.
class UIWorkerSkillPopup : public UITextPopup {
public:
    void Show(UIWorkerSkillIcon& view) { Explain(*this, view); }

    BOOST_DESCRIBE_CLASS(UIWorkerSkillPopup, (UITextPopup), (), (), ())
};

}  // namespace game
