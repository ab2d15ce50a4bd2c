/*
 * Pairs events with callable members that raise them. An entry such as `HUB_EVENT(OnLevelUp,
 * HandleLevelUp, int newLevel)` makes an `Event<int>` and a const `Raiser` bound to it, so
 * `HandleLevelUp(5)` ends in `OnLevelUp.Raise(5)`. Listeners register with the event, and those
 * who report something call the raiser. The hub adds no state of its own and no link between
 * entries: raising one raises no other, except through the methods near the end, which raise a
 * group.
 */
#pragma once

#include <cstdint>
#include <string>
#include <typeindex>
#include <vector>

#include "engine/core/Event.h"
#include "engine/core/Math.h"
#include "game/core/BaseManager.h"
#include "game/core/EventPayloads.h"

namespace game {

/// Raises one event when it is called. Unlike an inline method, it costs compile time only where that happens.
template <class Signature>
class Raiser;

// Only signatures that return void are defined, so another return type fails to compile. The
// pattern takes the parameter types out of the signature and drops their names: `void(FarmField*
// field, int cell)` gives `Event<FarmField*, int>`, and an empty list gives `Event<>`.
template <class... Args>
class Raiser<void(Args...)> {
public:
    using EventType = Event<Args...>;

    explicit Raiser(EventType& event) : _event(event) {}
    // An argument taken by value belongs to this call, so forwarding moves a `std::string` on
    // instead of copying it again. A const reference passes through as it is. The call can be
    // const because it acts on the event behind the reference, not on the raiser.
    void operator()(Args... args) const { _event.Raise(std::forward<Args>(args)...); }

private:
    // A reference can't be bound anew, so a raiser stays with its event. A copy of it in another
    // hub would still raise the event of the first.
    EventType& _event;
};

/// Defines an event, its raiser, and what both of them carry.
#define HUB_EVENT(Name, RaiserName, ...)         \
    Raiser<void(__VA_ARGS__)>::EventType Name;   \
    const Raiser<void(__VA_ARGS__)> RaiserName { \
        Name                                     \
    }

/// The hub through which the rooms of the game tell each other what happened, without knowing each other:
///
///     EventAggregator::instance->OnLevelUp.Add(this, &ShopManager::HandleLevelUp);
///     EventAggregator::instance->HandleLevelUp(5);
///
/// A restart makes a new hub: no subscription outlives it.
class EventAggregator : public BaseManager<EventAggregator> {
public:
    // Defined in the .cpp file, as is the destructor, so that the code that builds and destroys
    // this long list of members is compiled there and not in each file that uses the hub.
    EventAggregator();
    ~EventAggregator() override;

    // Start-up, the application and the clock

    HUB_EVENT(OnFrameTick, HandleFrameTick, float delta);
    // One event serves both directions, told apart by `newFocus`, whereas pausing and resuming
    // have an event each.
    HUB_EVENT(OnGameFocusChanged, HandleGameFocusChanged, bool newFocus);
    // A raiser's name doesn't always follow that of its event: here `Loaded` becomes `Load`. Look
    // up the pair in this list rather than building one name from the other.
    HUB_EVENT(OnGameLoaded, HandleGameLoad);
    HUB_EVENT(OnGamePaused, HandleGamePaused);
    HUB_EVENT(OnGameQuit, HandleGameQuit);
    HUB_EVENT(OnGameResumed, HandleGameResumed);
    // The hub has no timer and derives no tick from another: whoever keeps the time has to raise
    // each tick event itself, with the `delta` that belongs to it.
    HUB_EVENT(OnHalfMinuteTick, HandleHalfMinuteTick, float delta);
    HUB_EVENT(OnHalfSecondTick, HandleHalfSecondTick, float delta);
    HUB_EVENT(OnLoadingStatusChanged, HandleLoadingStatusChanged, std::string stage);
    HUB_EVENT(OnMainResourcesLoaded, HandleMainResourcesLoaded);
    HUB_EVENT(OnMinuteTick, HandleMinuteTick, float delta);
    HUB_EVENT(OnPlayerControlReceived, HandlePlayerControlReceived);
    HUB_EVENT(OnSceneLoaded, HandleSceneLoad);
    // Not to be confused with `HandleSceneObjectsLoad`, the start-up pass that the hub inherits
    // from `IManager`. The hub doesn't override that one, so calling it here does nothing and
    // raises no event.
    HUB_EVENT(OnSceneObjectsLoaded, HandleSceneObjectsLoaded);
    HUB_EVENT(OnSecondTick, HandleSecondTick, float delta);

