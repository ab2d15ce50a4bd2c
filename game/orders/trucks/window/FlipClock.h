#pragma once

#include <array>
#include <vector>

#include "game/interface/UIBase.h"

namespace engine {
class Animator;
class Text;
}  // namespace engine

namespace game {

/// One digit of a split-flap clock: "UI/Trucks/Digit". Two still halves, and before them the two sides of the flap that
/// falls: the old digit's top, and the new one's bottom.
class UIFlipCounterElement : public UIBase {
public:
    /// Flips to another digit. The one that shows already doesn't flip.
    void SwitchTo(int digit);
    /// Flips without a change, to catch the eye.
    void UpdateView();

private:
    void Enabled() override;
    void Timeline_SwitchStarted();
    void Timeline_SwitchCompleted();

    Ref<Animator> _animator;
    Ref<Text> _top, _bottom, _fakeTop, _fakeBottom;
    int _digit = -1;

    BOOST_DESCRIBE_CLASS(UIFlipCounterElement, (UIBase), (), (),
                         (_animator, _top, _bottom, _fakeTop, _fakeBottom, Timeline_SwitchCompleted))
};

/// A split-flap clock that counts down: hours and minutes from one hour on, minutes and seconds below.
class UIFlipCounter : public UIBase {
public:
    struct Reading {
        std::array<int, 4> Digits;
        bool HasHours;
    };
    /// Splits a time into what the clock shows. A second that is begun counts.
    static Reading Read(float totalSeconds);

    virtual void SetTime(float totalSeconds);
    void UpdateView();

private:
    std::vector<Ref<UIFlipCounterElement>> _elements;

    BOOST_DESCRIBE_CLASS(UIFlipCounter, (UIBase), (), (), (_elements))
};

/// A split-flap clock with the units below its two numbers: "UI/Trucks/Clock".
class TruckTimerWithCaption : public UIFlipCounter {
public:
    void SetTime(float totalSeconds) override;

private:
    Ref<Text> _leftCaption, _rightCaption;

    BOOST_DESCRIBE_CLASS(TruckTimerWithCaption, (UIFlipCounter), (), (), (_leftCaption, _rightCaption))
};

}  // namespace game
