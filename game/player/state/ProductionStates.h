#pragma once

#include "game/player/TimerState.h"
#include "game/player/state/Records.h"
#include "game/player/state/SceneStates.h"

// What factories, fields, pastures and the academy are working on. A worker's id of -1 means nobody.

namespace cfg {
struct Item;
struct Recipe;
}  // namespace cfg

namespace game {

struct ProductionState {
    std::vector<std::string> HotProducts;
    int64_t TotalItemsCounter = 0;  ///< how many production tasks were given an id

    int64_t GetUniqueId() { return ++TotalItemsCounter; }
};
BOOST_DESCRIBE_STRUCT(ProductionState, (), (HotProducts, TotalItemsCounter))

/// A place on a factory's table: one product, or several of the same item.
struct FinishedProductWrapper {
    int Count = 0;
    std::string ItemId;

    /// The item's document. Null where the configuration has lost it.
    const cfg::Item* Item() const;
};
BOOST_DESCRIBE_STRUCT(FinishedProductWrapper, (), (Count, ItemId))

/// A building in which workers are employed.
struct AbstractBuildingSlotState : SceneObjectState {
    std::vector<int> Workers;
    TimerState Timer;
};
BOOST_DESCRIBE_STRUCT(AbstractBuildingSlotState, (SceneObjectState), (Workers, Timer))

/// A building whose products wait until they are collected.
struct ProductionBuildingState : AbstractBuildingSlotState {
    /// The items of `ProductWrappers` once more: saves have both lists, but the game goes by the other.
    std::vector<std::string> FinishedProducts;
    /// What is on a factory's table, place by place.
    std::vector<FinishedProductWrapper> ProductWrappers;
};
BOOST_DESCRIBE_STRUCT(ProductionBuildingState, (AbstractBuildingSlotState), (FinishedProducts, ProductWrappers))

// Factories

/// The making of one item in a factory.
struct ProductionItemState : Object {
    std::vector<Own<ProductionItemState>> Children;  ///< one for each kind of ingredient
    std::string DataId;                              ///< the item
    bool IsDone = false;
    std::optional<TimerState> ProductionTimer;  ///< none until it starts
    std::string UniqueId;
};
BOOST_DESCRIBE_STRUCT(ProductionItemState, (), (Children, DataId, IsDone, ProductionTimer, UniqueId))

/// What a factory makes now, and who makes it.
struct ProductionTaskControllerState {
    Own<ProductionItemState> Task;
    int WorkerId = -1;
};
BOOST_DESCRIBE_STRUCT(ProductionTaskControllerState, (), (Task, WorkerId))

/// A factory's queue. The running task takes one of its places.
struct FarmDeviceSlotState {
    ProductionTaskControllerState ActiveTaskController;
    int CurrentQueueSlots = 0;       ///< places that the player owns
    std::vector<std::string> Queue;  ///< recipes that wait
    /// What the player last paid for a recipe, by its own id and by its product's. No document tells that any longer
    /// once the content has lost them.
    IdMap<std::vector<ItemPileState>> Paid;
    int TempBonusSlots = 0;  ///< not saved: lent by the worker's perk

    ProductionItemState* CurrentTask() const { return ActiveTaskController.Task.Get(); }
    int WorkerId() const { return ActiveTaskController.WorkerId; }

    int TakenSlots() const;
    /// How many places the queue has. Never fewer than are taken: a worker who leaves takes no recipe out of the queue.
    int TotalQueueSlots() const;
    int FreeSlots() const { return TotalQueueSlots() - TakenSlots(); }
    bool HasFreeSlot() const { return FreeSlots() > 0; }
    bool CanBuySlot() const;
};
BOOST_DESCRIBE_STRUCT(FarmDeviceSlotState, (), (ActiveTaskController, CurrentQueueSlots, Queue, Paid))

struct FarmFactoryState : ProductionBuildingState {
    FarmDeviceSlotState Slot;

