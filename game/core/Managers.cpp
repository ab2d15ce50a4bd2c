#include "game/core/Managers.h"

#include "engine/core/Errors.h"
#include "game/core/EventAggregator.h"
#include "game/core/TimeManager.h"
#include "game/farm/SceneManager.h"
#include "game/farm/camera/CameraManager.h"
#include "game/interface/UIManager.h"
#include "game/story/ConversationManager.h"

namespace game {

Managers::Managers() {
    // The order matters: in its `Initialize` a manager may rely only on those above it.
    _managers = {
        EventAggregator::Create(), TimeManager::Create(), ConversationManager::Create(),
        CameraManager::Create(),   UIManager::Create(),   SceneManager::Create(),
    };
}

Managers::~Managers() {
    for (IManager* manager : _managers)
        Guarded("Tearing down a manager", [manager] { manager->TearDown(); });
}

void Managers::Initialize(PlayerState& state) {
    for (IManager* manager : _managers)
        manager->Initialize(state);
    for (IManager* manager : _managers)
        manager->PostInitialize();
}

void Managers::HandleSceneObjectsLoad() {
    for (IManager* manager : _managers)
        manager->HandleSceneObjectsLoad();
}

}  // namespace game
