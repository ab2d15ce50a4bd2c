/*
 * Fades a signed number in and out each time its node is enabled, in 0.5 + 0.3 + 0.5 = 1.3
 * seconds, and stops the sequence when disabled.
 */
#include "game/interface/controls/UICounterEffect.h"

#include "engine/scene/ComponentClass.h"
#include "engine/ui/CanvasGroup.h"
#include "engine/ui/text/Text.h"
#include "game/core/texts/GroupDigits.h"

namespace game {

COMPONENT(UICounterEffect)

void UICounterEffect::SetValue(int count) {
    // Only a positive count gets a plus here; zero goes without.
    _text->SetText((count > 0 ? "+" : "") + GroupDigits(count));
}

void UICounterEffect::SetAlign(CounterEffectAlign align) {
    _text->SetAlignment({align == CounterEffectAlign::Right ? 1 : 0, 0.5f});
}

void UICounterEffect::Enabled() {
    constexpr float FadeSeconds = 0.5f, PauseSeconds = 0.3f;
    const auto setOpacity = [group = Ref(GetNode()->GetOrAdd<CanvasGroup>())](float opacity) {
        group->Opacity = opacity;
    };
    // Hides the number at once, so it can't flash at its last opacity before the first tween step.
    setOpacity(0);
    _sequence = TweenSequence(this)
                    .Append(Tween(this, 0.0f, 1, FadeSeconds, setOpacity))
                    .AppendInterval(PauseSeconds)
                    .Append(Tween(this, 1.0f, 0, FadeSeconds, setOpacity));
}

}  // namespace game
