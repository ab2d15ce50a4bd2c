#pragma once

#include <string>

#include "game/configuration/Catalogue.h"

namespace game {

/// What a pasture's views and windows need to know of its kind of animal.
struct AnimalDataContainer {
    explicit AnimalDataContainer(const cfg::PastureData& pasture);

    std::string Id;
    /// Seconds from the feeding to the product.
    float DropDelay;
    const cfg::ItemPile* FoodItem;
    /// Each place of the pasture has a template of its own.
    bool HaveSeveralView;
    /// Keys of texts.
    std::string AnimalName, AnimalDescription;
    const cfg::Item* ProductionItem;

    /// The path of the template for the animal of that place.
    std::string GetPrefab(int index) const;
    std::string ShopIconPath() const { return "Sprites/Items/Animal/buy/" + Id + ".png"; }
    std::string PastureIconPath() const { return "Sprites/Items/Animal/" + Id + ".png"; }
    std::string DefaultSkin() const;
};

}  // namespace game
