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
    if (UIManager::instance->TopPopup() || UIManager::instance->CoversPopups())
        return;
    if (const std::optional<SaveEngine::Trouble> trouble = SaveEngine::TakeTrouble())
        UIManager::instance->ActivatePopup<UiPopupText>(fmt::format("UIPopupSave{}", NameOf(*trouble)), nullptr);
}

}  // namespace game
