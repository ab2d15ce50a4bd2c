#pragma once

#include "engine/time/Routine.h"
#include "game/interface/UIBase.h"

namespace engine {
class Image;
class Shape;
class Text;
}  // namespace engine

namespace game {

class UIProgressBar;

/// The bar that shows how far the chapter has come, with a mark for each milestone. When story points arrive, it slides
/// in, in place of the heads-up display. It fills as far as the next milestone, and then lets the story play that.
class UINarrativeBar : public UIBase {
public:
    /// Opens the bar, unless the story is between two arcs or something else is shown.
    void OpenBar();
    void HideBar();
    bool IsActive() const;
    /// Fills the bar to the player's points, after the conversation or presentation that may be running.
    void HandleNarrativeProgressReceived();
    void BumpIcon();
    Image* Icon() const { return _narrativeCurrencyIcon; }

private:
    void Initialize() override;
    void FillAtStart();
    void HandleBarReset();
    Routine Fill();
    void UpdateDelimiters();
    void UpdateBubbleCounter();
    void ShowFill(float share);
    void ToggleCanvasGroup(bool isOn);
    void CloseIn(float seconds);

    Ref<UIProgressBar> _bar;
    Ref<Node> _moveGroup, _delimiterParent, _progressFx, _currentMilestoneTransform;
    Ref<Shape> _delimiterPrototype;
    Ref<Text> _progressCount, _chapter, _title;
    Ref<Image> _narrativeCurrencyIcon;
    Vec3 _hidePosition{0}, _showPosition{0};
    Vec2 _wideDelimiter{0}, _narrowDelimiter{0};
    Color _currentDelimiter, _pastDelimiter, _inactiveDelimiter;
    float _fadeTime = 0.25f, _moveTime = 0.4f, _progressTime = 1;

    float _currentProgress = 0;
    PendingCall _timerClose;
    RunningRoutine _filling;

    BOOST_DESCRIBE_CLASS(UINarrativeBar, (UIBase), (), (),
                         (_bar, _moveGroup, _delimiterParent, _progressFx, _currentMilestoneTransform,
                          _delimiterPrototype, _progressCount, _chapter, _title, _narrativeCurrencyIcon, _hidePosition,
                          _showPosition, _wideDelimiter, _narrowDelimiter, _currentDelimiter, _pastDelimiter,
                          _inactiveDelimiter, _fadeTime, _moveTime, _progressTime))
};

}  // namespace game
