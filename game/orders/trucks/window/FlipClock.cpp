/*
 * Splits a time into four digits and flips only the places whose digit has changed, so repeated
 * calls with the same reading move nothing. Each flip has two steps: at its start the new digit
 * goes to the still top and the flap, at its end to the still bottom.
 */
#include "game/orders/trucks/window/FlipClock.h"

#include <algorithm>

#include "engine/motion/clips/Animator.h"
#include "engine/scene/ComponentClass.h"
#include "engine/ui/text/Text.h"
#include "game/configuration/DB.h"
#include "game/configuration/documents/Presentation.h"

namespace game {

COMPONENT(UIFlipCounterElement)

void UIFlipCounterElement::SwitchTo(int digit) {
    // `_digit` starts at -1, which no reading holds, so the first call flips even to 0.
    if (std::exchange(_digit, digit) != digit)
        UpdateView();
}

void UIFlipCounterElement::UpdateView() {
    Timeline_SwitchStarted();
    _animator->Play("flip");
}

/// Ends the flip in whose middle the digit may have been hidden.
void UIFlipCounterElement::Enabled() {
    Timeline_SwitchCompleted();
}

void UIFlipCounterElement::Timeline_SwitchStarted() {
    // The order matters: `_fakeTop` must copy the old digit before `_top` takes the new one.
    _fakeTop->SetText(_top->GetText());
    _top->SetText(std::to_string(_digit));
    _fakeBottom->SetText(_top->GetText());
}

void UIFlipCounterElement::Timeline_SwitchCompleted() {
    _bottom->SetText(_top->GetText());
}

COMPONENT(UIFlipCounter)

UIFlipCounter::Reading UIFlipCounter::Read(float totalSeconds) {
    // Rounds up: 59.2 becomes 60 and shows 01:00, while 59.0 stays 59. A time below zero reads
    // 00:00.
    const int seconds = static_cast<int>(std::max(totalSeconds, 0.0f) + 0.99);
    const bool hasHours = seconds >= 3600;
    // The smaller unit shown: 3725 seconds are 62 minutes, so 01 and 02; 125 seconds give 02 and
    // 05.
    const int small = hasHours ? seconds / 60 : seconds;
    const int left = small / 60, right = small % 60;
    return {{left / 10 % 10, left % 10, right / 10, right % 10}, hasHours};
}

void UIFlipCounter::SetTime(float totalSeconds) {
    const Reading reading = Read(totalSeconds);
    for (size_t place = 0; place < reading.Digits.size(); ++place)
        _elements.at(place)->SwitchTo(reading.Digits[place]);
}

void UIFlipCounter::UpdateView() {
    for (UIFlipCounterElement* element : _elements)
        element->UpdateView();
}

COMPONENT(TruckTimerWithCaption)

void TruckTimerWithCaption::SetTime(float totalSeconds) {
    UIFlipCounter::SetTime(totalSeconds);
    const cfg::UiSettings& units = DB::UiSettings();
    const bool hasHours = Read(totalSeconds).HasHours;
    _leftCaption->SetTerm(hasHours ? units.HoursShortLocale : units.MinutesShortLocale);
    _rightCaption->SetTerm(hasHours ? units.MinutesShortLocale : units.SecondsShortLocale);
}

}  // namespace game
