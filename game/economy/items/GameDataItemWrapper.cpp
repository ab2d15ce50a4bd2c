/*
 * Turns configuration records into the one shape that cells show. The overloads copy what they
 * need from a record and leave the rest at the defaults of the struct. Some lead into others: a
 * pile looks up its record by id and goes on to the overload for it, and a premium worker is shown
 * as its base worker.
 */
#include "game/economy/items/GameDataItemWrapper.h"

#include "game/configuration/AssetPaths.h"
#include "game/configuration/DB.h"
#include "game/configuration/documents/Buildings.h"
#include "game/configuration/documents/Heroes.h"
#include "game/configuration/documents/Hiring.h"
#include "game/configuration/documents/Items.h"
#include "game/configuration/documents/Production.h"
#include "game/configuration/documents/SceneObjects.h"
#include "game/configuration/documents/Trucks.h"
#include "game/configuration/documents/Workers.h"
#include "game/player/ItemPileState.h"

namespace game {

GameDataItemWrapper GameDataItemWrapper::Of(const cfg::Item& item, int count) {
    return {.Id = item.Id,
            .NameLocale = item.Name,
            .DescriptionLocale = item.Description,
            .IconPath = GetIconPath(item),
            .Count = count,
            .PurchaseCost = item.PurchaseCost,
            .HasGlitter = item.HasGlitter};
}

GameDataItemWrapper GameDataItemWrapper::Of(const ItemPileState& pile) {
    const GameData& data = DB::instance->GameData;
    GameDataItemWrapper shown{pile.ItemName, pile.ItemName};
    // The type must agree with the lookup. A pile of heroes whose id is no hero falls through to
    // the items, and keeps the id as its name if that fails too.
    if (const cfg::Hero* hero = data.FindHero(pile.ItemName); hero && pile.Type == ItemPileType::Heroes)
        shown = Of(*hero);
    else if (const auto* object = data.FindSceneObject(pile.ItemName);
             object && pile.Type == ItemPileType::SceneObjects)
        shown = Of(*object);
    else if (const cfg::Item* item = data.FindItem(pile.ItemName))
        shown = Of(*item, 1);
    // Set last, since the overloads above leave 1 here.
    shown.Count = pile.Count;
    return shown;
}

GameDataItemWrapper GameDataItemWrapper::Of(const cfg::ItemPile& pile) {
    return Of(*pile.Item, pile.Count);
}

GameDataItemWrapper GameDataItemWrapper::Of(const cfg::Hero& hero) {
    return {.Id = hero.Id,
            .NameLocale = hero.Name,
            .DescriptionLocale = hero.Description,
            .IconPath = GetIconPath(hero),
            .Scale = 1.5f,
            .Position = {75, 0}};
}

GameDataItemWrapper GameDataItemWrapper::Of(const cfg::Worker& worker) {
    // Filled by position: id, name, description, icon. As all four are strings, reordering the
    // fields would mix them up without a compile error.
    return {worker.Id, worker.NameLocale, worker.DescriptionLocale, GetPortraitPath(worker)};
}

GameDataItemWrapper GameDataItemWrapper::Of(const cfg::PremiumWorker& worker) {
    return Of(*worker.WorkerBase);
}

GameDataItemWrapper GameDataItemWrapper::Of(const cfg::SceneObject& object) {
    return {object.Id, object.Name, object.Description, GetIconPath(object)};
}

// Unlike the overload for an item, this leaves price and glitter at their defaults.
GameDataItemWrapper GameDataItemWrapper::Of(const cfg::FieldData& field) {
    const cfg::Item& cell = *field.FieldCellItem;
    return {cell.Id, cell.Name, cell.Description, GetIconPath(cell)};
}

GameDataItemWrapper GameDataItemWrapper::Of(const cfg::TruckSettings& truck) {
    return {truck.Id, truck.UnlockTitle, truck.UnlockCaption, DB::SalesConfiguration().UnlockIcon};
}

// The look's own name takes the place of the description.
GameDataItemWrapper GameDataItemWrapper::Of(const cfg::BuildingSkin& skin, std::string_view nameTerm) {
    return {skin.Id, std::string(nameTerm), skin.Name, GetIconPath(skin)};
}

// The icon path is built from the id: "Cow" gives "Sprites/Items/Animal/Cow.png".
GameDataItemWrapper GameDataItemWrapper::OfAnimal(const std::string& id, std::string_view nameTerm,
                                                  std::string_view descriptionTerm) {
    return {id, std::string(nameTerm), std::string(descriptionTerm), "Sprites/Items/Animal/" + id + ".png"};
}

}  // namespace game
