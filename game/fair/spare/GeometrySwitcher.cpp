#include "game/fair/spare/GeometrySwitcher.h"

#include "engine/scene/ComponentClass.h"

namespace game::slice {

COMPONENT(GeometrySwitcher)

void GeometrySwitcher::Update(float /*deltaTime*/) {
    const float x = GetNode()->Position().x;
    _nearObject->SetActive(_nearPlane < x && x < _farPlane);
    _farObject->SetActive(x >= _farPlane);
}

}  // namespace game::slice
