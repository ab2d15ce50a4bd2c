#include "game/interface/Fades.h"

#include "engine/scene/Node.h"
#include "engine/ui/CanvasGroup.h"

namespace game {

void SetOpacity(Node* node, float opacity) {
    node->GetOrAdd<CanvasGroup>()->Opacity = opacity;
}

RunningTween Fade(const Object* owner, Node* node, float opacity, float seconds) {
    CanvasGroup* group = node->GetOrAdd<CanvasGroup>();
    const auto get = [group] { return group->Opacity; };
    return TweenTo(owner, get, opacity, seconds, [group](float now) { group->Opacity = now; }).Target(group);
}

}  // namespace game
