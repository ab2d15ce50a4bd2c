#include "game/community/cleanup/QteManager.h"

#include <algorithm>

#include "engine/scene/Scene.h"
#include "game/camera/FarmCamera.h"
#include "game/community/cleanup/AbstractWorldQteObject.h"
#include "game/core/EventAggregator.h"
#include "game/player/PlayerState.h"

namespace game {

void QteManager::Initialize(PlayerState& state) {
    _managerState = &state.QteState;
    EventAggregator& hub = *EventAggregator::instance;
    hub.OnSceneObjectsLoaded.Add(this, &QteManager::FindBuildings);
    hub.OnSceneObjectsLoaded.Add(this, &QteManager::RestoreState);
    hub.OnQteStarted.Add(this, &QteManager::HandleQteStarted);
    hub.OnQteCompleted.Add(this, &QteManager::HandleQteCompleted);
}

void QteManager::FindBuildings() {
    const std::vector<AbstractWorldQteObject*> found = FindAllAnywhere<AbstractWorldQteObject>();
    _qteWorldObjects.assign(found.begin(), found.end());
}

void QteManager::RestoreState() {
    const std::vector<QteObjectState>& states = _managerState->ObjectStates;
    for (AbstractWorldQteObject* object : _qteWorldObjects) {
        const auto saved = std::ranges::find(states, object->QteObjectName(), &QteObjectState::QteObjectId);
        if (saved != states.end())
            object->ApplyState(*saved);
    }
}

void QteManager::HandleQteStarted(const std::string& qteName) {
    _managerState->CurrentQtePlaying = qteName;
    FarmCamera::Lock(this);
}

void QteManager::HandleQteCompleted(std::string qteName) {
    constexpr std::string_view CloneStr = "(Clone)";
    for (size_t at; (at = qteName.find(CloneStr)) != std::string::npos;)
        qteName.erase(at, CloneStr.size());

    if (qteName == _managerState->CurrentQtePlaying) {
        _managerState->CurrentQtePlaying.clear();
        const auto played = std::ranges::find_if(
            _qteWorldObjects, [&](const auto& object) { return object && object->QteObjectName() == qteName; });
        if (played != _qteWorldObjects.end()) {
            std::erase_if(_managerState->ObjectStates, [&](const auto& old) { return old.QteObjectId == qteName; });
            _managerState->ObjectStates.push_back((*played)->SaveState);
        }
    }
    FarmCamera::Unlock();
}

}  // namespace game
