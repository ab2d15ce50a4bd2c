/*
 * Fills a label from a supplied function, once when that is set and then on every second tick
 * while the component is active.
 */
#include "game/interface/spare/UITimer.h"

#include "engine/scene/ComponentClass.h"
#include "engine/ui/text/Text.h"
#include "game/core/EventAggregator.h"
#include "game/core/time/TimeManager.h"

namespace game {

COMPONENT(UITimer)

void UITimer::SetContent(const Object* owner, std::function<std::string()> getLeftTimeFunc,
                         std::function<void()> onTick) {
    _owner = Lifetime(owner);
    _func = std::move(getLeftTimeFunc);
    _tickAction = {owner, std::move(onTick)};
    UpdateTimer();
}

void UITimer::UpdateTimer() {
    // The owner is checked before the call because the function may use it; without a function or
    // a living owner, the default text is shown.
    _timerCaption->SetText(_func && _owner.IsAlive() ? _func() : std::string(TimeManager::DefaultTimeString));
    _tickAction();
}

void UITimer::Enabled() {
    EventAggregator::instance->OnSecondTick.Add(WhileActive(), [this] { UpdateTimer(); });
}

}  // namespace game
