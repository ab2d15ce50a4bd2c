#pragma once

#include "game/configuration/Document.h"
#include "game/configuration/documents/Items.h"
#include "game/configuration/documents/Values.h"

namespace cfg {

struct HeroSoAnchor : Data {
    std::string Id;
    DataReference<cfg::SceneObject> SceneObject;  ///< farm object at which the new hero arrives
    Embedded<Vector> Offset;                      ///< added to that position
};
BOOST_DESCRIBE_STRUCT(HeroSoAnchor, (), (Id, SceneObject, Offset))
REQUIRED(HeroSoAnchor, Id)

struct Hero : Data {
    std::string Id;  ///< kept in saves; the character in Chibi has the same
    TextKey Name;
    TextKey Description;                  ///< title under the name
    TextKey FullDescription;              ///< long description
    DataReference<ChibiCharacter> Chibi;  ///< character that shows the hero on the farm
    std::string Portrait;                 ///< icon path without extension
    ScriptCondition Requirement;          ///< hero joins the farm, unless premium
    int Order = 0;                        ///< ascending order in hero lists
    TextKey IntroductionPhrase;           ///< first words on the farm
    std::string Conversation;             ///< conversation script after the hero's presentation
    std::string OfferCutScene;            ///< conversation script before the first offer with this hero
    TextKey LevelUpPhrase;                ///< line in the level-up window
    std::vector<DataReference<HeroSpecialization>> Sepcialization;  ///< specializations; the first one is shown
    bool IsPremium = false;    ///< only as a reward or purchase, never by Requirement
    std::string LevelUpImage;  ///< picture path with extension in the level-up window
    Unread<std::string> LongName;
    bool PlayZoomOut = false;         ///< camera zooms back after the presentation
    Embedded<HeroSoAnchor> SoAnchor;  ///< where the new hero arrives; none: ArriavalPoint of HeroesSettings
};
BOOST_DESCRIBE_STRUCT(Hero, (),
                      (Id, Name, Description, FullDescription, Chibi, Portrait, Requirement, Order, IntroductionPhrase,
                       Conversation, OfferCutScene, LevelUpPhrase, Sepcialization, IsPremium, LevelUpImage, LongName,
                       PlayZoomOut, SoAnchor))
REQUIRED(Hero, Id, Name, Description, FullDescription, Chibi, Portrait, Requirement, Order, LevelUpPhrase, IsPremium,
         PlayZoomOut)

struct HeroLevel : Data {
    std::string Id;
    int LevelNum = 0;                ///< hero level of the row
    int Experience = 0;              ///< hero experience needed to reach this level
    std::vector<ItemPile> Required;  ///< items paid to reach this level
    float SpeedUpCoefficient = 0;    ///< fraction by which tasks get shorter
};
BOOST_DESCRIBE_STRUCT(HeroLevel, (), (Id, LevelNum, Experience, Required, SpeedUpCoefficient))
REQUIRED(HeroLevel, Id, LevelNum, Experience, SpeedUpCoefficient)

enum class Specialization {
    Repair,
    Search,
    Insect,
    Papers,
    Child,
    Rescue,
    Advice,
    Entertainment,
    Cooking,
    Mystery,
};
BOOST_DESCRIBE_ENUM(Specialization, Repair, Search, Insect, Papers, Child, Rescue, Advice, Entertainment, Cooking,
                    Mystery)

struct HeroSpecialization : Data {
    std::string Id;
    cfg::Specialization Specialization{};  ///< kind of task this row describes
    int MaxTaskCount = 0;                  ///< most open tasks of this kind on the farm
    std::string Image;                     ///< icon path with extension
    bool IsSpecial = false;                ///< only heroes with this specialization may take the task
    int HeroExp = 0;                       ///< hero experience per finished task
    TextKey SpecializationName;            ///< caption of the specialization
};
BOOST_DESCRIBE_STRUCT(HeroSpecialization, (),
                      (Id, Specialization, MaxTaskCount, Image, IsSpecial, HeroExp, SpecializationName))
REQUIRED(HeroSpecialization, Id, Specialization, MaxTaskCount, IsSpecial, HeroExp, SpecializationName)

struct HeroTypeCountSetting : Data {
    std::string Id;
    Unread<DataReference<HeroSpecialization>> Type;
    Unread<int> MaxCount;
};
BOOST_DESCRIBE_STRUCT(HeroTypeCountSetting, (), (Id, Type, MaxCount))
REQUIRED(HeroTypeCountSetting, Id, Type, MaxCount)

struct HeroTaskMessageData : Data {
    std::string Id;             ///< saves remember used phrases
    TextKey StartMessage;       ///< description of the task
    TextKey EndMessage;         ///< shown when the task is done
    ScriptCondition Condition;  ///< phrase pair may be used
};
BOOST_DESCRIBE_STRUCT(HeroTaskMessageData, (), (Id, StartMessage, EndMessage, Condition))
REQUIRED(HeroTaskMessageData, Id, StartMessage, EndMessage)

struct HeroTaskPool : Data {
    std::string Id;                                    ///< kept in saved tasks
    DataReference<HeroSpecialization> Specialization;  ///< specialization whose tasks it serves
    std::vector<HeroTaskMessageData> Phrases;          ///< texts that a task can show
};
BOOST_DESCRIBE_STRUCT(HeroTaskPool, (), (Id, Specialization, Phrases))
REQUIRED(HeroTaskPool, Id, Specialization, Phrases)

struct OrderGenerator : Data {
    std::string Id;
    Embedded<RangeInteger> Value;             ///< worth budget of the task, both ends included
    Embedded<RangeInteger> UniqueCount;       ///< number of different items, both ends included
    DataReference<OrderItemGroup> ItemGroup;  ///< group the items are taken from
    int MaximumInUnique = 0;                  ///< most units of one item
};
BOOST_DESCRIBE_STRUCT(OrderGenerator, (), (Id, Value, UniqueCount, ItemGroup, MaximumInUnique))
REQUIRED(OrderGenerator, Id, Value, UniqueCount, ItemGroup, MaximumInUnique)

struct HeroTaskOrderStrict : Data {
    std::string Id;
    std::vector<ItemPile> Required;                            ///< items asked for
    std::vector<ItemPile> Reward;                              ///< items given
    Duration RequestTime{};                                    ///< task duration
    TextKey StartPhrase;                                       ///< shown when the task starts
    TextKey EndPhrase;                                         ///< shown when the task is done
    std::vector<DataReference<SceneObject>> CommunalBuilding;  ///< communal buildings that offer it; empty: hero houses
};
BOOST_DESCRIBE_STRUCT(HeroTaskOrderStrict, (),
                      (Id, Required, Reward, RequestTime, StartPhrase, EndPhrase, CommunalBuilding))
REQUIRED(HeroTaskOrderStrict, Id, RequestTime)

/// A pattern from which hero tasks are made.
struct HeroTaskOrder : Data {
    std::string Id;                                 ///< saves count the order's uses under it
    float Weight = 0;                               ///< relative chance among the candidates
    ScriptCondition Condition;                      ///< order is on offer
    int LevelRequirement = 0;                       ///< exact player level at which it is offered
    Embedded<OrderGenerator> Generator;             ///< composes the asked items when StrictRules is missing
    Duration MinTime{};                             ///< shortest task duration
    Duration MaxTime{};                             ///< longest task duration
    bool IsFree = false;                            ///< task asks for no items, reward stays
    std::vector<DataReference<HeroTaskPool>> Pool;  ///< task pools that may take the order
    Embedded<HeroTaskOrderStrict> StrictRules;      ///< fixed items, reward, duration and phrases
    int MaxCount = 0;                               ///< uses per game, 0 without limit
};
BOOST_DESCRIBE_STRUCT(HeroTaskOrder, (),
                      (Id, Weight, Condition, LevelRequirement, Generator, MinTime, MaxTime, IsFree, Pool, StrictRules,
                       MaxCount))
REQUIRED(HeroTaskOrder, Id, Weight, LevelRequirement, MinTime, MaxTime, IsFree, Pool, MaxCount)

struct HeroTaskSettingData : Data {
    std::string Id;
    Embedded<RangeInteger> Level;   ///< player levels covered, both ends included
    Duration TaskGenerationTime{};  ///< wait of a building before its next task
    int MaxTaskCount = 0;           ///< most buildings with a task at once
};
BOOST_DESCRIBE_STRUCT(HeroTaskSettingData, (), (Id, Level, TaskGenerationTime, MaxTaskCount))
REQUIRED(HeroTaskSettingData, Id, Level, TaskGenerationTime, MaxTaskCount)

struct HeroesSettings : Data {
    std::string Id;
    DataReference<Item> HeroExperience;                ///< item that stands for hero experience
    ScriptCondition TasksUnlockRequirement;            ///< hero tasks are open
    ScriptCondition BuildingUpgradeUnlockRequirement;  ///< building upgrades by heroes are open
    int TasksQueueMaxSize = 0;                         ///< tasks that may wait behind the current one
    float ZoomSpeed = 0;                               ///< camera zoom speed while a new hero is presented
    float CameraLookSpeed = 0;                         ///< camera speed while a new hero is presented
    float HandWaveDuration = 0;                        ///< seconds a new hero waves
    Embedded<Vector> ArriavalPoint;                    ///< where new heroes arrive
    Duration TaskRewardPeriod{};                       ///< task time per growth step of rewards, above 0
    float TaskRewardMultiplier = 0;                    ///< reward growth per TaskRewardPeriod
    std::vector<HeroTaskSettingData> TaskGeneration;   ///< task pace by player level; first match applies
    Duration NewHeroBackMoveTime{};                    ///< new hero panel: background slides in
    Duration NewHeroCardMoveTime{};                    ///< new hero panel: old cards slide in
    Duration NewHeroBackResizeDelayTime{};             ///< new hero panel: wait before the background widens
    Duration NewHeroBackResizeTime{};                  ///< new hero panel: background widens
    Duration NewHeroCardRepositionTime{};              ///< new hero panel: old cards move aside
    Duration NewHeroCardAppearDelayTime{};             ///< new hero panel: further wait before the new card
    float NewHeroCardAppearExposure = 0;               ///< new hero panel: height the new card overshoots
    Duration NewHeroCardAppearTime{};                  ///< new hero panel: new card rises
    Duration NewHeroCardGlowDelayTime{};               ///< new hero panel: wait before the card glows
    Duration NewHeroCardExtendToNormalDelayTime{};     ///< new hero panel: further wait before the card settles
    Duration NewHeroCardExtendToNormalTime{};          ///< new hero panel: card settles
    Unread<std::string> DefaultHeroLockDescription;
};
BOOST_DESCRIBE_STRUCT(HeroesSettings, (),
                      (Id, HeroExperience, TasksUnlockRequirement, BuildingUpgradeUnlockRequirement, TasksQueueMaxSize,
                       ZoomSpeed, CameraLookSpeed, HandWaveDuration, ArriavalPoint, TaskRewardPeriod,
                       TaskRewardMultiplier, TaskGeneration, NewHeroBackMoveTime, NewHeroCardMoveTime,
                       NewHeroBackResizeDelayTime, NewHeroBackResizeTime, NewHeroCardRepositionTime,
                       NewHeroCardAppearDelayTime, NewHeroCardAppearExposure, NewHeroCardAppearTime,
                       NewHeroCardGlowDelayTime, NewHeroCardExtendToNormalDelayTime, NewHeroCardExtendToNormalTime,
                       DefaultHeroLockDescription))
REQUIRED(HeroesSettings, Id, HeroExperience, TasksQueueMaxSize, ZoomSpeed, CameraLookSpeed, HandWaveDuration,
         ArriavalPoint, TaskRewardPeriod, TaskRewardMultiplier, TaskGeneration, NewHeroBackMoveTime,
         NewHeroCardMoveTime, NewHeroBackResizeDelayTime, NewHeroBackResizeTime, NewHeroCardRepositionTime,
         NewHeroCardAppearDelayTime, NewHeroCardAppearExposure, NewHeroCardAppearTime, NewHeroCardGlowDelayTime,
         NewHeroCardExtendToNormalDelayTime, NewHeroCardExtendToNormalTime, DefaultHeroLockDescription)

}  // namespace cfg
