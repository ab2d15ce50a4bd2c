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
    /// True: each place of the pasture has an animal template of its own.
    bool HaveSeveralView;
    /// The keys of the texts that name and describe the animal.
    std::string AnimalName, AnimalDescription;
    const cfg::Item* ProductionItem;

    /// The path of the template for the animal at the place `index`.
    std::string GetPrefab(int index) const;
    std::string ShopIconPath() const { return "Sprites/Items/Animal/buy/" + Id + ".png"; }
    /// The skin that an animal has before its first upgrade.
    std::string DefaultSkin() const;

    // Nothing calls this at present.

    std::string PastureIconPath() const { return "Sprites/Items/Animal/" + Id + ".png"; }
};

}  // namespace game
