#pragma once

#include "game/interface/UIManager.h"
#include "game/orders/window/UIWindowRequestList.h"

namespace game {

/// Most levels are reached at the order board, where their celebration and their lesson would have to wait.
inline void CloseOrderBoard() {
    if (UIManager::instance->IsTop<UIWindowRequestList>())
        UIManager::instance->DeactivateTop(false);
}

}  // namespace game
