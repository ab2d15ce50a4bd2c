#pragma once

#include "game/core/BaseManager.h"
#include "game/core/NotYet.h"

namespace game {

/// Plays the conversations in which quests are told.
class ConversationManager : public BaseManager<ConversationManager> {
public:
    /// While a conversation decides whether the heads-up display shows. Each overlay that is hidden ends that.
    bool HudStateLock = false;

    void Initialize(PlayerState& state) override;

    bool IsConversationActive() const {
        NotYet("story: is a conversation playing");
        return false;
    }
    bool IsConversationPending() const {
        NotYet("story: is a conversation about to play");
        return false;
    }
    void Play(std::string_view /*conversation*/, bool /*overlay*/ = false, bool /*canSkip*/ = true) {
        NotYet("story: play a conversation");
    }
};

}  // namespace game
