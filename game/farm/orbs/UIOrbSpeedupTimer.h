#pragma once

#include <vector>

#include "engine/core/Callback.h"
#include "engine/ui/text/Text.h"
#include "game/interface/controls/buttons/UISpeedupButton.h"
#include "game/interface/orbs/OrbKinds.h"

namespace game {

class TimerState;

/// Shows how long some work on the farm still takes, offers to finish it for gems, and turns into a button when it is
/// done. The templates of its subclasses use "UI/Orbs/Parts/SpeedupTimer".
class UIOrbSpeedupTimer : public UIOrbAbstractForBuilding {
public:
    Event<> OnReadyClick;

    /// The timer may be none, and must outlive the orb. `handleSpeedup` comes when the player has agreed to the price,
    /// and is to take that. A press on the `additionalTargets`, in the interface or on the farm, leaves the offer open.
    void SetContent(const TimerState* targetTimer, Callback<> handleSpeedup, std::string_view speedupHint = "",
                    const std::vector<Node*>& additionalTargets = {});
    void SetTimer(const TimerState* timer) { _targetTimer = timer; }
    float Progress() const;

    /// Offers to skip the rest of the time, in place of the small bubble, until a press elsewhere.
    void ShowSpeedup();
    void HideSpeedup();
    void HideTutorialHand() { _tutorialHand->SetActive(false); }

    void ToggleProgress(bool doShow) { _inProgress->SetActive(doShow); }
    void ToggleCompleted(bool doShow);
    virtual void SetReadyToUnwrap(bool value);
    UIButton* ButtonReady() const { return _buttonReady; }
    UISpeedupButton* ButtonConfirmSpeedup() const { return _buttonConfirmSpeedup; }

    void UpdateByFrameTick(float deltaTime) override;
    void UpdatePosition() override;

    // Only tests call this at present.

    /// Offers to skip the rest of the time, points a lesson's hand at that, and keeps it open.
    void ShowTutorialHand();

protected:
    void Initialize() override;
    bool ShrinksWithTheFarm() const override { return !_speedupObject->IsActive(); }
    /// Whether the orb's bars are filled.
    virtual bool DoShowProgress() const;
    virtual void UpdateVisualTimer(float secondsLeft);
    virtual void OnShowSpeedup();
    virtual void OnHideSpeedup();

    const TimerState* _targetTimer = nullptr;
    Ref<Node> _inProgress, _completed;

private:
    float GetTimeLeft() const;
    void PopIn(Node& face);
    void UpdatePriority();
    void UpdateProgress();
    void UpdateMissclickForSpeedup();
    void HandleSpeedupClick();

    Ref<Node> _timerObject, _speedupObject, _tutorialHand;
    Ref<UISpeedupButton> _buttonConfirmSpeedup;
    Ref<UIButton> _buttonReady;
    Ref<Text> _title;
    /// Both the bubble and the offer have a bar and a text.
    std::vector<Ref<Graphic>> _timerFill;
    std::vector<Ref<Text>> _timerText;

    Callback<> _onSpeedupConfirmed;
    std::vector<Ref<Node>> _additionalTargets;
    int64_t _offerFrame = -1;
    int _ownPriority = 0;

    BOOST_DESCRIBE_CLASS(UIOrbSpeedupTimer, (UIOrbAbstractForBuilding), (), (_inProgress, _completed),
                         (_timerObject, _speedupObject, _tutorialHand, _buttonConfirmSpeedup, _buttonReady, _title,
                          _timerFill, _timerText))
};

}  // namespace game
