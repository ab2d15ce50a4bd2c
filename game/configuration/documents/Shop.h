#pragma once

#include "game/configuration/Document.h"
#include "game/configuration/documents/Items.h"

namespace cfg {

enum class ShopCatergoryCategoryType {
    Devices,
    Animals,
    Later,
    SpecialBuildings,
    Houses,
    Recreations,
    Utilities,
    Communal,
};
BOOST_DESCRIBE_ENUM(ShopCatergoryCategoryType, Devices, Animals, Later, SpecialBuildings, Houses, Recreations,
                    Utilities, Communal)

/// A page of the building shop.
struct ShopCatergory : Data {
    int Id = 0;
    std::string Name;                          ///< key of the shop page; Houses and Communal must exist
    TextKey Title;                             ///< caption of the page button
    std::string Icon;                          ///< picture path of the page button, with extension
    ShopCatergoryCategoryType CategoryType{};  ///< kind of goods; decides the preferred zone
    bool IgnoreNew = false;                    ///< goods never count as new
};
BOOST_DESCRIBE_STRUCT(ShopCatergory, (), (Id, Name, Title, Icon, CategoryType, IgnoreNew))
REQUIRED(ShopCatergory, Id, Title, CategoryType, IgnoreNew)

struct ShopItem : Data {
    int Id = 0;
    DataReference<cfg::SceneObject> SceneObject;         ///< object sold
    DataReference<cfg::SceneObject> PreviewSceneObject;  ///< object shown while the player picks a place
    DataReference<cfg::Item> Item;                       ///< item whose new-goods badge is cleared with this entry
    Unread<int> StackSize;
    std::vector<ItemPile> Price;            ///< price per copy owned; the last entry repeats
    DataReference<ShopCatergory> Category;  ///< shop page
    int Order = 0;                          ///< place on the page; negative: sorted by level and price
    std::string Icon;                       ///< picture name under Sprites/Items/; empty: the object's icon
};
BOOST_DESCRIBE_STRUCT(ShopItem, (),
                      (Id, SceneObject, PreviewSceneObject, Item, StackSize, Price, Category, Order, Icon))
REQUIRED(ShopItem, Id, StackSize, Price, Category, Order)

}  // namespace cfg
