#pragma once

#include <string>

#include "game/core/BaseManager.h"

namespace cfg {
struct SceneObject;
}

namespace game {

/// Plays conversations by the names of their scripts (ConversationParser.h).
///
/// One that cannot be played is logged, and counts as played: it starts, ends and closes within `Play`. So whoever
/// wants to go on after it asks `IsConversationActive` before he waits for the hub's `OnConversationEnd`.
class ConversationManager : public BaseManager<ConversationManager> {
public:
    /// The end of a conversation doesn't bring the heads-up display back. Each overlay that is hidden ends that.
    bool HudStateLock = false;
    std::string LastConversation;

    void Initialize(PlayerState& state) override;

    /// Unless it is an `overlay`, whatever is open or waits to open is closed.
    void Play(std::string_view conversation, bool overlay = false, bool canSkip = true);
    /// As by the skip button.
    void Stop();

    bool IsInitialized() const;
    bool IsConversationActive() const;
    bool IsOpen() const { return IsConversationActive(); }
    /// Active, or a milestone of the story is on its way. That may end without any conversation: wait for it with
    /// `UIManager::WaitForActivities`.
    bool IsConversationPending() const;

private:
    void PlaySocialStart(const cfg::SceneObject* bought);
};

}  // namespace game
