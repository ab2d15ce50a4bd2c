#pragma once

#include "game/configuration/Document.h"
#include "game/configuration/documents/Buildings.h"
#include "game/configuration/documents/Items.h"
#include "game/configuration/documents/Values.h"

namespace cfg {

enum class FindTarget {
    OnFarm,
    OnHud,
    InShop,
    Window,
    Orb,
    Device,
    Field,
    WorkerTarget,
    WorkerTargetWithSkill,
    BuildingOrb,
    Building,
    BigRequest,
    BuyAnimal,
    SceneObject,
    Trash,
    BuyFieldCell,
    CollectResources,
    InShopFullPath,
    Product,
    HeroTask,
    EventDirector,
    Production,
    CleanObject,
    UpgradeBuilding,
    UnlockExpansion,
    BuyTruck,
    UpgradeHero,
    UpgradeWorker,
    UpgradeAnimal,
};
BOOST_DESCRIBE_ENUM(FindTarget, OnFarm, OnHud, InShop, Window, Orb, Device, Field, WorkerTarget, WorkerTargetWithSkill,
                    BuildingOrb, Building, BigRequest, BuyAnimal, SceneObject, Trash, BuyFieldCell, CollectResources,
                    InShopFullPath, Product, HeroTask, EventDirector, Production, CleanObject, UpgradeBuilding,
                    UnlockExpansion, BuyTruck, UpgradeHero, UpgradeWorker, UpgradeAnimal)

/// Where the show-me pointer leads.
struct FindData : Data {
    std::string Id;           ///< for portraits the thing to find
    std::string Target;       ///< what to point at, as the finder of Type expects
    FindTarget Type{};        ///< which finder looks for it
    std::string WorkerSkill;  ///< key of the skill the sought worker must have
    int Count = 0;            ///< count or grade that some finders use
};
BOOST_DESCRIBE_STRUCT(FindData, (), (Id, Target, Type, WorkerSkill, Count))
REQUIRED(FindData, Id, Type, Count)

enum class ConditionType {
    Have,
    HaveAnimals,
    Get,
    Start,
    Finish,
    HaveBuilt,
    Request,
    Level,
    Sale,
    Hire,
    SingleRequest,
    Give,
    AssignWorker,
    ClearTrash,
    BuyFieldSlots,
    HaveFieldSlots,
    StartProduction,
    TaskCompleted,
    MiniGameStart,
    EventDirectorWatch,
    CompleteAdWatch,
    GetProductionItems,
    SendTruck,
    LeaderboardRequest,
    LeaderboardCleanObject,
    UpgradeBuilding,
    UnlockExpansion,
    BuyTruck,
    UpgradeHero,
    UpgradeWorker,
    UpgradeAnimal,
};
BOOST_DESCRIBE_ENUM(ConditionType, Have, HaveAnimals, Get, Start, Finish, HaveBuilt, Request, Level, Sale, Hire,
                    SingleRequest, Give, AssignWorker, ClearTrash, BuyFieldSlots, HaveFieldSlots, StartProduction,
                    TaskCompleted, MiniGameStart, EventDirectorWatch, CompleteAdWatch, GetProductionItems, SendTruck,
                    LeaderboardRequest, LeaderboardCleanObject, UpgradeBuilding, UnlockExpansion, BuyTruck, UpgradeHero,
                    UpgradeWorker, UpgradeAnimal)

struct QuestGoal : Data {
    std::string Id;
    ConditionType Type{};                     ///< kind of goal; decides how Parameters are read
    std::vector<ParameterString> Parameters;  ///< settings of the goal; only the Values count, by position
    std::string Icon;                         ///< sprite path without extension; missing: quest's HintIcon
    Embedded<FindData> TargetToFind;          ///< where the show-me pointer leads; missing: quest's Target
    TextKey InfoText;                         ///< description of the goal
};
BOOST_DESCRIBE_STRUCT(QuestGoal, (), (Id, Type, Parameters, Icon, TargetToFind, InfoText))
REQUIRED(QuestGoal, Id, Type, Parameters)

enum class QuestStartCutsceneType { None, OnQuestActivate, OnJournalOpen };
BOOST_DESCRIBE_ENUM(QuestStartCutsceneType, None, OnQuestActivate, OnJournalOpen)

struct QuestStartCutscene : Data {
    std::string Id;
    std::string Dialogue;           ///< conversation script name; empty: none
    QuestStartCutsceneType Type{};  ///< when the conversation plays
    bool CanSkip = false;           ///< player may skip it
};
BOOST_DESCRIBE_STRUCT(QuestStartCutscene, (), (Id, Dialogue, Type, CanSkip))
REQUIRED(QuestStartCutscene, Id, Type, CanSkip)

struct Quest : Data {
    std::string Id;                   ///< kept in saves and used by scripts
    bool Disabled = false;            ///< quest is left out
    bool Journal = false;             ///< journal quest, needs the active journal
    ScriptCondition UnlockCondition;  ///< quest becomes available
    std::vector<QuestGoal> Goals;     ///< goals in order
    TextKey Description;
    TextKey DescriptionTitle;
    int CaseNum = 0;       ///< case number on the journal card
    std::string HintIcon;  ///< sprite path without extension for goals without icon
    Unread<std::string> MiniIcon;
    std::string JournalIcon;  ///< picture path without extension in the journal
    std::string BigIcon;      ///< character template name in the completion window
    std::string BigIconAnim;  ///< mood of that character; none: happy
    Unread<bool> ShowFind;
    Unread<bool> ShowProgress;
    std::string StartTutorialByComplete;  ///< tutorial sequence started when the quest ends
    Unread<std::string> Congrats;
    Unread<std::string> Completed;
    Embedded<FindData> Target;  ///< where the show-me pointer leads for goals without target
    Unread<Embedded<WorkerBuildingData>> WorkerBuilding;
    int Priority = 0;  ///< ascending order in the journal and of start scenes
    Embedded<ItemPile> Reward1;
    Embedded<ItemPile> Reward2;
    Embedded<ItemPile> Reward3;
    bool Critical = false;                         ///< journal card carries a stamp
    Embedded<QuestStartCutscene> CutsceneAtStart;  ///< conversation that presents the quest
    std::string CutsceneAtEnd;                     ///< conversation script played at completion
};
BOOST_DESCRIBE_STRUCT(Quest, (),
                      (Id, Disabled, Journal, UnlockCondition, Goals, Description, DescriptionTitle, CaseNum, HintIcon,
                       MiniIcon, JournalIcon, BigIcon, BigIconAnim, ShowFind, ShowProgress, StartTutorialByComplete,
                       Congrats, Completed, Target, WorkerBuilding, Priority, Reward1, Reward2, Reward3, Critical,
                       CutsceneAtStart, CutsceneAtEnd))
REQUIRED(Quest, Id, Disabled, Journal, Goals, Description, CaseNum, ShowFind, ShowProgress, Priority, Critical)

struct QuestSettings : Data {
    std::string Id;
    int JournalActivationLevel = 0;                 ///< player level that switches the journal on
    ScriptCondition JournalShineCondition;          ///< new-quest note shines
    float ShowInfoDelay = 0;                        ///< seconds a new quest stays selected before it is revealed
    std::optional<Duration> DailyQuestResetTime;    ///< time of day of the daily reset; none: midnight
    TextKey DailyQuestDefaultTitle;                 ///< title of a daily quest without one
    TextKey DailyQuestDefaultDescription;           ///< description of a daily quest without one
    TextKey DailyQuestDefaultCompletedDescription;  ///< completed text of a daily quest without one
    Unread<std::string> DailyQuestDefaultCharacter;
    Unread<std::string> DailyQuestDefaultCharacterAnim;
};
BOOST_DESCRIBE_STRUCT(QuestSettings, (),
                      (Id, JournalActivationLevel, JournalShineCondition, ShowInfoDelay, DailyQuestResetTime,
                       DailyQuestDefaultTitle, DailyQuestDefaultDescription, DailyQuestDefaultCompletedDescription,
                       DailyQuestDefaultCharacter, DailyQuestDefaultCharacterAnim))
REQUIRED(QuestSettings, Id, JournalActivationLevel, JournalShineCondition, ShowInfoDelay, DailyQuestDefaultTitle,
         DailyQuestDefaultDescription, DailyQuestDefaultCompletedDescription)

struct DailyQuestGoalReward : Data {
    std::string Id;
    Embedded<ItemPile> Reward;  ///< pile paid for one goal
};
BOOST_DESCRIBE_STRUCT(DailyQuestGoalReward, (), (Id, Reward))
REQUIRED(DailyQuestGoalReward, Id, Reward)

struct DailyQuestReward : Data {
    std::string Id;
    std::vector<ItemPile> Rewards;  ///< items for the whole quest
};
BOOST_DESCRIBE_STRUCT(DailyQuestReward, (), (Id, Rewards))
REQUIRED(DailyQuestReward, Id, Rewards)

struct DailyQuestGoal : Data {
    std::string Id;
    Embedded<QuestGoal> Goal;                          ///< what has to be done, like a story quest's goal
    DataReference<DailyQuestGoalReward> CustomReward;  ///< own reward; without it the quest's PerGoalReward pays
};
BOOST_DESCRIBE_STRUCT(DailyQuestGoal, (), (Id, Goal, CustomReward))
REQUIRED(DailyQuestGoal, Id, Goal)

struct DailyQuest : Data {
    std::string Id;
    Embedded<RangeNumber> Levels;                       ///< player levels that get the quest, fractions dropped
    std::vector<DataReference<DailyQuestGoal>> Goals;   ///< goals in order
    DataReference<DailyQuestGoalReward> PerGoalReward;  ///< reward of each goal without its own
    DataReference<DailyQuestReward> CompleteReward;     ///< reward for the whole quest
    TextKey Title;                                      ///< title; missing: default of QuestSettings
    TextKey Description;                                ///< description; missing: default of QuestSettings
    TextKey DescriptionFinished;                        ///< completed text; missing: default of QuestSettings
};
BOOST_DESCRIBE_STRUCT(DailyQuest, (),
                      (Id, Levels, Goals, PerGoalReward, CompleteReward, Title, Description, DescriptionFinished))
REQUIRED(DailyQuest, Id, Levels, Goals, PerGoalReward, CompleteReward)

struct NarrativeMilestone : Data {
    std::string Id;                ///< unique within its arc, kept in saves
    int CurrencyRequirement = 0;   ///< story progress at which it is reached
    std::vector<ItemPile> Reward;  ///< items paid
    std::string CutsceneReward;    ///< conversation script played before the reward
    bool BigReward = false;        ///< reward is shown in a large popup
};
BOOST_DESCRIBE_STRUCT(NarrativeMilestone, (), (Id, CurrencyRequirement, Reward, CutsceneReward, BigReward))
REQUIRED(NarrativeMilestone, Id, CurrencyRequirement, BigReward)

/// A chapter of the story.
struct NarrativeArc : Data {
    std::string Id;                              ///< kept in saves
    int Order = 0;                               ///< place in the story, chapter number less one
    TextKey CreditsLocale;                       ///< chapter title; missing: no credits card
    std::vector<NarrativeMilestone> Milestones;  ///< steps by ascending CurrencyRequirement, at least one
};
BOOST_DESCRIBE_STRUCT(NarrativeArc, (), (Id, Order, CreditsLocale, Milestones))
REQUIRED(NarrativeArc, Id, Order, Milestones)

/// A picture that the player can earn for the profile.
struct Portrait : Data {
    std::string Id;                   ///< kept in saves; also the show-me target's name
    std::string Image;                ///< picture path, used as it stands
    ScriptCondition UnlockCondition;  ///< portrait is available
    TextKey Description;              ///< task that unlocks it
    bool ShowButton = false;          ///< show the find button while it is locked
    Embedded<FindData> Target;        ///< where the find button leads: its Type and Id
};
BOOST_DESCRIBE_STRUCT(Portrait, (), (Id, Image, UnlockCondition, Description, ShowButton, Target))
REQUIRED(Portrait, Id, Image, UnlockCondition, ShowButton)

enum class ActionType { None, Tap, Wait, Pay, Condition };
BOOST_DESCRIBE_ENUM(ActionType, None, Tap, Wait, Pay, Condition)

struct ActionData : Data {
    std::string Id;
    Unread<ActionType> Action;
    Unread<std::optional<int>> Count;
    Unread<std::optional<Duration>> Time;
    Unread<std::vector<ItemPile>> Items;
    Unread<std::string> Condition;
};
BOOST_DESCRIBE_STRUCT(ActionData, (), (Id, Action, Count, Time, Items, Condition))
REQUIRED(ActionData, Id, Action)

}  // namespace cfg
