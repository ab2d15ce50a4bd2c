/*
 * Registers the tab as a scene component and turns one count into both the badge's visibility and
 * its text.
 */
#include "game/community/UICountedTab.h"

#include "engine/scene/ComponentClass.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/CanvasGroup.h"
#include "engine/ui/text/Text.h"

namespace game {

COMPONENT(UICountedTab);

void UICountedTab::SetCounter(int count) {
    // A negative count hides the badge too.
    _badge->SetActive(count > 0);
    _counter->SetText(std::to_string(count));
}

}  // namespace game
