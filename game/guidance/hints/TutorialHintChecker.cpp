/*
 * Finds the places where work waits and keeps the list of hints in step with them. A table pairs
 * each supported hint type with a search function, and Create() picks the function for one hint of
 * the settings. Each Check() runs that search afresh, withdraws hints whose target is no longer
 * found and adds hints for new targets. The target text is the identity of a hint, so it has to
 * stay the same from one search to the next.
 */
#include "game/guidance/hints/TutorialHintChecker.h"

#include <algorithm>

#include "game/configuration/DB.h"
#include "game/configuration/Evolution.h"
#include "game/configuration/GameDataExtensions.h"
#include "game/configuration/documents/Production.h"
#include "game/configuration/documents/SceneObjects.h"
#include "game/configuration/documents/Shop.h"
#include "game/configuration/documents/Tutorials.h"
#include "game/economy/InventoryManager.h"
#include "game/farm/BuildingsManager.h"
#include "game/farm/SceneManager.h"
#include "game/farm/models/ConstructionSpot.h"
#include "game/farm/scene/ObjectCounts.h"
#include "game/orders/board/BoardRequestsManager.h"
#include "game/orders/trucks/SalesTruckManager.h"
#include "game/production/models/FarmFactory.h"
#include "game/production/models/FarmField.h"
#include "game/production/models/FarmPasture.h"

