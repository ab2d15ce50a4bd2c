// What keeps the screen busy, and how others wait for its end.

#include "game/core/EventAggregator.h"
#include "game/core/time/TimeManager.h"
#include "game/economy/LevelManager.h"
#include "game/fair/FairManager.h"
#include "game/farm/SceneManager.h"
#include "game/interface/UIManager.h"
#include "game/people/CharacterManager.h"
#include "game/story/ConversationManager.h"
#include "game/story/NarrativeManager.h"
#include "game/story/PseudoQuestManager.h"
#include "game/tutorial/TutorialManager.h"

namespace game {

void UIManager::PostInitialize() {
    PseudoQuestManager::instance->UpdateQuestMarker();
    SubscribeOnActivities();
}

void UIManager::SubscribeOnActivities() {
    EventAggregator& hub = *EventAggregator::instance;
    NarrativeManager& narrative = *NarrativeManager::instance;
    const struct {
        Event<>&Start, &End;
    } activities[] = {
        {hub.OnSomeOverlayActivate, hub.OnSomeOverlayDeactivated},
        {hub.OnConversationStart, hub.OnConversationClose},
        {hub.OnSomeTutorialSequenceStart, hub.OnTutorialStop},
        {hub.OnNewHeroPresentationStart, hub.OnNewHeroPresentationEnd},
        {hub.OnExitGameMode, hub.OnEnterGameMode},
        {hub.OnSomeMiniGameStart, hub.OnSomeMiniGameComplete},
        {narrative.OnNewCutscenesAdded, narrative.OnCutsceneDone},
    };
    for (const auto& activity : activities) {
        activity.Start.Add(this, [&hub] { hub.HandleActivityStart(); });
        activity.End.Add(this, [&hub] { hub.HandleActivityEnd(); });
    }
}

bool UIManager::NeedWaitForOverlay() {
    return LevelManager::instance->LevelingInProgress() || instance->QueueCount() > 0 || instance->GetTop();
}

bool UIManager::HasBlockingActivities() const {
    return ConversationManager::instance->IsConversationPending() ||
           SceneManager::instance->CurrentGameMode() != GameMode::Game || NeedWaitForOverlay() ||
           TutorialManager::instance->IsActiveAny() || CharacterManager::instance->ShowHeroInProgress() ||
           FairManager::instance->IsPlaying();
}

void UIManager::WaitForActivities(const Object* owner, Action action, int skipFrames) {
    if (!action)
        return;
    if (!HasBlockingActivities())
        return action();

    const Action tryAgain = [=, this] { WaitForActivities(owner, action, skipFrames); };
    EventAggregator::instance->OnActivityEnd.AddOnce(owner, [=] {
        if (skipFrames < 1)
            tryAgain();
        else
            TimeManager::instance->SkipFramesCall(owner, skipFrames, tryAgain, true);
    });
}

}  // namespace game
