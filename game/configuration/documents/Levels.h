#pragma once

#include "game/configuration/Document.h"
#include "game/configuration/documents/Items.h"
#include "game/configuration/documents/Values.h"

namespace cfg {

/// One player level.
struct Level : Data {
    std::string Id;                ///< the sorted position must equal the level
    int LevelNum = 0;              ///< level that Reward belongs to
    std::vector<ItemPile> Reward;  ///< items for reaching LevelNum
    int Experience = 0;            ///< experience to rise from this position to the next
    int RequestsOnLevel = 0;       ///< board orders that share this level's experience
};
BOOST_DESCRIBE_STRUCT(Level, (), (Id, LevelNum, Reward, Experience, RequestsOnLevel))
REQUIRED(Level, Id, LevelNum, Experience, RequestsOnLevel)

struct CityRatingLevel : Data {
    std::string Id;
    int Level = 0;       ///< number of the city level, sort key
    int CityRating = 0;  ///< rating from which the level holds
    std::string Icon;    ///< badge sprite name under Sprites/
};
BOOST_DESCRIBE_STRUCT(CityRatingLevel, (), (Id, Level, CityRating, Icon))
REQUIRED(CityRatingLevel, Id, Level, CityRating)

/// One possible outcome of a weighted drop.
struct DropPile : Data {
    std::string Id;
    DataReference<cfg::Item> Item;  ///< item dropped
    int Count = 0;
    float Rate = 0;           ///< relative draw weight
    bool ChancePump = false;  ///< weight grows with the tax roll's pump
};
BOOST_DESCRIBE_STRUCT(DropPile, (), (Id, Item, Count, Rate, ChancePump))
REQUIRED(DropPile, Id, Item, Count, Rate, ChancePump)

struct TaxPoolSettings : Data {
    std::string Id;
    float MaxDropPump = 0;          ///< largest weight added to marked drops
    float ChancePumpIncrement = 0;  ///< weight added per pump count
    Unread<Embedded<ItemPile>> DefaultReward;
    std::vector<DropPile> Drops;  ///< weighted drops
};
BOOST_DESCRIBE_STRUCT(TaxPoolSettings, (), (Id, MaxDropPump, ChancePumpIncrement, DefaultReward, Drops))
REQUIRED(TaxPoolSettings, Id, MaxDropPump, ChancePumpIncrement, DefaultReward, Drops)

/// What a new game begins with.
struct StartSettings : Data {
    std::string Id;
    int StartingCommunalCapacity = 0;                            ///< communal places of a new game
    float CameraZoomFactor = 0;                                  ///< camera zoom of a new game
    Embedded<Vector> CameraPosition;                             ///< camera position of a new game
    std::vector<ItemPile> Inventory;                             ///< items of a new game; a repeated item replaces
    DataReference<Portrait> DefaultPortrait;                     ///< portrait while the player has chosen none
    std::vector<DataReference<ChibiCharacter>> StartCharacters;  ///< characters on the farm from the start
    std::vector<DataReference<BuildingSkin>> DefaultSkins;       ///< building skins unlocked from the start
    int CommunalCount = 0;                                       ///< communal places in use in a new game
    std::vector<DataReference<Hero>> StartingHeroes;             ///< heroes available from the start
};
BOOST_DESCRIBE_STRUCT(StartSettings, (),
                      (Id, StartingCommunalCapacity, CameraZoomFactor, CameraPosition, Inventory, DefaultPortrait,
                       StartCharacters, DefaultSkins, CommunalCount, StartingHeroes))
REQUIRED(StartSettings, Id, StartingCommunalCapacity, CameraZoomFactor, CameraPosition, Inventory, DefaultPortrait,
         CommunalCount)

}  // namespace cfg