namespace game {
namespace {

using Occasions = std::vector<TutorialHintChecker::Occasion>;

bool HasStorageRoom() {
    return InventoryManager::instance->FreeSpace() > 0;
}

// A null price counts as one that can't be paid, so no purchase is suggested without a price.
bool CanAfford(const cfg::ItemPile* price) {
    return price && InventoryManager::instance->CanTake(*price);
}

bool WaitsToBeCollected(const ProductionObjectBase& building) {
    const auto finished = std::ssize(building.FinishedProducts());
    // The first test matters when the maximum is 0, since 0 >= 0 would pass with nothing to
    // collect. With a maximum of 3, two finished products are not enough and three are, provided
    // the storage has room.
    return finished > 0 && finished >= building.FinishedProductionMaxCount() && HasStorageRoom();
}

bool CouldProduce(const ProductionObjectBase& building) {
    return building.GetWorker() && !building.HasWork() && building.FreeFinishedProductionSlots() > 0 &&
           building.HaveAvailableRecipe();
}

// The hint applies up to and including the starting number: with StartAnimals at 2, a pasture of 2
// animals qualifies and one of 3 no longer does.
bool CouldBuyFirstAnimal(const FarmPasture& pasture) {
    return pasture.GetWorker() && pasture.AnimalCount() <= pasture.Data().PastureData->StartAnimals &&
           CanAfford(pasture.GetAnimalBuyPrice());
}

// No worker is asked for here, unlike for the pasture. The hint is still bound to the field, so it
// can't be shown until the field has a worker.
bool CouldBuyFirstCell(const FarmField& field) {
    return field.UnlockedCellsCount() <= field.Data().FieldData->StartCellsCount && CanAfford(field.GetCellPrice());
}

// The test is a template argument, not a parameter, so that each instance is a plain function
// without arguments and fits the Search pointer.
template <class Building, auto Qualifies>
Occasions Each() {
    Occasions found;
    for (Building* building : SceneManager::instance->GetObjectsByType<Building>()) {
        if (Qualifies(*building))
            found.push_back({std::to_string(building->Id()), building});
    }
    return found;
}

Occasions HousesToBuild() {
    Occasions found;
    for (const cfg::ShopItem* item : GetShopCategory(DB::instance->GameData, cfg::ShopCatergoryCategoryType::Houses)) {
        if (item->SceneObject &&
            BuildingsManager::instance->CheckSceneObject(*item->SceneObject, item) == ActivateResult::Started)
            found.push_back({GetEndChildResult(*item->SceneObject).Id});
    }
    return found;
}

// Joins two kinds of site in one list. The occasions carry no building, so any worker may tell of
// them.
Occasions FinishedSites() {
    std::vector<IBuilder*> sites = ObjectCounts::GetAvailableConstructions();
    const auto spots = SceneManager::instance->GetObjectsByType<ConstructionSpot>();
    sites.insert(sites.begin(), spots.begin(), spots.end());
    Occasions found;
    for (const IBuilder* site : sites) {
        if (site->IsReady())
            found.push_back({std::to_string(site->ObjectId())});
    }
    return found;
}

// Turns a yes or no into one occasion or none. An empty list makes Check() withdraw the hint.
Occasions OneIf(bool applies, std::string_view target = {}) {
    return applies ? Occasions{{std::string(target)}} : Occasions{};
}

Occasions TruckToLoad() {
    return OneIf(SalesTruckManager::instance->CanLoadAny());
}

Occasions TruckToUnload() {
    const SalesTruckManager& trucks = *SalesTruckManager::instance;
    return OneIf(!trucks.IsSalesTruckLocked() && trucks.HaveRewardAny() && HasStorageRoom());
}

// The target is the board itself, so three orders ready for delivery still give a single hint.
Occasions OrderToDeliver() {
    return OneIf(BoardRequestsManager::instance->GetCompletableRequestsCount() > 0,
                 BoardRequestsManager::BoardSceneObjectId);
}

// clang-format off
constexpr std::pair<cfg::HintTypes, TutorialHintChecker::Search> Searches[] = {
    {cfg::HintTypes::CollectFromField,      Each<FarmField, WaitsToBeCollected>},
    {cfg::HintTypes::CollectFromPasture,    Each<FarmPasture, WaitsToBeCollected>},
    {cfg::HintTypes::CollectFromDevice,     Each<FarmFactory, WaitsToBeCollected>},
    {cfg::HintTypes::BuildHouse,            HousesToBuild},
    {cfg::HintTypes::CompleteBuild,         FinishedSites},
    {cfg::HintTypes::StartTruckRequest,     TruckToLoad},
    {cfg::HintTypes::CompleteTruckRequest,  TruckToUnload},
    {cfg::HintTypes::StartProductionDevice, Each<FarmFactory, CouldProduce>},
    {cfg::HintTypes::StartProductionField,  Each<FarmField, CouldProduce>},
    {cfg::HintTypes::BuyAnimal,             Each<FarmPasture, CouldBuyFirstAnimal>},
    {cfg::HintTypes::BuyFieldCell,          Each<FarmField, CouldBuyFirstCell>},
    {cfg::HintTypes::RequestBoard,          OrderToDeliver},
};
// clang-format on

}  // namespace

std::optional<TutorialHintChecker> TutorialHintChecker::Create(const cfg::TutorialHint& data) {
    for (const auto& [type, search] : Searches) {
        if (type == data.Type)
            return TutorialHintChecker(data, search);
    }
    // Types missing from the table have no search, and the caller makes no checker for them.
    return std::nullopt;
}

// Suppose there are hints for targets 4 and 7 and the search finds 7 and 9. Hint 4 is withdrawn, 7
// stays with its timer and state untouched, and 9 is added.
void TutorialHintChecker::Check(bool forceActivate) {
    const Occasions occasions = _search();
    std::erase_if(_hints, [&](const Own<TutorialHintBase>& hint) {
        if (std::ranges::count(occasions, hint->Selector.Target, &Occasion::Target) > 0)
            return false;
        // Both calls need the hint alive: the first reads its selector, and the second passes it
        // to the listeners that hide its orb. Only then may it be erased.
        hint->DisableTutorialHand();
        hint->Disable();
        return true;
    });
    for (const Occasion& occasion : occasions) {
        // Hints added in this loop are seen too, so two occasions with the same target make one
        // hint.
        if (std::ranges::none_of(_hints, [&](const auto& hint) { return hint->Selector.Target == occasion.Target; }))
            _hints.push_back(Make<TutorialHintBase>(*_data, occasion.Target, occasion.Building, forceActivate));
    }
}

}  // namespace game
