/*
 * Keeps one number on screen in step with the inventory and counts towards each new amount.
 * CheckItems() hears of a change and puts the counting off by a delayed call; ExpectFlight()
 * cancels that call and holds the gain back until its flight lands. ArrivedCount() is the
 * inventory less such gains, `_target` is where the counting ends, and `_shownCount` is what can
 * be read now.
 */
#include "game/economy/counters/CountPanel.h"

#include <algorithm>

#include "engine/core/Strings.h"
#include "engine/motion/NodeTweens.h"
#include "engine/scene/Scene.h"
#include "engine/scene/Template.h"
#include "engine/ui/paint/Image.h"
#include "engine/ui/text/Text.h"
#include "game/core/EventAggregator.h"
#include "game/core/texts/GroupDigits.h"
#include "game/economy/InventoryManager.h"

namespace game {

void CountPanel::Initialize() {
    UIBase::Initialize();
    // Sets the number without counting, so that a derived Initialize() can read ShownCount() right
    // after this one.
    UpdateView(true);
    EventAggregator::instance->OnInventoryItemsChanged.Add(this, &CountPanel::CheckItems);
    EventAggregator::instance->OnCurrencyDropAnimationComplete.Add(this, &CountPanel::TryUpdateView);
    // Made ahead, so that the first gain doesn't stutter.
    if (_counterEffectContainer)
        _counterEffectPool.Release(_counterEffectPool.Get(false));
}

void CountPanel::UpdateView(bool onInit) {
    if (!ItemName().empty())
        SetCountText(ArrivedCount(), 0, !onInit);
}

int CountPanel::ArrivedCount() const {
    int count = InventoryManager::instance->Count(ItemName());
    for (const std::weak_ptr<int>& gain : _gainsOnTheirWay)
        count -= gain.expired() ? 0 : *gain.lock();
    // Spending during a flight can leave less than the gain: of 100 held, 30 still fly, and
    // spending 90 gives 10 - 30, shown as 0.
    return std::max(count, 0);
}

void CountPanel::UpdatePanelWithItemId(std::string_view id) {
    for (CountPanel* panel : FindAllAnywhere<CountPanel>(Search::All)) {
        if (ToLower(panel->ItemName()) == ToLower(id))
            panel->UpdateView(false);
    }
}

void CountPanel::CheckItems(const InventoryItemsEvent& change) {
    if (!change.UpdateView || change.ItemId != ItemName() || !ShouldUpdateView(change))
        return;
    // The counter waits for the end of the frame: a flight for this gain is only announced after it.
    _catchingUp.Cancel();
    _catchingUp = DelayedCall(this, 0, [this] {
        CountTo(ArrivedCount());
        OnChangedWithoutFlight.Raise();
    });
}

// Claims whatever `_target` hasn't taken in yet. With a target of 100 and 130 held, the gain is 30
// and ArrivedCount() stays at 100; a second call right after finds nothing left and claims 0.
Callback<> CountPanel::ExpectFlight() {
    _catchingUp.Cancel();
    // The flight keeps its gain alive. One that never lands, as when the scene ends, takes nothing from the counter.
    const auto gain = std::make_shared<int>(std::max(ArrivedCount() - _target, 0));
    std::erase_if(_gainsOnTheirWay, [](const std::weak_ptr<int>& each) { return each.expired(); });
    _gainsOnTheirWay.emplace_back(gain);
    return {this, [this, gain] {
                *gain = 0;
                // Sets `_target` at once but counts later, so the pop-up below still measures from
                // the old number.
                UpdateView(false);
                ShowCounterEffect(_target);
            }};
}

void CountPanel::SetCountText(int count, float delay, bool animated) {
    // Set before the delayed call, so that a flight announced meanwhile doesn't claim the same
    // gain again.
    _target = count;
    if (animated) {
        DelayedCall(this, delay, [this, count] { CountTo(count); });
        return;
    }
    _counting.Stop();
    ShowCount(count);
}

// A step is never larger than the distance left, so the target isn't overshot: from 0 to 25 come
// 10, then 11, 12 and on to 25. The distance has 64 bits, as two ints can lie further apart than
// an int holds.
int CountPanel::NextCount(int current, int target) {
    const int64_t distance = std::abs(int64_t{target} - current);
    const int step = distance > 2000 ? 1000 : distance > 200 ? 100 : distance > 20 ? 10 : distance > 0 ? 1 : 0;
    return current + (target > current ? step : -step);
}

void CountPanel::CountTo(int target) {
    constexpr float StepsASecond = 60;
    // A fortune would count for minutes: it leaps to where a few seconds of the largest steps are left.
    constexpr int64_t LongestWay = 150'000;
    _target = target;
    _counting.Stop();
    if (target != _shownCount)
        AnimateIcon();
    // The first call, and one while the panel isn't running, shows the target directly, which
    // leaves a way of 0 steps.
    if (!std::exchange(_hasBeenUpdated, true) || !IsRunning())
        ShowCount(target);

    // From 0 to 1 000 000 the way starts at 850 000: 148 steps of 1000, 18 of 100, 18 of 10 and 20
    // of 1 make 204, or 3.4 seconds.
    std::vector<int> counts{
        static_cast<int>(std::clamp<int64_t>(_shownCount, target - LongestWay, target + LongestWay))};
    while (counts.back() != target)
        counts.push_back(NextCount(counts.back(), target));
    const auto steps = static_cast<float>(counts.size() - 1);
    const auto show = [this, counts](float step) { ShowCount(counts[std::lround(step)]); };
    _counting = Tween(this, 0.0f, steps, steps / StepsASecond, show).With(Ease::Linear);
    _counting.OnComplete([this] { HandleCountAnimChange(); });
}

void CountPanel::ShowCount(int count) {
    _shownCount = count;
    _countText->SetText(TextFor(count));
}

std::string CountPanel::TextFor(int count) const {
    return GroupDigits(count);
}

void CountPanel::AnimateIcon() {
    if (_shouldAnimateIcon && !IsTweening(_icon->GetNode()))
        PunchScale(this, _icon->GetNode(), Vec3(0.5f), 0.5f, 3, 1);
}

void CountPanel::ShowCounterEffect(int count, float delay) {
    if (_counterEffectContainer && count > _shownCount)
        DelayedCall(this, delay, [this, from = _shownCount, count] { PopUpGain(from, count); });
}

// While a pop-up for 130 is still active, a call from 100 to 150 replaces it with one for 20,
// counted from 130.
void CountPanel::PopUpGain(int from, int to) {
    constexpr float Seconds = 2;
    if (!_counterEffectPool.GetAllActive().empty()) {
        if (to == _previousUpdatedAmount)
            return;
        // The new gain takes in the one before, unless the player has spent meanwhile: the sum would read as a loss.
        if (to > _previousUpdatedAmount)
            from = _previousUpdatedAmount;
        _counterEffectPool.ReleaseAll();
    }
    _previousUpdatedAmount = to;
    if (UICounterEffect* effect = _counterEffectPool.Get(true)) {
        effect->SetAlign(_counterEffectAlign);
        effect->SetValue(to - from);
        _counterEffectPool.Release(effect, Seconds);
    }
}

UICounterEffect* CountPanel::CreateEffect() const {
    return Instantiate<UICounterEffect>("UI/Controls/CounterEffect", _counterEffectContainer);
}

}  // namespace game
