/*
 * Expands one list of document types into three things that therefore cannot drift apart: a
 * forward declaration of each struct, a `DocumentType` value, and a `TypeOf` specialization that
 * leads from the struct to that value. The list takes two macros, so that its user can treat
 * SETTINGS lines differently; here the same macro is passed twice, because the difference does not
 * matter. Each expansion follows the same steps: define a macro for one line, run the list through
 * it, undefine it. The declarations must come first, since the `TypeOf` specializations name the
 * structs. `SECOND_KEYS` is a list of the same kind, but is not expanded here.
 */
#pragma once

#include <cstdint>
#include <string_view>

// clang-format off
/// Every document type, in the order in which they are walked and written: name, plural, kind of id. Of a SETTINGS
/// type there is exactly one document. A new type needs its struct in documents/, a line in schemas/ and a line here.
#define DOCUMENT_CATALOGUE(DOCUMENT, SETTINGS) \
    DOCUMENT(DailyQuestGoal, DailyQuestGoals, TextId) \
    SETTINGS(ExpansionTutorial, ExpansionTutorials, TextId) \
    SETTINGS(PerkLevelingTutorial, PerkLevelingTutorials, TextId) \
    SETTINGS(LeaderboardSettings, LeaderboardSettings, TextId) \
    DOCUMENT(VectorPair, VectorPairs, TextId) \
    DOCUMENT(WorkerPerk, WorkerPerks, TextId) \
    SETTINGS(HouseUpgradeSequence, HouseUpgradeSequences, TextId) \
    DOCUMENT(FairGames, FairGames, TextId) \
    SETTINGS(TutorialHouseTask, TutorialHouseTasks, TextId) \
    DOCUMENT(HeroTaskOrder, HeroTaskOrders, TextId) \
    DOCUMENT(ChibiCharacter, ChibiCharacters, TextId) \
    DOCUMENT(DecorAnimationEffects, DecorAnimationEffects, TextId) \
    DOCUMENT(Billing, Billings, TextId) \
    DOCUMENT(QuestGoal, QuestGoals, TextId) \
    SETTINGS(NotificationSettings, NotificationSettings, TextId) \
    DOCUMENT(TutorialHint, TutorialHints, TextId) \
    DOCUMENT(TimeCappedOrders, TimeCappedOrders, TextId) \
    SETTINGS(UiSettings, UiSettings, TextId) \
    DOCUMENT(BlockerData, BlockerDatas, TextId) \
    DOCUMENT(StringElement, StringElements, TextId) \
    SETTINGS(ProductionSettings, ProductionSettings, TextId) \
    SETTINGS(MovingCarsSettings, MovingCarsSettings, TextId) \
    DOCUMENT(OrderSlot, OrderSlots, TextId) \
    DOCUMENT(LevelLock, LevelLocks, TextId) \
    DOCUMENT(TruckRequest, TruckRequests, TextId) \
    DOCUMENT(AcademySlotData, AcademySlotDatas, TextId) \
    DOCUMENT(CityRatingLevel, CityRatingLevels, TextId) \
    DOCUMENT(StartingRequest, StartingRequests, TextId) \
    DOCUMENT(WeightedNumber, WeightedNumbers, int) \
    DOCUMENT(RequestRecipe, RequestRecipes, TextId) \
    SETTINGS(MiniGameStartSequence, MiniGameStartSequences, TextId) \
    DOCUMENT(OrbData, OrbDatas, TextId) \
    DOCUMENT(RequestOrderData, RequestOrderDatas, int) \
    DOCUMENT(LocalPurchase, LocalPurchases, TextId) \
    DOCUMENT(LeaderboardRequestSettings, LeaderboardRequestSettings, TextId) \
    SETTINGS(TutorialPiggyBank, TutorialPiggyBanks, TextId) \
    DOCUMENT(QuestStartCutscene, QuestStartCutscenes, TextId) \
    DOCUMENT(AcademyData, AcademyDatas, TextId) \
    SETTINGS(HintsTutorial, HintsTutorials, TextId) \
    SETTINGS(WorkerGenerator, WorkerGenerators, int) \
    DOCUMENT(WorkerGenSettingsByLevel, WorkerGenSettingsByLevels, int) \
    DOCUMENT(ExpansionList, ExpansionLists, TextId) \
    DOCUMENT(SkinData, SkinDatas, TextId) \
    DOCUMENT(WorkerBuildingData, WorkerBuildingDatas, TextId) \
    DOCUMENT(HeroOrderData, HeroOrderDatas, TextId) \
    DOCUMENT(Sfx, Sfxes, TextId) \
    DOCUMENT(HeroTaskOrderStrict, HeroTaskOrderStricts, TextId) \
    SETTINGS(TutorialSettings, TutorialSettings, TextId) \
    SETTINGS(RateSettings, RateSettings, TextId) \
    DOCUMENT(HeroSpecialization, HeroSpecializations, TextId) \
    DOCUMENT(NarrativeArc, NarrativeArcs, TextId) \
    DOCUMENT(GeneratedRequestType, GeneratedRequestTypes, TextId) \
    DOCUMENT(ParameterString, ParameterStrings, TextId) \
    DOCUMENT(DailyQuest, DailyQuests, TextId) \
    DOCUMENT(FieldData, FieldDatas, TextId) \
    SETTINGS(QuestSettings, QuestSettings, TextId) \
    SETTINGS(PiggyBankSettings, PiggyBankSettings, TextId) \
    DOCUMENT(Vector, Vectors, TextId) \
    DOCUMENT(Portrait, Portraits, TextId) \
    SETTINGS(CameraSettings, CameraSettings, TextId) \
    DOCUMENT(TruckRequestData, TruckRequestDatas, TextId) \
    DOCUMENT(ComplexReward, ComplexRewards, TextId) \
    SETTINGS(AdsSettings, AdsSettings, TextId) \
    DOCUMENT(PremiumWorker, PremiumWorkers, TextId) \
    DOCUMENT(SubscriptionBoughtData, SubscriptionBoughtDatas, TextId) \
    DOCUMENT(LeaderboardBots, LeaderboardBots, TextId) \
    DOCUMENT(OrderUniqueItems, OrderUniqueItems, int) \
    DOCUMENT(FairDaySettings, FairDaySettings, int) \
    DOCUMENT(InventoryUpgrade, InventoryUpgrades, int) \
    SETTINGS(BuildHouseTutorial, BuildHouseTutorials, TextId) \
    SETTINGS(QuestTutorial, QuestTutorials, TextId) \
    DOCUMENT(FairDays, FairDays, TextId) \
    SETTINGS(RequestGeneratorSettings, RequestGeneratorSettings, TextId) \
    DOCUMENT(Worker, Workers, TextId) \
    SETTINGS(ProjectSettings, ProjectSettings, TextId) \
    DOCUMENT(BubblePool, BubblePools, TextId) \
    DOCUMENT(AliasItem, AliasItems, TextId) \
    DOCUMENT(FreeBankOptions, FreeBankOptions, TextId) \
    DOCUMENT(GrannyBubbleMessage, GrannyBubbleMessages, int) \
    SETTINGS(DailyTutorialSettings, DailyTutorialSettings, TextId) \
    DOCUMENT(PredefinedRequest, PredefinedRequests, TextId) \
    DOCUMENT(HeroSoAnchor, HeroSoAnchors, TextId) \
    SETTINGS(BuildFieldTutorial, BuildFieldTutorials, TextId) \
    DOCUMENT(Recipe, Recipes, TextId) \
    DOCUMENT(PerkAdditionalDrop, PerkAdditionalDrops, TextId) \
    DOCUMENT(UserProgressMessage, UserProgressMessages, TextId) \
    SETTINGS(ClearTrash, ClearTrashes, TextId) \
    DOCUMENT(ShopItem, ShopItems, int) \
    DOCUMENT(RewardPoolItem, RewardPoolItems, TextId) \
    DOCUMENT(SceneObjectPile, SceneObjectPiles, int) \
    DOCUMENT(SkillEfficiency, SkillEfficiencies, TextId) \
    SETTINGS(TutorialHintSettings, TutorialHintSettings, TextId) \
    DOCUMENT(TutorialBubble, TutorialBubbles, TextId) \
    SETTINGS(NarrativeSequence, NarrativeSequences, TextId) \
    DOCUMENT(GeneratedRequestTypeComponent, GeneratedRequestTypeComponents, TextId) \
    DOCUMENT(Quest, Quests, TextId) \
    SETTINGS(TriggerOfferSettings, TriggerOfferSettings, TextId) \
    DOCUMENT(ShopCatergory, ShopCatergories, int) \
    SETTINGS(TutorialInventoryUpgrade, TutorialInventoryUpgrades, TextId) \
    DOCUMENT(DailyQuestGoalReward, DailyQuestGoalRewards, TextId) \
    SETTINGS(LeaderboardCleanSettings, LeaderboardCleanSettings, TextId) \
    SETTINGS(SalesTruckSequence, SalesTruckSequences, TextId) \
    DOCUMENT(Level, Levels, TextId) \
    DOCUMENT(TruckDelay, TruckDelays, int) \
    DOCUMENT(OrderItemGroup, OrderItemGroups, TextId) \
    SETTINGS(DirectorEventSettings, DirectorEventSettings, TextId) \
    DOCUMENT(AnimalSpeedBonus, AnimalSpeedBonus, TextId) \
    SETTINGS(FieldProductionTutorial, FieldProductionTutorials, TextId) \
    SETTINGS(TutorialMail, TutorialMails, TextId) \
    DOCUMENT(Hero, Heros, TextId) \
    DOCUMENT(AnimalSkinChange, AnimalSkinChanges, TextId) \
    DOCUMENT(UniqueRecipes, UniqueRecipes, TextId) \
    DOCUMENT(NarrativeMilestone, NarrativeMilestones, TextId) \
    SETTINGS(TutorialSlotBuy, TutorialSlotBuys, TextId) \
    SETTINGS(SocialBuildTutorialSettings, SocialBuildTutorialSettings, TextId) \
    DOCUMENT(WorkerName, WorkerNames, TextId) \
    DOCUMENT(FindData, FindDatas, TextId) \
    DOCUMENT(OrderGenerator, OrderGenerators, TextId) \
    DOCUMENT(Order, Orders, TextId) \
    DOCUMENT(HeroTaskPool, HeroTaskPools, TextId) \
    DOCUMENT(TooltipData, TooltipDatas, TextId) \
    DOCUMENT(CommunalData, CommunalDatas, TextId) \
    DOCUMENT(Aliases, Aliases, TextId) \
    DOCUMENT(PastureData, PastureDatas, TextId) \
    SETTINGS(MiniGameSheduleSequence, MiniGameSheduleSequences, TextId) \
    DOCUMENT(AnimalUpgrades, AnimalUpgrades, TextId) \
    DOCUMENT(DirectorEventReward, DirectorEventRewards, TextId) \
    SETTINGS(WorkerPerksTutorial, WorkerPerksTutorials, TextId) \
    DOCUMENT(TruckStartRequest, TruckStartRequests, int) \
    SETTINGS(OrderSettings, OrderSettings, TextId) \
    SETTINGS(JournalTutorialSettings, JournalTutorialSettings, TextId) \
    DOCUMENT(HeroTypeCountSetting, HeroTypeCountSettings, TextId) \
    DOCUMENT(FactoryData, FactoryDatas, TextId) \
    DOCUMENT(OrdersProgress, OrdersProgresses, TextId) \
    DOCUMENT(BotScores, BotScores, TextId) \
    DOCUMENT(AnimalMultipleDrop, AnimalMultipleDrops, TextId) \
    DOCUMENT(WorkerSkillType, WorkerSkillTypes, TextId) \
    DOCUMENT(RangeNumber, RangeNumbers, TextId) \
    DOCUMENT(CleanEventObjectType, CleanEventObjectTypes, TextId) \
    DOCUMENT(FarmRequestLevel, FarmRequestLevels, TextId) \
    DOCUMENT(BotScoreElement, BotScoreElements, TextId) \
    DOCUMENT(WorkerSkillPointWeight, WorkerSkillPointWeights, int) \
    DOCUMENT(QualityData, QualityDatas, TextId) \
    DOCUMENT(BuildingSkin, BuildingSkins, TextId) \
    SETTINGS(StartSettings, StartSettings, TextId) \
    DOCUMENT(TutorialBubbleCharacter, TutorialBubbleCharacters, TextId) \
    DOCUMENT(BubbleMessageData, BubbleMessageDatas, TextId) \
    DOCUMENT(TutorialRewards, TutorialRewards, TextId) \
    DOCUMENT(HeroTaskMessageData, HeroTaskMessageDatas, TextId) \
    DOCUMENT(HouseData, HouseDatas, TextId) \
    DOCUMENT(CommunalChoice, CommunalChoices, TextId) \
    DOCUMENT(AnimalUpgradeLevel, AnimalUpgradeLevels, TextId) \
    DOCUMENT(RangeInteger, RangeIntegers, TextId) \
    SETTINGS(DirectorSequence, DirectorSequences, TextId) \
    DOCUMENT(Car, Cars, TextId) \
    SETTINGS(RequestVisualSettings, RequestVisualSettings, TextId) \
    SETTINGS(TutorialLeaderboard, TutorialLeaderboards, TextId) \
    DOCUMENT(SceneObjectAmountData, SceneObjectAmountDatas, TextId) \
    DOCUMENT(EventCleanObject, EventCleanObjects, int) \
    DOCUMENT(TriggerOffer, TriggerOffers, TextId) \
    SETTINGS(TutorialSell, TutorialSells, TextId) \
    DOCUMENT(TimeData, TimeDatas, TextId) \
    DOCUMENT(SocialConstructionData, SocialConstructionDatas, TextId) \
    DOCUMENT(LeaderboardRewards, LeaderboardRewards, TextId) \
    SETTINGS(ExpansionSettings, ExpansionSettings, TextId) \
    DOCUMENT(NotificationType, NotificationTypes, TextId) \
    DOCUMENT(StartMail, StartMails, TextId) \
    DOCUMENT(Subscriptions, Subscriptions, TextId) \
    SETTINGS(FairSettings, FairSettings, TextId) \
    DOCUMENT(HeroLevel, HeroLevels, TextId) \
    DOCUMENT(ItemPile, ItemPiles, int) \
    DOCUMENT(Gender, Genders, TextId) \
    DOCUMENT(PregenSkill, PregenSkills, TextId) \
    DOCUMENT(ConversationName, ConversationNames, TextId) \
    DOCUMENT(DirectorEventOrder, DirectorEventOrders, TextId) \
    SETTINGS(AnimalUpgradeSequence, AnimalUpgradeSequences, TextId) \
    DOCUMENT(SpeedUp, SpeedUps, TextId) \
    DOCUMENT(HeroTaskSettingData, HeroTaskSettingDatas, TextId) \
    SETTINGS(StartingSkillSets, StartingSkillSets, TextId) \
    DOCUMENT(DailyQuestReward, DailyQuestRewards, TextId) \
    DOCUMENT(SceneObject, SceneObjects, TextId) \
    DOCUMENT(DisabledOffers, DisabledOffers, TextId) \
    DOCUMENT(DayNotification, DayNotifications, TextId) \
    DOCUMENT(OfferTriggerType, OfferTriggerTypes, TextId) \
    SETTINGS(TutorialTruckAd, TutorialTruckAds, TextId) \
    SETTINGS(HeroLevelUpSequence, HeroLevelUpSequences, TextId) \
    DOCUMENT(TruckSettings, TruckSettings, TextId) \
    DOCUMENT(Music, Musics, TextId) \
    SETTINGS(SceneObjectSettings, SceneObjectSettings, TextId) \
    SETTINGS(SalesConfiguration, SalesConfigurations, TextId) \
    SETTINGS(HeroesSettings, HeroesSettings, TextId) \
    SETTINGS(BankGift, BankGifts, TextId) \
    DOCUMENT(Expansion, Expansions, int) \
    DOCUMENT(ConstructionData, ConstructionDatas, TextId) \
    DOCUMENT(CustomEventCleanSettings, CustomEventCleanSettings, TextId) \
    DOCUMENT(ConversationCharacter, ConversationCharacters, TextId) \
    DOCUMENT(Size, Sizes, TextId) \
    SETTINGS(BubbleDialogSettings, BubbleDialogSettings, TextId) \
    DOCUMENT(PregeneratedWorker, PregeneratedWorkers, TextId) \
    SETTINGS(WorkerSettings, WorkerSettings, TextId) \
    DOCUMENT(WorkerSkill, WorkerSkills, TextId) \
    DOCUMENT(LevelData, LevelDatas, TextId) \
    DOCUMENT(ActionData, ActionDatas, TextId) \
    DOCUMENT(Item, Items, TextId) \
    DOCUMENT(SkillLevelingCost, SkillLevelingCosts, TextId) \
    SETTINGS(FairRepairSequence, FairRepairSequences, TextId) \
    DOCUMENT(UserActivityGoal, UserActivityGoals, TextId) \
    DOCUMENT(RequestQueue, RequestQueues, TextId) \
    DOCUMENT(DropPile, DropPiles, TextId) \
    DOCUMENT(RequestOrderPile, RequestOrderPiles, TextId) \
    DOCUMENT(ExpansionCostEntry, ExpansionCostEntries, TextId) \
    SETTINGS(TaxPoolSettings, TaxPoolSettings, TextId) \
    DOCUMENT(RequestPrice, RequestPrices, TextId) \
    DOCUMENT(SubscriptionTooltip, SubscriptionTooltips, TextId) \
    SETTINGS(QualitySettings, QualitySettings, TextId) \
    DOCUMENT(BuildingSlotPrices, BuildingSlotPrices, TextId) \
    DOCUMENT(NotificationLocale, NotificationLocales, TextId) \
    DOCUMENT(OrdersProgressItems, OrdersProgressItems, TextId) \
    SETTINGS(CurrencySettings, CurrencySettings, TextId)

