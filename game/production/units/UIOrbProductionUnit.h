#pragma once

#include "engine/ui/text/Text.h"
#include "game/interface/controls/buttons/UISpeedupButton.h"
#include "game/interface/orbs/OrbKinds.h"

namespace game {

class ProductionObjectBase;
class TimerState;

/// The orb of a field's cell or of an animal. It can open a group that shows the time left and a button that skips the
/// wait; a press elsewhere closes the group. The templates of its subclasses use "UI/Orbs/Parts/UnitTimer".
class UIOrbProductionUnit : public UIOrbZooming {
public:
    /// True: a press elsewhere leaves the timer group open.
    bool IgnoreMissclicks = false;
    /// Raised when the timer group has closed.
    Event<UIOrbProductionUnit*> OnPopupClose;

    void SetTimerUIGroupVisible(bool value, bool sortOrbs);
    /// Whether there is a wait that the timer group could show.
    void SetTimerGroupActive(bool value);
    virtual void SetProgress(float progressValue) { SetTimerGroupActive(progressValue < 1); }

    Node* TimerGroup() const { return _timerGroup; }
    UISpeedupButton* SpeedUpButton() const;

protected:
    // An override calls its base.
    void Initialize() override;
    /// Called each frame while the timer group is open.
    virtual void HandleFrameTick(float deltaTime);

    virtual void HandleSpeedUp() = 0;
    void ShowTimer(const TimerState& timer, const ProductionObjectBase& building);

private:
    Ref<Node> _interactableGroup, _timerGroup;
    Ref<UISpeedupButton> _speedUpButton;
    Ref<Text> _timerText;
    Ref<Graphic> _timerFill;

    Subscription _ticking;
    int _originalPriority = 0;
    int64_t _openingFrame = -1;

    BOOST_DESCRIBE_CLASS(UIOrbProductionUnit, (UIOrbZooming), (), (),
                         (_interactableGroup, _timerGroup, _speedUpButton, _timerText, _timerFill))
};

}  // namespace game
