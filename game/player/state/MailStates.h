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

/// What all kinds of mail share.
struct BaseMailMessage : Object {
    std::string Id;
    MailCacheTypes CacheType = MailCacheTypes::None;
    int64_t Date = -1;  ///< when it is delivered
    bool Seen = false;
    bool HasRead = false;
    bool Received = true;
    std::string Requirement;  ///< the condition on which it is delivered
    int DelaySeconds = 0;
    std::string NotificationLocale;
};
BOOST_DESCRIBE_STRUCT(BaseMailMessage, (),
                      (Id, CacheType, Date, Seen, HasRead, Received, Requirement, DelaySeconds, NotificationLocale))

/// A letter with news, perhaps with a gift.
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

/// A building that the player can place later.
struct StoredSceneObject : BaseMailMessage {
    std::string SoId;
    std::optional<RewardMessageTexts> Text;
};
BOOST_DESCRIBE_STRUCT(StoredSceneObject, (BaseMailMessage), (SoId, Text))

/// A worker whom the player can take on later.
struct StoredWorker : BaseMailMessage {
    Own<WorkerPreview> Worker;
    std::optional<RewardMessageTexts> Text;
};
BOOST_DESCRIBE_STRUCT(StoredWorker, (BaseMailMessage), (Worker, Text))

/// The mail that the game itself makes.
struct LocalMessagesState {
    std::vector<Own<StoredSceneObject>> StoredSceneObjects;
    std::vector<Own<StoredWorker>> StoredWorkers;
    std::vector<Own<MailMessage>> StoredMessages;
    std::vector<Own<MailReward>> StoredRewards;
    std::vector<std::string> ReceivedRewards;
    int MessageCounter = 0;  ///< of which the next message's id is made
};
BOOST_DESCRIBE_STRUCT(LocalMessagesState, (),
                      (StoredSceneObjects, StoredWorkers, StoredMessages, StoredRewards, ReceivedRewards,
                       MessageCounter))

/// What became of the mail that the server sends to everybody. Messages go by their ids.
struct PresetState {
    std::vector<std::string> ReceivedRewards;
    std::vector<std::string> Received;
    IdMap<int64_t> LoadedDates;
    std::vector<std::string> Seen;
    std::vector<std::string> Read;
};
BOOST_DESCRIBE_STRUCT(PresetState, (), (ReceivedRewards, Received, LoadedDates, Seen, Read))

struct MailState {
    int64_t LastMessageDate = 0;  ///< of the newest message that was announced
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
