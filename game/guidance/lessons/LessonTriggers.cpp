#include "game/guidance/lessons/LessonTriggers.h"

#include <algorithm>

#include "game/community/LeaderboardManager.h"
#include "game/configuration/ContentChecker.h"
#include "game/configuration/DB.h"
#include "game/configuration/Evolution.h"
#include "game/configuration/documents/Heroes.h"
#include "game/configuration/documents/Production.h"
#include "game/configuration/documents/Quests.h"
#include "game/configuration/documents/SceneObjects.h"
#include "game/configuration/documents/Trucks.h"
#include "game/core/EventAggregator.h"
#include "game/core/time/TimeManager.h"
#include "game/economy/InventoryManager.h"
#include "game/economy/LevelManager.h"
#include "game/economy/storage/UIWindowInventory.h"
#include "game/fair/FairManager.h"
#include "game/farm/SceneManager.h"
#include "game/farm/models/EvolvableSceneObject.h"
#include "game/guidance/lessons/Steps/OrderBoard.h"
#include "game/guidance/lessons/trade/TruckSteps.h"
#include "game/interface/UIManager.h"
#include "game/orders/trucks/SalesTruckManager.h"
#include "game/orders/trucks/window/UIWindowSalesLoad.h"
#include "game/people/CharacterManager.h"
#include "game/production/models/FarmFactory.h"
#include "game/scripting/LuaExtension.h"
#include "game/story/narrative/NarrativeManager.h"
#include "game/story/quests/QuestItems.h"
#include "game/story/quests/QuestManager.h"
#include "game/tutorial/LessonNames.h"
#include "game/tutorial/TutorialManager.h"
#include "game/tutorial/TutorialSequence.h"

namespace game {
namespace {

constexpr std::string_view QuestBeforeTheStory = "Narrative_quest_0";
constexpr std::string_view FirstQuestOfTheStory = "Narrative_quest_1";
constexpr std::string_view QuestBeforeTruckAd = "Regular_Runs";
constexpr std::string_view FirstTownBuilding = "Barbershop";
constexpr std::string_view SceneBeforeNaming = "Chapter5/Chapter5_milestone_dialogue_3";

const ContentRule lessonsAndTheirOccasionsExist([](ContentChecker& check) {
    const ContentChecker::Place place("LessonTriggers.cpp");
    for (const std::string_view quest : {QuestBeforeTheStory, FirstQuestOfTheStory, QuestBeforeTruckAd})
        check.NeedDocument(place, cfg::DocumentType::Quest, quest);
    check.NeedDocument(place, cfg::DocumentType::SceneObject, FirstTownBuilding);
    check.Need<TextAsset>(place, fmt::format("conversations/{}", SceneBeforeNaming));
    for (const cfg::Quest& quest : check.Documents().GetQuests()) {
        const std::string& lesson = quest.StartTutorialByComplete;
        check.Expect(lesson.empty() || LessonRegistrator::Find(lesson), {quest, "StartTutorialByComplete"},
                     fmt::format("there is no lesson '{}'", lesson));
    }
});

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
            return lessons.AddToQueue(Lessons::Narrative, true);
        lessons.CompleteSequence(Lessons::Narrative);
    }
    story.Start();
}

/// The lesson that has begun the repair leaves the player alone until there is something to unveil.
void TryGoOnWithFairRepair() {
    const auto* site = dynamic_cast<const SocialConstructionBase*>(FairManager::FairLocked());
    if (TutorialManager::instance->IsActiveOrCompleted(Lessons::FairRepair) && (!site || site->IsReady()))
        TutorialManager::instance->AddToQueue(Lessons::FairRepair, true);
}

}  // namespace

void LessonTriggers::Initialize(PlayerState& /*state*/) {
    TutorialManager::instance->OnStarted.Add(this, &LessonTriggers::CatchUpOnTrucks);

    EventAggregator& hub = *EventAggregator::instance;
    hub.OnLevelUp.Add(this, [this](int level) {
        TryStartByLevel(level);
        TryStartByRequirement();
        // The order board makes way for what this level teaches, once the delivery that has brought it is through.
        TimeManager::instance->NextFrameCall(this, [] {
            const TutorialManager& lessons = *TutorialManager::instance;
            if (lessons.IsActiveAny() && !lessons.IsTeaching())
                CloseOrderBoard();
        });
    });
    hub.OnQuestEnded.Add(this, [this](const QuestItemBase* quest) {
        if (const auto* ofTheStory = dynamic_cast<const SequenceQuestItem*>(quest))
            TutorialManager::instance->AddToQueue(ofTheStory->Saved().StartTutorialByComplete, true);
        TryStartByRequirement();
    });

    hub.OnQuestCompleteShown.Add(this, TryStartNarrative);
    hub.OnTutorialSequenceCompleted.Add(this, [](const std::string& name) {
        // A lesson that was given up has not begun the story, or the contests, by itself.
        if (name == Lessons::Narrative)
            NarrativeManager::instance->Start();
        if (name == Lessons::CityName)
            LeaderboardManager::instance->BeginContests();
    });
    hub.OnMilestoneCompleted.Add(this, [](const std::string& cutscene) {
        if (cutscene == SceneBeforeNaming)
            TutorialManager::instance->AddToQueue(Lessons::CityName, true);
    });

    hub.OnSecondTick.Add(this, TryGoOnWithFairRepair);
    hub.OnNotEnoughStorageShow.Add(this, [this] {
        StartIfFree(Lessons::StorageSell);
        TryStartInventoryUpgradeTutorial();
    });
    hub.OnEnqueueWindow.Add(this, &LessonTriggers::TryStartInventorySellTutorial);
    hub.OnActivateOverlay.Add(this, &LessonTriggers::TryStartTruckAd);
    hub.OnConstructionUI.Add(this, &LessonTriggers::TryStartBuildSocial);
    hub.OnDeviceRecipeDrop.Add(
        this, [this](const FarmFactory* factory, const auto&, const auto&) { TryStartSlotTutorial(*factory); });
    hub.OnSlotBuy.Add(this, [] { TutorialManager::instance->RememberSlotBought(); });

    hub.OnHeroLevelUpReady.Add(this, &LessonTriggers::TryStartHeroLevelUpTutorial);
    hub.OnHeroTaskCompleted.Add(this, &LessonTriggers::TryStartHeroLevelUpTutorial);
    hub.OnHeroBuildingUpgradeCompleted.Add(this, &LessonTriggers::TryStartHeroLevelUpTutorial);
}

