#include "game/interface/UIBase.h"

#include "engine/input/Input.h"
#include "engine/motion/ClipPlayer.h"
#include "engine/scene/ComponentClass.h"
#include "game/interface/UIManager.h"

namespace game {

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

void UIBase::OnPointerDown(const PointerEvent& /*event*/) {
    if (UIManager::instance)
        UIManager::instance->SetInput(this);
    StartDetectLongTap();
}

void UIBase::OnPointerUp(const PointerEvent& /*event*/) {
    StopDetectLongTap();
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
