#pragma once

#include "game/interface/UIBase.h"

namespace game {

/// An effect that plays once over the interface, where `UIManager::CreateEffect` has put it.
class UIEffect : public UIBase {
    BOOST_DESCRIBE_CLASS(UIEffect, (UIBase), (), (), ())
};

}  // namespace game