    // Notifications

    HUB_EVENT(OnNotificationClicked, HandleNotificationClicked, const UnpackedNotification& notification);
    HUB_EVENT(OnNotificationsActivated, HandleNotificationsActivated, bool activated, std::string source);

    // Inventory, levels, rewards and portraits

    HUB_EVENT(OnActivePortraitBackgroundChanged, HandleActivePortraitBackgroundChanged);
    HUB_EVENT(OnActivePortraitChanged, HandleActivePortraitChanged, std::string newId);
    HUB_EVENT(OnAllNewPortraitsViewed, HandleAllNewPortraitsViewed);
    HUB_EVENT(OnCommunalCountChange, HandleCommunalCountChange);
    HUB_EVENT(OnCurrencyDropAnimationComplete, HandleCurrencyDropAnimationComplete);
    HUB_EVENT(OnDeviceProductionCollected, HandleDeviceProductCollected, FarmFactory* factory, const cfg::Item* item);
    // The two floats stand side by side, so the compiler won't notice if `progress` and
    // `currentExp` change places.
    HUB_EVENT(OnExperienceValueChanged, HandleExperienceChanged, bool reset, float progress, float currentExp);
    // Takes piles of the type `cfg::ItemPile`, while `OnGetReward` takes `ItemPileState`. One
    // handler signature can't serve both, since a vector of the one doesn't convert to a vector of
    // the other.
    HUB_EVENT(OnFreeOptionRedeemed, HandleFreeOptionRedeemed, const std::vector<cfg::ItemPile>& reward,
              CurrencySource sourceType);
    HUB_EVENT(OnGetReward, HandleGetReward, const std::vector<ItemPileState>& reward, CurrencySource sourceType,
              std::string sourceId);
    HUB_EVENT(OnInventoryFull, HandleInventoryFull);
    HUB_EVENT(OnInventoryItemsChanged, HandleInventoryItemsChanged, const InventoryItemsEvent& inventoryItemsEvent);
    HUB_EVENT(OnInventoryUpgraded, HandleUpgradeInventory, const std::vector<cfg::ItemPile>& price);
    HUB_EVENT(OnLevelUp, HandleLevelUp, int newLevel);
    HUB_EVENT(OnLevelUpServerInformed, HandleLevelUpServerInformed);
    HUB_EVENT(OnNewPortraitUnlocked, HandleNewPortraitUnlocked);
    HUB_EVENT(OnNewWorkerItemsChanged, HandleNewWorkerItemsChanged, int count);
    HUB_EVENT(OnNotEnoughCityRating, HandleNotEnoughCityRating, std::string type, std::string targetObject,
              int needRatingAmount);
    HUB_EVENT(OnNotEnoughStorageShow, HandleNotEnoughStorageShow);
    /// Raised when a hero or a building is given to the player. Whoever keeps the heroes and the buildings takes them
    /// from here.
    HUB_EVENT(OnPileGranted, HandlePileGranted, const ItemPileState& pile);
    HUB_EVENT(OnPortraitStatusChanged, HandlePortraitStatusChanged);
    // Two bools end the list, and only their order tells them apart: `(item, true, false)` sets
    // `fromInventory` and leaves `force` off.
    HUB_EVENT(OnProductionComplete, HandleProductionComplete, ProductionItemState* itemState, bool fromInventory,
              bool force);
    HUB_EVENT(OnShopItemBuy, HandleShopItemBuy, const cfg::ShopItem* data);
    HUB_EVENT(OnShopItemShow, HandleShopItemShow);
    HUB_EVENT(OnShopRequestCompleted, HandleShopRequestCompleted);
    HUB_EVENT(OnUnlocked, HandleUnlocked, std::string key);

    // The farm and what it produces

