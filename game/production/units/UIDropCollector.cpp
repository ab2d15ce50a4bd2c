#include "game/production/units/UIDropCollector.h"

#include "engine/motion/NodeTweens.h"
#include "engine/scene/ComponentClass.h"
#include "engine/ui/paint/Image.h"
#include "game/core/SoundEngine.h"

namespace game {

COMPONENT(UIDropCollector)

void UIDropCollector::Created() {
    FarmDragAndDropableBase::Created();
    OnDragBegan.Add(this, [this] {
        SoundEngine::PlaySound("start_drag");
        OnDropCollectorStartDrag.Raise();
    });
    OnDragEnded.Add(this, [this](DragEnd) { OnDropCollectorEndDrag.Raise(); });
}

Image* UIDropCollector::Icon() const {
    return _icon;
}

void UIDropCollector::PlayCatch() {
    FinishTweens(_icon->GetNode());
    PunchScale(this, _icon->GetNode(), {0.25f, -0.15f, 0}, 0.3f, 3);
}

}  // namespace game
