/*
 * Starts the story, opens its bar on the HUD and then leads into the journal to one particular
 * quest. The lookups build on each other: FindQuest stores the quest, FindCard uses it and the
 * opened window to store its slot, and the last two explanations read that slot. The cleanup of
 * the bar and the scroll lock is registered with OnStop, so that it also covers a lesson that ends
 * early.
 */
#include "game/configuration/DB.h"
#include "game/guidance/lessons/events/WindowSteps.h"
#include "game/hud/UIHUD.h"
#include "game/interface/controls/buttons/UIButton.h"
#include "game/orders/OrderBoardView.h"
#include "game/orders/board/BoardRequestsManager.h"
#include "game/story/narrative/NarrativeManager.h"
#include "game/story/narrative/UINarrativeBar.h"
#include "game/story/quests/QuestItems.h"
#include "game/story/quests/QuestManager.h"
#include "game/story/quests/windows/UIJournalQuestViews.h"
#include "game/story/quests/windows/UIWindowJournal.h"

namespace game {

/// Opens the first chapter, and shows the story's bar and the quests that fill it.
class TutorialSequenceNarrative : public AbstractTutorialSequence {
    enum Bubble { Bar, JournalButton, Card, Rewards };
    static constexpr TutorialType Kind = TutorialType::NarrativeTutorial;
    static constexpr std::string_view NextQuestId = "Narrative_quest_1";

    void Initialize() override {
        UseSettings(DB::instance->GameData.NarrativeSequence());
        allowLevelup = true;
        if (!IsAfterReload())
            SendEvent("Narrative_Tutorial_Start", Kind);
        // Registered before the bar is opened, so that a stop at any later step hides it. The
        // reference is tested because the bar may be gone by then.
        OnStop([bar = Ref(Hud().NarrativeBar())] {
            if (bar)
                bar->HideBar();
        });
    }

    void CreateSequence() override {
        Part("Start").Then(AwaitFreeScreen).LookAt(BoardRequestsManager::BoardWorldView).After(2, [] {
            NarrativeManager::instance->Start();
        });
        Part("NarrativeProgress")
            .Then(AwaitFreeScreen)
            .Do([] { Hud().NarrativeBar()->OpenBar(); })
            .After(1, Reporting("Tap_Progress_Bar", Kind))
            .Explain([] { return Hud().NarrativeBar(); }, Bar)
            .Do(Reporting("Dialog_Start", Kind))
            .Talk(0)
            .Do([this] { FindQuest(); })
            .Then(
                OpenWindow(_window), [] { return Hud().ButtonJournal(); }, JournalButton)
            .Do([] { Hud().HideJournalShineVFX(); })
            .After(1, [this] { FindCard(); })
            .Explain([this] { return &_slot->View(); }, Card)
            .Do(Reporting("Narrative_Quest_Open", Kind))
            .Explain([this] { return _slot->View().RewardsContainer(); }, Rewards)
            .Do(Reporting("Tap_Tutorial_Finish", Kind));
    }

    static UIHUD& Hud() { return *UIManager::instance->HUD; }

    void FindQuest() {
        for (SequenceQuestItem* quest : QuestManager::instance->GetJournalQuests()) {
            if (quest->Id() == NextQuestId)
                _quest = quest;
        }
        // The loop leaves _quest unset if the journal has no quest with that id, and then there is
        // nothing to lead to.
        if (!_quest)
            return Finish();
        Hud().SetQuestTarget(_quest);
        SendEvent("Finger_to_Quest", Kind);
    }

    void FindCard() {
        // The quest is tested again, as it may have gone since FindQuest while the journal was
        // being opened.
        _slot = _quest ? _window->GetQuest(*_quest) : nullptr;
        if (!_slot)
            return Finish();
        _window->SetScrollLock(true);
        // The lock belongs to the window and would outlast the lesson, so it is lifted on stop if
        // the window still exists.
        OnStop([window = _window] {
            if (window)
                window->SetScrollLock(false);
        });
    }

    Ref<QuestItemBase> _quest;
    Ref<UIWindowJournal> _window;
    Ref<UIJournalItemSlot> _slot;
};

LESSON(TutorialSequenceNarrative)

}  // namespace game
