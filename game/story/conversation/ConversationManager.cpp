/*
 * Starts and stops conversations by name, and tells the rest of the game whether one is playing or
 * due. Requests come from scripts, from the hub and from purchases, and all end in Play, which
 * parses the script and hands the result to ConversationPlayer. The manager itself keeps only the
 * last name and the HUD lock.
 */
#include "game/story/conversation/ConversationManager.h"

#include "engine/script/Script.h"
#include "game/configuration/documents/Buildings.h"
#include "game/configuration/documents/SceneObjects.h"
#include "game/core/EventAggregator.h"
#include "game/interface/UIManager.h"
#include "game/scripting/LuaRegistrator.h"
#include "game/story/conversation/ConversationPlayer.h"
#include "game/story/narrative/NarrativeManager.h"

namespace game {
namespace {

const LuaRegistrator conversationFunctions([](Script& script) {
    // The manager is looked up at each call, not when the function is registered.
    script.Register("playConv", [](std::string id) {
        ConversationManager::instance->Play(id);
        UIManager::instance->HideDevkeys();
    });
});

}  // namespace

void ConversationManager::Initialize(PlayerState& /*state*/) {
    UIManager::instance->AddActivity(Activity::Conversation, this, [this] { return IsConversationPending(); });
    EventAggregator::instance->OnOverlayDeactivated.Add(this, [this] { HudStateLock = false; });
    EventAggregator::instance->OnSceneObjectBuy.Add(this, &ConversationManager::PlaySocialStart);
    EventAggregator::instance->OnConversationWanted.Add(this, [this](const std::string& name) { Play(name); });
}

void ConversationManager::Play(std::string_view conversation, bool overlay, bool canSkip) {
    // The name may belong to a window that is about to close.
    const std::string name(conversation);
    if (!overlay)
        UIManager::instance->DeactivateAllTop(true);
    ConversationPlayerData data;
    // If parsing fails, `data` keeps its default value and the method goes on, so that those who
    // wait for the conversation still see it end.
    Guarded("Reading a conversation", [&] { data = ConversationParser::Parse(name); });
    LastConversation = name;
    if (IsInitialized())
        return ConversationPlayer::Instance->Play(std::move(data), canSkip);

    // Without a player, the three events are sent at once and in their usual order, so listeners
    // that began something at the start can finish it.
    EventAggregator& hub = *EventAggregator::instance;
    hub.HandleConversationStart();
    hub.HandleConversationEnd();
    hub.HandleConversationClosed();
}

void ConversationManager::PlaySocialStart(const cfg::SceneObject* bought) {
    if (bought->SocialConstructionData && !bought->SocialConstructionData->PlaceBasementDialogue.empty())
        Play(bought->SocialConstructionData->PlaceBasementDialogue);
}

void ConversationManager::Stop() {
    // Pending is wider than active: if only a cutscene is due, there is nothing to complete and
    // just the name is cleared.
    if (!IsConversationPending())
        return;
    if (IsConversationActive())
        ConversationPlayer::Instance->Complete();
    LastConversation.clear();
}

bool ConversationManager::IsInitialized() const {
    // The player is a separate object that may not exist, so each use of it in this class is
    // preceded by this check.
    return ConversationPlayer::Instance;
}

bool ConversationManager::IsConversationActive() const {
    return IsInitialized() && ConversationPlayer::Instance->IsConversationActive();
}

bool ConversationManager::IsConversationPending() const {
    return IsConversationActive() || NarrativeManager::instance->CutscenePending();
}

}  // namespace game
