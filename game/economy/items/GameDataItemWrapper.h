#pragma once

#include <string>
#include <string_view>

#include "engine/core/Math.h"
#include "game/Game.h"

namespace cfg {
struct BuildingSkin;
struct FieldData;
struct Hero;
struct Item;
struct ItemPile;
struct PremiumWorker;
struct SceneObject;
struct TruckSettings;
struct Worker;
}  // namespace cfg

namespace game {

struct ItemPileState;

/// Whatever a cell can show, in one shape: goods, heroes, workers, buildings, field cells, trucks and looks.
///
///     _cell->SetContent(GameDataItemWrapper::Of(item, 3), "x");
struct GameDataItemWrapper {
    std::string Id;
    std::string NameLocale, DescriptionLocale;
    std::string IconPath;
    int Count = 1;
    /// How long it takes to make, for the tooltip; may be empty.
    std::string TimerCaption;
    /// In gems, for one.
    int PurchaseCost = 0;
    bool HasGlitter = false;
    /// Of the icon.
    float Scale = 1;
    Vec2 Position{0};

    static GameDataItemWrapper Of(const cfg::Item& item, int count);
    /// Also for a pile of heroes or buildings. What the configuration has lost shows its id.
    static GameDataItemWrapper Of(const ItemPileState& pile);
    static GameDataItemWrapper Of(const cfg::ItemPile& pile);
    static GameDataItemWrapper Of(const cfg::Hero& hero);
    static GameDataItemWrapper Of(const cfg::Worker& worker);
    static GameDataItemWrapper Of(const cfg::PremiumWorker& worker);
    static GameDataItemWrapper Of(const cfg::SceneObject& object);
    /// One of its cells.
    static GameDataItemWrapper Of(const cfg::FieldData& field);
    static GameDataItemWrapper Of(const cfg::TruckSettings& truck);
    /// Under the name of the building that wears it.
    static GameDataItemWrapper Of(const cfg::BuildingSkin& skin, std::string_view nameTerm);
    static GameDataItemWrapper OfAnimal(const std::string& id, std::string_view nameTerm,
                                        std::string_view descriptionTerm);

    bool operator==(const GameDataItemWrapper&) const = default;
};

}  // namespace game
