#include "game/interface/controls/lists/UIScrollSnapList.h"

#include "engine/scene/ComponentClass.h"

namespace game {

COMPONENT(UIScrollSnapList)

void UIScrollSnapList::Initialize() {
    UIScrollList::Initialize();
    _snap = GetNode()->GetOrAdd<ScrollSnap>();
    _snap->SnapSeconds = _snapTime;
    _snap->OnSnapping.Add(this, &UIScrollSnapList::HandleSnapping);
    OnDragStarted.Add(this, &UIScrollSnapList::JumpToSnapTarget);
}

void UIScrollSnapList::LateUpdate(float deltaTime) {
    UIScrollList::LateUpdate(deltaTime);
    if (_snapTarget && !ScrollRect().IsGliding())
        _snapTarget = nullptr;
}

ScrollListItem* UIScrollSnapList::GetElementByPosition() const {
    const Node* nearest = _snap->Nearest();
    return nearest ? nearest->Get<ScrollListItem>() : nullptr;
}

void UIScrollSnapList::SnapToTransform(Node* toTransform, bool animated, Callback<> onComplete) {
    _snap->SnapTo(toTransform, animated).OnComplete(std::move(onComplete));
}

void UIScrollSnapList::Stop() {
    ScrollRect().StopMovement();
    _snapTarget = nullptr;
}

void UIScrollSnapList::HandleSnapping(Node& view) {
    _snapTarget = &view;
    OnSnapping.Raise(view.Get<ScrollListItem>());
}

void UIScrollSnapList::JumpToSnapTarget() {
    if (Node* target = std::exchange(_snapTarget, nullptr))
        ScrollRect().SetScrolled(ScrollRect().ScrolledToCenter(target));
}

}  // namespace game
