/*
 * Runs the orb as a small state machine. Showing it leads to Bubble, a tap to Dialog, and a second
 * tap to Accepted, after which the orb hides and the search for the work begins. Every change goes
 * through SetState(), which drops the pending animation step and restarts both timers. The outcome
 * is reported as an event on the hint, so SetContent() has to come before the orb is shown.
 */
#include "game/guidance/hints/TutorialHintOrb.h"

#include "engine/draw/Screen.h"
#include "engine/motion/clips/ClipPlayer.h"
#include "engine/scene/ComponentClass.h"
#include "engine/ui/paint/Image.h"
#include "engine/ui/text/Text.h"
#include "game/camera/FarmCamera.h"
#include "game/configuration/AssetPaths.h"
#include "game/configuration/DB.h"
#include "game/configuration/documents/Tutorials.h"
#include "game/core/EventAggregator.h"
#include "game/core/SoundEngine.h"
#include "game/guidance/hints/TutorialHintBase.h"
#include "game/interface/finding/FindManager.h"
#include "game/people/workers/FarmWorker.h"

namespace game {
namespace {

constexpr std::string_view AppearClip = "hints/orb_appear_legacy", IdleClip = "hints/orb_idle_legacy",
                           DisappearClip = "hints/orb_disappear_legacy";
constexpr float SparkleSeconds = 0.3f;

void Unfold(ClipPlayer& part) {
    part.GetNode()->SetActive(true);
    part.Play(AppearClip);
    part.Queue(IdleClip);
}

}  // namespace

COMPONENT(TutorialHintOrb)

void TutorialHintOrb::Initialize() {
    UIWorldAttachableForMoving::Initialize();
    EventAggregator& hub = *EventAggregator::instance;
    hub.OnActivateOverlay.Add(this, [this] { FoldUp(); });
    hub.OnTutorialSequenceStart.Add(this, [this] { FoldUp(); });
    hub.OnHintDisabled.Add(this, [this](TutorialHintBase* hint) {
        // The event is sent for any hint, so each orb reacts only to its own.
        if (hint == Hint())
            SetVisibility(false);
    });
}

void TutorialHintOrb::SetContent(TutorialHintBase& hint) {
    _hint = &hint;
    _text->SetTerm(hint.Data.Phrase);
    const bool hasIcon = !hint.Data.Icon.empty();
    if (hasIcon)
        _icon->SetPicture(GetIconPath(hint.Data));
    _icon->GetNode()->SetActive(hasIcon);
    _defaultIcon->GetNode()->SetActive(!hasIcon);
}

void TutorialHintOrb::Show(Cause cause) {
    UIWorldAttachableForMoving::Show(cause);
    // An orb that is already unfolded keeps its state when it is shown again.
    if (_currentState == HintOrbState::Disable)
        SetState(HintOrbState::Bubble);
}

void TutorialHintOrb::Hide(Cause cause) {
    SetState(HintOrbState::Disable);
    UIWorldAttachableForMoving::Hide(cause);
}

Node* TutorialHintOrb::TapPlace() const {
    if (IsShowingDialogue())
        return _showButton;
    return _currentState == HintOrbState::Bubble ? _marker.Get() : nullptr;
}

void TutorialHintOrb::FoldUp() {
    if (IsShowingDialogue())
        SetState(HintOrbState::Bubble);
}

void TutorialHintOrb::UpdateByFrameTick(float deltaTime) {
    UIWorldAttachableForMoving::UpdateByFrameTick(deltaTime);
    if (IsPatient || !_hint || _currentState == HintOrbState::Disable)
        return;
    // Folding up restarts the hide timer as well. With a close delay of 5 and a hide delay of 10,
    // an opened dialogue folds at 5 and the hint counts as ignored at 15.
    if (_closeTimer.IsDone())
        FoldUp();
    // Without a target the orb has nobody to hang over, so it gives up without waiting for the
    // timer.
    const bool hasTellerLeft = !WorldTarget;
    if (_hideTimer.IsDone() || hasTellerLeft) {
        SetVisibility(false);
        EventAggregator::instance->HandleHintIgnored(_hint);
    }
}

void TutorialHintOrb::PointerClicked() {
    // Read before SetState(), which changes the answer.
    const bool wasOpen = IsShowingDialogue();
    // Taps while the orb is disabled or already accepted are dropped, so a hint can't be accepted
    // twice.
    if (!wasOpen && _currentState != HintOrbState::Bubble)
        return;
    SetState(wasOpen ? HintOrbState::Accepted : HintOrbState::Dialog);
    SoundEngine::PlaySound("puddle_drop");
    if (wasOpen)
        return EventAggregator::instance->HandleHintAccepted(_hint);
    MakeRoomForWords();
    EventAggregator::instance->HandleHintOpened(_hint);
}

/// High on the screen they would unfold beneath the counters.
void TutorialHintOrb::MakeRoomForWords() const {
    constexpr float HighestWithRoom = 0.6f, Seconds = 0.4f;
    const FarmWorker* teller = _hint ? _hint->GetWorker() : nullptr;
    const FarmCamera* camera = FarmCamera::Instance;
    // On a screen 1000 high, the camera moves only for a worker above 600.
    if (teller && camera &&
        camera->EngineCamera()->WorldToScreen(teller->Position()).y > HighestWithRoom * Screen::Size().y)
        FarmCamera::LookAt(teller->Position(), Seconds, Ease::OutQuad);
}

void TutorialHintOrb::SetState(HintOrbState state) {
    _currentState = state;
    // Otherwise a step left over from the last state could still unfold its part on top of the new
    // one.
    _delayedAnim.Cancel();
    const cfg::TutorialHintSettings& settings = DB::TutorialHintSettings();
    _closeTimer.SetTarget(settings.CloseDelay);
    _hideTimer.SetTarget(settings.HideDelay);

    switch (state) {
        case HintOrbState::Bubble: return Dismiss(*_infoObject, [this] { Unfold(*_bubbleObject); });
        case HintOrbState::Dialog: return Dismiss(*_bubbleObject, [this] { Unfold(*_infoObject); });
        case HintOrbState::Accepted:
            // A quick second tap may have cancelled the bubble's disappearance halfway, which
            // leaves its node active, so it is switched off directly.
            _bubbleObject->GetNode()->SetActive(false);
            return Dismiss(*_infoObject, [this] { ShowHint(); });
        case HintOrbState::Disable:
            for (ClipPlayer* part : {_bubbleObject.Get(), _infoObject.Get(), _infoDisappearEffect.Get()})
                part->GetNode()->SetActive(false);
    }
}

// If the part is already inactive, `next` runs at once, within this call. Otherwise it waits for
// the length of the clip, and a change of state in the meantime cancels it.
void TutorialHintOrb::Dismiss(ClipPlayer& from, std::function<void()> next) {
    if (!from.GetNode()->IsActive())
        return next();
    from.Play(DisappearClip);
    _delayedAnim = DelayedCall(this, from.ClipLength(DisappearClip), [&from, next = std::move(next)] {
        from.GetNode()->SetActive(false);
        next();
    });
}

void TutorialHintOrb::ShowHint() {
    _infoDisappearEffect->GetNode()->SetActive(true);
    _infoDisappearEffect->Play();
    _delayedAnim = DelayedCall(this, SparkleSeconds, [this] {
        // The orb is gone before the search starts to show the way. Completion is reported last,
        // and the manager then disables the hint.
        SetVisibility(false);
        FindManager::instance->FindHintTarget(_hint->Selector);
        EventAggregator::instance->HandleHintCompleted(_hint);
    });
}

}  // namespace game
