/*
 * Registers conversations as an activity whose state is asked through a callback, and releases
 * HudStateLock whenever an overlay is deactivated.
 */
#include "game/story/ConversationManager.h"

#include "game/core/EventAggregator.h"
#include "game/interface/UIManager.h"

namespace game {

void ConversationManager::Initialize(PlayerState& /*state*/) {
    UIManager::instance->AddActivity(Activity::Conversation, this, [this] { return IsConversationPending(); });
    EventAggregator::instance->OnOverlayDeactivated.Add(this, [this] { HudStateLock = false; });
}

}  // namespace game
