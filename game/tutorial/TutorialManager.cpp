#include "game/tutorial/TutorialManager.h"

#include "game/core/EventAggregator.h"
#include "game/interface/UIManager.h"
#include "game/story/bubbles/FarmBubbleDialogManager.h"
#include "game/story/narrative/NarrativeManager.h"
#include "game/story/quests/QuestItems.h"

namespace game {

void TutorialManager::Initialize(PlayerState& /*state*/) {
    UIManager::instance->AddActivity(Activity::Tutorial, this, [this] { return IsActiveAny(); });
    if (IsTutorialCompleted())
        FarmBubbleDialogManager::instance->StartDialogs();
    EventAggregator::instance->OnQuestCompleteShown.Add(this, [](const QuestItemBase* quest) {
        if (quest->Id() != "Narrative_quest_0")
            return;
        NarrativeManager::instance->Activate();
        NotYet("tutorials: the lesson on the story's bar starts the story");
        NarrativeManager::instance->Start();
    });
}

}  // namespace game
