#include "game/economy/spare/UIOrbStorageFull.h"

#include "engine/scene/ComponentClass.h"
#include "game/economy/storage/UIWindowInventory.h"
#include "game/interface/UIManager.h"

namespace game {

COMPONENT(UIOrbStorageFull)

void UIOrbStorageFull::PointerClicked() {
    if (_owner)
        UIManager::instance->EnqueueWindow<UIWindowInventory>(PrevWindow::MainScreen);
}

}  // namespace game