    HUB_EVENT(OnAddAnimal, HandleAddAnimal);
    HUB_EVENT(OnAnimalBuyClick, HandleAnimalBuyClick, FarmPasture* pasture);
    HUB_EVENT(OnAnimalUpgrade, HandleAnimalUpgrade, FarmPasture* pasture, const AnimalDataContainer* animalData);
    HUB_EVENT(OnAnyProductionStarted, HandleAnyProductionStarted, ProductionObjectBase* device, std::string id);
    HUB_EVENT(OnBlockedStatusChanged, HandleBlockedStatusChanged, FarmFactory* device, bool isBlocked);
    // A bool stands before an int, and each converts to the other, so a call with the two swapped
    // compiles: 30 and `true` in the wrong places would arrive as `true` and 1.
    HUB_EVENT(OnBlockerClearFinish, HandleBlockerClearFinish, FarmBlocker* blocker, FarmCharacter* character,
              bool fromSpeedUp, int timeRemain);
    HUB_EVENT(OnBlockerClearStart, HandleBlockerClearStart, FarmBlocker* blocker, FarmCharacter* character);
    HUB_EVENT(OnBuildingCancel, HandleBuildingCancel, SceneObjectView* sceneObject);
    // An object appears in this section in three forms: `cfg::SceneObject` from the configuration,
    // `SceneObjectBase` as the model and `SceneObjectView` as its view. Here only the first is
    // passed, so the event can be raised before a model or a view exists.
    HUB_EVENT(OnBuyBuildingPreview, HandleBuyBuildingPreview, const cfg::SceneObject* modelData);
    HUB_EVENT(OnCellBuyClick, HandleCellBuyClick, FarmField* field);
    HUB_EVENT(OnClearTrash, HandleClearTrash, SceneObjectView* view);
    HUB_EVENT(OnComponentStarted, HandleComponentStarted, BaseComponentView* componentView);
    HUB_EVENT(OnConstructionUI, HandleConstructionUI, SceneObjectBase* sceneObjectBase);
    HUB_EVENT(OnDeviceProductionAdded, HandleDeviceProductionAdded, FarmFactory* device);
    HUB_EVENT(OnEvolved, HandleEvolved, SceneObjectBase* sceneObject);
    // Raised through `HandleZoneUnlocked`: the event says expansion and the raiser says zone, so a
    // search for one name misses the other.
    HUB_EVENT(OnExpansionUnlocked, HandleZoneUnlocked, Expansion* expansion);
    HUB_EVENT(OnFarmDeviceItemCompleted, HandleFarmDeviceItemCompleted, FarmFactory* target, ProductionItemState* item);
    // A click carries the cell's view. The next events name a cell by its field and number
    // instead, so they can be raised without a view.
    HUB_EVENT(OnFieldCellClick, HandleFieldCellClick, FarmFieldCellView* cellView);
    HUB_EVENT(OnFieldCellReady, HandleFieldCellReady, FarmField* field, int cell);
    // Differs from `OnFieldCellSpeedUpClick` in more than the capital U: that one carries a view,
    // this one the field and the cell's number. Neither raises the other.
    HUB_EVENT(OnFieldCellSpeedup, HandleFieldCellSpeedup, FarmField* field, int cell);
    HUB_EVENT(OnFieldCellUnlock, HandleFieldCellUnlock, FarmField* field, int cell);
    HUB_EVENT(OnFieldCollectFail, HandleFieldCollectFail, FarmField* field, int cell, bool byDrag);
    HUB_EVENT(OnFieldCollected, HandleFieldCollected, FarmField* field, int cell, const cfg::Item* item);
    HUB_EVENT(OnFieldOpen, HandleFieldOpen, FieldView* fieldView);
    HUB_EVENT(OnFieldPlant, HandleFieldPlant, FarmField* field, const cfg::Recipe* recipe);
    HUB_EVENT(OnFieldProductionAdd, HandleFieldProductionAdd, FarmFieldState* field);
    // A separate event from `OnEvolved`, though both carry the object. A listener to one doesn't
    // hear the other unless both are raised.
    HUB_EVENT(OnFinishEvolve, HandleFinishEvolve, SceneObjectBase* sceneObject);
    HUB_EVENT(OnFinishedProductionAdd, HandleFinishedProductionAdd, ProductionItemState* item);
    HUB_EVENT(OnNewSceneObject, HandleNewSceneObject, SceneObjectBase* sceneObject);
    HUB_EVENT(OnNewTaskGenerated, HandleNewTaskGenerated);
    HUB_EVENT(OnObjectDropped, HandleObjectDropped, SceneObjectBase* objectBase);
    HUB_EVENT(OnObjectFinishBuilding, HandleObjectFinishBuilding, SceneObjectBase* objectBase, bool fromSpeedup);
    HUB_EVENT(OnObjectFinishMoving, HandleObjectFinishMoving, MovableComponentView* view);
    HUB_EVENT(OnObjectPicked, HandleObjectPicked, SceneObjectBase* objectBase);
    HUB_EVENT(OnObjectSelectSkin, HandleObjectSelectSkin, SceneObjectView* sceneObject, const cfg::BuildingSkin* skin);
    HUB_EVENT(OnObjectStartMoving, HandleObjectStartMoving, MovableComponentView* view);
    HUB_EVENT(OnPastureCollectProduction, HandlePastureCollectProduction, std::string pastureId, const cfg::Item* item);
    HUB_EVENT(OnPastureProductionSpeedUp, HandlePastureProductionSpeedUp);
    HUB_EVENT(OnProductionTaskCancelled, HandleProductionTaskCancelled, std::string id);
    HUB_EVENT(OnSceneInitialized, HandleSceneInitialized);
    HUB_EVENT(OnSceneObjectBuy, HandleSceneObjectBuy, const cfg::SceneObject* model);
    HUB_EVENT(OnSceneObjectClick, HandleSceneObjectClick, SceneObjectView* view, cfg::SceneObjectType soType);
    HUB_EVENT(OnSceneObjectsVerified, HandleSceneObjectsVerified);
    HUB_EVENT(OnStartConstruction, HandleStartConstruction, SceneObjectBase* view);
    HUB_EVENT(OnStartObjectAddedToDiff, HandleStartObjectAddedToDiff, SceneObjectState* state);
    // Carries the worker too, unlike `OnWorkerAssignClick`, which has only the building and the
    // slot.
    HUB_EVENT(OnWorkerAssigned, HandleWorkerAssigned, FarmWorker* worker, BuildingObjectBase* building, int slotId);
    // An event without a raiser: it is raised by calling `OnWorkerEquipmentChange.Raise(worker)`
    // directly. The other events of this section are raised through the second name in their
    // entry.
    Event<FarmWorker*> OnWorkerEquipmentChange;

