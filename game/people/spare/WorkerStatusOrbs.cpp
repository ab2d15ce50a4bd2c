/*
 * Runs the orbs that follow workers or stand over buildings. Those for one worker get him through
 * `SetWorker`, and some override `SetVisibility` to tie showing and hiding to effects, clicks or
 * the worker's own pause. Because hiding may be refused or may wait for a fade, a caller can't
 * take an orb to be gone when `SetVisibility(false)` returns. Fades and delayed calls outlive the
 * method that starts them, so each method first settles what an earlier one left running.
 */
#include "game/people/spare/WorkerStatusOrbs.h"

#include "engine/draw/visuals/Particles.h"
#include "engine/motion/NodeTweens.h"
#include "engine/scene/ComponentClass.h"
#include "engine/ui/paint/Image.h"
#include "game/configuration/DB.h"
#include "game/configuration/documents/Presentation.h"
#include "game/configuration/documents/Sounds.h"
#include "game/core/EventAggregator.h"
#include "game/core/SoundEngine.h"
#include "game/core/time/TimeManager.h"
#include "game/core/time/TimeUtils.h"
#include "game/interface/Fades.h"
#include "game/interface/controls/bars/ProgressBar.h"
#include "game/interface/controls/buttons/UIButton.h"
#include "game/interface/tooltips/UITooltipBase.h"
#include "game/people/workers/FarmWorker.h"
#include "game/people/workers/WorkersManager.h"

