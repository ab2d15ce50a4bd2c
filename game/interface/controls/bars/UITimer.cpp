#include "game/interface/controls/bars/UITimer.h"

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
    _tickAction = std::move(onTick);
    UpdateTimer();
}

void UITimer::UpdateTimer() {
    _timerCaption->SetText(_func && _owner.IsAlive() ? _func() : std::string(TimeManager::DefaultTimeString));
    // A copy: a countdown that is over often gives the timer its next content.
    if (const std::function<void()> tickAction = _tickAction; tickAction && _owner.IsAlive())
        tickAction();
}

void UITimer::Enabled() {
    _ticking = EventAggregator::instance->OnSecondTick.Add(this, &UITimer::UpdateTimer);
}

void UITimer::Disabled() {
    UIBase::Disabled();
    _ticking.Remove();
}

}  // namespace game
