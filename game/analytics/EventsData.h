#pragma once

#include <string>
#include <string_view>

#include <boost/describe.hpp>

#include "game/core/EventPayloads.h"

/// What analytics is told. `Name` is a record's event, its described fields are the parameters, and `SentAs` gives a
/// field another name: `AnalyticsLocator::Current().LogEvent(DailyQuest{.QuestName = "eggs"})`.
namespace game::EventsData {

BOOST_DEFINE_ENUM_CLASS(AnalyticsQuestType, Quest, Narrative);
BOOST_DEFINE_ENUM_CLASS(TutorialType, Basic, Extra, FreeBonus, NarrativeTutorial, CityName, FakeLeaderboard);

// Videos

struct AdEventDataBase {
    std::string Placement;
    int ViewsLeft = 0;
    std::string Subscription;
    int SubscriptionDaysLeft = 0;
};
BOOST_DESCRIBE_STRUCT(AdEventDataBase, (), (Placement, ViewsLeft, Subscription, SubscriptionDaysLeft))

struct AdStart : AdEventDataBase {
    static constexpr std::string_view Name = "VideoStart";
    int TimeLeft = 0;
};
BOOST_DESCRIBE_STRUCT(AdStart, (AdEventDataBase), (TimeLeft))

struct AdCompleted : AdEventDataBase {
    static constexpr std::string_view Name = "VideoCompleted";
};
BOOST_DESCRIBE_STRUCT(AdCompleted, (AdEventDataBase), ())

struct AdFail : AdEventDataBase {
    static constexpr std::string_view Name = "VideoFail";
    int Time = 0;
    std::string Reason;
};
BOOST_DESCRIBE_STRUCT(AdFail, (AdEventDataBase), (Time, Reason))

struct AdProducerAvailable {
    static constexpr std::string_view Name = "ProducerAvailable";
    int ViewsLeft = 0;
    int SequenceNumber = 0;
};
BOOST_DESCRIBE_STRUCT(AdProducerAvailable, (), (ViewsLeft, SequenceNumber))

// Buildings

struct BuildingBase {
    std::string BuildingType;
    std::string BuildingName;
};
BOOST_DESCRIBE_STRUCT(BuildingBase, (), (BuildingType, BuildingName))

struct BuildingStart : BuildingBase {
    static constexpr std::string_view Name = "BuildingStart";
    int BuildingCount = 0;
    int Coins = 0;
    int Bucks = 0;
    int Cost = 0;
    int StageOfConstruction = 0;
};
BOOST_DESCRIBE_STRUCT(BuildingStart, (BuildingBase), (BuildingCount, Coins, Bucks, Cost, StageOfConstruction))

struct BuildingFinish : BuildingBase {
    static constexpr std::string_view Name = "BuildingFinish";
    int BuildingCount = 0;
    std::string FinishType;
};
BOOST_DESCRIBE_STRUCT(BuildingFinish, (BuildingBase), (BuildingCount, FinishType))

struct BuildingPlacementStart : BuildingBase {
    static constexpr std::string_view Name = "BuildingPlacementStart";
    int SequenceNumber = 0;
    int BuildingCount = 0;
};
BOOST_DESCRIBE_STRUCT(BuildingPlacementStart, (BuildingBase), (SequenceNumber, BuildingCount))

struct BuildingPlacementResult : BuildingBase {
    static constexpr std::string_view Name = "BuildingPlacementResult";
    int SequenceNumber = 0;
    int BuildingCount = 0;
    std::string Result;
};
BOOST_DESCRIBE_STRUCT(BuildingPlacementResult, (BuildingBase), (SequenceNumber, BuildingCount, Result))

struct BuildingSkinSelected : BuildingBase {
    static constexpr std::string_view Name = "BuildingSkinSelected";
    std::string SkinName;
};
BOOST_DESCRIBE_STRUCT(BuildingSkinSelected, (BuildingBase), (SkinName))

// The fair

struct MiniGameStart {
    static constexpr std::string_view Name = "MiniGameStart";
    std::string MiniGameName;
    int SequenceNumber = 0;
    int OpenNumber = 0;
    std::string Paid;

