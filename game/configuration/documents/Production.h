#pragma once

#include "game/configuration/Document.h"
#include "game/configuration/documents/Items.h"
#include "game/configuration/documents/Values.h"

namespace cfg {

struct Recipe : Data {
    std::string Id;  ///< kept in saved queues
    TextKey Name;    ///< tooltip title of a locked recipe
    Unread<std::string> Description;
    Unread<bool> IsHidden;
    int RequiredLevelToUnlock = 0;  ///< player level that unlocks it; sort key in windows
    DataReference<Item> Result;     ///< item produced, one unit per run
    int MinimalProductionTime = 0;  ///< production time in seconds
    std::vector<ItemPile> Content;  ///< ingredients
};
BOOST_DESCRIBE_STRUCT(Recipe, (),
                      (Id, Name, Description, IsHidden, RequiredLevelToUnlock, Result, MinimalProductionTime, Content))
REQUIRED(Recipe, Id, IsHidden, RequiredLevelToUnlock, Result, MinimalProductionTime, Content)

struct ProductionSettings : Data {
    std::string Id;
    Unread<float> ProductivityMultiplierByEnergy;
    int StartingSlotCount = 0;  ///< slot count at which the price list starts
    int MaximumSlotCount = 0;   ///< no more queue slots are sold from this count on
    std::string QueueSlotCost;  ///< prices of further queue slots, comma-separated, in hard currency
};
BOOST_DESCRIBE_STRUCT(ProductionSettings, (),
                      (Id, ProductivityMultiplierByEnergy, StartingSlotCount, MaximumSlotCount, QueueSlotCost))
REQUIRED(ProductionSettings, Id, ProductivityMultiplierByEnergy, StartingSlotCount, MaximumSlotCount)

/// What finishing early costs, for remaining times up to a bound.
struct SpeedUp : Data {
    std::string Id;
    int TimeBound = 0;    ///< upper end of the bracket in seconds
    int PricePeriod = 0;  ///< seconds per unit of hard currency, above 0
};
BOOST_DESCRIBE_STRUCT(SpeedUp, (), (Id, TimeBound, PricePeriod))
REQUIRED(SpeedUp, Id, TimeBound, PricePeriod)

struct FactoryData : Data {
    std::string Id;
    std::vector<DataReference<Recipe>> Recipes;  ///< recipes the factory makes
    int StartingSlotCount = 0;                   ///< queue slots of a new factory
    int FinishedProductionMaxCount = 0;          ///< places on the output table
    Unread<Embedded<Vector>> OrbAnchor;
};
BOOST_DESCRIBE_STRUCT(FactoryData, (), (Id, Recipes, StartingSlotCount, FinishedProductionMaxCount, OrbAnchor))
REQUIRED(FactoryData, Id, Recipes, StartingSlotCount, FinishedProductionMaxCount, OrbAnchor)

struct FieldData : Data {
    std::string Id;
    int WorkersCount = 0;                        ///< worker slots of the field
    int StartCellsCount = 0;                     ///< cells unlocked from the start
    DataReference<Item> FieldCellItem;           ///< item that names and pictures one cell for sale
    std::vector<VectorPair> FieldCells;          ///< one entry per cell: cell position and worker point
    std::vector<DataReference<Recipe>> Recipes;  ///< crops that grow here
};
BOOST_DESCRIBE_STRUCT(FieldData, (), (Id, WorkersCount, StartCellsCount, FieldCellItem, FieldCells, Recipes))
REQUIRED(FieldData, Id, WorkersCount, StartCellsCount, FieldCellItem, FieldCells, Recipes)

struct PastureData : Data {
    std::string Id;
    std::string AnimalId;              ///< animal name for models, icons, sounds and quest goals
    int StartAnimals = 0;              ///< animals of a new pasture
    int MaxAnimals = 0;                ///< most animals
    Embedded<Vector> FeederPosition;   ///< position of the feeder, local to the pasture
    std::vector<Vector> WaitPoints;    ///< one place per animal, at least MaxAnimals of them
    Duration DropDelay{};              ///< production time of one fed animal
    DataReference<Item> ProducedItem;  ///< item given, one unit per collection
    bool HaveSeveralView = false;      ///< true: each place has its own animal model
    TextKey AnimalName;                ///< name when buying an animal
    TextKey AnimalDescription;         ///< description when buying an animal
    Embedded<ItemPile> AnimalFood;     ///< food whose icon is shown; count unused
};
BOOST_DESCRIBE_STRUCT(PastureData, (),
                      (Id, AnimalId, StartAnimals, MaxAnimals, FeederPosition, WaitPoints, DropDelay, ProducedItem,
                       HaveSeveralView, AnimalName, AnimalDescription, AnimalFood))
REQUIRED(PastureData, Id, StartAnimals, MaxAnimals, FeederPosition, WaitPoints, DropDelay, ProducedItem,
         HaveSeveralView, AnimalFood)

/// What further cells of a field, or animals of a pasture, cost.
struct BuildingSlotPrices : Data {
    std::string Id;
    DataReference<cfg::SceneObject> SceneObject;  ///< kind of building whose extra slots are priced
    std::vector<ItemPile> Building1Prices;        ///< slot prices of the first such building
    std::vector<ItemPile> Building2Prices;        ///< slot prices of the second such building
    std::vector<ItemPile> Building3Prices;        ///< slot prices of the third such building
    std::vector<ItemPile> Building4Prices;        ///< slot prices of the fourth and later ones
};
BOOST_DESCRIBE_STRUCT(BuildingSlotPrices, (),
                      (Id, SceneObject, Building1Prices, Building2Prices, Building3Prices, Building4Prices))
REQUIRED(BuildingSlotPrices, Id, SceneObject)

struct AnimalSkinChange : Data {
    std::string Id;
    std::string Skin;  ///< skin name of the animal's model
    TextKey Title;     ///< title in the upgrade window
    Unread<std::string> Description;
    std::string Icon;  ///< full picture path; empty: named after Skin
};
BOOST_DESCRIBE_STRUCT(AnimalSkinChange, (), (Id, Skin, Title, Description, Icon))
REQUIRED(AnimalSkinChange, Id, Skin, Title)

struct AnimalSpeedBonus : Data {
    std::string Id;
    std::optional<float> Efficiency;  ///< factor on production time; none counts as 1
    TextKey Title;                    ///< title in the upgrade window
    Unread<std::string> Description;
    std::string Icon;  ///< picture path under Sprites/ without extension; empty: default
};
BOOST_DESCRIBE_STRUCT(AnimalSpeedBonus, (), (Id, Efficiency, Title, Description, Icon))
REQUIRED(AnimalSpeedBonus, Id, Title, Icon)

struct AnimalMultipleDrop : Data {
    std::string Id;
    std::optional<int> Multiplier;  ///< how many products come in place of one
    TextKey Title;                  ///< title in the upgrade window
    Unread<std::string> Description;
    std::string Icon;  ///< picture path under Sprites/ without extension; empty: default
};
BOOST_DESCRIBE_STRUCT(AnimalMultipleDrop, (), (Id, Multiplier, Title, Description, Icon))
REQUIRED(AnimalMultipleDrop, Id, Title, Icon)

struct AnimalUpgradeLevel : Data {
    std::string Id;                              ///< named in analytics
    std::vector<ItemPile> Prices;                ///< price per animal place; the last one repeats
    Embedded<AnimalSkinChange> Skin;             ///< new look of the animals
    Embedded<AnimalSpeedBonus> ProductionSpeed;  ///< production time bonus
    Embedded<AnimalMultipleDrop> MultipleDrop;   ///< more products at a time
};
BOOST_DESCRIBE_STRUCT(AnimalUpgradeLevel, (), (Id, Prices, Skin, ProductionSpeed, MultipleDrop))
REQUIRED(AnimalUpgradeLevel, Id, Prices)

/// The upgrades on offer for the animals of one kind of pasture.
struct AnimalUpgrades : Data {
    std::string Id;
    std::string TargetName;                  ///< key of the pasture's scene object
    std::vector<AnimalUpgradeLevel> Levels;  ///< upgrade levels in buying order
};
BOOST_DESCRIBE_STRUCT(AnimalUpgrades, (), (Id, TargetName, Levels))
REQUIRED(AnimalUpgrades, Id)

}  // namespace cfg
