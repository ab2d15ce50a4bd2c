#include "game/interface/UIBase.h"

#include "engine/input/Input.h"
#include "engine/motion/clips/ClipPlayer.h"
#include "engine/scene/ComponentClass.h"
#include "game/interface/UIComponentBase.h"
#include "game/interface/UIManager.h"

namespace game {
namespace {

/// A click on a label or a bar within a button goes to that button, which counts only those whose press it has heard.
UIComponentBase* ClickableAround(const UIBase& element) {
    const Node* clickable = NearestHandler<ClickHandler>(element.GetNode());
    return clickable && clickable != element.GetNode() ? clickable->Get<UIComponentBase>() : nullptr;
}

}  // namespace

COMPONENT(UIBase)

void UIBase::Preload() {
    if (!std::exchange(_preloaded, true))
        FindComponents();
}

void UIBase::SetVisibilityAnimated(bool value) {
    GetNode()->SetActive(value);
    if (ClipPlayer* player = GetNode()->Get<ClipPlayer>(); player && value)
        player->Play();
}

void UIBase::OnPointerDown(const PointerEvent& event) {
    if (UIManager::instance)
        UIManager::instance->SetInput(this);
    StartDetectLongTap();
    if (UIComponentBase* clickable = ClickableAround(*this))
        clickable->OnPointerDown(event);
}

void UIBase::OnPointerUp(const PointerEvent& event) {
    StopDetectLongTap();
    if (UIComponentBase* clickable = ClickableAround(*this))
        clickable->OnPointerUp(event);
}

void UIBase::StartDetectLongTap() {
    StopDetectLongTap();
    _longTap = DelayedCall(this, LongTapTargetTime, [this] {
        IsLongTapActive = Input::IsHeld();
        if (IsLongTapActive)
            OnLongTap.Raise();
    });
}

void UIBase::StopDetectLongTap() {
    _longTap.Cancel();
    IsLongTapActive = false;
}

}  // namespace game
