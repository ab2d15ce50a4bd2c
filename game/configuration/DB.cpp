/*
 * Owns the configuration that the game runs on and replaces it as a whole. Documents and scene
 * registry are read and checked against each other first, and only then does the result take the
 * place of the published one, so a failed read changes nothing. The constructor derives two lookup
 * tables from the documents, prices by scene object and scripts by alias. Both point into those
 * documents and must not outlive them.
 */
#include "game/configuration/DB.h"

#include <filesystem>

#include "engine/assets/Assets.h"
#include "engine/core/Errors.h"
#include "engine/core/Strings.h"
#include "game/configuration/documents/Production.h"
#include "game/configuration/documents/Project.h"
#include "game/configuration/documents/SceneObjects.h"
#include "game/configuration/documents/Shop.h"
#include "game/configuration/files/DocumentReader.h"

namespace game {
namespace {

// The owner of the present configuration. `instance` is a plain pointer to the same object, so the
// two have to change together.
std::unique_ptr<const DB> published;

GameData ReadContentDocuments() {
    std::vector<DocumentFile> files;
    for (const ContentFile& file : DB::DocumentFiles())
        files.push_back(ReadDocuments(file.Path, file.Read()));
    if (files.empty())
        throw ContentError("There are no documents in configuration/");
    return GameData(std::move(files));
}

std::unique_ptr<const DB> Checked(GameData data, ScenesRegistry scenes) {
    // The links have to be checked before `data` and `scenes` are moved from. Only the first
    // broken one is reported.
    if (const std::vector<std::string> broken = scenes.BrokenLinks(data); !broken.empty())
        throw ContentError("{}", broken.front());
    return std::make_unique<DB>(std::move(data), std::move(scenes));
}

}  // namespace

const DB* DB::instance = nullptr;

std::unique_ptr<const DB> DB::Read(const TextAsset* variant) {
    std::vector<std::string> oddities;
    ScenesRegistry scenes = ScenesRegistry::FromContent(oddities);
    return Checked(variant ? game::GameData(variant->Text, variant->Path) : ReadContentDocuments(), std::move(scenes));
}

void DB::Load(const TextAsset* variant) {
    // If Read throws, the assignment does not happen and the old configuration stays. Otherwise it
    // destroys the old one, so `instance` has to be renewed right after.
    published = Read(variant);
    instance = published.get();
}

void DB::Publish(game::GameData data, ScenesRegistry scenes) {
    published = Checked(std::move(data), std::move(scenes));
    instance = published.get();
}

void DB::Unload() {
    // Cleared first, so that `instance` does not point to a destroyed configuration.
    instance = nullptr;
    published.reset();
}

std::vector<ContentFile> DB::DocumentFiles() {
    if (const std::optional<ContentFile> merged = Files::Find("configuration/GameData.gdjs"))
        return {*merged};
    std::vector<ContentFile> files;
    for (const std::string& path : Files::List("configuration", ".json")) {
        // A registry is recognised by its file name alone, whatever folder it lies in.
        if (!std::filesystem::path(path).filename().string().starts_with("DB_"))
            files.push_back(Files::Find(path).value());
    }
    return files;
}

DB::DB(game::GameData data, ScenesRegistry scenes) : GameData(std::move(data)), Scenes(std::move(scenes)) {
    // Both read the member `GameData`; the parameter `data` has been moved from by now.
    InitBuildingSlotPrices();
    InitAliases();
}

const DB& DB::Loaded() {
    if (!instance)
        throw std::logic_error("The configuration is asked for before it is loaded");
    return *instance;
}

void DB::InitBuildingSlotPrices() {
    for (const cfg::BuildingSlotPrices& prices : GameData.GetBuildingSlotPrices()) {
        if (prices.SceneObject.Id.empty())
            throw ContentError("{}.SceneObject: is missing", GameData.PlaceOf(prices));
        for (const auto* list :
             {&prices.Building1Prices, &prices.Building2Prices, &prices.Building3Prices, &prices.Building4Prices}) {
            // An entry comes into being only with its first list, so a stored vector is never
            // empty. GetBuildingSlotPrices relies on that when it subtracts 1 from the size.
            if (!list->empty())
                _buildingSlotPrices[prices.SceneObject].push_back(list);
        }
    }
}

const std::vector<cfg::ItemPile>* DB::GetBuildingSlotPrices(const cfg::SceneObject& sceneObject,
                                                            size_t buildingIndex) const {
    const auto found = _buildingSlotPrices.find(&sceneObject);
    if (found == _buildingSlotPrices.end())
        return nullptr;
    // With three lists, index 1 gives the second one, and index 5 becomes min(5, 2) = 2, the last.
    return found->second[std::min(buildingIndex, found->second.size() - 1)];
}

void DB::InitAliases() {
    for (const cfg::Aliases& aliases : GameData.GetAliases()) {
        for (const cfg::AliasItem& alias : aliases.AliasesList) {
            if (alias.Id.empty())
                throw ContentError("{}.Id: is missing", GameData.PlaceOf(alias));
            // The map holds views of texts that belong to the documents. If an alias occurs twice,
            // the later one wins.
            _aliases[alias.Id] = alias.Lua;
        }
    }
}

std::string_view DB::GetLuaByAlias(std::string_view alias) const {
    const auto found = _aliases.find(alias);
    return found != _aliases.end() ? found->second : "";
}

std::string DB::ReplaceAliases(std::string_view condition) const {
    std::string replaced;
    for (const std::string_view word : Split(condition)) {
        // All the brackets around an alias stay, or "((a or b) and c)" would lose its balance.
        const size_t start = std::min(word.find_first_not_of('('), word.size());
        // For "(a)" start is 1 and end is 2. For "((" both are 2, so the name is empty and the
        // brackets pass unchanged. Where nothing but ")" is found, npos + 1 wraps to 0 and max
        // keeps end at start.
        const size_t end = std::max(start, word.find_last_not_of(')') + 1);
        const std::string_view name = word.substr(start, end - start);
        const std::string_view lua = name.empty() ? name : GetLuaByAlias(name);
        // The replacement is not searched for aliases again. A word that is no alias, or whose
        // alias stands for nothing, stays as it is.
        replaced += fmt::format("{}{}{} ", word.substr(0, start), lua.empty() ? name : lua, word.substr(end));
    }
    return replaced;
}

const cfg::ShopCatergory* DB::GetShopCategory(ShopPage page) {
    // A page value without an enumerator is looked up by its number: 5 becomes "5".
    const std::string name = NameOf(page).empty() ? std::to_string(static_cast<int>(page)) : std::string(NameOf(page));
    for (const cfg::ShopCatergory& category : Loaded().GameData.GetShopCatergories()) {
        if (EqualsIgnoringCase(category.Name, name))
            return &category;
    }
    return nullptr;
}

std::vector<const cfg::ShopItem*> DB::GetShopData(ShopPage page) {
    const cfg::ShopCatergory* category = GetShopCategory(page);
    std::vector<const cfg::ShopItem*> items;
    for (const cfg::ShopItem& item : Loaded().GameData.GetShopItems()) {
        // Addresses are compared, which works because the category comes from the same loaded
        // configuration as the items.
        if (item.Category == category)
            items.push_back(&item);
    }
    return items;
}

}  // namespace game
