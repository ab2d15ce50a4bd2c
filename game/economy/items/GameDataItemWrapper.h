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
    /// The time that it takes to make the item, for the tooltip. Empty if it isn't made.
    std::string TimerCaption;
    /// The gems that one of it costs.
    int PurchaseCost = 0;
    bool HasGlitter = false;
    /// The size and the place of the icon within its cell.
    float Scale = 1;
    Vec2 Position{0};

    static GameDataItemWrapper Of(const cfg::Item& item, int count);
    /// Wraps a pile of items, heroes or buildings. A thing that the configuration has lost shows its id.
    static GameDataItemWrapper Of(const ItemPileState& pile);
    static GameDataItemWrapper Of(const cfg::ItemPile& pile);
    static GameDataItemWrapper Of(const cfg::Hero& hero);
    static GameDataItemWrapper Of(const cfg::Worker& worker);
    static GameDataItemWrapper Of(const cfg::PremiumWorker& worker);
    static GameDataItemWrapper Of(const cfg::SceneObject& object);
    /// Wraps one cell of a field.
    static GameDataItemWrapper Of(const cfg::FieldData& field);
    static GameDataItemWrapper Of(const cfg::TruckSettings& truck);
    /// Wraps a look, under the name of the building that wears it.
    static GameDataItemWrapper Of(const cfg::BuildingSkin& skin, std::string_view nameTerm);
    static GameDataItemWrapper OfAnimal(const std::string& id, std::string_view nameTerm,
                                        std::string_view descriptionTerm);

    bool operator==(const GameDataItemWrapper&) const = default;
};

}  // namespace game
