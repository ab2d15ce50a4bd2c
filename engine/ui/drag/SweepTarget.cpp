/*
 * Raises OnSwept when a pressed, uncancelled pointer enters a node that may be clicked.
 */
#include "engine/ui/drag/SweepTarget.h"

#include "engine/input/Pick.h"
#include "engine/scene/ComponentClass.h"

namespace engine {

COMPONENT(SweepTarget)

void SweepTarget::OnPointerEnter(const PointerEvent& event) {
    if (event.IsPressed && !event.IsCancelled && MayClick(*GetNode()))
        OnSwept.Raise(event);
}

}  // namespace engine
