#pragma once

#include "game/core/texts/Localization.h"
#include "game/player/state/Records.h"
#include "game/player/state/WorkerStates.h"

// The mailbox. Its dates are milliseconds since 1970, and -1 for none.

namespace game {

BOOST_DEFINE_ENUM_CLASS(MailCacheTypes, None, Local, Preset);

struct NewsMessageTexts {
    Localization PreviewText, HeaderTitle, BodyTitle, Description;
};
BOOST_DESCRIBE_STRUCT(NewsMessageTexts, (), (PreviewText, HeaderTitle, BodyTitle, Description))

struct RewardMessageTexts {
    Localization Title, Description;
};
BOOST_DESCRIBE_STRUCT(RewardMessageTexts, (), (Title, Description))

struct BaseMailMessage : Object {
    std::string Id;
    MailCacheTypes CacheType = MailCacheTypes::None;
    int64_t Date = -1;  ///< of its delivery
    bool Seen = false;
    bool HasRead = false;
    bool Received = true;
    std::string Requirement;  ///< a condition
    int DelaySeconds = 0;
    std::string NotificationLocale;
};
BOOST_DESCRIBE_STRUCT(BaseMailMessage, (),
                      (Id, CacheType, Date, Seen, HasRead, Received, Requirement, DelaySeconds, NotificationLocale))

/// News, perhaps with a gift.
struct MailMessage : BaseMailMessage {
    IdMap<int> Items;
    std::optional<NewsMessageTexts> Texts;
    std::string LocalPicture;
    std::string Link;
    int64_t EndDate = -1;
    std::string ServerPicture;
    bool RewardReceived = false;
};
BOOST_DESCRIBE_STRUCT(MailMessage, (BaseMailMessage),
                      (Items, Texts, LocalPicture, Link, EndDate, ServerPicture, RewardReceived))

struct MailReward : BaseMailMessage {
    IdMap<int> Items;
    RewardMessageTexts Texts;
    std::string Icon;
};
BOOST_DESCRIBE_STRUCT(MailReward, (BaseMailMessage), (Items, Texts, Icon))

/// A building to be placed later.
struct StoredSceneObject : BaseMailMessage {
    std::string SoId;
    std::optional<RewardMessageTexts> Text;
};
BOOST_DESCRIBE_STRUCT(StoredSceneObject, (BaseMailMessage), (SoId, Text))

/// A worker to be taken on later.
struct StoredWorker : BaseMailMessage {
    Own<WorkerPreview> Worker;
    std::optional<RewardMessageTexts> Text;
};
BOOST_DESCRIBE_STRUCT(StoredWorker, (BaseMailMessage), (Worker, Text))

/// Mail that the game makes itself.
struct LocalMessagesState {
    std::vector<Own<StoredSceneObject>> StoredSceneObjects;
    std::vector<Own<StoredWorker>> StoredWorkers;
    std::vector<Own<MailMessage>> StoredMessages;
    std::vector<Own<MailReward>> StoredRewards;
    std::vector<std::string> ReceivedRewards;
    int MessageCounter = 0;  ///< gives them their ids
};
BOOST_DESCRIBE_STRUCT(LocalMessagesState, (),
                      (StoredSceneObjects, StoredWorkers, StoredMessages, StoredRewards, ReceivedRewards,
                       MessageCounter))

/// What became of the mail that the server sends to everybody, by its ids.
struct PresetState {
    std::vector<std::string> ReceivedRewards;
    std::vector<std::string> Received;
    IdMap<int64_t> LoadedDates;
    std::vector<std::string> Seen;
    std::vector<std::string> Read;
};
BOOST_DESCRIBE_STRUCT(PresetState, (), (ReceivedRewards, Received, LoadedDates, Seen, Read))

struct MailState {
    int64_t LastMessageDate = 0;  ///< of the newest one that was announced
    PresetState Preset;
    std::vector<std::string> ReceivedIncomes;
    LocalMessagesState Local;
    std::vector<std::string> ActivityReceived;
    std::vector<std::string> InactivityReceived;
    std::vector<std::string> LaunchesReceived;
    std::vector<std::string> ProgressReceived;
};
BOOST_DESCRIBE_STRUCT(MailState, (),
                      (LastMessageDate, Preset, ReceivedIncomes, Local, ActivityReceived, InactivityReceived,
                       LaunchesReceived, ProgressReceived))

}  // namespace game
