#pragma once

#include "game/configuration/Document.h"
#include "game/configuration/documents/Items.h"

namespace cfg {

/// One reward step of a mini-game.
struct FairDaySettings : Data {
    int Id = 0;
    int Score = 0;                  ///< score that completes the step
    int TokenCount = 0;             ///< tokens paid for the step
    DataReference<Item> TokenType;  ///< token item; its key ends in 0, 1 or 2
};
BOOST_DESCRIBE_STRUCT(FairDaySettings, (), (Id, Score, TokenCount, TokenType))
REQUIRED(FairDaySettings, Id, Score, TokenCount, TokenType)

struct FairGames : Data {
    std::string Id;
    std::string Name;                      ///< by which its scene, texts and pictures are found
    std::vector<FairDaySettings> Rewards;  ///< reward steps in order
    Embedded<ItemPile> Price;              ///< price of playing on a day of another game
};
BOOST_DESCRIBE_STRUCT(FairGames, (), (Id, Name, Rewards, Price))
REQUIRED(FairGames, Id, Rewards, Price)

struct FairDays : Data {
    std::string Id;
    Unread<std::string> Name;
    int Num = 0;           ///< weekday, Monday 0 to Sunday 6
    bool Reset = false;    ///< last day of a fair period; scores restart after it
    std::string Minigame;  ///< game of the day by Name, or All
};
BOOST_DESCRIBE_STRUCT(FairDays, (), (Id, Name, Num, Reset, Minigame))
REQUIRED(FairDays, Id, Num, Reset)

struct FairSettings : Data {
    std::string Id;
    bool ActivateFair = false;  ///< master switch of the fair
    Unread<bool> UseServerTime;
    int LevelToUnlock = 0;                          ///< player level that opens the fair's repair
    int MaxTickets = 0;                             ///< tickets a player is topped up to, once
    int StartGameTicketPrice = 0;                   ///< tickets per game
    DataReference<SceneObject> InitialSceneObject;  ///< locked first stage of the fair building
    Unread<std::string> StartRepairConversation;
    Unread<std::string> EndRepairConversation;
    Unread<int> RepairConversationLevel;
    Embedded<ItemPile> BuyGameReward;  ///< bonus for buying a game on another day
    int DisabledCardsCount = 0;        ///< inactive cards at the end of the schedule
    float ScoreToCoinMultiplier = 0;   ///< coins per score point
};
BOOST_DESCRIBE_STRUCT(FairSettings, (),
                      (Id, ActivateFair, UseServerTime, LevelToUnlock, MaxTickets, StartGameTicketPrice,
                       InitialSceneObject, StartRepairConversation, EndRepairConversation, RepairConversationLevel,
                       BuyGameReward, DisabledCardsCount, ScoreToCoinMultiplier))
REQUIRED(FairSettings, Id, ActivateFair, UseServerTime, LevelToUnlock, MaxTickets, StartGameTicketPrice,
         InitialSceneObject, RepairConversationLevel, BuyGameReward, DisabledCardsCount, ScoreToCoinMultiplier)

}  // namespace cfg
