#include "game/start/Session.h"

#include "engine/scene/Scene.h"
#include "engine/sound/Sound.h"
#include "game/core/AssetBundleLoader.h"
#include "game/core/EventAggregator.h"
#include "game/core/time/TimeUtils.h"
#include "game/network/NetworkEngine.h"

namespace game {

Session::~Session() {
    // The scene goes first: its last hooks may still ask the managers.
    Scene::UnloadAll();
    Object::DestroyReleased();
    _managers.reset();
    Scene::UnloadAll();  // whatever the last hooks and the managers' tear-down have made
    Object::DestroyReleased();
    Sound::StopAll();
    NetworkEngine::EndSession();
    TimeUtils::Reset();
    AssetBundleLoader::CloseBundles();
}

void Session::StartManagers(PlayerState& state) {
    _managers.emplace().Initialize(state);
}

void Session::EnterScene(std::string_view name) {
    Scene::Load(name);
    EventAggregator::instance->HandleSceneLoad();
    _managers->HandleSceneObjectsLoad();
}

void Session::GiveControl() {
    EventAggregator::instance->HandleGameLoad();
    EventAggregator::instance->HandlePlayerControlReceived();
}

}  // namespace game