    // The camera

    HUB_EVENT(OnCameraFinishedScroll, HandleCameraFinishedScroll, Vec3 lookPosition);
    HUB_EVENT(OnCameraForceZoom, HandleCameraForceZoom, float factor);
    HUB_EVENT(OnCameraLookAt, HandleCameraLookAt, Vec3 position);
    HUB_EVENT(OnCameraPositionChanged, HandleCameraPositionChanged);
    // Has no raiser, while its counterpart `OnWorkerSilhouetteDropped` has one and carries no
    // worker. A listener that needs the worker at the drop must remember it from here.
    Event<FarmWorker*> OnWorkerSilhouettePickedUp;

    // Windows, orbs and hints

    HUB_EVENT(OnActivateOverlayWithSource, HandleActivateOverlayWithSource, UIOverlayBase* overlay, PrevWindow source);
    HUB_EVENT(OnActivityEnd, HandleActivityEnd);
    HUB_EVENT(OnActivityStart, HandleActivityStart);
    HUB_EVENT(OnAnimalClick, HandleAnimalClick, FarmAnimalView* animal);
    HUB_EVENT(OnAnimalSpeedUpClick, HandleAnimalSpeedUpClick, FarmAnimalView* animal);
    HUB_EVENT(OnCloseTransitionCompleted, HandleCloseTransitionCompleted);
    HUB_EVENT(OnCloseTransitionStarted, HandleCloseTransitionStarted);
    HUB_EVENT(OnDeEnqueueWindow, HandleDeEnqueueWindow, UIWindowBase* window);
    HUB_EVENT(OnEnqueueWindow, HandleEnqueueWindow, UIWindowBase* window);
    HUB_EVENT(OnFieldCellSpeedUpClick, HandleFieldCellSpeedUpClick, FarmFieldCellView* cellView);
    HUB_EVENT(OnHideCredits, HandleHideCredits);
    HUB_EVENT(OnHintAccepted, HandleHintAccepted, TutorialHintBase* type);
    HUB_EVENT(OnHintCompleted, HandleHintCompleted, TutorialHintBase* hint);
    HUB_EVENT(OnHintIgnored, HandleHintIgnored, TutorialHintBase* hint);
    // Opened, shown, accepted, ignored, completed and disabled are separate events, two of them in
    // the section on tutorials. The hub keeps no state of a hint and doesn't check their order.
    HUB_EVENT(OnHintOpened, HandleHintOpened, TutorialHintBase* type);
    HUB_EVENT(OnLevelUpWindowClosed, HandleLevelUpWindowClosed);
    HUB_EVENT(OnOpenTransitionCompleted, HandleOpenTransitionCompleted);
    HUB_EVENT(OnOpenTransitionStarted, HandleOpenTransitionStarted);
    HUB_EVENT(OnOrbTargetPositionChange, HandleOrbTargetPositionChange, UIWorldAttachable* orb);
    HUB_EVENT(OnShowSOTooltip, HandleShowSOTooltip, SceneObjectBase* sceneObjectBase);
    HUB_EVENT(OnUGUIInput, HandleUGUIInput, UIBase* uiBase);
    HUB_EVENT(OnUIComponentsFound, HandleUIComponentsFound);
    HUB_EVENT(OnUiInitialized, HandleUiInitialized);
    HUB_EVENT(OnWindowQueueCleared, HandleWindowQueueCleared);
    // Carries a type and no pointer, so it can be raised where no such window object exists.
    // `std::type_index` wraps a `std::type_info` so that it can be copied and passed by value.
    HUB_EVENT(OnWindowTriedToActivate, HandleWindowTriedToActivate, std::type_index type);
    HUB_EVENT(OnWindowsLoaded, HandleWindowsLoaded);
    HUB_EVENT(OnWorkerAssignClick, HandleWorkerAssignClick, BuildingObjectBase* building, int slotId);

