#pragma once

#include "game/configuration/Document.h"
#include "game/configuration/documents/Items.h"
#include "game/configuration/documents/Values.h"

namespace cfg {

struct GeneratedRequestType : Data {
    std::string Id;  ///< name of a request type
};
BOOST_DESCRIBE_STRUCT(GeneratedRequestType, (), (Id))
REQUIRED(GeneratedRequestType, Id)

struct GeneratedRequestTypeComponent : Data {
    std::string Id;
    DataReference<GeneratedRequestType> Type;  ///< request type of this queue entry
};
BOOST_DESCRIBE_STRUCT(GeneratedRequestTypeComponent, (), (Id, Type))
REQUIRED(GeneratedRequestTypeComponent, Id, Type)

struct RequestQueue : Data {
    std::string Id;
    ScriptCondition StartCondition;                       ///< queue may start
    std::vector<GeneratedRequestTypeComponent> Requests;  ///< request types in order
};
BOOST_DESCRIBE_STRUCT(RequestQueue, (), (Id, StartCondition, Requests))
REQUIRED(RequestQueue, Id, Requests)

struct RequestPrice : Data {
    std::string Id;
    DataReference<GeneratedRequestType> Type;  ///< request type; trucks do not read it
    int Price = 0;                             ///< budget of such a request
};
BOOST_DESCRIBE_STRUCT(RequestPrice, (), (Id, Type, Price))
REQUIRED(RequestPrice, Id, Type, Price)

struct RequestRecipe : Data {
    std::string Id;
    DataReference<cfg::Item> Item;  ///< item asked for
    int Price = 0;                  ///< farm requests: budget share and coins per unit
    int Exp = 0;                    ///< experience, per unit or for a start request's box
    int Max = 0;                    ///< most units; start requests: units asked
};
BOOST_DESCRIBE_STRUCT(RequestRecipe, (), (Id, Item, Price, Exp, Max))
REQUIRED(RequestRecipe, Id, Item, Price, Exp, Max)

struct FarmRequestLevel : Data {
    std::string Id;
    Unread<int> HouseExp;
    std::vector<RequestPrice> Types;     ///< request types with their budgets
    std::vector<RequestRecipe> Recipes;  ///< items a farm request may ask
    int Level = 0;                       ///< level band, sort key
};
BOOST_DESCRIBE_STRUCT(FarmRequestLevel, (), (Id, HouseExp, Types, Recipes, Level))
REQUIRED(FarmRequestLevel, Id, HouseExp, Types, Recipes, Level)

struct StartingRequest : Data {
    std::string Id;
    Unread<std::string> Requester;
    Unread<std::vector<ItemPile>> Items;
    Unread<std::vector<ItemPile>> Reward;
    Unread<int> HouseExp;
};
BOOST_DESCRIBE_STRUCT(StartingRequest, (), (Id, Requester, Items, Reward, HouseExp))
REQUIRED(StartingRequest, Id, Items, Reward, HouseExp)

/// A request with fixed goods, for a tutorial.
struct PredefinedRequest : Data {
    std::string Id;  ///< key that two tutorials look up
    Unread<std::string> Requester;
    std::vector<ItemPile> Items;   ///< items asked for
    std::vector<ItemPile> Reward;  ///< items given
    Unread<int> HouseExp;
};
BOOST_DESCRIBE_STRUCT(PredefinedRequest, (), (Id, Requester, Items, Reward, HouseExp))
REQUIRED(PredefinedRequest, Id, Items, Reward, HouseExp)

struct RequestGeneratorSettings : Data {
    std::string Id;
    int MaxRequestUniqueItemCount = 0;  ///< random picks a farm request starts from
    Unread<Duration> NewRequestTimeOut;
    Unread<Duration> NewRequestTimeOutOnDecline;
};
BOOST_DESCRIBE_STRUCT(RequestGeneratorSettings, (),
                      (Id, MaxRequestUniqueItemCount, NewRequestTimeOut, NewRequestTimeOutOnDecline))
REQUIRED(RequestGeneratorSettings, Id, MaxRequestUniqueItemCount, NewRequestTimeOut, NewRequestTimeOutOnDecline)

struct RequestVisualSettings : Data {
    std::string Id;
    Embedded<Vector> FlyingBoxOffset;  ///< start of the flying order box, from the board's position
    /// Backgrounds of requesters; Value is the name under Sprites/Orders/.
    std::vector<ParameterString> PortraitBackgrounds;
};
BOOST_DESCRIBE_STRUCT(RequestVisualSettings, (), (Id, FlyingBoxOffset, PortraitBackgrounds))
REQUIRED(RequestVisualSettings, Id, FlyingBoxOffset, PortraitBackgrounds)

}  // namespace cfg
