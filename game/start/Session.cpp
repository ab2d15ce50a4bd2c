#include "game/start/Session.h"

#include "engine/scene/Scene.h"
#include "engine/sound/Sound.h"
#include "game/core/AssetBundleLoader.h"
#include "game/core/EventAggregator.h"
#include "game/core/time/TimeUtils.h"
#include "game/network/NetworkEngine.h"
#include "game/player/GameController.h"
#include "game/player/PlayerState.h"
#include "game/start/Managers.h"

namespace game {

Session::Session() {
    GameController* controller = GameController::Create();
    controller->CreateManagers = CreateManagers;
    controller->IsDetached = false;
    std::ranges::copy(CreateManagersOnGameStart(), std::back_inserter(_firstManagers));
}

Session::~Session() {
    GameController::Instance->TearDown();
    // They are still there if the loading has not come as far as the other managers.
    for (IManager* manager : _firstManagers) {
        if (manager)
            manager->TearDown();
    }
    Object::DestroyReleased();
    // The state points to documents, which the next run reads anew.
    GameController::Instance->PlayerState.reset();
    Object::DestroyReleased();
    Sound::StopAll();
    NetworkEngine::EndSession();
    TimeUtils::Reset();
    AssetBundleLoader::CloseBundles();
}

PlayerState& Session::Detach(PlayerState state) {
    GameController::Instance->IsDetached = true;
    GameController::Instance->SetState(std::move(state));
    return *GameController::Instance->PlayerState;
}

void Session::EnterAtOnce(std::string_view scene) {
    GameController& controller = *GameController::Instance;
    controller.IsGameLoaded = false;
    Scene::Load(scene);
    controller.SceneLoaded();
    controller.GameLoaded();
    EventAggregator::instance->HandleSceneObjectsLoaded();
    controller.HandleSceneObjectsLoaded();
    controller.PlayerControlReceived();
}

}  // namespace game