/// The members besides `Id` by which documents can be looked up: type, member, kind of key.
#define SECOND_KEYS(KEY) \
    KEY(DirectorEventOrder, OrderNum, int) \
    KEY(FairSettings, MaxTickets, int) \
    KEY(FarmRequestLevel, Level, int) \
    KEY(HeroLevel, LevelNum, int) \
    KEY(HeroSpecialization, Specialization, cfg::Specialization) \
    KEY(Level, LevelNum, int) \
    KEY(OfferTriggerType, Type, cfg::OfferTriggerTypeType) \
    KEY(ShopCatergory, Name, TextId) \
    KEY(SpeedUp, TimeBound, int) \
    KEY(TruckDelay, TimesSent, int) \
    KEY(WorkerGenSettingsByLevel, Levels, const cfg::RangeInteger&) \
    KEY(WorkerSkillPointWeight, Points, int)
// clang-format on

/// The documents of the configuration: all rules, prices and times that a designer tunes. This header only declares
/// them; include the one of documents/ whose members you read.
namespace cfg {

using TextId = std::string_view;

/// The base of all documents.
struct Data {};

// Takes the name and lets the `...` swallow the plural and the kind of id, so the macro goes on
// working if a line gets further columns. `DOCUMENT(WeightedNumber, WeightedNumbers, int)` becomes
// `struct WeightedNumber;`.
#define DECLARE(Name, ...) struct Name;
// After this the structs are known but incomplete. References and pointers to them can be passed
// around, as AssetPaths.h does, but reading a member needs the full definition. So does turning a
// document into a `const Data&`, because the compiler learns only from the definition that `Data`
// is its base. The structs are declared inside `cfg`, so their definitions must be in that
// namespace too.
DOCUMENT_CATALOGUE(DECLARE, DECLARE)
#undef DECLARE

enum class ActionType;
// The enums of this block are declared without their values. A scoped enum without a stated
// underlying type has `int`, so its size is known and it can already be passed and stored by
// value; only naming one of its values needs the definition. That definition must keep `int`:
// writing `enum class Align : uint8_t` elsewhere would contradict this line and not compile.
enum class Align;
enum class ConditionType;
enum class FindTarget;
enum class GenderType;
enum class HintTypes;
enum class IgnoredSceneObjects;
enum class ItemType;
enum class LeaderboardRequestSettingsType;
enum class NotificationEvent;
enum class NotificationLocaleCommonType;
// The doubled ending keeps this enum apart from the document struct `OfferTriggerType`, since a
// struct and an enum of one name cannot share a namespace. `SECOND_KEYS` uses the enum as the key
// of that very document, so both names occur in the same line there.
enum class OfferTriggerTypeType;
enum class OrderContentType;
enum class QualityTag;
enum class QuestStartCutsceneType;
enum class SalesConfigurationTruckItems;
enum class SceneObjectType;
enum class SceneZone;
enum class ShopCatergoryCategoryType;
// The key by which `SECOND_KEYS` lets a `HeroSpecialization` be looked up. It is passed by value
// there, for which this declaration is enough.
enum class Specialization;
enum class TutorialBubbleOrientation;
enum class UserActivityGoalType;
enum class UserProgressMailType;
enum class WorkerPerkType;
// Like `OfferTriggerTypeType`, named apart from a document struct, here `WorkerSkillType`.
enum class WorkerSkillTypeType;

// The type of a document as a value at run time, for code that cannot be a template, such as
// `ContentChecker::NeedDocument`. The values follow the order of the catalogue from 0:
// `DailyQuestGoal` is 0, `ExpansionTutorial` 1, `PerkLevelingTutorial` 2. A line put in the middle
// therefore shifts all later values, so a number is only meaningful within one build. The 219
// lines give 0 to 218; a byte holds up to 255, and a list that outgrows it fails to compile
// instead of wrapping round.
enum class DocumentType : uint8_t {
// Each line leaves a comma behind it, also the last one, which C++ allows in an enum.
#define ENUMERATE(Name, ...) Name,
    // SETTINGS lines are counted in the same run as DOCUMENT lines, so a value does not tell which
    // of the two a type is. A name listed twice fails here, as an enumerator cannot be defined
    // again.
    DOCUMENT_CATALOGUE(ENUMERATE, ENUMERATE)
#undef ENUMERATE
};

/// `TypeOf<Item>()` is `DocumentType::Item`.
template <class T>
constexpr DocumentType TypeOf() = delete;

// Generates one specialization for each line. For `Item` it is `template <> constexpr DocumentType
// TypeOf<Item>() { return DocumentType::Item; }`. The general template is deleted, so asking for a
// type that is not in the catalogue stops the build rather than giving a wrong value. The match is
// exact: `TypeOf<const Item>()` meets the deleted one, so generic code has to strip `const` and
// references first.
#define DEFINE_TYPE_OF(Name, ...)           \
    template <>                             \
    constexpr DocumentType TypeOf<Name>() { \
        return DocumentType::Name;          \
    }
// Must follow both other expansions, as each specialization names a struct and an enumerator. The
// structs may still be incomplete, since the functions never touch an object. Being `constexpr`,
// they are implicitly inline, so that many `.cpp` files can include this header without clashing
// definitions, and their results can serve as template arguments or case labels.
DOCUMENT_CATALOGUE(DEFINE_TYPE_OF, DEFINE_TYPE_OF)
#undef DEFINE_TYPE_OF

}  // namespace cfg
