#pragma once

#include "game/player/ItemPileState.h"
#include "game/player/state/FindState.h"
#include "game/player/state/Records.h"

// The quests that run. Each holds all that its document said when it began, so it outlives a change of the content.

namespace cfg {
enum class ConditionType;
enum class QuestStartCutsceneType;
}  // namespace cfg

namespace game {

/// What one goal of a daily quest pays.
struct RewardState {
    ItemPileState Reward;
    bool IsTaken = false;
};
BOOST_DESCRIBE_STRUCT(RewardState, (), (Reward, IsTaken))

/// One goal of a quest that runs, with how far the player has come.
struct SavedGoal {
    cfg::ConditionType Type{};
    std::vector<std::string> Parameters;
    bool _completed = false;
    int _progress = 0;
    int _wasLast = -1;  ///< for a goal that counts gains: what the player held when it last looked
    std::string DescriptionTerm;
    std::string Icon;
    int Index = -1;  ///< its place in a daily quest
    std::optional<FindState> TargetToFind;
    std::optional<RewardState> Reward;
};
BOOST_DESCRIBE_STRUCT(SavedGoal, (),
                      (Type, Parameters, _completed, _progress, _wasLast, DescriptionTerm, Icon, Index, TargetToFind,
                       Reward))

BOOST_DEFINE_ENUM_CLASS(QuestState, Active, Completed, Finalized);
/// `HUD` is a quest that runs before the player has the journal.
BOOST_DEFINE_ENUM_CLASS(QuestType, HUD, Journal);

struct SavedQuest : Object {
    std::string Id;
    std::string Title, Description;  ///< terms
    QuestType Type = QuestType::HUD;
    std::vector<SavedGoal> goals;
    std::vector<ItemPileState> reward;
    bool IsShown = false;  ///< the player has seen it in its window
    bool RewardReceived = false;
    QuestState state = QuestState::Active;
};
BOOST_DESCRIBE_STRUCT(SavedQuest, (), (Id, Title, Description, Type, goals, reward, IsShown, RewardReceived, state))

struct SavedSequenceQuest : SavedQuest {
    int _priority = 0;
    int CaseNum = 0;
    bool Critical = false;
    std::string BigIcon, JournalIcon;
    /// These two stand in for what a goal lacks.
    std::string HintIcon;
    std::optional<FindState> target;
    std::string CutsceneAtStart, CutsceneAtEnd;
    cfg::QuestStartCutsceneType CutSceneAtStartType{};
    bool CanSkipCutsceneAtStart = true;
    bool StartCutSceneShown = false;
    std::string StartTutorialByComplete;
};
BOOST_DESCRIBE_STRUCT(SavedSequenceQuest, (SavedQuest),
                      (_priority, CaseNum, Critical, BigIcon, JournalIcon, HintIcon, target, CutsceneAtStart,
                       CutsceneAtEnd, CutSceneAtStartType, CanSkipCutsceneAtStart, StartCutSceneShown,
                       StartTutorialByComplete))

struct SavedDailyQuest : SavedQuest {
    std::string CompletedTerm;
    int64_t ActivationTime = -1;  ///< seconds since 1970
};
BOOST_DESCRIBE_STRUCT(SavedDailyQuest, (SavedQuest), (CompletedTerm, ActivationTime))

struct GameQuestsState {
    IdMap<Own<SavedSequenceQuest>> ActiveSequenceQuests;
    IdSet CompletedSequenceQuests;
    bool JournalActivated = false;
    Own<SavedDailyQuest> DailyQuest;  ///< stays until the next one comes
};
BOOST_DESCRIBE_STRUCT(GameQuestsState, (),
                      (ActiveSequenceQuests, CompletedSequenceQuests, JournalActivated, DailyQuest))

}  // namespace game
