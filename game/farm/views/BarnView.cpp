/*
 * Ties the barn to its view, and queues the inventory window when its interface is entered.
 */
#include "game/farm/views/BarnView.h"

#include "game/economy/storage/UIWindowInventory.h"
#include "game/farm/scene/SceneObjectFactory.h"
#include "game/interface/UIManager.h"

namespace game {

SCENE_OBJECT(Barn, Barn, BarnView)

void BarnView::EnterUi() {
    UIManager::instance->EnqueueWindow<UIWindowInventory>();
}

}  // namespace game
