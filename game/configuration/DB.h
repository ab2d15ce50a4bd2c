#pragma once

#include <map>
#include <string>
#include <vector>

#include <boost/describe/enum.hpp>

#include "game/configuration/GameData.h"
#include "game/configuration/ScenesRegistry.h"

namespace engine {
struct ContentFile;
struct TextAsset;
}  // namespace engine

namespace game {

enum class ShopPage { Devices, Animals, Later, SpecialBuildings, Houses = 8, Recreations, Communal = 11 };
BOOST_DESCRIBE_ENUM(ShopPage, Devices, Animals, Later, SpecialBuildings, Houses, Recreations, Communal)

/// The configuration that the game runs on: `DB::instance->GameData.GetItem("Egg")`, `DB::UiSettings().LongTapTime`.
class DB {
public:
    /// The configuration that the game runs on. Null before the first load.
    static const DB* instance;

    /// Reads the scene registry and the documents: those of `variant` if there is one, else `DocumentFiles`. Throws a
    /// ContentError, and then `instance` stays as it was. Otherwise the documents of the old one are gone.
    static void Load(const TextAsset* variant = nullptr);
    /// Puts a configuration that has been read already in the place of the present one.
    static void Publish(game::GameData data, ScenesRegistry scenes = {});
    static void Unload();
    /// Reads what `Load` would publish, for a caller that keeps it.
    static std::unique_ptr<const DB> Read(const TextAsset* variant = nullptr);

    /// The files of the configuration: "configuration/GameData.gdjs" where a bundle provides it, else all ".json" files
    /// below "configuration/" but the registries, "DB_*.json".
    static std::vector<ContentFile> DocumentFiles();

    DB(game::GameData data, ScenesRegistry scenes);

    const game::GameData GameData;
    const ScenesRegistry Scenes;

#define SHORTCUT(Name)                   \
    static const cfg::Name& Name() {     \
        return Loaded().GameData.Name(); \
    }
    SHORTCUT(AdsSettings)
    SHORTCUT(BubbleDialogSettings)
    SHORTCUT(CameraSettings)
    SHORTCUT(CurrencySettings)
    SHORTCUT(DirectorEventSettings)
    SHORTCUT(HeroesSettings)
    SHORTCUT(NotificationSettings)
    SHORTCUT(OrderSettings)
    SHORTCUT(PiggyBankSettings)
    SHORTCUT(ProductionSettings)
    SHORTCUT(QualitySettings)
    SHORTCUT(RequestGeneratorSettings)
    SHORTCUT(SalesConfiguration)
    SHORTCUT(StartSettings)
    SHORTCUT(TaxPoolSettings)
    SHORTCUT(TutorialHintSettings)
    SHORTCUT(TutorialSettings)
    SHORTCUT(UiSettings)
    SHORTCUT(WorkerSettings)
#undef SHORTCUT

    /// What each further cell or animal costs in one of the player's buildings of a kind. `buildingIndex` counts these
    /// buildings from 0; later ones share the last list. Null where nothing more is for sale.
    const std::vector<cfg::ItemPile>* GetBuildingSlotPrices(const cfg::SceneObject& sceneObject,
                                                            size_t buildingIndex) const;

    /// What an alias stands for in conditions. Empty for a word that is no alias.
    std::string_view GetLuaByAlias(std::string_view alias) const;
    /// A condition word by word, each followed by a blank, with aliases replaced by what they stand for.
    std::string ReplaceAliases(std::string_view condition) const;

    /// The shop's category that is named like the page. Null for none.
    static const cfg::ShopCatergory* GetShopCategory(ShopPage page);
    /// The shop entries on a page, by id.
    static std::vector<const cfg::ShopItem*> GetShopData(ShopPage page);

private:
    static const DB& Loaded();
    void InitBuildingSlotPrices();
    void InitAliases();

    std::map<const cfg::SceneObject*, std::vector<const std::vector<cfg::ItemPile>*>> _buildingSlotPrices;
    std::map<std::string_view, std::string_view> _aliases;
};

}  // namespace game
