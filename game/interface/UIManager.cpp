#include "game/interface/UIManager.h"

#include "game/core/EventAggregator.h"
#include "game/core/NotYet.h"

namespace game {

UIOverlayBase* UIManager::GetTop() const {
    NotYet("interface: which overlay is on top");
    return nullptr;
}

UIOverlayBase* UIManager::GetTopWithBlur() const {
    NotYet("interface: which overlay blurs the farm");
    return nullptr;
}

bool UIManager::IsDevkeysVisible() const {
    NotYet("interface: are the developer keys shown");
    return false;
}

void UIManager::SetInput(UIBase* element) {
    EventAggregator::instance->HandleUGUIInput(element);
}

}  // namespace game
