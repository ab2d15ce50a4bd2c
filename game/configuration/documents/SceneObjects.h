#pragma once

#include "game/configuration/Document.h"
#include "game/configuration/documents/Buildings.h"
#include "game/configuration/documents/Items.h"
#include "game/configuration/documents/Production.h"
#include "game/configuration/documents/Values.h"

namespace cfg {

/// One step of an object's owning limit.
struct LevelLock : Data {
    std::string Id;
    int Count = 0;  ///< how many objects the player may own from this level on
    int Level = 0;  ///< player level from which the step applies
};
BOOST_DESCRIBE_STRUCT(LevelLock, (), (Id, Count, Level))
REQUIRED(LevelLock, Id, Count, Level)

/// What one further copy of an object requires.
struct SceneObjectAmountData : Data {
    std::string Id;
    std::vector<ItemPile> BuildingRequirement;  ///< items to hold, not taken, for this copy
};
BOOST_DESCRIBE_STRUCT(SceneObjectAmountData, (), (Id, BuildingRequirement))
REQUIRED(SceneObjectAmountData, Id)

enum class SceneObjectType {
    Default,
    Factory,
    Field,
    Pasture,
    Decor,
    ConstructionSpot,
    Communal,
    House,
    Preview,
    OrderBoard,
    Barn,
    Truck,
    SocialConstruction,
    Trash,
    Academy,
    EventDirectorTruck,
};
BOOST_DESCRIBE_ENUM(SceneObjectType, Default, Factory, Field, Pasture, Decor, ConstructionSpot, Communal, House,
                    Preview, OrderBoard, Barn, Truck, SocialConstruction, Trash, Academy, EventDirectorTruck)

enum class SceneZone { None, City, Farm };
BOOST_DESCRIBE_ENUM(SceneZone, None, City, Farm)

/// A kind of thing that stands on the farm. Its optional blocks say what it can do.
struct SceneObject : Data {
    std::string Id;                              ///< kept in saved scenes
    SceneObjectType Type{};                      ///< kind of object; chooses model, state and view
    Embedded<cfg::Size> Size;                    ///< footprint in tiles
    std::string Prefab;                          ///< name of the scene template
    DataReference<SceneObject> EvolutionObject;  ///< object it turns into when finished or upgraded
    Unread<std::optional<int>> MaximumCount;
    bool UnlockExpansion = false;                   ///< standing object marks its plot unlocked when a save is repaired
    bool CanMove = false;                           ///< may be moved in edit mode
    bool CanRotate = false;                         ///< may be rotated in edit mode
    bool CanBounce = false;                         ///< bounces when tapped
    Flags<SceneZone> Zones;                         ///< zones in which it may stand
    std::vector<LevelLock> LevelRequirements;       ///< owning limit by player level, ascending
    DataReference<Item> AdditionalCapResource;      ///< item whose count raises the owning limit
    std::vector<ItemPile> BuildingReward;           ///< items paid when it is finished
    std::vector<SceneObjectAmountData> AmountData;  ///< items to hold for each further copy
    TextKey Name;
    TextKey Description;
    std::string Icon;                                  ///< icon picture name
    std::string Background;                            ///< window picture name under Sprites/Factory/; empty: default
    Embedded<cfg::ConstructionData> ConstructionData;  ///< construction time block
    Embedded<cfg::FactoryData> FactoryData;            ///< makes it a factory
    Embedded<cfg::FieldData> FieldData;                ///< makes it a crop field
    Embedded<cfg::PastureData> PastureData;            ///< makes it a pasture
    Embedded<cfg::CommunalData> CommunalData;          ///< makes it a communal building
    Embedded<cfg::WorkerBuildingData> WorkerBuildingData;  ///< standing places of workers
    Embedded<cfg::HouseData> HouseData;                    ///< makes it a house
    Unread<Embedded<cfg::LevelData>> LevelData;
    Embedded<cfg::OrbData> OrbData;                                ///< where its orbs hang
    Embedded<cfg::SocialConstructionData> SocialConstructionData;  ///< makes it a staged construction
    Embedded<cfg::SkinData> SkinData;                              ///< looks it can wear
    Embedded<cfg::BlockerData> BlockerData;                        ///< makes it an obstacle to clear
    Embedded<cfg::AcademyData> AcademyData;                        ///< makes it the academy
    Embedded<cfg::TooltipData> TooltipData;                        ///< tooltip shown on a tap
    std::optional<bool> IsLevel;                                   ///< true: an upgrade grade, no building of its own
};
BOOST_DESCRIBE_STRUCT(SceneObject, (),
                      (Id, Type, Size, Prefab, EvolutionObject, MaximumCount, UnlockExpansion, CanMove, CanRotate,
                       CanBounce, Zones, LevelRequirements, AdditionalCapResource, BuildingReward, AmountData, Name,
                       Description, Icon, Background, ConstructionData, FactoryData, FieldData, PastureData,
                       CommunalData, WorkerBuildingData, HouseData, LevelData, OrbData, SocialConstructionData,
                       SkinData, BlockerData, AcademyData, TooltipData, IsLevel))
REQUIRED(SceneObject, Id, Type, Size, UnlockExpansion, CanMove, CanRotate, CanBounce, Zones, Name)

enum class IgnoredSceneObjects { None, SocialConstruction, ConstructionSpot };
BOOST_DESCRIBE_ENUM(IgnoredSceneObjects, None, SocialConstruction, ConstructionSpot)

struct SceneObjectSettings : Data {
    std::string Id;
    Unread<Flags<IgnoredSceneObjects>> IgnoredByLvlUpWindow;
    Embedded<Vector> CityBuildSpot;           ///< grid cell where placing starts in the city
    Embedded<Vector> FarmBuildSpot;           ///< grid cell where placing starts on the farm
    ScriptCondition PastureUpgradeCondition;  ///< animal upgrades are on offer
    int BuildingPlaceSearchRange = 0;         ///< tile rings searched for a free place
    Unread<std::string> EndConstructionLocale;
    Unread<std::string> ContinueConstructionLocale;
};
BOOST_DESCRIBE_STRUCT(SceneObjectSettings, (),
                      (Id, IgnoredByLvlUpWindow, CityBuildSpot, FarmBuildSpot, PastureUpgradeCondition,
                       BuildingPlaceSearchRange, EndConstructionLocale, ContinueConstructionLocale))
REQUIRED(SceneObjectSettings, Id, IgnoredByLvlUpWindow, BuildingPlaceSearchRange, EndConstructionLocale,
         ContinueConstructionLocale)

struct DecorAnimationEffects : Data {
    std::string Id;
    std::string EffectPrefab;                               ///< path of the particle effect, case ignored
    std::vector<DataReference<SceneObject>> TargetPrefabs;  ///< objects that carry the effect, matched by their Prefab
    bool ImmortalEffect = false;                            ///< true: runs all the time; false: once per tap
};
BOOST_DESCRIBE_STRUCT(DecorAnimationEffects, (), (Id, EffectPrefab, TargetPrefabs, ImmortalEffect))
REQUIRED(DecorAnimationEffects, Id, TargetPrefabs, ImmortalEffect)

/// A car that drives past on the road.
struct Car : Data {
    std::string Id;
    std::string Prefab;  ///< model path under the asset root
};
BOOST_DESCRIBE_STRUCT(Car, (), (Id, Prefab))
REQUIRED(Car, Id)

struct MovingCarsSettings : Data {
    std::string Id;
    int MinCarSpawnDelay = 0;  ///< shortest wait between cars, in seconds
    int MaxCarSpawnDelay = 0;  ///< upper end of the wait, itself never drawn
};
BOOST_DESCRIBE_STRUCT(MovingCarsSettings, (), (Id, MinCarSpawnDelay, MaxCarSpawnDelay))
REQUIRED(MovingCarsSettings, Id, MinCarSpawnDelay, MaxCarSpawnDelay)

}  // namespace cfg
