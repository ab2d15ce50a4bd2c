#pragma once

#include "game/configuration/Document.h"

namespace cfg {

/// So many of one item: a price, a reward, an ingredient.
struct ItemPile : Data {
    int Id = 0;
    DataReference<cfg::Item> Item;
    int Count = 0;
};
BOOST_DESCRIBE_STRUCT(ItemPile, (), (Id, Item, Count))
REQUIRED(ItemPile, Id, Item, Count)

/// So many copies of a farm object, as a gift.
struct SceneObjectPile : Data {
    int Id = 0;
    DataReference<SceneObject> Item;  ///< farm object granted
    int Count = 0;                    ///< how many copies
};
BOOST_DESCRIBE_STRUCT(SceneObjectPile, (), (Id, Item, Count))
REQUIRED(SceneObjectPile, Id, Item, Count)

struct ComplexReward : Data {
    std::string Id;
    std::vector<ItemPile> Items;                ///< items granted
    std::vector<DataReference<Hero>> Heroes;    ///< heroes granted, once each
    std::vector<SceneObjectPile> SceneObjects;  ///< farm objects granted
};
BOOST_DESCRIBE_STRUCT(ComplexReward, (), (Id, Items, Heroes, SceneObjects))
REQUIRED(ComplexReward, Id)

/// A named group of items that hero tasks draw from.
struct OrderItemGroup : Data {
    std::string Id;  ///< name of the group; items name their groups
};
BOOST_DESCRIBE_STRUCT(OrderItemGroup, (), (Id))
REQUIRED(OrderItemGroup, Id)

/// What an item is worth to hero tasks.
struct HeroOrderData : Data {
    std::string Id;
    int Value = 0;                                     ///< worth of one unit in task orders
    ScriptCondition Condition;                         ///< item may be asked
    std::vector<ItemPile> Reward;                      ///< reward per asked unit, grows with task time
    std::vector<DataReference<OrderItemGroup>> Group;  ///< item groups it belongs to
};
BOOST_DESCRIBE_STRUCT(HeroOrderData, (), (Id, Value, Condition, Reward, Group))
REQUIRED(HeroOrderData, Id, Value, Reward, Group)

enum class ItemType {
    None,
    Item,
    Food,
    Currency,
    Building,
    Animal,
    Recipe,
    WorkerSkill,
    WorkerEquipmentItem,
    MiniGameUpgrade,
    Neighbour,
    Box,
    MiniNeighbour,
    Teasing,
    FieldSeed,
    Slot,
    Stack,
};
BOOST_DESCRIBE_ENUM(ItemType, None, Item, Food, Currency, Building, Animal, Recipe, WorkerSkill, WorkerEquipmentItem,
                    MiniGameUpgrade, Neighbour, Box, MiniNeighbour, Teasing, FieldSeed, Slot, Stack)

/// Anything the player can own a number of: goods, currencies, counters.
struct Item : Data {
    std::string Id;   ///< kept in saves; names the icon
    ItemType Type{};  ///< kind of item; its name is the icon's folder
    TextKey Name;
    bool HasGlitter = false;  ///< icon glitters
    TextKey Description;
    bool IsHidden = false;                      ///< not listed in the storage, takes no space
    std::string CustomIcon;                     ///< icon path instead of the default one
    int RewardExp = 0;                          ///< experience per collected unit
    int PurchaseCost = 0;                       ///< hard currency per missing unit
    int SalePrice = 0;                          ///< soft currency per unit sold
    Embedded<ItemPile> StackPile;               ///< what an item of type Stack turns into
    Embedded<HeroOrderData> HeroTaskOrderData;  ///< lets hero tasks ask for the item
    ScriptCondition Requirement;                ///< board orders may ask for or give it
};
BOOST_DESCRIBE_STRUCT(Item, (),
                      (Id, Type, Name, HasGlitter, Description, IsHidden, CustomIcon, RewardExp, PurchaseCost,
                       SalePrice, StackPile, HeroTaskOrderData, Requirement))
REQUIRED(Item, Id, Type, HasGlitter, IsHidden, RewardExp, PurchaseCost, SalePrice)

/// Which item plays which role.
struct CurrencySettings : Data {
    std::string Id;
    DataReference<Item> ExperienceItem;      ///< player experience
    DataReference<Item> SoftCurrencyItem;    ///< soft currency
    DataReference<Item> HardCurrencyItem;    ///< hard currency
    DataReference<Item> NarrativeCurrency;   ///< story progress
    DataReference<Item> InventorySpaceItem;  ///< storage capacity
    DataReference<Item> FairTicketItem;      ///< fair ticket
    DataReference<Item> FairToken0Item;      ///< first fair token
    DataReference<Item> FairToken1Item;      ///< second fair token
    DataReference<Item> FairToken2Item;      ///< third fair token
    Unread<std::vector<DataReference<Item>>> Materials;
    DataReference<Item> CityRatingItem;       ///< city rating
    DataReference<Item> LeaderboardScore;     ///< leaderboard score
    DataReference<Item> LeaderboardCurrency;  ///< leaderboard currency
};
BOOST_DESCRIBE_STRUCT(CurrencySettings, (),
                      (Id, ExperienceItem, SoftCurrencyItem, HardCurrencyItem, NarrativeCurrency, InventorySpaceItem,
                       FairTicketItem, FairToken0Item, FairToken1Item, FairToken2Item, Materials, CityRatingItem,
                       LeaderboardScore, LeaderboardCurrency))
REQUIRED(CurrencySettings, Id, ExperienceItem, SoftCurrencyItem, HardCurrencyItem, NarrativeCurrency,
         InventorySpaceItem, FairTicketItem, FairToken0Item, FairToken1Item, FairToken2Item, Materials, CityRatingItem,
         LeaderboardScore, LeaderboardCurrency)

/// One enlargement of the storage.
struct InventoryUpgrade : Data {
    int Id = 0;                   ///< storage level that this upgrade starts from
    int StackSize = 0;            ///< storage space gained
    std::vector<ItemPile> Price;  ///< items paid
};
BOOST_DESCRIBE_STRUCT(InventoryUpgrade, (), (Id, StackSize, Price))
REQUIRED(InventoryUpgrade, Id, StackSize, Price)

}  // namespace cfg
