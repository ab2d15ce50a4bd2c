#pragma once

#include "game/configuration/Document.h"
#include "game/configuration/documents/Items.h"

namespace cfg {

/// A product of the store, as the bank shows it.
struct Billing : Data {
    std::string Id;
    std::string GooglePlayId;     ///< product id in the store; ties offers and bank cards together
    std::string GooglePlayOldId;  ///< store id whose price is the former price
    Unread<std::string> MacAppStoreId;
    Unread<std::string> MacAppStoreOldId;
    std::string InAppImageId;           ///< bank card picture name under Sprites/Bank/
    std::string InappAnimatedObjectId;  ///< banner object name under Prefabs/OffersAnimationObjects/
    Unread<bool> IsPopular;
    bool IsHot = false;     ///< listed in the bank's compact view
    TextKey InAppLocaleId;  ///< title of the bank card
    bool Pack = false;      ///< shown on a big card
    bool BluePack = false;  ///< shown on a big blue card, unless Pack is set
};
BOOST_DESCRIBE_STRUCT(Billing, (),
                      (Id, GooglePlayId, GooglePlayOldId, MacAppStoreId, MacAppStoreOldId, InAppImageId,
                       InappAnimatedObjectId, IsPopular, IsHot, InAppLocaleId, Pack, BluePack))
REQUIRED(Billing, Id, IsPopular, IsHot, Pack, BluePack)

/// A daily gift of the bank.
struct FreeBankOptions : Data {
    std::string Id;                ///< its timer when TimerGroup is empty
    bool InHardGroup = false;      ///< on the hard-currency page, else the soft-currency page
    std::vector<ItemPile> Reward;  ///< items granted; the card shows the first
    std::string InAppImage;        ///< card picture name under Sprites/Bank/
    ScriptCondition Requirement;   ///< option is listed
    std::string TimerGroup;        ///< options with one group are taken together, once a day
};
BOOST_DESCRIBE_STRUCT(FreeBankOptions, (), (Id, InHardGroup, Reward, InAppImage, Requirement, TimerGroup))
REQUIRED(FreeBankOptions, Id, InHardGroup, Reward)

struct SubscriptionTooltip : Data {
    std::string Id;
    Unread<std::string> Icon;
    TextKey Description;  ///< text, {0} number of reward periods
    Unread<std::string> AdditionalDescription;
};
BOOST_DESCRIBE_STRUCT(SubscriptionTooltip, (), (Id, Icon, Description, AdditionalDescription))
REQUIRED(SubscriptionTooltip, Id, Description, AdditionalDescription)

struct Subscriptions : Data {
    std::string Id;            ///< kept in saves
    std::string GooglePlayId;  ///< product id in the store
    Unread<std::string> AppleStoreId;
    TextKey Name;             ///< tooltip title
    std::string Icon;         ///< picture path without extension
    Duration ActivePeriod{};  ///< how long a purchase runs
    Duration ResetTime{};     ///< length of one reward period
    Unread<Duration> NotificationIgnoreTime;
    Embedded<SubscriptionTooltip> Tooltip;  ///< texts of the tooltip
};
BOOST_DESCRIBE_STRUCT(Subscriptions, (),
                      (Id, GooglePlayId, AppleStoreId, Name, Icon, ActivePeriod, ResetTime, NotificationIgnoreTime,
                       Tooltip))
REQUIRED(Subscriptions, Id, Name, ActivePeriod, ResetTime, NotificationIgnoreTime, Tooltip)

struct SubscriptionBoughtData : Data {
    std::string Id;
    Unread<std::string> GetLocale;
    Unread<std::string> GetIcon;
    Unread<std::string> DoneLocale;
    Unread<std::string> DoneIcon;
};
BOOST_DESCRIBE_STRUCT(SubscriptionBoughtData, (), (Id, GetLocale, GetIcon, DoneLocale, DoneIcon))
REQUIRED(SubscriptionBoughtData, Id, GetLocale, DoneLocale)

enum class OfferTriggerTypeType {
    None,
    BankSoft,
    BankHard,
    StorageUpgrade,
    ExpansionBought,
    SocialBuild,
    BankSoftOffers,
    BankHardOffers,
    HeroUpgrade,
    FairTickets,
    ExpansionSoft,
    WorkerUpgrade,
};
BOOST_DESCRIBE_ENUM(OfferTriggerTypeType, None, BankSoft, BankHard, StorageUpgrade, ExpansionBought, SocialBuild,
                    BankSoftOffers, BankHardOffers, HeroUpgrade, FairTickets, ExpansionSoft, WorkerUpgrade)

struct OfferTriggerType : Data {
    std::string Id;
    OfferTriggerTypeType Type{};
};
BOOST_DESCRIBE_STRUCT(OfferTriggerType, (), (Id, Type))
REQUIRED(OfferTriggerType, Id, Type)

struct LocalPurchase : Data {
    std::string Id;
    Embedded<ItemPile> Price;        ///< price in game items when no store product is set
    Embedded<ComplexReward> Reward;  ///< what the purchase gives
};
BOOST_DESCRIBE_STRUCT(LocalPurchase, (), (Id, Price, Reward))
REQUIRED(LocalPurchase, Id)

/// An offer that appears at a certain moment of play.
struct TriggerOffer : Data {
    std::string Id;                          ///< kept in saves
    Embedded<OfferTriggerType> TriggerType;  ///< moment at which the offer shows
    int Limit = 0;                           ///< how often it may show; -1 without limit
    Duration CooldDown{};                    ///< pause before it shows again
    std::string ProductId;                   ///< store product id; empty: paid with game items
    std::string OldProductId;                ///< store product id whose price is the former price
    ScriptCondition Requirement;             ///< offer may show
    Embedded<LocalPurchase> CustomPurchase;  ///< content of the offer and its price in items
    float Delay = 0;                         ///< seconds to wait before the window is queued
    TextKey Title;                           ///< title; empty: the panel's own
    TextKey Description;
    std::string Prefab;  ///< panel template name under Prefabs/offers/trigger/
};
BOOST_DESCRIBE_STRUCT(TriggerOffer, (),
                      (Id, TriggerType, Limit, CooldDown, ProductId, OldProductId, Requirement, CustomPurchase, Delay,
                       Title, Description, Prefab))
REQUIRED(TriggerOffer, Id, TriggerType, Limit, CooldDown, Delay, Title, Description)

struct TriggerOfferSettings : Data {
    std::string Id;
    Duration BaseCooldown{};         ///< pause after any trigger offer
    Duration PrevOfferExtraTimer{};  ///< added when the last offer was bought
    Duration NonPayingExtraTimer{};  ///< added while the player never paid
    float ShowButtonsDelay = 0;      ///< seconds before the offer's buttons appear
};
BOOST_DESCRIBE_STRUCT(TriggerOfferSettings, (),
                      (Id, BaseCooldown, PrevOfferExtraTimer, NonPayingExtraTimer, ShowButtonsDelay))
REQUIRED(TriggerOfferSettings, Id, BaseCooldown, PrevOfferExtraTimer, NonPayingExtraTimer, ShowButtonsDelay)

struct DisabledOffers : Data {
    std::string Id;
    int OfferId = 0;  ///< server offer set that the game ignores
};
BOOST_DESCRIBE_STRUCT(DisabledOffers, (), (Id, OfferId))
REQUIRED(DisabledOffers, Id, OfferId)

struct RewardPoolItem : Data {
    std::string Id;
    Embedded<ItemPile> Item;  ///< pile won
    float DropWeight = 0;     ///< relative draw weight
};
BOOST_DESCRIBE_STRUCT(RewardPoolItem, (), (Id, Item, DropWeight))
REQUIRED(RewardPoolItem, Id, Item, DropWeight)

struct AdsSettings : Data {
    std::string Id;
    int RequestVideosPerDay = 0;                      ///< most rewarded videos a day for orders
    Duration DayLimitResetTime{};                     ///< local time of day that resets the video counters
    std::vector<ItemPile> GuaranteedDrop;             ///< items every video order gives besides the rolled one
    float PayingPlayerRequestWeightMod = 0;           ///< weight factor of video orders for paying players
    std::vector<RewardPoolItem> RequestAdRewardPool;  ///< weighted rewards of video orders
    int TruckVideosPerDay = 0;                        ///< most rewarded videos a day for trucks
    bool TruckVideosEnableForPayingPlayers = false;   ///< truck videos also for paying players
    Duration TruckVideosSkipTime{};                   ///< driving time saved by one truck video
};
BOOST_DESCRIBE_STRUCT(AdsSettings, (),
                      (Id, RequestVideosPerDay, DayLimitResetTime, GuaranteedDrop, PayingPlayerRequestWeightMod,
                       RequestAdRewardPool, TruckVideosPerDay, TruckVideosEnableForPayingPlayers, TruckVideosSkipTime))
REQUIRED(AdsSettings, Id, RequestVideosPerDay, DayLimitResetTime, PayingPlayerRequestWeightMod, RequestAdRewardPool,
         TruckVideosPerDay, TruckVideosEnableForPayingPlayers, TruckVideosSkipTime)

struct PiggyBankSettings : Data {
    std::string Id;
    TextKey PopupEmptyCaption;    ///< amount too small to buy, {0} minimum
    TextKey PopupMinimumCaption;  ///< bank can be bought
    TextKey PopupFullCaption;     ///< bank is full
    TextKey WidgetBuy;            ///< icon text while it can be bought
    TextKey WidgetFull;           ///< icon text when full
    int BoardAccumulation = 0;    ///< hard currency saved per board order
    int TruckAccumulation = 0;    ///< hard currency saved per truck sent
    int TaskAccumulation = 0;     ///< hard currency saved per hero task
    int WarningTime = 0;          ///< seconds before the offer's end that show a warning
};
BOOST_DESCRIBE_STRUCT(PiggyBankSettings, (),
                      (Id, PopupEmptyCaption, PopupMinimumCaption, PopupFullCaption, WidgetBuy, WidgetFull,
                       BoardAccumulation, TruckAccumulation, TaskAccumulation, WarningTime))
REQUIRED(PiggyBankSettings, Id, PopupEmptyCaption, PopupMinimumCaption, PopupFullCaption, WidgetBuy, WidgetFull,
         BoardAccumulation, TruckAccumulation, TaskAccumulation, WarningTime)

/// When the player is asked to rate the game.
struct RateSettings : Data {
    Unread<std::string> GooglePlayMarketLink;
    Unread<std::string> GooglePlayLink;
    std::string Id;
    int PlayerLevel = 0;       ///< level-up to this level or higher triggers the rating prompt
    int OrdersCount = 0;       ///< number of counted orders that triggers the prompt
    int OrderValue = 0;        ///< least value of an order that counts
    int BuildingsCount = 0;    ///< number of counted constructions that triggers the prompt
    Duration BuildingTimer{};  ///< least construction time of a building that counts
    int MiniGameCount = 0;     ///< number of mini-games that triggers the prompt
    int HeroTasks = 0;         ///< number of rewarded hero tasks that triggers the prompt
    Unread<std::string> AppStoreLink;
    std::string PlayMarketLink;  ///< page that the rate buttons open
    int OrdersPlayerLevel = 0;   ///< least player level for orders to count
};
BOOST_DESCRIBE_STRUCT(RateSettings, (),
                      (GooglePlayMarketLink, GooglePlayLink, Id, PlayerLevel, OrdersCount, OrderValue, BuildingsCount,
                       BuildingTimer, MiniGameCount, HeroTasks, AppStoreLink, PlayMarketLink, OrdersPlayerLevel))
REQUIRED(RateSettings, Id, PlayerLevel, OrdersCount, OrderValue, BuildingsCount, BuildingTimer, MiniGameCount,
         HeroTasks, OrdersPlayerLevel)

}  // namespace cfg
