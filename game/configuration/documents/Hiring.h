#pragma once

#include "game/configuration/Document.h"
#include "game/configuration/documents/Items.h"
#include "game/configuration/documents/Values.h"

namespace cfg {

struct PregenSkill : Data {
    std::string Id;
    DataReference<WorkerSkill> Skill;
    int SkillLevel = 0;
};
BOOST_DESCRIBE_STRUCT(PregenSkill, (), (Id, Skill, SkillLevel))
REQUIRED(PregenSkill, Id, Skill, SkillLevel)

/// A worker whose skills are given, not drawn.
struct PregeneratedWorker : Data {
    std::string Id;
    std::vector<PregenSkill> SkillList;  ///< skills with their levels
    Embedded<ItemPile> Cost;             ///< base hire price
    Embedded<ItemPile> Requirement;      ///< base amount the player must hold, not taken
    DataReference<WorkerPerk> Perk;      ///< perk; none: generated for hire offers
};
BOOST_DESCRIBE_STRUCT(PregeneratedWorker, (), (Id, SkillList, Cost, Requirement, Perk))
REQUIRED(PregeneratedWorker, Id)

struct StartingSkillSets : Data {
    std::string Id;
    std::vector<PregeneratedWorker> StartingWorkers;   ///< first hire offers in order
    std::vector<PregeneratedWorker> GameStartWorkers;  ///< workers of a new game by position
};
BOOST_DESCRIBE_STRUCT(StartingSkillSets, (), (Id, StartingWorkers, GameStartWorkers))
REQUIRED(StartingSkillSets, Id, StartingWorkers, GameStartWorkers)

struct PremiumWorker : Data {
    std::string Id;                     ///< kept in saves; order of keys is order of offers
    DataReference<Worker> WorkerBase;   ///< worker type that gives name and looks
    std::vector<PregenSkill> SkillSet;  ///< skills with their levels
    DataReference<WorkerPerk> Perk;     ///< perk of the worker
    Unread<DataReference<Billing>> BillingData;
    ScriptCondition Requirement;  ///< worker is on offer
    std::string HireIcon;         ///< sprite path without extension; missing: named after Id
    int HardCost = 0;             ///< hire price in hard currency, below 1 free
};
BOOST_DESCRIBE_STRUCT(PremiumWorker, (), (Id, WorkerBase, SkillSet, Perk, BillingData, Requirement, HireIcon, HardCost))
REQUIRED(PremiumWorker, Id, WorkerBase, SkillSet, BillingData, HardCost)

struct WorkerSkillPointWeight : Data {
    int Id = 0;
    int Points = 0;                  ///< level of the generated worker's skill
    float Weight = 0;                ///< relative draw weight
    Embedded<ItemPile> Cost;         ///< base hire price
    Embedded<ItemPile> Requirement;  ///< base amount the player must hold, not taken
};
BOOST_DESCRIBE_STRUCT(WorkerSkillPointWeight, (), (Id, Points, Weight, Cost, Requirement))
REQUIRED(WorkerSkillPointWeight, Id, Points, Weight)

/// How hire offers are drawn in one band of player levels.
struct WorkerGenSettingsByLevel : Data {
    int Id = 0;
    Embedded<RangeInteger> Levels;                   ///< player levels of the band; only Min is read
    std::vector<DataReference<WorkerSkill>> Skills;  ///< skills a generated worker can get
    Unread<int> MaxSkillLevel;
    Duration SlotRefreshDuration{};                   ///< wait before an emptied hire slot gets a new offer
    std::vector<WorkerSkillPointWeight> SkillPoints;  ///< weighted table of skill level, price and requirement
    int HireSlotsNumber = 0;                          ///< number of hire slots
    bool GenerateUniqueSkill = false;                 ///< prefer a skill that no other offer has
};
BOOST_DESCRIBE_STRUCT(WorkerGenSettingsByLevel, (),
                      (Id, Levels, Skills, MaxSkillLevel, SlotRefreshDuration, SkillPoints, HireSlotsNumber,
                       GenerateUniqueSkill))
REQUIRED(WorkerGenSettingsByLevel, Id, Levels, MaxSkillLevel, SlotRefreshDuration, SkillPoints, HireSlotsNumber,
         GenerateUniqueSkill)

struct WorkerGenerator : Data {
    int Id = 0;
    std::vector<WorkerGenSettingsByLevel> SettingsByLevels;  ///< generation bands, listed by ascending Levels.Min
};
BOOST_DESCRIBE_STRUCT(WorkerGenerator, (), (Id, SettingsByLevels))
REQUIRED(WorkerGenerator, Id)

}  // namespace cfg
