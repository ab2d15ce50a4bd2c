#pragma once

#include "game/interface/controls/bars/UIProgressBar.h"

namespace game {

/// Shows how full the storage is.
class UIInventoryBar : public UIBase {
public:
    void ShowSpace(int used, int capacity);

private:
    Ref<UIProgressBar> _bar;

    BOOST_DESCRIBE_CLASS(UIInventoryBar, (UIBase), (), (), (_bar))
};

}  // namespace game
