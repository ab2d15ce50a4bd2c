/*
 * Keeps a goal's count and done flag in its saved record, and tells the parent quest when the flag
 * flips. Counting goals change `_progress`, then `ForceGoalCheck` compares it with `_required` and
 * completes or resets the goal. Repeated checks with the same outcome don't reach the parent.
 */
#include "game/story/quests/goals/AbstractGoal.h"

#include <algorithm>
#include <climits>
#include <cmath>

#include "engine/core/Parse.h"
#include "engine/core/Strings.h"
#include "game/economy/InventoryManager.h"
#include "game/story/quests/QuestItems.h"

namespace game {

int QuestSubPanelPack::Count() const {
    // Rounds because the share is a float: a product of 2.9999998 has to show as 3, where a cast
    // alone gives 2.
    return static_cast<int>(std::lround(progress * static_cast<float>(progressMax)));
}

std::string AbstractGoal::ParentQuestId() const {
    return _parentQuest && !_parentQuest->Id().empty() ? _parentQuest->Id() : "None";
}

int AbstractGoal::GoalId() const {
    // The index is a distance between addresses, so `_saved` must be an element of the parent's
    // own `goals`.
    return _parentQuest ? static_cast<int>(&_saved - _parentQuest->Saved().goals.data()) : 0;
}

void AbstractGoal::SetParentQuest(QuestItemBase& parent) {
    _parentQuest = &parent;
}

void AbstractGoal::Enable() {
    // A new owner replaces the former one, so enabling twice doesn't leave events subscribed
    // twice.
    _whileEnabled = Make<Object>();
    OnEnable();
}

void AbstractGoal::CompleteGoal() {
    if (!std::exchange(_saved._completed, true) && _parentQuest)
        _parentQuest->HandleGoalCompleted(*this);
}

void AbstractGoal::ResetGoal() {
    if (std::exchange(_saved._completed, false) && _parentQuest)
        _parentQuest->HandleGoalReset();
}

bool AbstractGoal::CollectReward() {
    if (!HasRewardToCollect())
        return false;
    // Marked before the deposit, so that a call back into here during `Put` finds nothing to
    // collect.
    _saved.Reward->IsTaken = true;
    InventoryManager::instance->Put(_saved.Reward->Reward.ItemName, _saved.Reward->Reward.Count, false);
    if (_parentQuest)
        _parentQuest->HandleGoalRewarded(*this);
    return true;
}

OutOfGoal::OutOfGoal(SavedGoal& saved, size_t countAt, std::string_view counted)
    : AbstractGoal(saved), _progress(saved._progress), _required(NumberAt(countAt, counted)) {}

float OutOfGoal::GetProgress() const {
    // A required count of 0 or less counts as reached, which also avoids the division. 12 of 10 is
    // cut to 1.
    return _required > 0 ? std::clamp(static_cast<float>(_progress) / static_cast<float>(_required), 0.0f, 1.0f) : 1;
}

void OutOfGoal::ForceGoalCheck() {
    UpdateProgress();
    _progress < _required ? ResetGoal() : CompleteGoal();
}

void OutOfGoal::Advance(int steps) {
    // Added in 64 bits, so a huge gain stops at `INT_MAX` and doesn't wrap round.
    _progress = static_cast<int>(std::min<int64_t>(int64_t{_progress} + steps, INT_MAX));
    ForceGoalCheck();
}

const std::string& OutOfGoal::TextAt(size_t index) const {
    if (index >= _saved.Parameters.size())
        throw ContentError("Parameter {} is missing", index + 1);
    return _saved.Parameters[index];
}

int OutOfGoal::NumberAt(size_t index, std::string_view counted) const {
    std::string_view text = Trim(TextAt(index));
    // Accepts "+5" and "+ 5" as 5.
    if (text.starts_with('+'))
        text.remove_prefix(1);
    const auto number = NumberIn<int>(Trim(text));
    if (!number)
        throw ContentError("{} is not a number", counted);
    return *number;
}

}  // namespace game
