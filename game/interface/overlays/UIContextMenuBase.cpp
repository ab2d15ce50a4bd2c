#include "game/interface/overlays/UIContextMenuBase.h"

#include "game/interface/UIManager.h"

namespace game {

void UIContextMenuBase::Close() {
    UIManager::instance->DeactivateContextMenu(this);
}

}  // namespace game