namespace game {

COMPONENT(UIOrbWorkerLevelUp)
COMPONENT(UIOrbEnergyRegen)
COMPONENT(UIOrbWorkerDebug)
COMPONENT(UIOrbWorkerUINode)
COMPONENT(UIOrbWorkerTarget)
COMPONENT(UIOrbHiringCompleted)
COMPONENT(UIOrbAcademyDone)

void UIOrbOfWorker::SetWorker(FarmWorker& worker) {
    _worker = &worker;
    if (_icon)
        _icon->SetPicture(worker.PortraitIcon());
}

// Learning

void UIOrbWorkerLevelUp::Initialize() {
    UIOrbOfWorker::Initialize();
    _bigWindowParent->SetActive(false);
    OnClick.Add(this, &UIOrbWorkerLevelUp::LearnSkill);
}

void UIOrbWorkerLevelUp::SetVisibility(bool value) {
    // The request is dropped, not put off: whoever wants the orb hidden has to ask again after the
    // effect. Clicks stay as they were.
    if (!value && _doneVfx && _doneVfx->IsPlaying())
        return;
    UIOrbOfWorker::SetVisibility(value);
    ReceiveClicks = _canLearnSkill = value;
}

void UIOrbWorkerLevelUp::LearnSkill() {
    constexpr float LearningSeconds = 3;
    // The first call takes the permission away, so a second click during the wait does nothing.
    // `SetVisibility(true)` gives it back.
    if (!std::exchange(_canLearnSkill, false))
        return;
    ReceiveClicks = false;
    _smallWindowParent->SetActive(false);
    // The small window comes back only after the orb was told to hide, ready for the next time it
    // shows.
    TimeManager::instance->DelayedCall(this, LearningSeconds, [this] {
        SetVisibility(false);
        _smallWindowParent->SetActive(true);
    });
}

void UIOrbWorkerLevelUp::Open() {
    if (_bigWindowParent->IsActive())
        return;
    RunCrossFadeAnimation(_smallWindowParent, _bigWindowParent);
    GetNode()->SetAsLastSibling();
}

void UIOrbWorkerLevelUp::Wait() {
    RunCrossFadeAnimation(_bigWindowParent, _smallWindowParent);
    SetVisibility(false);
}

void UIOrbWorkerLevelUp::RunCrossFadeAnimation(Node* from, Node* to) {
    constexpr float Seconds = 0.3f;
    // `Wait` soon after `Open` fades back to the window that the first fade was to switch off.
    // That fade has to end before both windows are turned on, or its closing call would switch off
    // the one now wanted.
    _lastAnimationSequence.Finish();
    from->SetActive(true);
    to->SetActive(true);
    _lastAnimationSequence =
        TweenSequence(this).Append(Fade(this, from, 0, Seconds)).Join(Fade(this, to, 1, Seconds)).AppendCall([from] {
            from->SetActive(false);
        });
}

// Resting

void UIOrbEnergyRegen::Initialize() {
    UIOrbOfWorker::Initialize();
    SpeedUpButton->OnClick.Add(this, [this] { OnSpeedUpClick.Raise(); });
    SpeedUpButton->SetText(std::to_string(WorkerEnergy::SpeedUpRestingPrice));
    Tutorial_HideHand();
}

void UIOrbEnergyRegen::Enabled() {
    constexpr float PulseOpacity = 0.3f, PulseSeconds = 0.3f;
    UIOrbOfWorker::Enabled();
    // Disabling may cut the pulse off at any opacity down to 0.3, so each new one starts from
    // full.
    SetOpacity(_sectionProgressBar->GetNode(), 1);
    Fade(WhileActive(), _sectionProgressBar->GetNode(), PulseOpacity, PulseSeconds).Yoyo();
}

void UIOrbEnergyRegen::UpdateByFrameTick(float deltaTime) {
    UIOrbOfWorker::UpdateByFrameTick(deltaTime);
    if (!_worker)
        return;
    const float timeLeft = _worker->Energy().GetFullRegenTimeLeft();
    _timerText->SetText(timeLeft > 0 ? TimeUtils::GetTimeCaption(timeLeft) : "");
    _progressBar->SetProgress(_worker->Energy().EnergyRatioRounded(), true);
    // Runs one section ahead of the main bar, so that the part sticking out is the section being
    // filled.
    _sectionProgressBar->SetProgress(_worker->Energy().EnergyRatioRounded() + 1.0f / WorkerEnergy::SectionsCount);
}

void UIOrbWorkerDebug::SetContent(std::string_view state, const FarmWorker& worker) {
    const WorkerState& saved = worker.SaveState();
    // Only the first skill is named, and none leaves a blank. The level is shown one higher than
    // saved: 4 reads as 5.
    _stateCaption->SetText(fmt::format("{} | Modifier: {}\n{}\nHP: {}\nXP: {}\nLevel: {}",
                                       saved.Skills.empty() ? "" : saved.Skills[0].SkillId, worker.ProductionPointBoost,
                                       state, saved.energy, saved.xp, saved.level + 1));
}

// Holding him up

void UIOrbWorkerUINode::SetVisibility(bool value) {
    constexpr float FadeSeconds = 0.75f;
    // An earlier fade must not outlast this call, as its completion would set the visibility that
    // was asked for then.
    FinishTweens(this);
    // Only a change of value touches the worker, so showing the orb twice in a row pauses him
    // once. The flag changes even without a worker.
    if (std::exchange(_holdsWorker, value) != value && _worker) {
        if (value) {
            _worker->Pause();
            _worker->AttentionIdle();
        } else {
            _worker->Resume(true, false);
        }
    }
    // Fading in needs the orb visible from the start. Fading out keeps it so until the 0.75
    // seconds are over.
    if (value)
        UIOrbOfWorker::SetVisibility(true);
    Fade(this, GetNode(), value ? 1 : 0, FadeSeconds).OnComplete([this, value] {
        UIOrbOfWorker::SetVisibility(value);
    });
}

void UIOrbWorkerUINode::Subscribe() {
    EventAggregator::instance->OnFrameTick.Add(WhileWanted(), [this](float /*deltaTime*/) {
        if (UITooltipBase::IsPressedBeside(_hitArea))
            Dismiss();
    });
}

void UIOrbWorkerUINode::Dismiss() {
    // A tap on the orb and a press beside it both end here. The first clears `_holdsWorker`, which
    // makes further ones do nothing until the orb shows again.
    if (_holdsWorker && _worker && _worker->CanClick)
        SetVisibility(false);
}

void UIOrbWorkerTarget::Initialize() {
    UIOrbOfWorker::Initialize();
    // The pin is hidden while pressed, unless `LockDrag` is set. Then it stays in place, and the
    // release finds it active and has nothing to drop.
    OnDown.Add(this, [this] { _root->SetActive(WorkersManager::instance->LockDrag); });
    OnUp.Add(this, [this] {
        if (!_root->IsActive())
            AnimateDrop();
    });
}

void UIOrbWorkerTarget::Show(Cause cause) {
    UIOrbOfWorker::Show(cause);
    AnimateDrop();
}

void UIOrbWorkerTarget::AnimateDrop() {
    constexpr float LiftedScale = 1.4f, LiftedHeight = 25;
    // Older tweens would go on writing the same scale and position. The pin then starts 1.4 times
    // as large and 25 up, shrinks to size 1 in 0.12 seconds and bounces down to 0 in 0.25.
    StopTweens(_root);
    _root->SetActive(true);
    _root->SetLocalScale(Vec3(LiftedScale));
    _root->SetLocalPosition(Axis::Up * LiftedHeight);
    TweenScale(this, _root, 1, 0.12f);
    TweenLocalPosition(this, _root, Coordinate::Y, 0, 0.25f).With(Ease::OutBounce);
}

void UIOrbHiringCompleted::PointerClicked() {
    SoundEngine::PlaySound(DB::UiSettings().ButtonTapSound);
}

}  // namespace game