    static std::string_view SentAs(std::string_view field) { return field == "MiniGameName" ? "Name" : field; }
};
BOOST_DESCRIBE_STRUCT(MiniGameStart, (), (MiniGameName, SequenceNumber, OpenNumber, Paid))

struct CompleteMiniGameBase {
    int Score = 0;
    int SequenceNumber = 0;
    int OpenNumber = 0;
    std::string Paid;
};
BOOST_DESCRIBE_STRUCT(CompleteMiniGameBase, (), (Score, SequenceNumber, OpenNumber, Paid))

/// For a game that has no record of its own below.
struct CompleteMiniGame : CompleteMiniGameBase {
    static constexpr std::string_view Name = "CompletedMiniGame";
    std::string MiniGameName;
    int PlayOns = 0;

    static std::string_view SentAs(std::string_view field) { return MiniGameStart::SentAs(field); }
};
BOOST_DESCRIBE_STRUCT(CompleteMiniGame, (CompleteMiniGameBase), (MiniGameName, PlayOns))

struct CompleteMiniGame2048 : CompleteMiniGameBase {
    static constexpr std::string_view Name = "Completed2048";
    int MaxCookie = 0;
    int AddMoves = 0;
};
BOOST_DESCRIBE_STRUCT(CompleteMiniGame2048, (CompleteMiniGameBase), (MaxCookie, AddMoves))

struct CompleteMiniGameSlice : CompleteMiniGameBase {
    static constexpr std::string_view Name = "CompletedSlices";
    int Board = 0;
    int IceBoard = 0;
    std::string CompletedType;
    int AddLife = 0;
};
BOOST_DESCRIBE_STRUCT(CompleteMiniGameSlice, (CompleteMiniGameBase), (Board, IceBoard, CompletedType, AddLife))

struct CompleteMiniGameTractor : CompleteMiniGameBase {
    static constexpr std::string_view Name = "CompletedSnake";
    std::string CompletedType;
    int LivesLeft = 0;
    int SnakeLength = 0;
    int AddLife = 0;
};
BOOST_DESCRIBE_STRUCT(CompleteMiniGameTractor, (CompleteMiniGameBase), (CompletedType, LivesLeft, SnakeLength, AddLife))

// Earning and spending

struct CurrencySpend {
    std::string SpentType;
    std::string SpentName;
    std::string SpentGroup;
    int Value = 0;
};
BOOST_DESCRIBE_STRUCT(CurrencySpend, (), (SpentType, SpentName, SpentGroup, Value))

struct ExpCollected {
    static constexpr std::string_view Name = "RewardCollected";
    std::string SourceName;
    std::string SourceType;
    int Exp = 0;
};
BOOST_DESCRIBE_STRUCT(ExpCollected, (), (SourceName, SourceType, Exp))

struct RewardCollected {
    static constexpr std::string_view Name = "RewardCollected";
    std::string SourceName;
    std::string SourceType;
    int Exp = 0;
    int Coins = 0;
    int Bucks = 0;
    int FairTicket = 0;
    int FairRed = 0;
    int FairGreen = 0;
    int FairBlue = 0;
    int NarrativeExp = 0;
};
BOOST_DESCRIBE_STRUCT(RewardCollected, (),
                      (SourceName, SourceType, Exp, Coins, Bucks, FairTicket, FairRed, FairGreen, FairBlue,
                       NarrativeExp))

// Orders and heroes

struct OrderBoardBase {
    static constexpr std::string_view Name = "OrderBoard";
    std::string Item1;
    int CountItem1 = 0;
    std::string Item2;
    int CountItem2 = 0;
    std::string Item3;
    int CountItem3 = 0;
    std::string OrderType;
};
BOOST_DESCRIBE_STRUCT(OrderBoardBase, (), (Item1, CountItem1, Item2, CountItem2, Item3, CountItem3, OrderType))

struct OrderBoard : OrderBoardBase {
    int SequenceNumber = 0;
    int OrderAvailable = 0;
    int OrderReady = 0;
};
BOOST_DESCRIBE_STRUCT(OrderBoard, (OrderBoardBase), (SequenceNumber, OrderAvailable, OrderReady))

struct OrderBoardCancelled : OrderBoardBase {
    static constexpr std::string_view Name = "OrderBoardCancelled";
    int Fullness = 0;
};
BOOST_DESCRIBE_STRUCT(OrderBoardCancelled, (OrderBoardBase), (Fullness))

struct HeroTask {
    static constexpr std::string_view Name = "HeroTask";
    std::string TaskType;
    std::string FinishType;
    int TasksAvailable = 0;
    int HeroTaskAvailable = 0;
    int Time = 0;
    int CoinsSpent = 0;
    std::string HeroName;
};
BOOST_DESCRIBE_STRUCT(HeroTask, (),
                      (TaskType, FinishType, TasksAvailable, HeroTaskAvailable, Time, CoinsSpent, HeroName))

// The store

struct OfferAvailable {
    static constexpr std::string_view Name = "OfferAvailable";
    std::string OfferName;
    std::string Trigger;
    int SequenceNumber = 0;
    int TimeLeft = 0;
    std::string OfferCurrency = "Real";
    double Price = 0;
};
BOOST_DESCRIBE_STRUCT(OfferAvailable, (), (OfferName, Trigger, SequenceNumber, TimeLeft, OfferCurrency, Price))

struct PurchaseStart {
    static constexpr std::string_view Name = "PurchaseStart";
    std::string ItemId;
    std::string Source;
    std::string Trigger;
    std::string PreviousWindow;
    std::string Subscription;
    int SubscriptionDaysLeft = 0;
    int SequenceNumber = 0;
    double Price = 0;
    int OffersAvailable = 0;

