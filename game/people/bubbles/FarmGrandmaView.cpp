#include "game/people/bubbles/FarmGrandmaView.h"

#include "engine/scene/ComponentClass.h"
#include "game/farm/views/Touches.h"
#include "game/people/bubbles/FarmBubbleDialogManager.h"

namespace game {

COMPONENT(FarmGrandmaView)

void FarmGrandmaView::OnPointerClick(const PointerEvent& /*event*/) {
    if (TapIsFor(*GetNode()))
        FarmBubbleDialogManager::instance->GetDialog(*GetNode(), DialogTarget::Grandma, false);
}

}  // namespace game
