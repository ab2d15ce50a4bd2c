// What keeps the screen busy, and how others wait for its end.

#include <algorithm>

#include "game/core/EventAggregator.h"
#include "game/core/time/TimeManager.h"
#include "game/interface/UIManager.h"

namespace game {

void UIManager::PostInitialize() {
    EventAggregator& hub = *EventAggregator::instance;
    const struct {
        Event<>&Start, &End;
    } activities[] = {
        {hub.OnSomeOverlayActivate, hub.OnSomeOverlayDeactivated},
        {hub.OnConversationStart, hub.OnConversationClose},
        {hub.OnSomeTutorialSequenceStart, hub.OnTutorialStop},
        {hub.OnNewHeroPresentationStart, hub.OnNewHeroPresentationEnd},
        {hub.OnExitGameMode, hub.OnEnterGameMode},
        {hub.OnSomeMiniGameStart, hub.OnSomeMiniGameComplete},
    };
    for (const auto& activity : activities) {
        activity.Start.Add(this, [&hub] { hub.HandleActivityStart(); });
        activity.End.Add(this, [&hub] { hub.HandleActivityEnd(); });
    }
}

void UIManager::AddActivity(Activity activity, const Object* owner, std::function<bool()> isRunning) {
    _activities.push_back({activity, Lifetime(owner), std::move(isRunning)});
}

bool UIManager::IsBusyWith(Activity activity) const {
    return std::ranges::any_of(_activities, [&](const SignedInActivity& each) {
        return each.Kind == activity && each.Owner.IsAlive() && each.IsRunning();
    });
}

bool UIManager::NeedWaitForOverlay() {
    return instance->IsBusyWith(Activity::LevelUp) || instance->QueueCount() > 0 || instance->GetTop();
}

bool UIManager::HasBlockingActivities() const {
    return NeedWaitForOverlay() ||
           std::ranges::any_of(_activities, [this](const SignedInActivity& each) { return IsBusyWith(each.Kind); });
}

void UIManager::AnnounceWhatIsFree() const {
    if (!GetTop())
        EventAggregator::instance->OnAllOverlaysDeactivated.Raise();
    if (!GetTopWithBlur())
        EventAggregator::instance->OnAllOverlaysWithBlurDeactivated.Raise();
}

void UIManager::WaitForActivities(const Object* owner, Action action, int skipFrames) {
    if (!action)
        return;
    if (!HasBlockingActivities())
        return action();

    const Action tryAgain = [=, this] { WaitForActivities(owner, action, skipFrames); };
    EventAggregator::instance->OnActivityEnd.AddOnce(owner, [=] {
        if (skipFrames < 1)
            tryAgain();
        else
            TimeManager::instance->SkipFramesCall(owner, skipFrames, tryAgain, true);
    });
}

}  // namespace game