    /// The text for `Source`; empty for a worker.
    static std::string_view SourceNaming(PurchaseSource source);
    static std::string_view SentAs(std::string_view field) {
        return field == "ItemId" ? "BundleName" : field == "Source" ? "SourceType" : field;
    }
};
BOOST_DESCRIBE_STRUCT(PurchaseStart, (),
                      (ItemId, Source, Trigger, PreviousWindow, Subscription, SubscriptionDaysLeft, SequenceNumber,
                       Price, OffersAvailable))

struct PurchaseCompleted : PurchaseStart {
    static constexpr std::string_view Name = "PurchaseCompleted";
    int TimeLeft = 0;
};
BOOST_DESCRIBE_STRUCT(PurchaseCompleted, (PurchaseStart), (TimeLeft))

struct PurchaseFailed : PurchaseStart {
    static constexpr std::string_view Name = "PurchaseFailed";
    std::string Reason;
};
BOOST_DESCRIBE_STRUCT(PurchaseFailed, (PurchaseStart), (Reason))

// Quests and lessons

struct Quest {
    std::string QuestId;
    int TasksCount = 0;
    AnalyticsQuestType QuestType{};
    int Chapter = 0;
};
BOOST_DESCRIBE_STRUCT(Quest, (), (QuestId, TasksCount, QuestType, Chapter))

struct QuestGet : Quest {
    static constexpr std::string_view Name = "QuestGet";
};
BOOST_DESCRIBE_STRUCT(QuestGet, (Quest), ())

struct QuestCompleted : Quest {
    static constexpr std::string_view Name = "QuestCompleted";
};
BOOST_DESCRIBE_STRUCT(QuestCompleted, (Quest), ())

struct QuestTaskCompleted : Quest {
    static constexpr std::string_view Name = "TaskCompleted";
    std::string TasksId;
};
BOOST_DESCRIBE_STRUCT(QuestTaskCompleted, (Quest), (TasksId))

struct DailyQuest {
    static constexpr std::string_view Name = "DailyQuest";
    std::string QuestName;
    int SequenceNumber = 0;
};
BOOST_DESCRIBE_STRUCT(DailyQuest, (), (QuestName, SequenceNumber))

struct Tutorial {
    static constexpr std::string_view Name = "Tutorial";
    std::string StepName;
    int Duration = 0;
    std::string Type;

    static std::string_view SentAs(std::string_view field) { return field == "Type" ? "TutorialType" : field; }
};
BOOST_DESCRIBE_STRUCT(Tutorial, (), (StepName, Duration, Type))

// The start

struct LoadingStage {
    static constexpr std::string_view Name = "LoadingStage";
    std::string StepName;
    int LoadingTime = 0;
    int RAM = 0;
    int GraphicRAM = 0;
    std::string GraphicsAPI;
    int Width = 0;
    int Height = 0;

    /// With what the machine says of itself.
    LoadingStage(std::string stepName, int loadingTime);
};
BOOST_DESCRIBE_STRUCT(LoadingStage, (), (StepName, LoadingTime, RAM, GraphicRAM, GraphicsAPI, Width, Height))

}  // namespace game::EventsData
