#pragma once

#include "engine/motion/Tween.h"
#include "game/core/EventPayloads.h"
#include "game/interface/orbs/OrbKinds.h"

namespace engine {
class Image;
class Particles;
}  // namespace engine

// Spare: nothing shows any of these orbs yet. Each has its template in UI/Orbs.

namespace game {

class ProgressBar;
class UIButton;

/// What the orbs that go about with one worker have in common.
class UIOrbOfWorker : public UIWorldAttachableForMoving {
public:
    void SetWorker(FarmWorker& worker);

protected:
    Ref<FarmWorker> _worker;
    /// The worker's portrait.
    OptionalRef<Image> _icon;

    BOOST_DESCRIBE_CLASS(UIOrbOfWorker, (UIWorldAttachableForMoving), (), (_icon), ())
};

/// Says that a worker can learn something: a small marker that opens into a question.
class UIOrbWorkerLevelUp : public UIOrbOfWorker {
public:
    Ref<UIButton> LearnButton, WaitButton;

    /// Shows or hides the orb. While its effect plays, it can't be hidden.
    void SetVisibility(bool value) override;
    void LearnSkill();
    void Open();
    void Wait();

private:
    void Initialize() override;
    void RunCrossFadeAnimation(Node* from, Node* to);

    Ref<Node> _bigWindowParent, _smallWindowParent;
    OptionalRef<Particles> _doneVfx;
    bool _canLearnSkill = true;
    RunningTween _lastAnimationSequence;

    BOOST_DESCRIBE_CLASS(UIOrbWorkerLevelUp, (UIOrbOfWorker), (LearnButton, WaitButton), (),
                         (_bigWindowParent, _smallWindowParent, _doneVfx))
};

/// Shows how far a worker has rested, with the section that is being filled.
class UIOrbEnergyRegen : public UIOrbOfWorker {
public:
    Ref<UIButton> SpeedUpButton;
    Event<> OnSpeedUpClick;

    void UpdateByFrameTick(float deltaTime) override;
    void Tutorial_ShowHand() { _tutorialHand->SetActive(true); }
    void Tutorial_HideHand() { _tutorialHand->SetActive(false); }

private:
    void Initialize() override;
    void Enabled() override;

    Ref<ProgressBar> _progressBar, _sectionProgressBar;
    Ref<Text> _timerText;
    Ref<Node> _tutorialHand;

    BOOST_DESCRIBE_CLASS(UIOrbEnergyRegen, (UIOrbOfWorker), (SpeedUpButton), (),
                         (_progressBar, _sectionProgressBar, _timerText, _tutorialHand))
};

/// Shows a worker's figures to developers.
class UIOrbWorkerDebug : public UIWorldAttachableForMoving {
public:
    void SetContent(std::string_view state, const FarmWorker& worker);

private:
    Ref<Text> _stateCaption;

    BOOST_DESCRIBE_CLASS(UIOrbWorkerDebug, (UIWorldAttachableForMoving), (), (), (_stateCaption))
};

/// Has a worker stand and wave while it shows. A tap on it, or a press anywhere else, lets him go on.
class UIOrbWorkerUINode : public UIOrbOfWorker {
public:
    void SetVisibility(bool value) override;

private:
    void Subscribe() override;
    void PointerClicked() override { Dismiss(); }
    void Dismiss();

    Ref<Node> _hitArea;
    bool _holdsWorker = false;

    BOOST_DESCRIBE_CLASS(UIOrbWorkerUINode, (UIOrbOfWorker), (), (), (_hitArea))
};

/// A pin with a worker's portrait, which is lifted while it is pressed and then drops back.
class UIOrbWorkerTarget : public UIOrbOfWorker {
    void Initialize() override;
    void Show(Cause cause) override;
    void AnimateDrop();

    Ref<Node> _root;

    BOOST_DESCRIBE_CLASS(UIOrbWorkerTarget, (UIOrbOfWorker), (), (), (_root))
};

/// Stands over a house into which a new worker has moved.
class UIOrbHiringCompleted : public UIWorldAttachableForMoving {
public:
    void Tutorial_ShowHand() { _tutorialHand->SetActive(true); }
    void Tutorial_HideHand() { _tutorialHand->SetActive(false); }

private:
    void PointerClicked() override;

    Ref<Node> _tutorialHand;

    BOOST_DESCRIBE_CLASS(UIOrbHiringCompleted, (UIWorldAttachableForMoving), (), (), (_tutorialHand))
};

/// Stands over the academy when a course has ended.
class UIOrbAcademyDone : public UIWorldAttachableForMoving {
    BOOST_DESCRIBE_CLASS(UIOrbAcademyDone, (UIWorldAttachableForMoving), (), (), ())
};

}  // namespace game
