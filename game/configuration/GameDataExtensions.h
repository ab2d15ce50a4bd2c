#pragma once

#include <string>
#include <vector>

#include "engine/core/Math.h"
#include "game/Game.h"
#include "game/configuration/Catalogue.h"
#include "game/core/Grid.h"

/// Small questions that the whole game asks of documents. See also AssetPaths.h, AssetLoads.h and Evolution.h.
namespace game {

class GameData;

Vec3 ToVector3(const cfg::Vector& vector);
Point ToPoint(const cfg::Size& size);

/// The place of a field's cell and of the worker who tends it, both local to the field.
struct CellData {
    Vec3 CellPosition;
    Vec3 WorkerTarget;
};
CellData ToCellData(const cfg::VectorPair& cell);

/// A random whole number from `Min` to below `Max`.
int GetRandomValue(const cfg::RangeInteger& range);
/// A random number from `Min` to `Max`, both included.
float GetRandomValue(const cfg::RangeNumber& range);

/// The highest level that a player can reach. A last row that asks for no experience is the top level, and holds its
/// reward. Otherwise the top lies above all rows.
int TopLevel(const GameData& data);

/// Whether the item is a currency; false for null.
bool IsCurrency(const cfg::Item* item);
/// Whether trucks bring the item: building materials and tools.
bool IsTruckItem(std::string_view itemId);

/// What a player who has `forAmount` such objects must hold to get another one. Null where nothing is asked.
const std::vector<cfg::ItemPile>* GetRequirement(const cfg::SceneObject& object, size_t forAmount);

/// The experience that one unit is worth to a board order: that of its reward, or 0.
int GetExp(const cfg::RequestOrderData& good);
/// The experience that one unit is worth to a truck's order: that of its reward, else the item's own.
int GetExp(const cfg::TruckRequestData& good);

/// The id of the hero's character on the farm. Empty for a hero without one.
const std::string& ChibiId(const cfg::Hero& hero);
/// The last step of a chapter. Null for null, and for a chapter without steps.
const cfg::NarrativeMilestone* GetLastMilestone(const cfg::NarrativeArc* arc);

const std::string& GetStoreId(const cfg::Billing& product);
const std::string& GetStoreId(const cfg::Subscriptions& subscription);

/// The shop's entries whose category is of this type, by id.
std::vector<const cfg::ShopItem*> GetShopCategory(const GameData& data, cfg::ShopCatergoryCategoryType category);

// Nothing calls these at present.

Vec2 ToVector2(const cfg::Vector& vector);
const std::string& GetStoreOldPriceId(const cfg::Billing& product);

}  // namespace game
