/*
 * Holds the hub's methods that raise more than one event for one occurrence. Mostly an event with
 * details is paired with one without arguments, for listeners that need only the fact. The order
 * of the lines is the order of raising.
 */
#include "game/core/EventAggregator.h"

namespace game {

EventAggregator::EventAggregator() = default;
EventAggregator::~EventAggregator() = default;

void EventAggregator::HandleGameModeChanged(GameMode mode) {
    // A change between two modes other than `Game` raises `OnExitGameMode` too, since only the new
    // mode is looked at.
    OnGameModeChanged.Raise(mode);
    (mode == GameMode::Game ? OnEnterGameMode : OnExitGameMode).Raise();
}

void EventAggregator::HandleObjectViewCreated(SceneObjectBase* model, SceneObjectView* view, bool isNew) {
    OnSceneObjectViewCreated.Raise(model, view);
    if (isNew)
        OnNewSceneObjectViewCreated.Raise(model, view);
}

void EventAggregator::HandleActivateOverlay(UIOverlayBase* overlay, PrevWindow source) {
    OnActivateOverlay.Raise(overlay);
    HandleActivateOverlayWithSource(overlay, source);
    OnSomeOverlayActivate.Raise();
}

void EventAggregator::HandleOverlayDeactivated(UIOverlayBase* window) {
    OnOverlayDeactivated.Raise(window);
    OnSomeOverlayDeactivated.Raise();
}

void EventAggregator::HandleQuestBecomesAvailable(QuestItemBase* quest) {
    OnQuestBecomesAvailable.Raise(quest);
    OnNewQuest.Raise();
}

void EventAggregator::HandleRequestCompleted(RequestState* request) {
    // The event without arguments comes first here, unlike in the other pairs.
    OnSingleRequestCompleted.Raise();
    OnRequestCompleted.Raise(request);
}

void EventAggregator::HandleTutorialSequenceStart(std::string sequenceName) {
    // The name can be moved away because the second event doesn't need it.
    OnTutorialSequenceStart.Raise(std::move(sequenceName));
    OnSomeTutorialSequenceStart.Raise();
}

void EventAggregator::HandleMiniGameStart(std::string name, FairManager* fairManager) {
    OnMiniGameStart.Raise(std::move(name), fairManager);
    OnSomeMiniGameStart.Raise();
}

void EventAggregator::HandleMiniGameComplete(std::string name, FairManager* fairManager, int score) {
    OnMiniGameComplete.Raise(std::move(name), fairManager, score);
    OnSomeMiniGameComplete.Raise();
}

}  // namespace game
