#include "game/interface/controls/UISwitchableContainer.h"

#include "engine/scene/ComponentClass.h"

namespace game {

COMPONENT(UISwitchableContainer)

void UISwitchableContainer::Initialize() {
    UIBase::Initialize();
    for (Node* object : _objects) {
        if (object && object != _initialObject)
            object->SetActive(false);
    }
    _currentActive = _initialObject;
}

void UISwitchableContainer::SetActiveByIndex(int index) {
    if (_currentActive)
        _currentActive->SetActive(false);
    _currentActive = index >= 0 && index < std::ssize(_objects) ? _objects[index] : nullptr;
    if (_currentActive)
        _currentActive->SetActive(true);
}

}  // namespace game
