// What starts which lesson. Mail, fair, visitor and daily quests ask for theirs themselves.

#include <algorithm>

#include "game/configuration/DB.h"
#include "game/configuration/Evolution.h"
#include "game/configuration/documents/Heroes.h"
#include "game/configuration/documents/Production.h"
#include "game/configuration/documents/SceneObjects.h"
#include "game/configuration/documents/Trucks.h"
#include "game/core/EventAggregator.h"
#include "game/economy/InventoryManager.h"
#include "game/economy/LevelManager.h"
#include "game/economy/storage/UIWindowInventory.h"
#include "game/farm/SceneManager.h"
#include "game/interface/UIManager.h"
#include "game/orders/trucks/SalesTruckManager.h"
#include "game/people/CharacterManager.h"
#include "game/player/GameController.h"
#include "game/player/PlayerState.h"
#include "game/production/models/FarmFactory.h"
#include "game/scripting/LuaExtension.h"
#include "game/story/narrative/NarrativeManager.h"
#include "game/story/quests/QuestItems.h"
#include "game/story/quests/QuestManager.h"
#include "game/tutorial/AbstractTutorialSequence.h"
#include "game/tutorial/TutorialManager.h"

namespace game {
namespace {

constexpr std::string_view QuestBeforeTheStory = "Narrative_quest_0";
constexpr std::string_view FirstQuestOfTheStory = "Narrative_quest_1";
constexpr std::string_view FirstTownBuilding = "Barbershop";
constexpr std::string_view SceneBeforeNaming = "Chapter5/Chapter5_milestone_dialogue_3";

struct LessonOfLevel {
    std::string_view Name;
    int Level;
};

std::vector<LessonOfLevel> SequencesByLevel() {
    const auto& documents = DB::instance->GameData;
    return {
        {Lessons::Trucks, documents.SalesConfiguration().UnlockLevel},
        {Lessons::BankGift, documents.BankGift().StartLevel},
        {Lessons::Expansions, static_cast<int>(documents.ExpansionTutorial().StartOnLevel)},
        {Lessons::HouseTask, documents.TutorialHouseTask().StartOnLevel},
    };
}

bool HasBoughtAPlace(const FarmFactory* factory) {
    return factory->Slot().CurrentQueueSlots > factory->Data().FactoryData->StartingSlotCount;
}

void TryStartNarrative(const QuestItemBase* quest) {
    if (quest->Id() != QuestBeforeTheStory)
        return;
    TutorialManager& lessons = *TutorialManager::instance;
    NarrativeManager& story = *NarrativeManager::instance;
    story.Activate();
    if (!lessons.SequenceIsCompleted(Lessons::Narrative)) {
        if (!QuestManager::instance->IsQuestCompleted(FirstQuestOfTheStory) && story.CurrentArc().empty())
            return lessons.AddToQueue(Lessons::Narrative);
        lessons.CompleteSequence(Lessons::Narrative);
    }
    story.Start();
}

}  // namespace

void TutorialManager::ListenForTriggers() {
    EventAggregator& hub = *EventAggregator::instance;
    hub.OnLevelUp.Add(this, [this](int level) {
        TryStartByLevel(level);
        TryStartByRequirement();
    });
    hub.OnQuestEnded.Add(this, [this](const QuestItemBase* quest) {
        if (const auto* ofTheStory = dynamic_cast<const SequenceQuestItem*>(quest))
            AddToQueue(ofTheStory->Saved().StartTutorialByComplete, true);
        TryStartByRequirement();
    });

    hub.OnQuestCompleteShown.Add(this, TryStartNarrative);
    hub.OnTutorialSequenceCompleted.Add(this, [](const std::string& name) {
        if (name == Lessons::Narrative)
            NarrativeManager::instance->Start();  // also if the lesson was given up before it came to that
    });
    hub.OnMilestoneCompleted.Add(this, [this](const std::string& cutscene) {
        if (cutscene == SceneBeforeNaming)
            AddToQueue(Lessons::CityName);
    });

    hub.OnNotEnoughStorageShow.Add(this, [this] {
        StartIfFree(Lessons::StorageSell);
        TryStartInventoryUpgradeTutorial();
    });
    hub.OnEnqueueWindow.Add(this, &TutorialManager::TryStartInventorySellTutorial);
    hub.OnConstructionUI.Add(this, &TutorialManager::TryStartBuildSocial);
    hub.OnDeviceRecipeDrop.Add(
        this, [this](const FarmFactory* factory, const auto&, const auto&) { TryStartSlotTutorial(*factory); });
    hub.OnSlotBuy.Add(this, [] { State().SlotBought = true; });

    hub.OnHeroLevelUpReady.Add(this, &TutorialManager::TryStartHeroLevelUpTutorial);
    hub.OnHeroTaskCompleted.Add(this, &TutorialManager::TryStartHeroLevelUpTutorial);
    hub.OnHeroBuildingUpgradeCompleted.Add(this, &TutorialManager::TryStartHeroLevelUpTutorial);
}

/// For a lesson that begins in the window that the player has open: it comes at once, or another time.
void TutorialManager::StartIfFree(std::string_view name) {
    if (!IsActiveAny())
        AddToQueue(name);
}

void TutorialManager::TryStartInventorySellTutorial(const UIWindowBase* window) {
    if (dynamic_cast<const UIWindowInventory*>(window))
        StartIfFree(Lessons::StorageSell);
}

void TutorialManager::TryStartBuildSocial(const SceneObjectBase* site) {
    if (GetEndChildResult(site->Data(), true).Id == FirstTownBuilding)
        StartIfFree(Lessons::TownBuilding);
}

void TutorialManager::TryStartSlotTutorial(const FarmFactory& factory) {
    if (!IsNew(Lessons::DeviceSlot) || factory.Slot().HasFreeSlot() ||
        !LevelManager::IsUnlocked(DB::instance->GameData.TutorialSlotBuy().StartLevel))
        return;
    State().SlotBought |= std::ranges::any_of(SceneManager::instance->GetObjectsByType<FarmFactory>(), HasBoughtAPlace);
    if (!State().SlotBought)
        StartIfFree(Lessons::DeviceSlot);
}

void TutorialManager::TryStartHeroLevelUpTutorial() {
    if (_isIntroComplete && IsNew(Lessons::HeroLevelUp) && CharacterManager::instance->AnyReadyToLevel())
        AddToQueue(Lessons::HeroLevelUp, true);
}

/// Only their lesson opens the trucks, and the next level may be far.
void TutorialManager::CatchUpOnTrucks() {
    if (IsNew(Lessons::Trucks) && SalesTruckManager::instance->IsSalesTruckLocked() &&
        LevelManager::IsUnlocked(DB::instance->GameData.SalesConfiguration().UnlockLevel))
        AddToQueue(Lessons::Trucks, true);
}

/// Of those that were missed, only the earliest come with this level's own, so that lessons don't pile up.
void TutorialManager::TryStartByLevel(int level) {
    std::vector<LessonOfLevel> due = SequencesByLevel();
    std::erase_if(due, [&](const LessonOfLevel& lesson) { return lesson.Level > level || !IsNew(lesson.Name); });
    for (const LessonOfLevel& lesson : due) {
        if (lesson.Level == level || lesson.Level == std::ranges::min(due, {}, &LessonOfLevel::Level).Level)
            AddToQueue(lesson.Name);
    }
}

void TutorialManager::TryStartByRequirement() {
    const auto& documents = DB::instance->GameData;
    const auto startIf = [this](std::string_view name, const auto& requirement) {
        if (IsNew(name) && LuaExtension::IsTrue(requirement))
            AddToQueue(name);
    };
    startIf(Lessons::Heroes, documents.HeroesSettings().TasksUnlockRequirement);
    startIf(Lessons::HouseUpgrade, documents.HeroesSettings().BuildingUpgradeUnlockRequirement);
    startIf(Lessons::AnimalUpgrade, documents.SceneObjectSettings().PastureUpgradeCondition);
}

void TutorialManager::TryStartInventoryUpgradeTutorial() {
    const InventoryManager& storage = *InventoryManager::instance;
    if (IsActiveAny() || !IsNew(Lessons::StorageUpgrade) || !storage.CanUpgradeInventory())
        return;
    if (storage.Level() > 1)
        CompleteSequence(Lessons::StorageUpgrade);
    else if (SequenceIsCompleted(Lessons::StorageSell))
        AddToQueue(Lessons::StorageUpgrade);
}

void TutorialManager::TryStartWorkerLevelUpTutorial() {
    if (!_isIntroComplete || IsActiveAny() || !IsNew(Lessons::WorkerPerkUp))
        return;
    RunSequence(Lessons::WorkerPerkUp);
    AbstractTutorialSequence::SendEvent("Tutorial_WorkerPerkUpStart", TutorialType::Extra);
}

void TutorialManager::TryStartPiggyTutorial() {
    if (!IsActiveAny() && IsNew(Lessons::PiggyBank))
        RunSequence(Lessons::PiggyBank);
}

/// A farm that was played without lessons has outgrown the onboarding, and the lessons of the levels behind it.
void TutorialManager::SpareSeasonedFarm() {
    TutorialState& saved = State();
    const PlayerState& player = *GameController::Instance->PlayerState;
    const int level = player.LevelManagerState.Level;
    const auto hasBegun = [&saved](std::string_view name) { return saved.FindSequence(name) != nullptr; };
    if (saved.IsTutorialCompleted || !Curriculum(Lessons::Eggs) || std::ranges::any_of(Lessons::Onboarding, hasBegun) ||
        (level <= 1 && LevelManager::instance->Experience() == 0))
        return;

    saved.IsTutorialCompleted = true;
    for (const std::string_view name : Lessons::Onboarding)
        saved.CompleteSequence(name);
    saved.CompleteSequence(Lessons::SecondOrder);
    for (const LessonOfLevel& lesson : SequencesByLevel()) {
        if (lesson.Level <= level)
            saved.CompleteSequence(lesson.Name);
    }
}

}  // namespace game
