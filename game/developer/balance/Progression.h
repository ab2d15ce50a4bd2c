#pragma once

#include <limits>
#include <map>
#include <span>
#include <string>
#include <string_view>
#include <vector>

#include "game/developer/balance/ImaginedFarm.h"

namespace game {

/// One way to make an item: a recipe in one of its buildings, or an animal.
struct Good {
    const cfg::Item* Item = nullptr;
    const cfg::SceneObject* Building = nullptr;
    std::span<const cfg::ItemPile> Ingredients;
    double Seconds = 0;
    int AtOnce = 1;          ///< cells or animals of a full building
    int OfferedAtLevel = 0;  ///< recipe and building are there
    int Level = 0;           ///< the ingredients are there too; may be `Progression::Never`
    /// From an empty storage, with all ingredients made side by side.
    double SecondsFromScratch = 0;
};

std::vector<const cfg::ItemPile*> RewardsOf(const cfg::Quest& quest);

/// What a player who builds all that the shop offers can have at which level. Read from the documents alone.
class Progression {
public:
    static constexpr int Never = std::numeric_limits<int>::max();

    explicit Progression(const DB& configuration);
    Progression(const Progression&) = delete;  ///< its farm answers from here

    /// One above the last level that has a document.
    int TopLevel() const;
    /// The stars that the board's orders aim at; and the coins that come with them, about.
    float OrderSize(int level) const;
    float CoinsOfOrder(int level) const;

    /// All goods, sorted by level.
    const std::vector<Good>& Goods() const { return _goods; }
    /// The earliest way to make the item; null if no building has one.
    const Good* Find(const cfg::Item& item) const;

    /// What the shop sells, as finished buildings, and what stands on a new farm.
    const std::vector<const cfg::SceneObject*>& Buildings() const { return _buildings; }
    int CopiesAt(const cfg::SceneObject& building, int level) const;

    int LevelOf(const cfg::Item& item) const;
    int LevelOf(const cfg::SceneObject& building) const;
    /// Whether a condition may hold at that level, as far as it asks for the level or for buildings.
    bool MayHold(std::string_view condition, int level) const;
    /// The earliest level at which it may.
    int LevelOfCondition(std::string_view condition) const;

private:
    void CollectBuildings();
    void CollectGoods(const cfg::SceneObject& building);
    void FollowIngredients();

    const DB& _configuration;
    std::map<const cfg::SceneObject*, int> _startCopies;
    std::vector<const cfg::SceneObject*> _sold;
    std::vector<const cfg::SceneObject*> _buildings;
    std::vector<Good> _goods;

    mutable ImaginedFarm _farm;
    mutable int _farmLevel = 1;
    mutable std::map<std::string, std::vector<bool>, std::less<>> _conditions;  ///< whether each may hold at each level
};

}  // namespace game
