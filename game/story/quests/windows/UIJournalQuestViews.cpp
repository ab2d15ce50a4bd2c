/*
 * Fills a quest's page in the journal: the texts, a row for each goal and, for a sequence quest,
 * the portrait, rewards, background and the paper that covers a quest not shown before. SetContent
 * builds the list of rows, and the other methods of the base work on that list, so they find
 * nothing until it has run. UpdateGoals redraws the rows alone; the rest of the page changes with
 * the next SetContent.
 */
#include "game/story/quests/windows/UIJournalQuestViews.h"

#include <algorithm>

#include "engine/motion/clips/Animator.h"
#include "engine/scene/ComponentClass.h"
#include "engine/ui/paint/Image.h"
#include "engine/ui/text/Text.h"
#include "game/configuration/documents/Items.h"
#include "game/core/time/TimeManager.h"
#include "game/economy/InventoryManager.h"
#include "game/economy/items/RewardInfo.h"
#include "game/interface/ShowCopies.h"
#include "game/interface/controls/Sprites.h"
#include "game/interface/controls/buttons/UIButton.h"
#include "game/story/quests/QuestItems.h"

namespace game {

COMPONENT(UIJournalSequenceQuestView)

void UIJournalQuestViewBase::SetContent(QuestItemBase& quest, FindGoal onFindClick) {
    _title->SetTerm(quest.Saved().Title);
    _desc->SetTerm(quest.Saved().Description);

    const size_t count = quest.Goals().size();
    // A view without a solo row shows a single goal in the ordinary list.
    const bool isSolo = count == 1 && _soloGoal;
    SetShown(_soloGoal, isSolo);
    // With the solo row in use no copies are wanted, and the loop below doesn't touch this list.
    const std::vector<UIJournalGoalItem*> rows = ShowCopies(*_goalPrefab, *_goalsParent, isSolo ? 0 : count);
    // Shrinks the list when there are more goals than room, and doesn't enlarge it for fewer. With
    // room for 4, 6 goals are scaled to 4 / 6, about 0.67, and 3 goals to 4 / 4 = 1.
    _goalsParent->SetLocalScale(Vec3(static_cast<float>(_roomForGoals) / std::max<float>(count, _roomForGoals)));

    _goals.clear();
    for (size_t index = 0; index < count; ++index) {
        UIJournalGoalItem* row = _goals.emplace_back(isSolo ? _soloGoal.Get() : rows[index]);
        row->GetNode()->SetName(fmt::format("Goal {}", index + 1));
        // The callback is copied and not moved, since the next row needs it too.
        row->SetContent(*quest.Goals()[index], onFindClick);
    }
}

UIButton* UIJournalQuestViewBase::FindButtonPosition() const {
    // Takes the first goal whose find button shows. If none does, as when all goals are done, the
    // result is null and callers must expect that.
    const auto goal = std::ranges::find_if(_goals, [](const auto& each) { return each->FindButton()->IsVisible(); });
    return goal != _goals.end() ? (*goal)->FindButton() : nullptr;
}

void UIJournalQuestViewBase::UpdateGoals() const {
    for (UIJournalGoalItem* row : _goals)
        row->UpdateView();
}

void UIJournalSequenceQuestView::SetContent(QuestItemBase& quest, FindGoal onFindClick) {
    UIJournalQuestViewBase::SetContent(quest, std::move(onFindClick));
    // The cast is to a reference, so a quest of another kind throws std::bad_cast.
    const SavedSequenceQuest& saved = dynamic_cast<SequenceQuestItem&>(quest).Saved();
    _portrait->SetPicture(saved.JournalIcon);
    SetShown(_portrait, !saved.JournalIcon.empty());
    RewardInfo::Fill(_rewardViews, saved.reward, "");
    _rewardParent->SetActive(!saved.reward.empty());

    // Looks for the item of narrative progress among the rewards. Such a quest gets the narrative
    // background whether it is completed or not, so exactly one of the three backgrounds is
    // active.
    const bool movesTheStory =
        std::ranges::count(saved.reward, InventoryManager::NarrativeProgress().Id, &ItemPileState::ItemName) > 0;
    _narrativeBack->SetActive(movesTheStory);
    _completedBack->SetActive(!movesTheStory && quest.Completed());
    _inProgressBack->SetActive(!movesTheStory && !quest.Completed());

    _previewTitle->SetTerm(saved.Title);
    _caseNumCaption->SetTerm("Quests_Journal_case", {std::to_string(saved.CaseNum)});
    _previewStamp->SetActive(saved.Critical);
    ToggleLockPaper(!saved.IsShown, false);
}

void UIJournalSequenceQuestView::ToggleLockPaper(bool isActive, bool animated) {
    constexpr float LiftSeconds = 0.5f;
    // A hiding still pending from an earlier lift would otherwise take away a paper that is shown
    // again within the half second.
    _paperGone.Cancel();
    if (isActive || !animated) {
        SetShown(_previewAnimator, false);  // or one that is being lifted would go on
        return SetShown(_previewAnimator, isActive);
    }
    _previewAnimator->SetTrigger("Activate");
    // The paper stays visible while the animation plays, and is hidden when its time is over.
    _paperGone = TimeManager::instance->DelayedCall(this, LiftSeconds, [this] { SetShown(_previewAnimator, false); });
}

}  // namespace game