    // Workers and heroes

    Event<FarmWorker*> OnGoToRestHouseButtonClicked;
    HUB_EVENT(OnHeroBuildingUpgradeCompleted, HandleHeroBuildingUpgradeCompleted);
    HUB_EVENT(OnHeroLevelUp, HandleHeroLevelUp, SceneCharacterState* state, const std::vector<cfg::ItemPile>& cost);
    HUB_EVENT(OnHeroLevelUpReady, HandleHeroLevelUpReady);
    // The first three arguments are ints, and the specialization and the name are both strings. A
    // swap within either group compiles, so check a call against this order.
    HUB_EVENT(OnHeroTaskCompleted, HandleHeroTaskCompleted, int totalTasks, int heroTasks, int price, bool fromSpeedUp,
              std::string specialization, std::string heroName, int workTime);
    HUB_EVENT(OnHeroTaskRewarded, HandleHeroTaskRewarded, FarmCharacter* character, IHeroTaskTarget* houseView);
    HUB_EVENT(OnHireWorkerSlotUpdate, HandleHireWorkerSlotUpdate, WorkerHiringState* hireSlot, bool byTimer);
    HUB_EVENT(OnNewHeroPresentationEnd, HandleNewHeroPresentationEnd);
    HUB_EVENT(OnNewHeroPresentationStart, HandleNewHeroPresentationStart);
    HUB_EVENT(OnNewHeroUnlocked, HandleNewHeroUnlocked);
    HUB_EVENT(OnPremiumWorkerBought, HandlePremiumWorkerBought, PremiumWorkerPreview* worker);
    Event<FarmWorker*> OnSpeedUpRestingClicked;
    HUB_EVENT(OnWorkerBought, HandleWorkerBought, WorkerPreview* worker);
    HUB_EVENT(OnWorkerClicked, HandleWorkerClicked, FarmWorker* worker);
    HUB_EVENT(OnWorkerCountChanged, HandleWorkerCountChanged, int totalCount);
    HUB_EVENT(OnWorkerCreateNew, HandleWorkerCreateNew, FarmWorker* worker);
    HUB_EVENT(OnWorkerFree, HandleWorkerFree, FarmWorker* worker);
    // With 8 workers of whom 3 are free, the call is `HandleFreeWorkerCountChanged(8, 3)`. Both
    // are ints, so the reverse order would compile too.
    HUB_EVENT(OnWorkerFreeCountChange, HandleFreeWorkerCountChanged, int totalCount, int freeCount);
    HUB_EVENT(OnWorkerHireRefreshed, HandleWorkerHireRefreshed);
    HUB_EVENT(OnWorkerIsExhaustedChange, HandleWorkerExhaustedChange, int workerId);
    HUB_EVENT(OnWorkerReleased, HandleWorkerReleased, FarmWorker* worker);
    // Carries the id and no pointer, so a listener that keeps workers by pointer has to find its
    // entry by id.
    HUB_EVENT(OnWorkerRemoved, HandleWorkerRemoved, int workerId);
    HUB_EVENT(OnWorkerRemovedFromTarget, HandleWorkerRemoveFromTarget, FarmWorker* worker, IWorkersTarget* target);
    HUB_EVENT(OnWorkerSilhouetteDropped, HandleWorkerSilhouetteDropped);
    HUB_EVENT(OnWorkerStartResting, HandleWorkerStartResting, FarmWorker* worker);
    HUB_EVENT(OnWorkerStopResting, HandleWorkerStopResting, FarmWorker* worker);
    HUB_EVENT(OnWorkerTargetReached, HandleWorkerTargetReached, FarmWorker* worker);
    HUB_EVENT(OnWorkersSpawned, HandleWorkersSpawned);

