#include "game/tutorial/spare/ClickableObject.h"

#include "engine/input/Pick.h"
#include "engine/scene/ComponentClass.h"
#include "game/camera/FarmCamera.h"

namespace game {

COMPONENT(ClickableObject)

void ClickableObject::OnPointerClick(const PointerEvent& /*event*/) {
    if (MayClick(*GetNode()) && !(FarmCamera::Instance && FarmCamera::Instance->IsScrollingOrInertia()))
        OnClick.Raise(this);
}

}  // namespace game
