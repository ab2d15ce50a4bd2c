#include "game/story/quests/windows/UIWindowDaily.h"

#include "engine/motion/clips/ClipPlayer.h"
#include "engine/scene/ComponentClass.h"
#include "engine/ui/text/Text.h"
#include "game/core/EventAggregator.h"
#include "game/core/time/TimeManager.h"
#include "game/economy/items/UITooltipReward.h"
#include "game/interface/controls/Sprites.h"
#include "game/interface/controls/buttons/UIButton.h"
#include "game/story/quests/DailyQuests.h"
#include "game/story/quests/QuestItems.h"
#include "game/story/quests/QuestManager.h"
#include "game/story/quests/QuestPresentation.h"

namespace game {

COMPONENT(UIJournalDailyQuestView)
COMPONENT(UIWindowDaily)

void UIJournalDailyQuestView::Initialize() {
    UIJournalQuestViewBase::Initialize();
    _takeButton->OnClick.Add(this, &UIJournalDailyQuestView::TakeReward);
    _chestButton->OnClick.Add(this, [this] { _rewardInfo->Show(_chestButton); });
}

void UIJournalDailyQuestView::SetContent(QuestItemBase& quest, FindGoal onFindClick) {
    UIJournalQuestViewBase::SetContent(quest, std::move(onFindClick));
    _quest = &dynamic_cast<DailyQuestItem&>(quest);
    const bool isOver = quest.State() == QuestState::Finalized, isReady = !isOver && quest.Completed();
    if (isOver)
        _desc->SetTerm(_quest->Saved().CompletedTerm);
    SetShown(_desc, !isReady);
    _takeButton->Show(isReady);
    _takeButton->SetEnabled(!_opening.IsPending());
    _chestButton->SetEnabled(!isOver);
    _chestFx->SetActive(isReady);
    _rewardAnim->Play(isOver ? "open" : isReady ? "shake" : "closed");
    _rewardInfo->SetContent(quest.Saved().reward, "");
    _rewardInfo->Show(false);
    UpdateTimer();
}

void UIJournalDailyQuestView::UpdateTimer() {
    const int64_t left = QuestManager::instance->Daily().GetNextRefreshTime() - TimeUtils::CurrentUnixTimeSeconds();
    _timerCaption->SetText(TimeUtils::GetTimeCaption(static_cast<float>(left)));
}

/// What still lies at the goals is collected first. The chest opens also if the window is closed meanwhile.
void UIJournalDailyQuestView::TakeReward() {
    constexpr float CollectingSeconds = 2.2f;
    if (!_quest || !_quest->Completed() || _opening.IsPending())
        return;
    _takeButton->SetEnabled(false);
    bool hasCollected = false;
    for (UIJournalGoalItem* row : Goals())
        hasCollected |= dynamic_cast<UIJournalDailyGoalItem&>(*row).TryCollectReward(2);
    // Paid at once: before the chest opens, the player may sell what has filled it, or a new day begin.
    QuestManager::GiveQuestReward(*_quest);
    _opening = TimeManager::instance->DelayedCall(_quest, hasCollected ? CollectingSeconds : 0, [quest = _quest] {
        QuestManager::instance->Presentation().ShowCompletion(*quest);
    });
}

void UIWindowDaily::Opened() {
    // A new day may begin while it is open.
    EventAggregator::instance->OnNewQuest.Add(WhileOpen(), [this] { Fill(); });
    EventAggregator::instance->OnGoalCompleted.Add(WhileOpen(), [this] { Fill(); });
    Fill();
}

void UIWindowDaily::Fill() {
    if (DailyQuestItem* quest = QuestManager::instance->Daily().DailyQuest()) {
        quest->MarkSeen();
        _view->SetContent(*quest, FindAfterClosing(*this));
    }
}

}  // namespace game
