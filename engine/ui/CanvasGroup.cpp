#include "engine/ui/CanvasGroup.h"

#include "engine/scene/ComponentClass.h"
#include "engine/scene/Roster.h"
#include "engine/ui/RectFrame.h"

namespace engine {

COMPONENT(CanvasGroup)

bool CanvasGroup::LetsClick(const Node& node) {
    const CanvasGroup* group = node.Get<CanvasGroup>();
    if (group && group->IsOn() && !group->TakesClicks)
        return false;
    return !node.Parent() || LetsClick(*node.Parent());
}

bool CanvasGroup::AnyStaysOpaqueWithin(const Node& node) {
    return std::ranges::any_of(Roster<CanvasGroup>::All(), [&](const CanvasGroup* group) {
        return group->IgnoresParentOpacity && group->IsRunning() && group->GetNode()->IsWithin(&node);
    });
}

void CanvasGroup::Created() {
    RectFrame::Of(this)._group = this;
}

void CanvasGroup::Enabled() {
    Roster<CanvasGroup>::Join(this);
}

void CanvasGroup::Disabled() {
    Roster<CanvasGroup>::Leave(this);
}

}  // namespace engine
