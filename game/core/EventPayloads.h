#pragma once

#include <boost/describe/enum.hpp>

// What the hub's events carry, by name only: nearly every file includes the hub, and it reads none of them.

namespace cfg {

struct BuildingSkin;
struct CleanEventObjectType;
struct Item;
struct ItemPile;
struct NarrativeArc;
struct Recipe;
struct SceneObject;
struct ShopItem;
struct TriggerOffer;
enum class SceneObjectType;

}  // namespace cfg

namespace game {

class AbstractGoal;
class BaseComponentView;
class BuildingObjectBase;
class Expansion;
class FairManager;
class FarmAnimalView;
class FarmBlocker;
class FarmCharacter;
class FarmFactory;
class FarmField;
class FarmFieldCellView;
class FarmPasture;
class FarmWorker;
class FieldView;
class IHeroTaskTarget;
class IWorkersTarget;
class MovableComponentView;
class ProductionObjectBase;
class QuestItemBase;
class SceneObjectBase;
class SceneObjectView;
class TutorialHintBase;
class UIBase;
class UIOverlayBase;
class UIWindowBase;
class UIWorldAttachable;

struct AnimalDataContainer;
struct FarmDeviceSlotState;
struct FarmFieldState;
struct FindStateBase;
struct InventoryItemsEvent;
struct ItemPileState;
struct OfferData;
struct PremiumWorkerPreview;
struct ProductionItemState;
struct RequestSlot;
struct RequestState;
struct SalesTruckState;
struct SceneCharacterState;
struct SceneObjectState;
struct UnpackedNotification;
struct WorkerHiringState;
struct WorkerPreview;
struct WorkerSkillState;

enum class PrevWindow;
enum class ShopPage;
enum class SubscriptionStatus;

// What is nested in a class cannot be declared ahead. These stand here, and their classes name them with `using`.

BOOST_DEFINE_ENUM_CLASS(GameMode, Game, SingleEdit, MultipleEdit, BuildFromShop, BuildFromStorage);
BOOST_DEFINE_ENUM_CLASS(TruckArrivedType, Free, Ad, Paid);
BOOST_DEFINE_ENUM_CLASS(MessageTypes, Reward, SceneObject, Message, Worker);
BOOST_DEFINE_ENUM_CLASS(AdSource, OrderBoard, Truck, Producer);
BOOST_DEFINE_ENUM_CLASS(BillingType, HardCurrency, SoftCurrency, Worker, Subscription);
/// Where a purchase began: `PurchaseStart::SourceType`.
BOOST_DEFINE_ENUM_CLASS(PurchaseSource, Bank, Offer, TriggerOffer, Worker, Subscription, Moneybox);
/// What currency was spent on or earned by: `CurrencySpend::SourceType`.
BOOST_DEFINE_ENUM_CLASS(CurrencySource, Unidentified, BuyProduct, BuyAnimalFood, BuyMaterial, BuyDeviceSlot,
                        BuyFairTokens, BuyFairTickets, BuyBuilding, BuyWorker, BuyAnimal, BuyFieldCell, PlantCrops,
                        BuyTruck, SkinBuy, UpgradeAnimal, InstantOffer, Request, InventorySell, HouseTaxes, CityOrder,
                        TruckRequest, HardPurchase, Timer, Fair, BuyExpansion, BuildSocial, UpgradeInventory,
                        WorkerLevelUp, Minigame, Inapp, Offer, Quest, DailyQuest, DailyQuestTask, LevelUp, HeroLevelUp,
                        FreeBonus, RateUs, FinishBuild, Mail, RequestProgress, Narrative, FinishClear, FinishTask,
                        AdReward);

}  // namespace game
