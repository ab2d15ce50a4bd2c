// Where items come from, and how long they take.

#include <algorithm>
#include <limits>
#include <queue>

#include "engine/core/Strings.h"
#include "game/configuration/DB.h"
#include "game/configuration/Evolution.h"
#include "game/configuration/GameDataExtensions.h"
#include "game/configuration/documents/Fair.h"
#include "game/configuration/documents/Quests.h"
#include "game/configuration/documents/SceneObjects.h"
#include "game/configuration/documents/Trucks.h"
#include "game/configuration/documents/Workers.h"
#include "game/economy/InventoryManager.h"
#include "game/interface/finding/FindManager.h"
#include "game/player/GameController.h"
#include "game/player/PlayerState.h"
#include "game/production/ProductionManager.h"
#include "game/production/models/TimeCounterContext.h"

namespace game {
namespace {

using RecipeList = std::vector<const cfg::Recipe*>;

/// The recipes that the workers' skills bring, by the id of the building at which each can be made.
IdMap<RecipeList> GetRecipesFromWorkerSkills() {
    IdMap<RecipeList> recipes;
    for (const auto& worker : GameController::Instance->PlayerState->WorkerState.Workers) {
        for (const WorkerSkillState& state : worker->Skills) {
            if (!state.Skill())
                continue;
            for (const cfg::UniqueRecipes& unique : state.Skill()->AdditionalRecipesByLevel) {
                for (const cfg::ParameterString& building : state.Skill()->Buildings) {
                    if (unique.Recipe && unique.Level <= state.Level)
                        recipes[building.Value].push_back(unique.Recipe);
                }
            }
        }
    }
    return recipes;
}

bool HasRecipeFor(const RecipeList& recipes, std::string_view itemId) {
    return std::ranges::any_of(recipes, [&](const cfg::Recipe* recipe) { return recipe->Result.Id == itemId; });
}

template <class Test>
const cfg::SceneObject* FirstBuildingThat(Test test) {
    for (const cfg::SceneObject& building : DB::instance->GameData.GetSceneObjects()) {
        if (test(building))
            return &building;
    }
    return nullptr;
}

}  // namespace

void ProductionManager::Find(std::string_view itemId) {
    FindManager::instance->FindTarget(cfg::FindTarget::Product, itemId);
}

const cfg::Recipe* ProductionManager::FindRecipeFor(std::string_view itemId) {
    for (const cfg::Recipe& recipe : DB::instance->GameData.GetRecipes()) {
        if (recipe.Result.Id == itemId)
            return &recipe;
    }
    return nullptr;
}

std::vector<const cfg::Recipe*> ProductionManager::RecipesOf(const cfg::SceneObject& building) {
    if (building.FactoryData)
        return {building.FactoryData->Recipes.begin(), building.FactoryData->Recipes.end()};
    if (building.FieldData)
        return {building.FieldData->Recipes.begin(), building.FieldData->Recipes.end()};
    return {};
}

SourceType ProductionManager::GetBuildingType(const cfg::SceneObject* building) {
    if (building && building->FieldData)
        return SourceType::Farm;
    if (building && building->FactoryData)
        return SourceType::Factory;
    return building && building->PastureData ? SourceType::Pasture : SourceType::None;
}

const cfg::SceneObject* ProductionManager::GetBuildingByProduct(std::string_view itemId) {
    for (const SourceType kind : {SourceType::Pasture, SourceType::Farm, SourceType::Factory}) {
        const cfg::SceneObject* maker = FirstBuildingThat([&](const cfg::SceneObject& building) {
            if (GetBuildingType(&building) != kind)
                return false;
            return kind == SourceType::Pasture ? EqualsIgnoringCase(building.PastureData->ProducedItem.Id, itemId)
                                               : HasRecipeFor(RecipesOf(building), itemId);
        });
        if (maker)
            return maker;
    }

    const GameData& documents = DB::instance->GameData;
    if (const cfg::SceneObject* truck = documents.FindSceneObject("SalesTruck"); truck && IsTruckItem(itemId))
        return truck;
    if (const cfg::Item* item = documents.FindItem(itemId); item && InventoryManager::IsFairToken(*item))
        return &GetEndChildResult(*documents.FairSettings().InitialSceneObject);
    if (itemId.starts_with("LB_"))
        return documents.FindSceneObject("post_new");

    IdMap<RecipeList> fromSkills = GetRecipesFromWorkerSkills();
    return FirstBuildingThat(
        [&](const cfg::SceneObject& building) { return HasRecipeFor(fromSkills[building.Id], itemId); });
}

// The first building that makes an item decides its kind, its recipe and its time.
ProductionManager::Sources ProductionManager::CacheProduction() {
    Sources sources;
    IdMap<RecipeList> fromSkills = GetRecipesFromWorkerSkills();
    for (const cfg::SceneObject& building : DB::instance->GameData.GetSceneObjects()) {
        const auto add = [&](const std::string& item, std::string_view recipe, double seconds, size_t atOnce) {
            const ItemProductionInfo info{.SourceRecipe = std::string(recipe),
                                          .SourceType = GetBuildingType(&building),
                                          .CachedTime = static_cast<float>(seconds / std::max<size_t>(atOnce, 1))};
            sources.ByItem.try_emplace(item, info).first->second.SourceProduction.insert(building.Id);
            sources.ProductsByBuilding[building.Id].push_back(item);
        };
        if (const cfg::PastureData* pasture = building.PastureData)
            add(pasture->ProducedItem.Id, PastureRecipe, pasture->DropDelay.count(), pasture->MaxAnimals);

        const size_t cells = building.FieldData ? building.FieldData->FieldCells.size() : 1;
        for (const RecipeList& recipes : {RecipesOf(building), fromSkills[building.Id]}) {
            for (const cfg::Recipe* recipe : recipes)
                add(recipe->Result.Id, recipe->Id, recipe->MinimalProductionTime, cells);
        }
    }
    return sources;
}

const ItemProductionInfo* ProductionManager::FindInfo(std::string_view itemId) const {
    if (!_sources)
        _sources = CacheProduction();
    const auto found = _sources->ByItem.find(itemId);
    return found != _sources->ByItem.end() ? &found->second : nullptr;
}

SourceType ProductionManager::GetItemSource(std::string_view itemId) const {
    const ItemProductionInfo* info = FindInfo(itemId);
    return info ? info->SourceType : SourceType::None;
}

int ProductionManager::CountItemFromSources(std::initializer_list<SourceType> groups) const {
    const InventoryManager& storage = *InventoryManager::instance;
    int64_t count = 0;
    for (const cfg::Item* item : storage.GetFilteredItems(false)) {
        if (std::ranges::count(groups, GetItemSource(item->Id)) > 0)
            count += storage.Count(*item);
    }
    return static_cast<int>(std::min<int64_t>(count, std::numeric_limits<int>::max()));
}

const IdSet* ProductionManager::GetItemSourceId(std::string_view itemId) const {
    const ItemProductionInfo* info = FindInfo(itemId);
    return info ? &info->SourceProduction : nullptr;
}

std::vector<std::string> ProductionManager::ProductionOnSameBuildingAsItem(std::string_view itemId) const {
    std::vector<std::string> items;
    if (const IdSet* buildings = GetItemSourceId(itemId)) {
        for (const std::string& building : *buildings)
            std::ranges::copy(_sources->ProductsByBuilding.at(building), std::back_inserter(items));
    }
    return items;
}

float ProductionManager::GetProductionTime(std::string_view itemId) const {
    const ItemProductionInfo* info = FindInfo(itemId);
    return info ? info->CachedTime : 0;
}

// The loop ends because the content checker refuses a recipe that needs its own result.
float ProductionManager::GetProductionTimeRecursive(const std::string& itemId, TimeCounterContext* context,
                                                    int count) const {
    float seconds = 0;
    std::queue<ItemPileState> wanted;
    for (wanted.push({itemId, count}); !wanted.empty(); wanted.pop()) {
        const ItemPileState& pile = wanted.front();
        const ItemProductionInfo* info = FindInfo(pile.ItemName);
        if (!info)
            continue;
        int stock = InventoryManager::instance->Count(pile.ItemName);
        if (context) {
            stock = std::max(stock - context->PeekItem(pile.ItemName), 0);
            context->AddItemRecord(pile.ItemName, pile.Count);
        }
        const int needed = pile.Count - stock;
        if (needed <= 0)
            continue;
        seconds += info->CachedTime * static_cast<float>(needed);

        const bool hasIngredients = info->SourceType == SourceType::Factory || info->SourceType == SourceType::None;
        if (const cfg::Recipe* recipe = DB::instance->GameData.FindRecipe(info->SourceRecipe);
            recipe && hasIngredients) {
            for (const cfg::ItemPile& ingredient : recipe->Content)
                wanted.push({ingredient.Item.Id, needed * ingredient.Count});
        }
    }
    return seconds;
}

}  // namespace game
