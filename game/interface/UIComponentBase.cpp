#include "game/interface/UIComponentBase.h"

#include "engine/input/Pick.h"
#include "engine/scene/ComponentClass.h"
#include "engine/ui/Graphic.h"
#include "game/camera/FarmCamera.h"

namespace game {
COMPONENT(UIComponentBase)

void UIComponentBase::SetEnabled(bool isEnabled) {
    SetClickFlag(isEnabled);
    SetTransparent(isEnabled);
}

void UIComponentBase::SetTransparent(bool opaque, bool forceSearchGraphics) {
    for (Graphic* graphic : GetGraphicComponents(forceSearchGraphics)) {
        if (graphic)
            graphic->SetAlpha(opaque ? FullAlpha : TransparentAlpha);
    }
}

const std::vector<Ref<Graphic>>& UIComponentBase::GetGraphicComponents(bool forceSearchGraphics) {
    if (_graphicComponents.empty() || forceSearchGraphics) {
        const std::vector<Graphic*> found = GetNode()->GetAllBelow<Graphic>(Search::All);
        _graphicComponents.assign(found.begin(), found.end());
    }
    return _graphicComponents;
}

void UIComponentBase::SetOneShotButton(bool oneShot, bool resetOneShotFlag) {
    OneShotButton = oneShot;
    _oneShotFlag |= resetOneShotFlag;
}

void UIComponentBase::PerformNormalClick() {
    if (OneShotButton && !std::exchange(_oneShotFlag, false))
        return;
    PointerClicked();
    OnClick.Raise();
}

bool UIComponentBase::TakesPresses() const {
    return ReceiveClicks && MayClick(*GetNode());
}

void UIComponentBase::OnPointerDown(const PointerEvent& event) {
    if (!TakesPresses())
        return;
    UIBase::OnPointerDown(event);
    OnDown.Raise();
}

void UIComponentBase::OnPointerUp(const PointerEvent& event) {
    UIBase::OnPointerUp(event);
    if (TakesPresses())
        OnUp.Raise();
}

void UIComponentBase::OnPointerClick(const PointerEvent& /*event*/) {
    OnClickUnconditional.Raise();
    if (!AlwaysAvailable && (!MayClick(*GetNode()) || FarmCamera::IsMovedByHand()))
        return;
    if (ReceiveClicks)
        PerformNormalClick();
    else
        PerformLockedClick();
}

}  // namespace game
