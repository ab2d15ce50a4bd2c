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

/// A worker's hint. One tap unfolds its words, and a second one lets the finder show the way. Left alone it folds up
/// again, and at last reports that it was ignored.
class TutorialHintOrb : public UIWorldAttachableForMoving {
public:
    /// It neither folds up nor gives up, however long the player takes.
    bool IsPatient = false;

    void SetContent(TutorialHintBase& hint);
    TutorialHintBase* Hint() const { return _hint; }
    bool IsShowingDialogue() const { return _currentState == HintOrbState::Dialog; }
    /// Where a lesson's hand points; none once it is accepted.
    Node* TapPlace() const;
    void FoldUp();

    void UpdateByFrameTick(float deltaTime) override;

private:
    void Initialize() override;
    void Show(Cause cause) override;
    void Hide(Cause cause) override;
    void PointerClicked() override;

    void SetState(HintOrbState state);
    /// Lets `from` disappear if it is there, and then calls `next`.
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
