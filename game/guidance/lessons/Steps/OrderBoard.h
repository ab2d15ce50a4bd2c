#pragma once

#include "game/interface/UIManager.h"
#include "game/orders/window/UIWindowRequestList.h"

namespace game {

/// Closes the order board, if it is open. Most levels are reached there, and their celebration and lesson would have to
/// wait.
inline void CloseOrderBoard() {
    if (UIManager::instance->IsTop<UIWindowRequestList>())
        UIManager::instance->DeactivateTop(false);
}

}  // namespace game
