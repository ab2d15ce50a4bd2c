#include "game/interface/overlays/UIOverlayBase.h"

#include <algorithm>

#include "engine/core/Errors.h"
#include "engine/input/Input.h"
#include "engine/ui/CanvasGroup.h"
#include "game/camera/FarmCamera.h"
#include "game/configuration/DB.h"
#include "game/configuration/documents/Presentation.h"
#include "game/core/EventAggregator.h"
#include "game/interface/UIManager.h"
#include "game/interface/overlays/MissclickHelper.h"
#include "game/interface/overlays/WindowAnimationCurves.h"
#include "game/interface/overlays/WindowsRootController.h"

namespace game {
namespace {

float ShareOf(float elapsed, float seconds) {
    return elapsed < seconds ? elapsed / seconds : 1;
}

void SetTutorialHintsVisible(bool visible) {
    UIManager::instance->SetOrbsVisibleByType("TutorialHintOrb", visible);
}

}  // namespace

void UIOverlayBase::Initialize() {
    _canvasGroup = GetNode()->GetOrAdd<CanvasGroup>();
    InitializeBackgroundTargets();
    OnActivated.Add(this, &UIOverlayBase::HandleActivation);
    OnDeactivated.Add(this, &UIOverlayBase::HandleDeactivation);
}

void UIOverlayBase::Destroyed() {
    // Blur, heads-up display and all who wait go by its end, unless the whole interface goes with it.
    const Component* root = UIManager::instance ? UIManager::instance->WindowsRoot.Get() : nullptr;
    if (_state == OverlayState::Hidden || !root || !root->IsAlive())
        return;
    EndClosing();
    HandleDeactivation();
}

void UIOverlayBase::InitializeBackgroundTargets() {
    BackgroundTargets = AdditionalBackgrounds;
    BackgroundTargets.insert(BackgroundTargets.begin(), MainBackground);
}

bool UIOverlayBase::IsMisscliked() const {
    const auto isOnOverlay = [this](const Node* hit) {
        return std::ranges::any_of(BackgroundTargets, [&](Node* target) { return target && hit->IsWithin(target); });
    };
    // The press that has opened it doesn't close it again.
    return Input::WentDown() && Clock::FrameNumber() != _openingFrame &&
           std::ranges::none_of(MissclickHelper::GetHits(), isOnOverlay);
}

void UIOverlayBase::SetVisibility(bool value) {
    if (value)
        BeginOpening();
    else
        BeginClosing();
}

void UIOverlayBase::Show(bool value) {
    if (!value && IsShowing()) {
        Close();
        FinishClosing();
    }
    UIBase::Show(value);
}

HudHiding UIOverlayBase::HidesOfHud() const {
    return ParentOverlay ? ParentOverlay->HidesOfHud() : HudHiding::All;
}

void UIOverlayBase::BeginOpening() {
    FinishClosing();
    if (IsShowing() || !IsAlive())
        return;
    _state = OverlayState::Opening;
    _openingFrame = Clock::FrameNumber();
    _canvasGroup->BlocksPointer = true;
    _shareStoodIn = 0;
    Show(true);

    const Motion motion = GetMotion();
    const auto show = [this, motion](float elapsed) {
        ShowFade(Eased(Ease::OutQuad, ShareOf(elapsed, motion.FadeInSeconds)));
        if (motion.Growth)
            GetNode()->SetLocalScale(Vec3(motion.Growth->At(ShareOf(elapsed, WindowAnimationCurves::ShowSeconds))));
    };
    Animate(std::max(motion.FadeInSeconds, motion.Growth ? WindowAnimationCurves::ShowSeconds : 0), show,
            [this] { _state = OverlayState::Shown; });
    OnActivated.Raise();
}

void UIOverlayBase::BeginClosing() {
    if (_state == OverlayState::Hidden)
        Show(false);
    if (!IsShowing() || !IsAlive())
        return;
    const float opacity = _fade;
    const Vec3 scale = GetNode()->LocalScale();
    _motion.Stop();
    _state = OverlayState::Closing;
    _canvasGroup->BlocksPointer = false;
    SetCameraLock(false);

    const Motion motion = GetMotion();
    const auto show = [this, motion, opacity, scale](float elapsed) {
        ShowFade(opacity * (1 - ShareOf(elapsed, motion.FadeOutSeconds)));
        if (const float share = ShareOf(elapsed, WindowAnimationCurves::HideSeconds); motion.Shrinkage)
            GetNode()->SetLocalScale(scale * (1 - motion.Shrinkage->At(share)));
    };
    Animate(motion.FadeOutSeconds, show, [this] { EndClosing(); });
}

void UIOverlayBase::Animate(float seconds, std::function<void(float)> show, std::function<void()> end) {
    show(0);
    if (seconds <= 0)
        return end();
    // A window that stops all of its own tweens must not stay half open.
    const auto skip = [=] {
        show(seconds);
        end();
    };
    _motion = Tween(this, 0.0f, seconds, seconds, show).With(Ease::Linear).OnComplete(end).OnStop(skip);
}

void UIOverlayBase::ShowFade(float opacity) {
    _fade = opacity;
    _canvasGroup->Opacity = _fade * (1 - _shareStoodIn);
}

void UIOverlayBase::FollowStandIn(bool hasStandIn, float deltaTime) {
    if (!IsShowing() || (!hasStandIn && _shareStoodIn == 0))
        return;
    const float step = ShareOf(deltaTime, OpenAnimationTime());
    _shareStoodIn = std::clamp(_shareStoodIn + (hasStandIn ? step : -step), 0.0f, 1.0f);
    _canvasGroup->BlocksPointer = !hasStandIn;
    ShowFade(_fade);
}

void UIOverlayBase::FinishClosing() {
    if (_state == OverlayState::Closing)
        _motion.Finish();
}

void UIOverlayBase::EndClosing() {
    _state = OverlayState::Hidden;
    _whileOpen.Reset();
    Show(false);
    GetNode()->SetLocalScale(Vec3(1));
    OnDeactivated.Raise();
    if (_isDiscarded)
        GetNode()->Destroy();
}

void UIOverlayBase::DestroyWhenHidden() {
    _isDiscarded = true;
    if (_state == OverlayState::Hidden)
        GetNode()->Destroy();
}

void UIOverlayBase::SetCameraLock(bool holds) {
    if (std::exchange(_holdsCamera, holds) == holds)
        return;
    if (holds)
        FarmCamera::Lock(this);
    else
        FarmCamera::DecreaseLock(this);
}

void UIOverlayBase::HandleActivation() {
    // Some popups open on the loading screen, before there is a hub.
    if (EventAggregator* hub = EventAggregator::instance) {
        hub->OnFrameTick.Add(WhileOpen(), [this](float deltaTime) { FrameUpdate(deltaTime); });
        hub->OnSecondTick.Add(WhileOpen(), [this](float deltaTime) { PerSecondUpdate(deltaTime); });
    }
    if (HideTutorialHintsOnOpen)
        SetTutorialHintsVisible(false);
    Opened();
}

void UIOverlayBase::HandleDeactivationStarted() {
    OnDeactivationStarted.Raise();
    if (HideTutorialHintsOnOpen && !UIManager::instance->IsBusyWith(Activity::Tutorial))
        SetTutorialHintsVisible(true);
}

void UIOverlayBase::HandleDeactivation() {
    Guarded("Closing an overlay", [this] { Closed(); });
    if (EventAggregator* hub = EventAggregator::instance)
        hub->HandleOverlayDeactivated(this);
    if (UIManager::instance)
        UIManager::instance->AnnounceWhatIsFree();
}

void UIOverlayBase::CollectParts(std::vector<Object*>& parts) {
    UIBase::CollectParts(parts);
    if (_whileOpen)
        parts.push_back(_whileOpen.Get());
}

UIOverlayBase::Motion UIOverlayBase::GetMotion() const {
    return {.FadeInSeconds = OpenAnimationTime() / 2};
}

float UIOverlayBase::OpenAnimationTime() {
    return DB::instance ? DB::UiSettings().WindowOpenAnimationTime : WindowAnimationCurves::HideSeconds;
}

}  // namespace game
