#pragma once

#include <string>

#include "game/core/BaseManager.h"

namespace cfg {
struct SceneObject;
}

namespace game {

/// Plays conversations by the names of their scripts (ConversationParser.h).
///
/// A conversation that cannot be played is logged, and counts as played: it starts, ends and closes within `Play`. So
/// whoever wants to go on after a conversation must ask `IsConversationActive` before waiting for the hub's
/// `OnConversationEnd`.
class ConversationManager : public BaseManager<ConversationManager> {
public:
    /// While true, the heads-up display stays hidden when a conversation ends. As soon as an overlay is hidden, it
    /// becomes false.
    bool HudStateLock = false;
    std::string LastConversation;

    void Initialize(PlayerState& state) override;

    /// Plays a conversation, and closes whatever is open or waits to open. As an `overlay` it leaves all that alone.
    void Play(std::string_view conversation, bool overlay = false, bool canSkip = true);
    /// Ends the conversation that is playing, as the skip button does.
    void Stop();

    bool IsInitialized() const;
    bool IsConversationActive() const;
    bool IsOpen() const { return IsConversationActive(); }
    /// Whether a conversation is playing, or may soon play because a milestone of the story is due. As that may end
    /// without any conversation, wait for it with `UIManager::WaitForActivities`.
    bool IsConversationPending() const;

private:
    void PlaySocialStart(const cfg::SceneObject* bought);
};

}  // namespace game