    void InitState(const cfg::SceneObject& sceneObject) override;
};
BOOST_DESCRIBE_STRUCT(FarmFactoryState, (ProductionBuildingState), (Slot))

// Fields

/// One cell of a field. It is sown, grows, is harvested by the worker and then collected by the player.
struct FarmFieldCellState : Object {
    std::string CurrentRecipeId;
    bool Harvested = false;
    TimerState ProductionTimer;
    bool Unlocked = false;

    /// The recipe that grows here. Null for an empty cell, and where the configuration has lost the recipe.
    const cfg::Recipe* CurrentRecipe() const;
    /// The seconds that the crop takes without any worker's skill; 0 for an empty cell.
    float RecipeTime() const;
    float TimeLeft() const { return ProductionTimer.Remaining(); }
    float Progress() const { return ProductionTimer.Progress(); }

    bool IsReadyToSeed() const { return Unlocked && !CurrentRecipe(); }
    bool IsGrowing() const { return CurrentRecipe() && TimeLeft() > 0; }
    bool IsReadyToHarvest() const { return !Harvested && IsRipe(); }
    bool IsReadyCollect() const { return Harvested && IsRipe(); }
    bool IsCompleted() const { return !IsGrowing(); }

    void StartNew(std::string recipeId, float timeMod);
    void Clear();

private:
    bool IsRipe() const { return CurrentRecipe() && TimeLeft() <= 0; }
};
BOOST_DESCRIBE_STRUCT(FarmFieldCellState, (), (CurrentRecipeId, Harvested, ProductionTimer, Unlocked))

struct FarmFieldWorkerSlotState {
    int WorkerId = -1;
};
BOOST_DESCRIBE_STRUCT(FarmFieldWorkerSlotState, (), (WorkerId))

struct FarmFieldState : AbstractBuildingSlotState {
    std::vector<Own<FarmFieldCellState>> Cells;
    std::vector<FarmFieldWorkerSlotState> WorkerSlots;

    void InitState(const cfg::SceneObject& sceneObject) override;
    /// Lets crops grow while somebody works in the field, and stand still otherwise.
    void UpdateProgress(bool hasWorker);
};
BOOST_DESCRIBE_STRUCT(FarmFieldState, (AbstractBuildingSlotState), (Cells, WorkerSlots))

// Pastures

BOOST_DEFINE_ENUM_CLASS(AnimalStatus, Waiting, Fed, WaitingForCollect, SpeedUp, Any);

struct AnimalSaveState : Object {
    TimerState fedTimer;
    AnimalStatus status = AnimalStatus::Waiting;
};
BOOST_DESCRIBE_STRUCT(AnimalSaveState, (), (fedTimer, status))

struct FarmPastureState : ProductionBuildingState {
    std::vector<Own<AnimalSaveState>> Animals;  ///< in the order of their purchase
    int UpgradesCount = 0;

    void InitState(const cfg::SceneObject& sceneObject) override;
};
BOOST_DESCRIBE_STRUCT(FarmPastureState, (ProductionBuildingState), (Animals, UpgradesCount))

// The academy

BOOST_DEFINE_ENUM_CLASS(AcademySlotMode, Default, Leveling, NewSkill);

struct AcademySlotState : Object {
    std::optional<int> WorkerId;
    TimerState Timer;
    bool Started = false;
    bool Unlocked = false;
    AcademySlotMode Mode = AcademySlotMode::Default;
};
BOOST_DESCRIBE_STRUCT(AcademySlotState, (), (WorkerId, Timer, Started, Unlocked, Mode))

struct FarmAcademyState : AbstractBuildingSlotState {
    std::vector<Own<AcademySlotState>> StudySlots;

    void InitState(const cfg::SceneObject& sceneObject) override;
};
BOOST_DESCRIBE_STRUCT(FarmAcademyState, (AbstractBuildingSlotState), (StudySlots))

}  // namespace game
