#include "game/interface/overlays/UIPopupBase.h"

#include "engine/ui/Canvas.h"
#include "game/interface/UIManager.h"

namespace game {

void UIPopupBase::Initialize() {
    UIWindowBase::Initialize();
    _canvas = GetNode()->GetOrAdd<Canvas>();
    if (!CustomCanvasSorting)
        _canvas->SortingLayer = CanvasLayer::Popup;
}

int UIPopupBase::SortingOrder() const {
    return _canvas->Order;
}

void UIPopupBase::SetSortingOrder(int order) {
    if (!CustomCanvasSorting)
        _canvas->Order = order;
}

void UIPopupBase::SetParentWindow(UIWindowBase* parentWindow) {
    _parentClosing.Remove();
    _parentWindow = parentWindow;
    if (_parentWindow)
        _parentClosing = _parentWindow->OnDeactivated.Add(this, &UIPopupBase::ParentWindowClosing);
}

void UIPopupBase::ParentWindowClosing() {
    SetParentWindow(nullptr);
    if (CanBeClosed && IsShowing())
        Close();
}

void UIPopupBase::SetVisibility(bool value) {
    IsOpen = value;
    UIWindowBase::SetVisibility(value);
}

void UIPopupBase::Close() {
    if (UIManager::instance && UIManager::instance->Initialized())
        UIManager::instance->DeactivatePopup(this, true);
    else
        SetVisibility(false);
}

UIOverlayBase::Motion UIPopupBase::GetMotion() const {
    Motion motion = UIWindowBase::GetMotion();
    motion.FadeInSeconds = motion.FadeOutSeconds = OpenAnimationTime();
    return motion;
}

}  // namespace game
