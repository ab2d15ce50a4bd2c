#include "game/farm/views/components/BaseComponentView.h"

#include "game/core/EventAggregator.h"
#include "game/farm/views/SceneObjectView.h"

namespace game {

void BaseComponentView::Init(SceneObjectView& view) {
    _view = &view;
}

SceneObjectView& BaseComponentView::View() const {
    return *_view;
}

std::vector<BaseComponentView*> BaseComponentView::Siblings() const {
    std::vector<BaseComponentView*> siblings;
    for (Component* component : GetNode()->Components()) {
        if (auto* sibling = dynamic_cast<BaseComponentView*>(component); sibling && sibling != this)
            siblings.push_back(sibling);
    }
    return siblings;
}

void BaseComponentView::Started() {
    EventAggregator::instance->HandleComponentStarted(this);
}

}  // namespace game