    // What the player does in the windows of factories, fields and workers

    HUB_EVENT(OnDeviceRecipeDrop, HandleDeviceRecipeDrop, FarmFactory* device, std::string id,
              const std::vector<ItemPileState>& missingResources);
    HUB_EVENT(OnPremiumWorkerUpdated, HandlePremiumWorkerUpdated);
    HUB_EVENT(OnSlotBuy, HandleSlotBuy, FarmFactory* factory);
    HUB_EVENT(OnWindowPageOpen, HandleWindowPageOpen, UIOverlayBase* window, std::string page);
    HUB_EVENT(OnWindowSetContent, HandleWindowSetContent, UIOverlayBase* window);
    HUB_EVENT(OnWorkerLevelUp, HandleWorkerLevelUp, FarmWorker* worker, const std::vector<cfg::ItemPile>& cost,
              WorkerSkillState* upgradedSkill);

    // Orders, trucks, quests and story

    HUB_EVENT(OnArcCompleted, HandleArcCompleted, const cfg::NarrativeArc* arc);
    HUB_EVENT(OnAvailableRequestSlotChange, HandleAvailableRequestSlotChange);
    HUB_EVENT(OnConversationClose, HandleConversationClosed);
    HUB_EVENT(OnConversationEnd, HandleConversationEnd);
    HUB_EVENT(OnConversationPlayerLoaded, HandleConversationPlayerLoaded);
    HUB_EVENT(OnConversationStart, HandleConversationStart);
    /// Raised by those who want a conversation to play but don't know the story.
    HUB_EVENT(OnConversationWanted, HandleConversationWanted, std::string conversation);
    HUB_EVENT(OnEventDirectorWatch, HandleEventDirectorWatch);
    HUB_EVENT(OnFinderFinished, HandleFinderFinished, FindStateBase* state);
    HUB_EVENT(OnGoalCompleted, HandleGoalCompleted, bool questCompleted, QuestItemBase* quest, AbstractGoal* goal);
    HUB_EVENT(OnHiringCompleted, HandleHiringCompleted);
    HUB_EVENT(OnMilestoneCompleted, HandleMilestoneCompleted, std::string cutscene);
    HUB_EVENT(OnNewBoardRequest, HandleNewBoardRequest, RequestSlot* slot);
    HUB_EVENT(OnQuestCompleteShown, HandleQuestCompleteShown, QuestItemBase* quest);
    HUB_EVENT(OnQuestCompleted, HandleQuestCompleted, QuestItemBase* quest);
    HUB_EVENT(OnQuestEnded, HandleQuestEnded, QuestItemBase* quest);
    // A quest's last steps have several events with the same argument: completed, shown as
    // complete, ended and finalized. The hub neither orders nor links them, so a listener must
    // pick the one whose moment it needs.
    HUB_EVENT(OnQuestFinalized, HandleQuestFinalized, QuestItemBase* quest);
    HUB_EVENT(OnRequestCancel, HandleRequestCancel, RequestState* state);
    // The truck comes first: `HandleSalesFillBox(1, 4)` has truck index 1 and `index` 4. Both are
    // ints, so a swap compiles.
    HUB_EVENT(OnSalesFillBox, HandleSalesFillBox, int truckIndex, int index);
    HUB_EVENT(OnSalesRewardReceived, HandleSalesRewardReceived, int truckIndex);
    HUB_EVENT(OnSalesTruckArrived, HandleSalesTruckArrived, int truckIndex, TruckArrivedType arrivedType);
    HUB_EVENT(OnSalesTruckLastBoxLoaded, HandleSalesTruckLastBoxLoaded, int truckIndex);
    HUB_EVENT(OnSalesTruckSent, HandleSalesTruckSent, int truckIndex);
    HUB_EVENT(OnSalesTruckUnlocked, HandleSalesTruckUnlocked, int truckIndex);
    // Carries the truck's state, while the events just above carry its index, so a handler for
    // those doesn't fit here.
    HUB_EVENT(OnSalesTruckWaiting, HandleSalesTruckWaiting, SalesTruckState* truckState);
    HUB_EVENT(OnTruckMoveIn, HandleTruckMoveIn);
    HUB_EVENT(OnTruckMoveOut, HandleTruckMoveOut);

