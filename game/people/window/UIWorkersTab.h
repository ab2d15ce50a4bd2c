#pragma once

#include "game/interface/controls/buttons/UITabButton.h"
#include "game/people/window/WorkersTabs.h"

namespace game {

/// Names the page that a tab button opens:
///
///     <Add.UIWorkersTab id="ActiveWorkers"/>
class UIWorkersTab : public Component {
public:
    WorkersTabs Id = WorkersTabs::None;

    UITabButton& Button() const { return *GetNode()->Get<UITabButton>(); }

    BOOST_DESCRIBE_CLASS(UIWorkersTab, (Component), (Id), (), ())
};

}  // namespace game
