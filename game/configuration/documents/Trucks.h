#pragma once

#include "game/configuration/Document.h"
#include "game/configuration/documents/Items.h"
#include "game/configuration/documents/Levels.h"
#include "game/configuration/documents/Requests.h"
#include "game/configuration/documents/Values.h"

namespace cfg {

struct TruckDelay : Data {
    int Id = 0;
    int TimesSent = 0;    ///< number of the row; the row's position decides
    Duration MinDelay{};  ///< one end of the drive-time range
    Duration MaxDelay{};  ///< other end of the drive-time range
};
BOOST_DESCRIBE_STRUCT(TruckDelay, (), (Id, TimesSent, MinDelay, MaxDelay))
REQUIRED(TruckDelay, Id, TimesSent, MinDelay, MaxDelay)

/// One of the sales trucks.
struct TruckSettings : Data {
    std::string Id;                ///< unique key of the truck's purchase entry
    bool UnlockedAtStart = false;  ///< free from the start
    int RequiredLevel = 0;         ///< player level from which it can be bought
    Embedded<ItemPile> Cost;       ///< price of the truck
    TextKey UnlockCaption;         ///< description in the purchase window
    TextKey UnlockTitle;           ///< name in the purchase window
};
BOOST_DESCRIBE_STRUCT(TruckSettings, (), (Id, UnlockedAtStart, RequiredLevel, Cost, UnlockCaption, UnlockTitle))
REQUIRED(TruckSettings, Id, UnlockedAtStart, RequiredLevel, Cost, UnlockCaption, UnlockTitle)

enum class SalesConfigurationTruckItems {
    None,
    Planks,
    Bricks,
    Nails,
    Axe,
    Pickaxe,
    Shovel,
    Wallpapers,
    Paintbrush,
    Waxpolish,
};
BOOST_DESCRIBE_ENUM(SalesConfigurationTruckItems, None, Planks, Bricks, Nails, Axe, Pickaxe, Shovel, Wallpapers,
                    Paintbrush, Waxpolish)

struct SalesConfiguration : Data {
    std::string Id;
    Unread<float> RewardExpFactor;
    std::vector<TruckDelay> Delays;                 ///< drive times by number of departures; the last row repeats
    std::string UnlockIcon;                         ///< picture path of trucks in the purchase window
    std::vector<cfg::TruckSettings> TruckSettings;  ///< the three trucks by position
    TextKey UnlockTitle;                            ///< title of the purchase window
    TextKey UnlockDescription;                      ///< description of the purchase window
    Unread<Flags<SalesConfigurationTruckItems>> TruckItems;  ///< the enumerators' names are item ids
    int UnlockLevel = 0;                                     ///< player level that opens the trucks
};
BOOST_DESCRIBE_STRUCT(SalesConfiguration, (),
                      (Id, RewardExpFactor, Delays, UnlockIcon, TruckSettings, UnlockTitle, UnlockDescription,
                       TruckItems, UnlockLevel))
REQUIRED(SalesConfiguration, Id, RewardExpFactor, Delays, TruckSettings, UnlockTitle, UnlockDescription, TruckItems,
         UnlockLevel)

/// How truck requests are made up at one player level.
struct TruckRequest : Data {
    std::string Id;                      ///< sorted position is the player level less one
    std::vector<RequestPrice> Types;     ///< budgets, one drawn per request
    std::vector<RequestRecipe> Recipes;  ///< must not be empty, otherwise unread
    std::vector<DropPile> Drop;          ///< weighted reward drops, rolled once per asked item
    Embedded<RangeInteger> Range;        ///< number of different items: Min to start with, Max at most
};
BOOST_DESCRIBE_STRUCT(TruckRequest, (), (Id, Types, Recipes, Drop, Range))
REQUIRED(TruckRequest, Id, Types, Recipes, Drop, Range)

struct TruckRequestData : Data {
    std::string Id;
    DataReference<cfg::Item> Item;     ///< item that trucks may ask for
    int MaximumPerBox = 0;             ///< most units per request
    std::vector<ItemPile> Reward;      ///< reward for a loaded box; its Experience pile sets the cost
    ScriptCondition SpecialCondition;  ///< may be asked
};
BOOST_DESCRIBE_STRUCT(TruckRequestData, (), (Id, Item, MaximumPerBox, Reward, SpecialCondition))
REQUIRED(TruckRequestData, Id, Item, MaximumPerBox, Reward)

/// One of the fixed requests that the first trucks bring.
struct TruckStartRequest : Data {
    int Id = 0;                  ///< the first truck requests follow this order
    std::vector<ItemPile> Drop;  ///< reward piles
    Unread<bool> CanDecline;
    std::vector<RequestRecipe> Recipes;  ///< asked piles: Item, Max units, Exp for the box
};
BOOST_DESCRIBE_STRUCT(TruckStartRequest, (), (Id, Drop, CanDecline, Recipes))
REQUIRED(TruckStartRequest, Id, Drop, CanDecline, Recipes)

struct DirectorEventReward : Data {
    std::string Id;
    DataReference<cfg::Item> Item;  ///< item in a barrel
    int Count = 0;
    float Weight = 0;           ///< relative draw weight
    ScriptCondition Condition;  ///< entry takes part in the draw
};
BOOST_DESCRIBE_STRUCT(DirectorEventReward, (), (Id, Item, Count, Weight, Condition))
REQUIRED(DirectorEventReward, Id, Item, Count, Weight)

/// What is fixed about the event truck's visit of a given number.
struct DirectorEventOrder : Data {
    std::string Id;
    int OrderNum = 0;                   ///< number of rewards received before this one
    float JackpotChance = 0;            ///< jackpot chance, 0 to 1
    std::vector<ItemPile> FixedReward;  ///< three barrels left to right; other counts are ignored
};
BOOST_DESCRIBE_STRUCT(DirectorEventOrder, (), (Id, OrderNum, JackpotChance, FixedReward))
REQUIRED(DirectorEventOrder, Id, OrderNum, JackpotChance)

/// The event truck, which offers barrels for watching a video.
struct DirectorEventSettings : Data {
    std::string Id;
    ScriptCondition EnableCondition;                      ///< event switches on
    Duration ResetTime{};                                 ///< time of day that resets the day's visits
    Duration WaitingTime{};                               ///< length of a visit
    std::vector<TimeData> ArrivalTimeForPayingPlayer;     ///< pauses between the day's visits, paying players
    std::vector<TimeData> ArrivalTimeForNonPayingPlayer;  ///< pauses between the day's visits, other players
    float DefaultJakpotChance = 0;                        ///< jackpot chance of an ordinary visit, 0 to 1
};
BOOST_DESCRIBE_STRUCT(DirectorEventSettings, (),
                      (Id, EnableCondition, ResetTime, WaitingTime, ArrivalTimeForPayingPlayer,
                       ArrivalTimeForNonPayingPlayer, DefaultJakpotChance))
REQUIRED(DirectorEventSettings, Id, ResetTime, WaitingTime, ArrivalTimeForPayingPlayer, ArrivalTimeForNonPayingPlayer,
         DefaultJakpotChance)

}  // namespace cfg