    // Tutorials

    HUB_EVENT(OnHintDisabled, HandleHintDisabled, TutorialHintBase* hint);
    HUB_EVENT(OnHintShown, HandleHintShown, TutorialHintBase* type);
    HUB_EVENT(OnTutorialAnalyticsStepCompleted, HandleTutorialAnalyticsStepCompleted, std::string step,
              int tutorialType);
    HUB_EVENT(OnTutorialCompleted, HandleTutorialCompleted);
    // Unlike the start of a sequence, its completion has no companion event without arguments. A
    // listener that doesn't care for the name has to accept it all the same.
    HUB_EVENT(OnTutorialSequenceCompleted, HandleTutorialSequenceComplete, std::string sequenceName);
    HUB_EVENT(OnTutorialStop, HandleTutorialStop);

    // Purchases, offers and videos

    HUB_EVENT(OnAdCompleted, HandleAdCompleted, AdSource source);
    HUB_EVENT(OnAdFail, HandleAdFail, AdSource source, std::string reason);
    HUB_EVENT(OnAdStart, HandleAdStart, AdSource source);
    // The offer's id is an int here and in `OnOfferCompleted`, but a `std::string` in the purchase
    // events below, so it can't pass from one to the other without a conversion.
    HUB_EVENT(OnBillingProcessCompleted, HandleBillingProcessCompleted, std::string productId, int offerId);
    HUB_EVENT(OnBoardCompleteWatch, HandleBoardCompleteWatch);
    HUB_EVENT(OnNewOffer, HandleNewOffer, std::string name, int64_t time, std::string productId);
    HUB_EVENT(OnOfferCompleted, HandleOfferCompleted, int offerId);
    HUB_EVENT(OnPiggyBankIncome, HandlePiggyBankIncome);
    // The raiser puts the verb first, as do `HandleStartPurchase` and `HandleFailPurchase`.
    // `itemId`, `offerId` and `trigger` are strings, so only their order tells them apart.
    HUB_EVENT(OnPurchaseCompleted, HandleCompletePurchase, PurchaseSource source, std::string itemId,
              std::string offerId, const OfferData* offerData, std::string trigger);
    HUB_EVENT(OnPurchaseFailed, HandleFailPurchase, PurchaseSource source, std::string itemId, std::string offerId,
              std::string reason, std::string trigger);
    /// Raised when the player turns away from a price of the game's own, which they can't or won't pay.
    HUB_EVENT(OnPurchaseGivenUp, HandlePurchaseGivenUp, PrevWindow source);
    HUB_EVENT(OnPurchaseStarted, HandleStartPurchase, PurchaseSource source, std::string itemId, std::string offerId,
              std::string trigger);
    HUB_EVENT(OnRate, HandleRate, int rate);
    // The old status comes first. Both have the same type, so a swap compiles and would report the
    // change backwards.
    HUB_EVENT(OnSubscriptionStatusChanged, HandleSubscriptionStatusChanged, SubscriptionStatus prevStatus,
              SubscriptionStatus status);
    HUB_EVENT(OnTriggerOfferShow, HandleTriggerOfferShow, const cfg::TriggerOffer* offer, bool fromServer);
    HUB_EVENT(OnTruckCompleteWatch, HandleTruckCompleteWatch);

    // Fair, mail and the clean-up event

    HUB_EVENT(OnCleanObject, HandleCleanObject, const cfg::CleanEventObjectType* object);
    HUB_EVENT(OnMailLoad, HandleMailLoad);
    HUB_EVENT(OnMailMessageReceived, HandleMessageReceived, std::string id, MessageTypes type);
    HUB_EVENT(OnNewMail, HandleNewMail);
    HUB_EVENT(OnOpenMail, HandleOpenMail);
    HUB_EVENT(OnQteCompleted, HandleQteCompleted, std::string qteName);
    HUB_EVENT(OnQteStarted, HandleQteStarted, std::string qteName);
    HUB_EVENT(OnWorldQteCompleted, HandleWorldQteCompleted, std::string worldQteName);

