/*
 * Lets code wait until nothing else occupies the player. Other parts sign in with a test of
 * whether they are running; WaitForActivities asks those tests and the overlay state, and asks
 * again whenever an activity ends.
 */
#include "game/interface/Activities.h"

#include <algorithm>

#include "game/core/EventAggregator.h"
#include "game/core/time/TimeManager.h"
#include "game/interface/UIManager.h"

namespace game {

void Activities::AnnounceActivities(const Object* owner) {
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
    // Each pair is reduced to the same two calls, so listeners need not know which activity it
    // was.
    for (const auto& activity : activities) {
        activity.Start.Add(owner, [&hub] { hub.HandleActivityStart(); });
        activity.End.Add(owner, [&hub] { hub.HandleActivityEnd(); });
    }
}

void Activities::AddActivity(Activity activity, const Object* owner, std::function<bool()> isRunning) {
    // Entries of dead owners are removed only here, so IsBusyWith has to check for them as well.
    std::erase_if(_activities, [](const SignedInActivity& each) { return !each.Owner.IsAlive(); });
    _activities.push_back({activity, Lifetime(owner), std::move(isRunning)});
}

bool Activities::IsBusyWith(Activity activity) const {
    return std::ranges::any_of(_activities, [&](const SignedInActivity& each) {
        // The owner is tested first, because isRunning may use it.
        return each.Kind == activity && each.Owner.IsAlive() && each.IsRunning();
    });
}

bool Activities::HasBlockingActivities() const {
    return UIManager::NeedWaitForOverlay() ||
           std::ranges::any_of(_activities, [this](const SignedInActivity& each) { return IsBusyWith(each.Kind); });
}

void Activities::WaitForActivities(const Object* owner, std::function<void()> action, int skipFrames) {
    if (!action)
        return;
    // With nothing in the way the action runs within this call, and skipFrames plays no part.
    if (!HasBlockingActivities())
        return action();

    const auto tryAgain = [=, this] { WaitForActivities(owner, action, skipFrames); };
    // Listens for one end only. If something else still runs then, tryAgain signs up anew; with
    // skipFrames at 2, each round waits two frames before it looks.
    EventAggregator::instance->OnActivityEnd.AddOnce(owner, [=] {
        if (skipFrames < 1)
            tryAgain();
        else
            TimeManager::instance->SkipFramesCall(owner, skipFrames, tryAgain, true);
    });
}

}  // namespace game
