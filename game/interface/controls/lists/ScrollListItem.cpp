#include "game/interface/controls/lists/ScrollListItem.h"

#include "engine/scene/ComponentClass.h"

namespace game {

COMPONENT(ScrollListItem)

void ScrollListItem::SetContent(IScrollListItemData* data) {
    _baseData = data;
    CancelDelayed();
}

void ScrollListItem::SetObservable(bool value) {
    if (!value)
        CancelDelayed();
    else if (_baseData && !_baseData->Seen && !_delayedSeen.IsPending())
        _delayedSeen = DelayedCall(this, _timeToSee, [this] { HandleElementSeen(); });
}

void ScrollListItem::HandleElementSeen() {
    if (_baseData)
        _baseData->Seen = true;
}

void ScrollListItem::Disabled() {
    UIBase::Disabled();
    CancelDelayed();
}

}  // namespace game
