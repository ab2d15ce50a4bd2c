/*
 * Writes a percentage to a label, at once or by counting. A count is worked out beforehand as a
 * list of values, and a tween runs over the indices of that list. The label's text is the only
 * record of the current value, so a new count goes on from whatever is shown.
 */
#include "game/interface/spare/TextProgressBar.h"

#include "engine/scene/ComponentClass.h"
#include "engine/ui/text/Text.h"

namespace game {

COMPONENT(TextProgressBar)

namespace {

constexpr float StepsPerSecond = 60;

/// With both ends.
std::vector<int> CountBetween(int from, int to) {
    std::vector<int> counts{from};
    while (from != to) {
        const int distance = std::abs(to - from);
        // From 0 to 35 this gives 10, 20, 23, 26 and then single steps. A step is never larger
        // than the distance left, so the loop meets `to` exactly.
        const int step = distance > 20 ? 10 : distance > 10 ? 3 : 1;
        counts.push_back(from += to > from ? step : -step);
    }
    return counts;
}

}  // namespace

void TextProgressBar::SetProgress(int value, bool animated, float delay, Callback<> animationCompleted) {
    // Stops a running count first, or it would go on overwriting the new value.
    Kill();
    if (!animated)
        return Show(value);
    const std::vector<int> counts = CountBetween(ShownValue(), value);
    const auto steps = static_cast<float>(counts.size() - 1);
    // The 13 steps from 0 to 35 take about 0.22 seconds.
    _count = Tween(this, 0.0f, steps, steps / StepsPerSecond,
                   [this, counts](float step) { Show(counts[std::lround(step)]); })
                 .With(Ease::Linear)
                 .Delay(delay)
                 .OnComplete(std::move(animationCompleted));
}

int TextProgressBar::ShownValue() const {
    std::string text = _countText->GetText();
    std::erase(text, '%');
    // A text that isn't a number counts as 0.
    return engine::NumberIn<int>(text).value_or(0);
}

void TextProgressBar::Show(int value) {
    _countText->SetText(fmt::format("{}%", value));
}

}  // namespace game
