#include "game/interface/overlays/UIWindowBase.h"

#include "engine/scene/ComponentClass.h"
#include "game/interface/UIManager.h"

namespace game {

COMPONENT(WindowAnimationCurves)

void UIWindowBase::Initialize() {
    UIOverlayBase::Initialize();
    if (_closeButton)
        _closeButton->OnClick.Add(this, &UIWindowBase::HandleClose);
}

void UIWindowBase::Close() {
    UIManager::instance->DeEnqueueWindow(this);
}

UIOverlayBase::Motion UIWindowBase::GetMotion() const {
    Motion motion = UIOverlayBase::GetMotion();
    if (_curves && !_curves->ShowCurve.IsEmpty())
        motion.Growth = &_curves->ShowCurve;
    if (_curves && !_curves->HideCurve.IsEmpty()) {
        motion.Shrinkage = &_curves->HideCurve;
        motion.FadeOutSeconds = WindowAnimationCurves::HideSeconds;
    }
    return motion;
}

}  // namespace game
