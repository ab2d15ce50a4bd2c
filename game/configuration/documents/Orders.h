#pragma once

#include "game/configuration/Document.h"
#include "game/configuration/documents/Items.h"
#include "game/configuration/documents/Values.h"

namespace cfg {

/// A place on the order board.
struct OrderSlot : Data {
    std::string Id;                   ///< the order of keys gives the slot order
    ScriptCondition UnlockCondition;  ///< slot is open
};
BOOST_DESCRIBE_STRUCT(OrderSlot, (), (Id, UnlockCondition))
REQUIRED(OrderSlot, Id, UnlockCondition)

/// An item that board orders may ask for, with its reward.
struct RequestOrderData : Data {
    int Id = 0;
    DataReference<Item> TargetItem;    ///< item that orders may ask for
    ScriptCondition SpecialCondition;  ///< may be asked in generated orders
    std::vector<ItemPile> Reward;      ///< reward per unit; its Experience pile is the unit's worth
};
BOOST_DESCRIBE_STRUCT(RequestOrderData, (), (Id, TargetItem, SpecialCondition, Reward))
REQUIRED(RequestOrderData, Id, TargetItem, Reward)

struct RequestOrderPile : Data {
    std::string Id;
    DataReference<RequestOrderData> OrderItem;  ///< what is asked for
    int Count = 0;                              ///< units asked
};
BOOST_DESCRIBE_STRUCT(RequestOrderPile, (), (Id, OrderItem, Count))
REQUIRED(RequestOrderPile, Id, OrderItem, Count)

enum class OrderContentType { None, Fixed, Generated, Ad };
BOOST_DESCRIBE_ENUM(OrderContentType, None, Fixed, Generated, Ad)

/// A pattern from which board orders are made.
struct Order : Data {
    std::string Id;                               ///< kept in saves with the number of uses
    OrderContentType ContentType{};               ///< how the content is made
    std::vector<DataReference<OrderSlot>> Slots;  ///< board slots it may fill; none: never used
    std::vector<RequestOrderPile> Content;        ///< asked piles of a fixed order
    float Weight = 0;                             ///< relative chance among the candidates
    int GenerationLimit = 0;                      ///< uses per game; 0 or less without limit
    ScriptCondition Condition;                    ///< order is a candidate
    bool CanCancel = false;                       ///< player may decline it
    Duration CancelCooldown{};                    ///< wait of the slot after declining
    float GenerationExpMod = 0;                   ///< factor on the experience target
    float AverageTimeToComplete = 0;              ///< production time budget in seconds; below 0: none
    std::vector<ItemPile> AdditionalItems;        ///< extra reward piles
};
BOOST_DESCRIBE_STRUCT(Order, (),
                      (Id, ContentType, Slots, Content, Weight, GenerationLimit, Condition, CanCancel, CancelCooldown,
                       GenerationExpMod, AverageTimeToComplete, AdditionalItems))
REQUIRED(Order, Id, ContentType, Weight, GenerationLimit, CanCancel, CancelCooldown, GenerationExpMod,
         AverageTimeToComplete)

struct OrderUniqueItems : Data {
    int Id = 0;                                   ///< lowest player level of the row
    std::vector<WeightedNumber> NumberOfUniques;  ///< weighted draw of how many different items are asked
};
BOOST_DESCRIBE_STRUCT(OrderUniqueItems, (), (Id, NumberOfUniques))
REQUIRED(OrderUniqueItems, Id, NumberOfUniques)

/// A kind of order whose goods can be made within a given time.
struct TimeCappedOrders : Data {
    std::string Id;
    float Weight = 0;    ///< relative draw weight
    Duration MinTime{};  ///< shortest production time allowed for asked items
    Duration TimeCap{};  ///< longest production time and the order's time budget
};
BOOST_DESCRIBE_STRUCT(TimeCappedOrders, (), (Id, Weight, MinTime, TimeCap))
REQUIRED(TimeCappedOrders, Id, Weight, MinTime, TimeCap)

/// One stage of the bonus for completing several orders.
struct OrdersProgress : Data {
    std::string Id;           ///< kept in saves
    int Level = 0;            ///< player level from which the stage applies
    int OrdersCount = 0;      ///< completed orders that earn the reward
    int MaxUniqueItems = 0;   ///< most different items in the reward
    int MaxPurchaseCost = 0;  ///< worth budget of the reward
};
BOOST_DESCRIBE_STRUCT(OrdersProgress, (), (Id, Level, OrdersCount, MaxUniqueItems, MaxPurchaseCost))
REQUIRED(OrdersProgress, Id, Level, OrdersCount, MaxUniqueItems, MaxPurchaseCost)

struct OrdersProgressItems : Data {
    std::string Id;
    DataReference<cfg::Item> Item;  ///< item that a progress reward may hold
    ScriptCondition Condition;      ///< item may be given
    int Weight = 0;                 ///< relative draw weight
    int MaxCount = 0;               ///< most units in one reward
};
BOOST_DESCRIBE_STRUCT(OrdersProgressItems, (), (Id, Item, Condition, Weight, MaxCount))
REQUIRED(OrdersProgressItems, Id, Item, Weight, MaxCount)

struct OrderSettings : Data {
    std::string Id;
    float SimpleBasicsThreshold = 0;            ///< storage share of raw goods that keeps a simple order simple
    float SimpleSpaceThreshold = 0;             ///< storage share of all goods that keeps a simple order simple
    float SimpleBasicWeightReduction = 0;       ///< weight of raw goods not in stock, simple orders
    float SimpleProductionWeightReduction = 0;  ///< weight of factory goods not in stock, simple orders
    float DefaultOrderWeight = 0;               ///< draw weight of default orders
    double SimpleOrderChance = 0;               ///< draw weight of simple orders
    float TimedOrderWeight = 0;                 ///< draw weight of time-capped orders
    float MinimumItemValue = 0;                 ///< least share of the experience target an item must be worth
    float BasicProductionReduction = 0;         ///< base divisor of a factory good's weight
    float AdditionalProductionReduction = 0;    ///< added to the divisor per factory good already on the board
    float SameProductionReduction = 0;          ///< weight factor for goods from a building already picked
    Unread<DataReference<OrderItemGroup>> AvailableOnBoardGroup;
    Unread<std::vector<DataReference<OrderItemGroup>>> BasicResourceGroups;
    bool AccountForTime = false;          ///< check production time while raising counts
    int MaximumForTimeChecks = 0;         ///< that check only up to this many different items
    float GlobalAverageTimeModifier = 0;  ///< factor on an order's time budget
    float CoinPurchaseCost = 0;           ///< worth of one coin in progress rewards
};
BOOST_DESCRIBE_STRUCT(OrderSettings, (),
                      (Id, SimpleBasicsThreshold, SimpleSpaceThreshold, SimpleBasicWeightReduction,
                       SimpleProductionWeightReduction, DefaultOrderWeight, SimpleOrderChance, TimedOrderWeight,
                       MinimumItemValue, BasicProductionReduction, AdditionalProductionReduction,
                       SameProductionReduction, AvailableOnBoardGroup, BasicResourceGroups, AccountForTime,
                       MaximumForTimeChecks, GlobalAverageTimeModifier, CoinPurchaseCost))
REQUIRED(OrderSettings, Id, SimpleBasicsThreshold, SimpleSpaceThreshold, SimpleBasicWeightReduction,
         SimpleProductionWeightReduction, DefaultOrderWeight, SimpleOrderChance, TimedOrderWeight, MinimumItemValue,
         BasicProductionReduction, AdditionalProductionReduction, SameProductionReduction, AvailableOnBoardGroup,
         AccountForTime, MaximumForTimeChecks, GlobalAverageTimeModifier, CoinPurchaseCost)

}  // namespace cfg
