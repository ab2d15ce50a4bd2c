#pragma once

#include <functional>
#include <vector>

#include "engine/core/Object.h"
#include "game/Game.h"

namespace game {

/// What keeps the player busy apart from overlays. The feature that runs one signs it in with the window manager.
enum class Activity { Conversation, Building, LevelUp, Tutorial, HeroPresentation, MiniGame, Unveiling };

/// The window manager's answer to whether the screen is free, for all who want to show something of their own accord.
class Activities {
public:
    /// Tells how to ask whether a feature's activity runs, for as long as the owner is there.
    void AddActivity(Activity activity, const Object* owner, std::function<bool()> isRunning);
    bool IsBusyWith(Activity activity) const;
    /// Whether a popup would open unseen: below a conversation, or behind a game at the fair.
    bool CoversPopups() const { return IsBusyWith(Activity::Conversation) || IsBusyWith(Activity::MiniGame); }
    /// Whether an overlay or an activity keeps the player busy.
    bool HasBlockingActivities() const;
    /// Runs the action as soon as nothing blocks, which may be at once. After an activity it lets `skipFrames` frames
    /// pass before it looks again.
    void WaitForActivities(const Object* owner, std::function<void()> action, int skipFrames = 0);

protected:
    /// Lets the hub tell when an activity or an overlay starts and ends, whichever it is.
    static void AnnounceActivities(const Object* owner);

private:
    struct SignedInActivity {
        Activity Kind;
        Lifetime Owner;
        std::function<bool()> IsRunning;
    };

    std::vector<SignedInActivity> _activities;
};

}  // namespace game
