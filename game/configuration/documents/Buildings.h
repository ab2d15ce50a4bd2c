#pragma once

#include "game/configuration/Document.h"
#include "game/configuration/documents/Items.h"
#include "game/configuration/documents/Values.h"

namespace cfg {

struct ConstructionData : Data {
    std::string Id;
    Duration Time{};
    Unread<bool> CanSpeedUp;
};
BOOST_DESCRIBE_STRUCT(ConstructionData, (), (Id, Time, CanSpeedUp))
REQUIRED(ConstructionData, Id, Time, CanSpeedUp)

/// One stage of a building that is put up in several.
struct SocialConstructionData : Data {
    std::string Id;
    std::vector<ItemPile> StartCost;     ///< items paid to start; none: starts by itself
    Duration TimeToBuild{};              ///< building time of the stage
    std::vector<ItemPile> Cost;          ///< items paid to complete the stage
    int Stage = 0;                       ///< stage number shown; -1 hides it
    int TotalStages = 0;                 ///< number of stages shown
    std::string CustomBack;              ///< window picture under Sprites/; empty: default
    Embedded<Vector> OrbOffset;          ///< where the orb hangs, local to the building
    std::string PlaceBasementDialogue;   ///< conversation script when the object is bought
    std::string ResourcePayDialogue;     ///< conversation script while the building timer starts
    std::string CompleteAcceptDialogue;  ///< conversation script when the finished stage is accepted
    bool IsAbandoned = false;            ///< shows scaffolding while under construction
};
BOOST_DESCRIBE_STRUCT(SocialConstructionData, (),
                      (Id, StartCost, TimeToBuild, Cost, Stage, TotalStages, CustomBack, OrbOffset,
                       PlaceBasementDialogue, ResourcePayDialogue, CompleteAcceptDialogue, IsAbandoned))
REQUIRED(SocialConstructionData, Id, TimeToBuild, Stage, TotalStages, IsAbandoned)

struct HouseData : Data {
    std::string Id;
    int WorkerSlots = 0;  ///< workers that can live there
    Unread<int> TaxSlot;
    Unread<Duration> TaxTime;
    int CommunalRequired = 0;  ///< communal places the house takes
    Unread<int> ExperienceRequired;
    Embedded<Vector> WorkerSpawn;  ///< where its workers appear, local to the house
    Embedded<Vector> OrbAnchor;    ///< where orbs hang, local to the house
};
BOOST_DESCRIBE_STRUCT(HouseData, (),
                      (Id, WorkerSlots, TaxSlot, TaxTime, CommunalRequired, ExperienceRequired, WorkerSpawn, OrbAnchor))
REQUIRED(HouseData, Id, WorkerSlots, TaxSlot, TaxTime, CommunalRequired, ExperienceRequired, WorkerSpawn, OrbAnchor)

/// One look on offer when a communal building is finished.
struct CommunalChoice : Data {
    std::string Id;
    std::string Character;             ///< character template name on the card
    DataReference<BuildingSkin> Skin;  ///< look that this choice gives the building
    std::string Dialogue;              ///< conversation script after confirming
    bool CanSkipDialogue = false;      ///< player may skip that conversation
    std::string SelectedEmotion;       ///< animation while the card is selected
    std::string DeselectedEmotion;     ///< animation while the card is not selected
};
BOOST_DESCRIBE_STRUCT(CommunalChoice, (),
                      (Id, Character, Skin, Dialogue, CanSkipDialogue, SelectedEmotion, DeselectedEmotion))
REQUIRED(CommunalChoice, Id, Character, Skin, CanSkipDialogue, SelectedEmotion, DeselectedEmotion)

struct CommunalData : Data {
    std::string Id;
    int CommunalCapacity = 0;                     ///< communal places the building provides
    std::vector<CommunalChoice> CommunalOptions;  ///< looks to choose from when it is finished
    std::string StartConversation;                ///< conversation script when it is first shown
    Embedded<Vector> HeroPosition;                ///< where a working hero stands, local to the building
};
BOOST_DESCRIBE_STRUCT(CommunalData, (), (Id, CommunalCapacity, CommunalOptions, StartConversation, HeroPosition))
REQUIRED(CommunalData, Id, CommunalCapacity, HeroPosition)

struct AcademySlotData : Data {
    std::string Id;
    Unread<int> LevelRequirement;
    Unread<Embedded<ItemPile>> UnlockCost;
    bool UnlockedAtStart = false;  ///< slot is open in a new academy
};
BOOST_DESCRIBE_STRUCT(AcademySlotData, (), (Id, LevelRequirement, UnlockCost, UnlockedAtStart))
REQUIRED(AcademySlotData, Id, LevelRequirement, UnlockCost, UnlockedAtStart)

struct AcademyData : Data {
    std::string Id;
    int DefaultSlots = 0;                       ///< number of study slots at the start
    std::vector<AcademySlotData> AcademySlots;  ///< study slots by position, at least DefaultSlots of them
    Unread<std::string> InProgressLockCaption;
    Unread<std::string> MaxSkillPointsCaption;
};
BOOST_DESCRIBE_STRUCT(AcademyData, (), (Id, DefaultSlots, AcademySlots, InProgressLockCaption, MaxSkillPointsCaption))
REQUIRED(AcademyData, Id, DefaultSlots, AcademySlots)

struct WorkerBuildingData : Data {
    std::string Id;
    std::vector<Vector> WorkerPoints;  ///< standing places of workers, local to the view's offset point
};
BOOST_DESCRIBE_STRUCT(WorkerBuildingData, (), (Id, WorkerPoints))
REQUIRED(WorkerBuildingData, Id, WorkerPoints)

/// An obstacle that a hero clears away.
struct BlockerData : Data {
    std::string Id;
    Duration TimeToClear{};            ///< length of the hero's clearing task
    std::vector<ItemPile> Reward;      ///< items for clearing it
    std::vector<ItemPile> Cost;        ///< items paid to start clearing
    std::vector<Vector> WorkerPoints;  ///< places around it where the hero may stand
    std::string WorkAnimation;         ///< animation of the clearing hero; empty: idle
};
BOOST_DESCRIBE_STRUCT(BlockerData, (), (Id, TimeToClear, Reward, Cost, WorkerPoints, WorkAnimation))
REQUIRED(BlockerData, Id, TimeToClear, WorkerPoints)

struct LevelData : Data {
    std::string Id;
    Unread<int> ExperienceRequirement;
    Unread<Duration> UpgradeTime;
    Unread<std::vector<ItemPile>> Price;
    Unread<std::vector<ItemPile>> Reward;
    Unread<std::string> EvolutionCondition;
};
BOOST_DESCRIBE_STRUCT(LevelData, (), (Id, ExperienceRequirement, UpgradeTime, Price, Reward, EvolutionCondition))
REQUIRED(LevelData, Id, ExperienceRequirement, UpgradeTime)

struct OrbData : Data {
    std::string Id;
    Embedded<Vector> OrbAnchor;  ///< where orbs hang, local to the object's view
};
BOOST_DESCRIBE_STRUCT(OrbData, (), (Id, OrbAnchor))
REQUIRED(OrbData, Id, OrbAnchor)

struct TooltipData : Data {
    std::string Id;
    bool OpenTooltip = false;   ///< tap on an open house or communal building shows the tooltip
    bool CloseTooltip = false;  ///< tap on the still closed object shows the tooltip
    TextKey Description;        ///< body of the locked window
    int LevelReq = 0;           ///< player level shown as needed; 0 hides it
    std::string Icon;           ///< picture path without extension; set: opens the locked window
};
BOOST_DESCRIBE_STRUCT(TooltipData, (), (Id, OpenTooltip, CloseTooltip, Description, LevelReq, Icon))
REQUIRED(TooltipData, Id, OpenTooltip, CloseTooltip, LevelReq)

struct BuildingSkin : Data {
    std::string Id;  ///< kept in saves
    TextKey Name;
    std::string Icon;    ///< icon picture name
    std::string Prefab;  ///< model name; empty: none
    int Cost = 0;        ///< price in soft currency
};
BOOST_DESCRIBE_STRUCT(BuildingSkin, (), (Id, Name, Icon, Prefab, Cost))
REQUIRED(BuildingSkin, Id, Name, Icon, Prefab, Cost)

struct SkinData : Data {
    std::string Id;
    DataReference<BuildingSkin> DefaultSkin;                  ///< skin worn while none is chosen
    std::vector<DataReference<BuildingSkin>> AvailableSkins;  ///< skins offered in the skin menu
};
BOOST_DESCRIBE_STRUCT(SkinData, (), (Id, DefaultSkin, AvailableSkins))
REQUIRED(SkinData, Id, AvailableSkins)

}  // namespace cfg
