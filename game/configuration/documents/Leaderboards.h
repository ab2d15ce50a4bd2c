#pragma once

#include "game/configuration/Document.h"
#include "game/configuration/documents/Items.h"
#include "game/configuration/documents/Values.h"

namespace cfg {

struct LeaderboardSettings : Data {
    std::string Id;
    Unread<std::string> ActivationCondition;
    int MaximumLeaderboardRequests = 0;  ///< most leaderboard orders on the board at once
    int TutorialRequestsLimit = 0;       ///< completed leaderboard orders that end the tutorial leaderboard
    TextKey RewardMailTitle;             ///< title of leaderboard reward mails
    TextKey RewardMailContent;           ///< body of leaderboard reward mails
};
BOOST_DESCRIBE_STRUCT(LeaderboardSettings, (),
                      (Id, ActivationCondition, MaximumLeaderboardRequests, TutorialRequestsLimit, RewardMailTitle,
                       RewardMailContent))
REQUIRED(LeaderboardSettings, Id, MaximumLeaderboardRequests, TutorialRequestsLimit, RewardMailTitle, RewardMailContent)

enum class LeaderboardRequestSettingsType { None, Ease, Medium, Hard };
BOOST_DESCRIBE_ENUM(LeaderboardRequestSettingsType, None, Ease, Medium, Hard)

/// A grade of board order that scores on the leaderboard.
struct LeaderboardRequestSettings : Data {
    std::string Id;  ///< kept in saved orders
    Unread<LeaderboardRequestSettingsType> Type;
    int LeaderboardScore = 0;  ///< points for completing such an order
    float ExperienceMod = 0;   ///< factor on the order's experience target; sort key
};
BOOST_DESCRIBE_STRUCT(LeaderboardRequestSettings, (), (Id, Type, LeaderboardScore, ExperienceMod))
REQUIRED(LeaderboardRequestSettings, Id, Type, LeaderboardScore, ExperienceMod)

struct LeaderboardRewards : Data {
    std::string Id;                ///< key by which server and mail name the reward
    std::vector<ItemPile> Reward;  ///< items of the reward
};
BOOST_DESCRIBE_STRUCT(LeaderboardRewards, (), (Id, Reward))
REQUIRED(LeaderboardRewards, Id)

/// A made-up rival on the tutorial leaderboard.
struct LeaderboardBots : Data {
    std::string Id;       ///< participant key of the bot
    std::string BotName;  ///< name shown as it stands, no text key
    int BotLevel = 0;     ///< level shown beside the bot
};
BOOST_DESCRIBE_STRUCT(LeaderboardBots, (), (Id, BotName, BotLevel))
REQUIRED(LeaderboardBots, Id, BotLevel)

struct BotScoreElement : Data {
    std::string Id;
    DataReference<LeaderboardBots> Bot;
    int ScoreDelta = 0;  ///< bot's score less the player's
};
BOOST_DESCRIBE_STRUCT(BotScoreElement, (), (Id, Bot, ScoreDelta))
REQUIRED(BotScoreElement, Id, Bot, ScoreDelta)

struct BotScores : Data {
    std::string Id;
    int CompletedRequests = 0;                   ///< completed leaderboard orders at which the row applies
    std::vector<BotScoreElement> BotScoresData;  ///< one entry per bot
};
BOOST_DESCRIBE_STRUCT(BotScores, (), (Id, CompletedRequests, BotScoresData))
REQUIRED(BotScores, Id, CompletedRequests, BotScoresData)

/// The reward for one place on the tutorial leaderboard.
struct TutorialRewards : Data {
    std::string Id;
    int Place = 0;                             ///< place, counted from 1
    int RewardGroup = 0;                       ///< reward band; places above band 3 are grouped
    DataReference<LeaderboardRewards> Reward;  ///< reward of the place
};
BOOST_DESCRIBE_STRUCT(TutorialRewards, (), (Id, Place, RewardGroup, Reward))
REQUIRED(TutorialRewards, Id, Place, RewardGroup)

struct CleanEventObjectType : Data {
    std::string Id;         ///< kept in saves; names the object's animation skin
    int Limit = 0;          ///< objects of this kind kept on the farm
    int Points = 0;         ///< leaderboard points per cleared object
    Duration SpawnTimer{};  ///< wait before a cleared object is replaced
    Duration CleanTimer{};  ///< time a hero needs to clear it
};
BOOST_DESCRIBE_STRUCT(CleanEventObjectType, (), (Id, Limit, Points, SpawnTimer, CleanTimer))
REQUIRED(CleanEventObjectType, Id, Limit, Points, SpawnTimer, CleanTimer)

struct EventCleanObject : Data {
    int Id = 0;
    DataReference<CleanEventObjectType> ObjectType;  ///< kind of object described
    TextKey Title;
    TextKey Description;
    std::vector<ItemPile> Reward;  ///< items for collecting the cleared object
    std::vector<ItemPile> Cost;    ///< items paid to send a hero
};
BOOST_DESCRIBE_STRUCT(EventCleanObject, (), (Id, ObjectType, Title, Description, Reward, Cost))
REQUIRED(EventCleanObject, Id, ObjectType, Title, Description, Reward, Cost)

struct CustomEventCleanSettings : Data {
    std::string Id;                         ///< leaderboard sub-type this set serves
    std::vector<EventCleanObject> Objects;  ///< one entry per kind of object
};
BOOST_DESCRIBE_STRUCT(CustomEventCleanSettings, (), (Id, Objects))
REQUIRED(CustomEventCleanSettings, Id, Objects)

/// The clean-up event.
struct LeaderboardCleanSettings : Data {
    std::string Id;
    std::vector<Vector> SpawnPoints;  ///< possible grid cells of trash objects, x and z
    /// Object sets, chosen by the leaderboard's sub-type.
    std::vector<CustomEventCleanSettings> SettingsByLeaderBoards;
};
BOOST_DESCRIBE_STRUCT(LeaderboardCleanSettings, (), (Id, SpawnPoints, SettingsByLeaderBoards))
REQUIRED(LeaderboardCleanSettings, Id, SpawnPoints, SettingsByLeaderBoards)

}  // namespace cfg
