#pragma once

#include "game/interface/orbs/OrbKinds.h"
#include "game/player/TimerState.h"

namespace engine {
class ClipPlayer;
class Image;
class Text;
}  // namespace engine

namespace game {

class TutorialHintBase;

enum class HintOrbState { Disable, Bubble, Dialog, Accepted };

/// The orb in which a worker shows a hint. One tap unfolds the words, and a second one shows the way to the work. Left
/// alone, the orb folds up again, and at last it reports that the player has ignored the hint.
class TutorialHintOrb : public UIWorldAttachableForMoving {
public:
    /// If true, the orb neither folds up nor gives up, however long the player takes. For lessons.
    bool IsPatient = false;

    void SetContent(TutorialHintBase& hint);
    TutorialHintBase* Hint() const { return _hint; }
    bool IsShowingDialogue() const { return _currentState == HintOrbState::Dialog; }
    /// Where the hand of a lesson points. Null once the player has accepted the hint.
    Node* TapPlace() const;
    void FoldUp();

    void UpdateByFrameTick(float deltaTime) override;

private:
    void Initialize() override;
    void Show(Cause cause) override;
    void Hide(Cause cause) override;
    void PointerClicked() override;
    /// Folded up, it is one of the farm's bubbles and keeps clear of them.
    bool ShrinksWithTheFarm() const override { return !IsShowingDialogue(); }

    void SetState(HintOrbState state);
    /// Lets a part of the orb disappear, if it is there, and then calls `next`.
    void Dismiss(ClipPlayer& from, std::function<void()> next);
    void MakeRoomForWords() const;
    void ShowHint();

    Ref<ClipPlayer> _bubbleObject, _infoObject, _infoDisappearEffect;
    Ref<Node> _marker, _showButton;
    Ref<Text> _text;
    Ref<Image> _icon, _defaultIcon;

    Ref<TutorialHintBase> _hint;
    HintOrbState _currentState = HintOrbState::Disable;
    TimerState _closeTimer, _hideTimer;
    PendingCall _delayedAnim;

    BOOST_DESCRIBE_CLASS(TutorialHintOrb, (UIWorldAttachableForMoving), (), (),
                         (_bubbleObject, _infoObject, _infoDisappearEffect, _marker, _showButton, _text, _icon,
                          _defaultIcon))
};

}  // namespace game
