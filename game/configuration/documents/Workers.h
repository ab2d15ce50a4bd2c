#pragma once

#include "game/configuration/Document.h"
#include "game/configuration/documents/Items.h"
#include "game/configuration/documents/Values.h"

namespace cfg {

enum class GenderType { Male, Female, Unisex };
BOOST_DESCRIBE_ENUM(GenderType, Male, Female, Unisex)

struct Gender : Data {
    std::string Id;
    GenderType Type{};
};
BOOST_DESCRIBE_STRUCT(Gender, (), (Id, Type))
REQUIRED(Gender, Id, Type)

/// A look that workers can have.
struct Worker : Data {
    std::string Id;             ///< kept in saves; names the icons
    TextKey NameLocale;         ///< name of the worker type
    TextKey DescriptionLocale;  ///< description in offers
    Unread<bool> IsHidden;
    Unread<int> RequiredLevelToUnlock;
    Unread<int> RewardExp;
    Unread<int> PurchaseCost;
    Unread<std::vector<ItemPile>> PurchaseRequirement;
    Unread<int> SalePrice;
    Unread<std::vector<DataReference<WorkerSkill>>> Skills;
    Embedded<cfg::Gender> Gender;                            ///< decides which names the worker can get
    int MaxEnergy = 0;                                       ///< full energy
    float DefaultProductionPointsPerMinutes = 0;             ///< production points a minute, fraction dropped
    std::vector<DataReference<cfg::BubblePool>> BubblePool;  ///< remark pools; empty: silent
    std::string WorkerPortrait;                              ///< sprite path under Sprites/ without extension
    bool Reserved = false;                                   ///< never picked for generated workers
    DataReference<ChibiCharacter> Chibi;                     ///< character that shows the worker on the farm
};
BOOST_DESCRIBE_STRUCT(Worker, (),
                      (Id, NameLocale, DescriptionLocale, IsHidden, RequiredLevelToUnlock, RewardExp, PurchaseCost,
                       PurchaseRequirement, SalePrice, Skills, Gender, MaxEnergy, DefaultProductionPointsPerMinutes,
                       BubblePool, WorkerPortrait, Reserved, Chibi))
REQUIRED(Worker, Id, IsHidden, RequiredLevelToUnlock, RewardExp, PurchaseCost, SalePrice, Gender, MaxEnergy,
         DefaultProductionPointsPerMinutes, BubblePool, Reserved, Chibi)

struct WorkerName : Data {
    std::string Id;  ///< order of keys is order of names
    TextKey Name;
    Embedded<cfg::Gender> Gender;  ///< workers that can carry it; Unisex fits all
};
BOOST_DESCRIBE_STRUCT(WorkerName, (), (Id, Name, Gender))
REQUIRED(WorkerName, Id, Name, Gender)

struct PerkAdditionalDrop : Data {
    std::string Id;
    float Chance = 0;                      ///< chance per collection, 0 to 1
    std::vector<ItemPile> AdditionalDrop;  ///< items added when the drop happens
};
BOOST_DESCRIBE_STRUCT(PerkAdditionalDrop, (), (Id, Chance, AdditionalDrop))
REQUIRED(PerkAdditionalDrop, Id, Chance, AdditionalDrop)

/// What a skill brings from a given level on.
struct UniqueRecipes : Data {
    std::string Id;
    int Level = 0;                                   ///< skill level from which the grant applies
    DataReference<cfg::Recipe> Recipe;               ///< extra recipe at the skill's buildings
    std::vector<PerkAdditionalDrop> AdditionalDrop;  ///< extra drops at the skill's buildings
};
BOOST_DESCRIBE_STRUCT(UniqueRecipes, (), (Id, Level, Recipe, AdditionalDrop))
REQUIRED(UniqueRecipes, Id, Level)

struct WorkerSkill : Data {
    std::string Id;  ///< kept in saves; names the icon
    TextKey NameLocale;
    TextKey DescriptionLocale;                            ///< description, {0} efficiency percent
    std::vector<ParameterString> Buildings;               ///< scene objects the skill serves; Value holds their keys
    std::vector<UniqueRecipes> AdditionalRecipesByLevel;  ///< extra recipes and drops by skill level
    TextKey UniqueRecipeDescription;                      ///< tooltip of the unique recipe
    float HireCostModifier = 0;                           ///< share of the base hire price added for this skill
    float HireRequirementModifier = 0;                    ///< share of the base requirement added for this skill
};
BOOST_DESCRIBE_STRUCT(WorkerSkill, (),
                      (Id, NameLocale, DescriptionLocale, Buildings, AdditionalRecipesByLevel, UniqueRecipeDescription,
                       HireCostModifier, HireRequirementModifier))
REQUIRED(WorkerSkill, Id, Buildings, AdditionalRecipesByLevel, UniqueRecipeDescription, HireCostModifier,
         HireRequirementModifier)

enum class WorkerSkillTypeType {
    None,
    EggMaster,
    MilkMaster,
    AnimalMaster,
    Knitter,
    Baker,
    Enthusiast,
    Nerd,
    PersonnelOfficer,
    CheeseMaker,
    Builder,
};
BOOST_DESCRIBE_ENUM(WorkerSkillTypeType, None, EggMaster, MilkMaster, AnimalMaster, Knitter, Baker, Enthusiast, Nerd,
                    PersonnelOfficer, CheeseMaker, Builder)

struct WorkerSkillType : Data {
    std::string Id;
    Unread<WorkerSkillTypeType> Type;
};
BOOST_DESCRIBE_STRUCT(WorkerSkillType, (), (Id, Type))
REQUIRED(WorkerSkillType, Id, Type)

enum class WorkerPerkType {
    None,
    BonusSlot,
    StorageStacking,
    AdditionalReward,
    MoneyBonus,
    BonusEfficiency,
    FreeSpeedup,
};
BOOST_DESCRIBE_ENUM(WorkerPerkType, None, BonusSlot, StorageStacking, AdditionalReward, MoneyBonus, BonusEfficiency,
                    FreeSpeedup)

struct WorkerPerk : Data {
    std::string Id;  ///< kept in saves; names the perk's icon
    TextKey Title;
    TextKey Description;
    WorkerPerkType Type{};                    ///< what the perk does; decides how Parameters are read
    bool ProductionOnly = false;              ///< only for workers with a production skill, acts in factories
    int LevelRequirement = 0;                 ///< lowest player level at which hire offers can carry it
    std::vector<ParameterString> Parameters;  ///< settings of the perk; only the Values count, by position
    bool IsPremium = false;                   ///< true: premium workers only; false: ordinary workers only
    float HireCostModifier = 0;               ///< share of the base hire price added for this perk
};
BOOST_DESCRIBE_STRUCT(WorkerPerk, (),
                      (Id, Title, Description, Type, ProductionOnly, LevelRequirement, Parameters, IsPremium,
                       HireCostModifier))
REQUIRED(WorkerPerk, Id, Title, Description, Type, ProductionOnly, LevelRequirement, Parameters, IsPremium,
         HireCostModifier)

struct SkillEfficiency : Data {
    std::string Id;
    int SkillLevel = 0;       ///< skill level of the row
    float SkillModifier = 0;  ///< factor on production time, below 1 is faster
};
BOOST_DESCRIBE_STRUCT(SkillEfficiency, (), (Id, SkillLevel, SkillModifier))
REQUIRED(SkillEfficiency, Id, SkillLevel, SkillModifier)

struct SkillLevelingCost : Data {
    std::string Id;
    int CurrentSkillPoints = 0;          ///< sum of skill levels at which the step is next
    std::vector<ItemPile> LevelingCost;  ///< items paid
    Unread<Duration> LevelingTime;
    std::vector<ItemPile> Requirement;  ///< items to hold, not taken
    Unread<std::string> LevelingRequirement;
    TextKey RequirementLockCaption;  ///< upgrade is locked
};
BOOST_DESCRIBE_STRUCT(SkillLevelingCost, (),
                      (Id, CurrentSkillPoints, LevelingCost, LevelingTime, Requirement, LevelingRequirement,
                       RequirementLockCaption))
REQUIRED(SkillLevelingCost, Id, CurrentSkillPoints, LevelingTime)

struct WorkerSettings : Data {
    std::string Id;
    std::vector<SkillEfficiency> SkillModifiers;            ///< one row per skill level, from 0
    std::vector<cfg::SkillLevelingCost> SkillLevelingCost;  ///< upgrade steps by sum of skill levels
    Duration RefreshDelay{};                                ///< period after which all hire offers are renewed
    int WorkersMinimum = 0;                                 ///< workers that cannot be dismissed
    DataReference<WorkerSkill> NullSkillReference;          ///< skill shown in an empty skill slot
    TextKey RemoveLockedCaption;                            ///< worker may not be dismissed
    TextKey RemoveAcademyCaption;                           ///< worker's building does not let go
    TextKey FreeLeftWorkerLock;                             ///< busy worker while others are free
    TextKey UniqueRecipeToolTipTitle;                       ///< title of the unique recipe tooltip
    TextKey UniqueRecipeLockeDescription;                   ///< unique recipe not reached yet
    TextKey WorkerMaxLevelCaption;                          ///< worker has the highest level
    TextKey WorkerPerkLockedCaption;                        ///< perk is locked, {0} level needed
    Unread<std::string> WorkerPerkLockedCaptionShorten;
    int PerkRequiredLevel = 0;          ///< sum of skill levels that unlocks perks
    bool GenerateNewOnLevelUp = false;  ///< player's level-up renews all hire offers
};
BOOST_DESCRIBE_STRUCT(WorkerSettings, (),
                      (Id, SkillModifiers, SkillLevelingCost, RefreshDelay, WorkersMinimum, NullSkillReference,
                       RemoveLockedCaption, RemoveAcademyCaption, FreeLeftWorkerLock, UniqueRecipeToolTipTitle,
                       UniqueRecipeLockeDescription, WorkerMaxLevelCaption, WorkerPerkLockedCaption,
                       WorkerPerkLockedCaptionShorten, PerkRequiredLevel, GenerateNewOnLevelUp))
REQUIRED(WorkerSettings, Id, SkillModifiers, RefreshDelay, WorkersMinimum, NullSkillReference, RemoveLockedCaption,
         RemoveAcademyCaption, FreeLeftWorkerLock, UniqueRecipeToolTipTitle, UniqueRecipeLockeDescription,
         WorkerMaxLevelCaption, WorkerPerkLockedCaption, WorkerPerkLockedCaptionShorten, PerkRequiredLevel,
         GenerateNewOnLevelUp)

}  // namespace cfg