    // What the player does in shop, bank and journal

    HUB_EVENT(OnBankDeactivation, HandleBankDeactivation, bool openedManually, bool purchaseCompleted, BillingType type,
              PrevWindow openFrom, bool offersExpanded);
    HUB_EVENT(OnFindQuestTarget, HandleFindQuestTarget, std::string questId);
    HUB_EVENT(OnOfferActivated, HandleOfferActivated, const OfferData* offerData);
    HUB_EVENT(OnSalesOpenUI, HandleSalesOpenUI);
    HUB_EVENT(OnShopContentRefresh, HandleShopContentRefresh);
    HUB_EVENT(OnShopOpenPage, HandleShopOpenPage, ShopPage page);

    // Each of these raises several events, in the order in which they stand here

    /// Raises `OnGameModeChanged`, then one of the two others.
    void HandleGameModeChanged(GameMode mode);
    // Carries the new mode, for listeners that tell the modes apart. The two below are for those
    // that only care whether it is `GameMode::Game`.
    Event<GameMode> OnGameModeChanged;
    Event<> OnEnterGameMode;
    Event<> OnExitGameMode;

    /// Raises `OnSceneObjectViewCreated`, and for a new object then `OnNewSceneObjectViewCreated`.
    void HandleObjectViewCreated(SceneObjectBase* model, SceneObjectView* view, bool isNew);
    Event<SceneObjectBase*, SceneObjectView*> OnSceneObjectViewCreated;
    // A new object raises both events, so a listener that registers with both handles it twice.
    Event<SceneObjectBase*, SceneObjectView*> OnNewSceneObjectViewCreated;

    /// Raises these two, and `OnActivateOverlayWithSource` between them.
    void HandleActivateOverlay(UIOverlayBase* overlay, PrevWindow source);
    // Calling `HandleActivateOverlayWithSource` alone reaches neither this event nor
    // `OnSomeOverlayActivate`. Only `HandleActivateOverlay` raises the whole group.
    Event<UIOverlayBase*> OnActivateOverlay;
    Event<> OnSomeOverlayActivate;

    // Raises the event that names the window, then the one without arguments. It leaves out the
    // two `OnAllOverlays…` events, since the hub doesn't know which overlays are left.
    void HandleOverlayDeactivated(UIOverlayBase* window);
    Event<UIOverlayBase*> OnOverlayDeactivated;
    Event<> OnSomeOverlayDeactivated;
    // The window manager raises these itself, after the two above, if no overlay is left, or none that blurs the farm.
    Event<> OnAllOverlaysDeactivated;
    Event<> OnAllOverlaysWithBlurDeactivated;

    void HandleQuestBecomesAvailable(QuestItemBase* quest);
    Event<QuestItemBase*> OnQuestBecomesAvailable;
    Event<> OnNewQuest;

    void HandleRequestCompleted(RequestState* request);
    Event<> OnSingleRequestCompleted;
    Event<RequestState*> OnRequestCompleted;

    void HandleTutorialSequenceStart(std::string sequenceName);
    Event<std::string> OnTutorialSequenceStart;
    Event<> OnSomeTutorialSequenceStart;

    void HandleMiniGameStart(std::string name, FairManager* fairManager);
    Event<std::string, FairManager*> OnMiniGameStart;
    Event<> OnSomeMiniGameStart;

    // `score` goes only to the event with arguments. A listener to `OnSomeMiniGameComplete` learns
    // neither the game nor the result.
    void HandleMiniGameComplete(std::string name, FairManager* fairManager, int score);
    Event<std::string, FairManager*, int> OnMiniGameComplete;
    Event<> OnSomeMiniGameComplete;

    // Nothing raises or hears these at present.

    HUB_EVENT(OnBoxStateChange, HandleBoxStateChange, int index, bool value);
    HUB_EVENT(OnFieldWorkersPPChange, HandleFieldWorkersPPChange, FarmField* field);
    HUB_EVENT(OnProductionSubTaskChange, HandleProductionSubTaskChange, ProductionItemState* item);
    HUB_EVENT(OnWorkerChangeDeviceSlot, HandleWorkerChangeDeviceSlot, FarmFactory* device, FarmDeviceSlotState* from,
              FarmDeviceSlotState* to);
};

#undef HUB_EVENT

}  // namespace game
