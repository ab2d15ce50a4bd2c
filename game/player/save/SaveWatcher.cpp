#include "game/player/save/SaveWatcher.h"

#include <fmt/format.h>

#include "game/core/EventAggregator.h"
#include "game/interface/UIManager.h"
#include "game/interface/popups/Notices.h"
#include "game/player/save/SaveEngine.h"

namespace game {

void SaveWatcher::PostInitialize() {
    EventAggregator::instance->OnPlayerControlReceived.Add(
        this, [this] { EventAggregator::instance->OnSecondTick.Add(this, [this](float) { TellNextTrouble(); }); });
}

void SaveWatcher::TearDown() {
    SaveEngine::Flush();
    BaseManager::TearDown();
}

void SaveWatcher::TellNextTrouble() {
    // Under a conversation or behind a game at the fair nobody would read it.
    const UIManager& interface = *UIManager::instance;
    if (interface.TopPopup() || interface.IsBusyWith(Activity::Conversation) ||
        interface.IsBusyWith(Activity::MiniGame))
        return;
    if (const std::optional<SaveEngine::Trouble> trouble = SaveEngine::TakeTrouble())
        UIManager::instance->ActivatePopup<UiPopupText>(fmt::format("UIPopupSave{}", NameOf(*trouble)), nullptr);
}

}  // namespace game
