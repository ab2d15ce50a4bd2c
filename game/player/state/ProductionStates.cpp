/*
 * Sets up the starting state of factories, fields, pastures and the academy from their documents,
 * and works out queue space and crop growth. Recipes and items are stored as ids and looked up in
 * the configuration at each call.
 */
#include "game/player/state/ProductionStates.h"

#include <algorithm>

#include "game/configuration/DB.h"
#include "game/configuration/documents/SceneObjects.h"

namespace game {

const cfg::Item* FinishedProductWrapper::Item() const {
    return DB::instance->GameData.FindItem(ItemId);
}

int FarmDeviceSlotState::TakenSlots() const {
    return static_cast<int>(Queue.size()) + (CurrentTask() ? 1 : 0);
}

int FarmDeviceSlotState::TotalQueueSlots() const {
    // With 3 own places, 1 lent and 4 taken, losing the loan leaves max(4, 3) = 4, so FreeSlots()
    // gives 0 and not -1.
    return std::max(TakenSlots(), CurrentQueueSlots + TempBonusSlots);
}

bool FarmDeviceSlotState::CanBuySlot() const {
    return CurrentQueueSlots < DB::ProductionSettings().MaximumSlotCount;
}

void FarmFactoryState::InitState(const cfg::SceneObject& sceneObject) {
    Slot = {.CurrentQueueSlots = sceneObject.FactoryData->StartingSlotCount};
}

const cfg::Recipe* FarmFieldCellState::CurrentRecipe() const {
    return DB::instance->GameData.FindRecipe(CurrentRecipeId);
}

float FarmFieldCellState::RecipeTime() const {
    const cfg::Recipe* recipe = CurrentRecipe();
    return recipe ? static_cast<float>(recipe->MinimalProductionTime) : 0;
}

void FarmFieldCellState::StartNew(std::string recipeId, float timeMod) {
    CurrentRecipeId = std::move(recipeId);
    // The id has to be stored first, since RecipeTime() looks the recipe up by it; a lost recipe
    // gives a target of 0.
    ProductionTimer.SetTarget(RecipeTime());
    ProductionTimer.SetTimeMod(timeMod);
}

void FarmFieldCellState::Clear() {
    Harvested = false;
    CurrentRecipeId.clear();
}

void FarmFieldState::InitState(const cfg::SceneObject& sceneObject) {
    const cfg::FieldData& field = *sceneObject.FieldData;
    WorkerSlots.assign(field.WorkersCount, {});
    // Only missing cells are added, so cells already there stay, while the worker slots above are
    // all replaced by unoccupied ones.
    while (Cells.size() < field.FieldCells.size())
        Cells.push_back(Make<FarmFieldCellState>());
}

void FarmFieldState::UpdateProgress(bool hasWorker) {
    for (const auto& cell : Cells)
        cell->ProductionTimer.SetPaused(!hasWorker);
}

void FarmPastureState::InitState(const cfg::SceneObject& sceneObject) {
    for (int index = 0; index < sceneObject.PastureData->StartAnimals; ++index)
        Animals.emplace_back(Make<AnimalSaveState>())->status = AnimalStatus::WaitingForCollect;
}

void FarmAcademyState::InitState(const cfg::SceneObject& sceneObject) {
    const cfg::AcademyData& academy = *sceneObject.AcademyData;
    // at() throws if the document grants more default slots than it describes.
    for (int index = 0; index < academy.DefaultSlots; ++index)
        StudySlots.emplace_back(Make<AcademySlotState>())->Unlocked = academy.AcademySlots.at(index).UnlockedAtStart;
}

}  // namespace game