/// For a lesson that begins in the window that the player has open: it comes at once, or another time.
void LessonTriggers::StartIfFree(std::string_view name) {
    if (!TutorialManager::instance->IsActiveAny() && !LevelManager::instance->IsCelebrating())
        TutorialManager::instance->AddToQueue(name);
}

void LessonTriggers::TryStartInventorySellTutorial(const UIWindowBase* window) {
    if (dynamic_cast<const UIWindowInventory*>(window))
        StartIfFree(Lessons::StorageSell);
}

/// The quest that begins this lesson may end while no truck is on the road, or no video to be had.
void LessonTriggers::TryStartTruckAd(const UIOverlayBase* overlay) {
    if (dynamic_cast<const UIWindowSalesLoad*>(overlay) && TutorialManager::instance->IsNew(Lessons::TruckAd) &&
        QuestManager::instance->IsQuestCompleted(QuestBeforeTruckAd) &&
        SalesTruckManager::instance->CanStartVideoAd(TaughtTruck))
        StartIfFree(Lessons::TruckAd);
}

void LessonTriggers::TryStartBuildSocial(const SceneObjectBase* site) {
    if (GetEndChildResult(site->Data()).Id == FirstTownBuilding)
        StartIfFree(Lessons::TownBuilding);
}

void LessonTriggers::TryStartSlotTutorial(const FarmFactory& factory) {
    TutorialManager& lessons = *TutorialManager::instance;
    if (!lessons.IsNew(Lessons::DeviceSlot) || factory.Slot().HasFreeSlot() ||
        !LevelManager::IsUnlocked(DB::instance->GameData.TutorialSlotBuy().StartLevel))
        return;
    if (std::ranges::any_of(SceneManager::instance->GetObjectsByType<FarmFactory>(), HasBoughtAPlace))
        lessons.RememberSlotBought();
    if (!lessons.IsSlotBought())
        StartIfFree(Lessons::DeviceSlot);
}

void LessonTriggers::TryStartHeroLevelUpTutorial() {
    TutorialManager& lessons = *TutorialManager::instance;
    if (lessons.IsIntroComplete() && lessons.IsNew(Lessons::HeroLevelUp) &&
        CharacterManager::instance->AnyReadyToLevel())
        lessons.AddToQueue(Lessons::HeroLevelUp, true);
}

/// Starts a missed lesson on the trucks, as nothing else opens them, and the next level may be far.
void LessonTriggers::CatchUpOnTrucks() {
    TutorialManager& lessons = *TutorialManager::instance;
    if (lessons.IsNew(Lessons::Trucks) && SalesTruckManager::instance->IsSalesTruckLocked() &&
        LevelManager::IsUnlocked(DB::instance->GameData.SalesConfiguration().UnlockLevel))
        lessons.AddToQueue(Lessons::Trucks, true);
}

/// Of those that were missed, only the earliest come with this level's own, so that lessons don't pile up.
void LessonTriggers::TryStartByLevel(int level) {
    TutorialManager& lessons = *TutorialManager::instance;
    std::vector<LessonOfLevel> due = TutorialManager::LessonsByLevel();
    std::erase_if(due,
                  [&](const LessonOfLevel& lesson) { return lesson.Level > level || !lessons.IsNew(lesson.Name); });
    for (const LessonOfLevel& lesson : due) {
        if (lesson.Level == level || lesson.Level == std::ranges::min(due, {}, &LessonOfLevel::Level).Level)
            lessons.AddToQueue(lesson.Name, true);
    }
}

void LessonTriggers::TryStartByRequirement() {
    const auto& documents = DB::instance->GameData;
    const auto startIf = [](std::string_view name, const auto& requirement) {
        TutorialManager& lessons = *TutorialManager::instance;
        if (lessons.IsNew(name) && LuaExtension::IsTrue(requirement))
            lessons.AddToQueue(name, true);
    };
    startIf(Lessons::Heroes, documents.HeroesSettings().TasksUnlockRequirement);
    startIf(Lessons::HouseUpgrade, documents.HeroesSettings().BuildingUpgradeUnlockRequirement);
    startIf(Lessons::AnimalUpgrade, documents.SceneObjectSettings().PastureUpgradeCondition);
}

void LessonTriggers::TryStartInventoryUpgradeTutorial() {
    TutorialManager& lessons = *TutorialManager::instance;
    const InventoryManager& storage = *InventoryManager::instance;
    if (!lessons.IsNew(Lessons::StorageUpgrade) || !storage.CanUpgradeInventory())
        return;
    if (storage.Level() > 1)
        lessons.CompleteSequence(Lessons::StorageUpgrade);
    else if (lessons.SequenceIsCompleted(Lessons::StorageSell))
        StartIfFree(Lessons::StorageUpgrade);
}

}  // namespace game
