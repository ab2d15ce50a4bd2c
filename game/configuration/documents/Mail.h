#pragma once

#include "game/configuration/Document.h"
#include "game/configuration/documents/Items.h"
#include "game/configuration/documents/Values.h"

namespace cfg {

/// The letter that opens a leaderboard event.
struct StartMail : Data {
    std::string Id;
    std::string LeaderboardId;    ///< leaderboard sub-type that sends the letter
    std::vector<ItemPile> Items;  ///< items attached; none: not sent
    TextKey MailPreview;          ///< preview line
    TextKey MailHeader;
    TextKey MailTitle;  ///< body title
    TextKey MailContent;
};
BOOST_DESCRIBE_STRUCT(StartMail, (), (Id, LeaderboardId, Items, MailPreview, MailHeader, MailTitle, MailContent))
REQUIRED(StartMail, Id, Items, MailPreview, MailHeader, MailTitle, MailContent)

enum class UserActivityGoalType { None, GameAbsence, GameAttendance };
BOOST_DESCRIBE_ENUM(UserActivityGoalType, None, GameAbsence, GameAttendance)

struct UserActivityGoal : Data {
    std::string Id;
    UserActivityGoalType Type{};  ///< played in a row or stayed away
    int Value = 0;                ///< number of days
};
BOOST_DESCRIBE_STRUCT(UserActivityGoal, (), (Id, Type, Value))
REQUIRED(UserActivityGoal, Id, Type, Value)

enum class UserProgressMailType { None, Reward, Message };
BOOST_DESCRIBE_ENUM(UserProgressMailType, None, Reward, Message)

/// A mail that the game itself sends when its time has come.
struct UserProgressMessage : Data {
    std::string Id;                                      ///< saves remember sent messages
    UserProgressMailType MailType{};                     ///< letter, reward mail or nothing
    Embedded<ComplexReward> Reward;                      ///< what the mail carries; heroes are not sent
    ScriptCondition Requirement;                         ///< message may be sent; a letter also needs it on its way
    Embedded<UserActivityGoal> UserActivityRequirement;  ///< days played in a row or stayed away
    std::optional<Duration> Delay;                       ///< time until the mail arrives; none: at once
    std::string RewardIcon;                              ///< picture path under the asset root
    TextKey RewardTitle;                                 ///< title of a reward mail
    TextKey RewardDescription;                           ///< description of a reward mail
    TextKey PreviewText;                                 ///< preview line of a letter
    TextKey HeaderTitle;                                 ///< header of a letter
    TextKey BodyTitle;                                   ///< body title of a letter
    TextKey BodyDescription;                             ///< body of a letter
    std::string Link;                                    ///< web address behind the letter's button
    TextKey NotificationLocale;                          ///< notification when a delayed mail arrives
};
BOOST_DESCRIBE_STRUCT(UserProgressMessage, (),
                      (Id, MailType, Reward, Requirement, UserActivityRequirement, Delay, RewardIcon, RewardTitle,
                       RewardDescription, PreviewText, HeaderTitle, BodyTitle, BodyDescription, Link,
                       NotificationLocale))
REQUIRED(UserProgressMessage, Id, MailType)

enum class NotificationEvent {
    None,
    Notification,
    Seasonal,
    VazezaziArrived,
    VazezaziReady,
    FactoryNoSpace,
    FieldNoSpace,
    PastureNoSpace,
    ProdNoQueue,
    ResBuildingCompleted,
    BuildingCompleted,
    NewTasks,
    RequestReady,
    CanCollect,
    MultipleDays,
    FarmIdle = 16,
    NewMail,
    FairCompleted,
    VideoAdAvailable,
    FairSliceRushStarted,
    FairTractorStarted,
    FairCakeBakeStarted,
    DailyBonusUpdated,
    FairAllStarted,
};
BOOST_DESCRIBE_ENUM(NotificationEvent, None, Notification, Seasonal, VazezaziArrived, VazezaziReady, FactoryNoSpace,
                    FieldNoSpace, PastureNoSpace, ProdNoQueue, ResBuildingCompleted, BuildingCompleted, NewTasks,
                    RequestReady, CanCollect, MultipleDays, FarmIdle, NewMail, FairCompleted, VideoAdAvailable,
                    FairSliceRushStarted, FairTractorStarted, FairCakeBakeStarted, DailyBonusUpdated, FairAllStarted)

struct NotificationType : Data {
    std::string Id;
    NotificationEvent Event{};
};
BOOST_DESCRIBE_STRUCT(NotificationType, (), (Id, Event))
REQUIRED(NotificationType, Id, Event)

enum class NotificationLocaleCommonType { Retention, Dynamic, Static };
BOOST_DESCRIBE_ENUM(NotificationLocaleCommonType, Retention, Dynamic, Static)

struct NotificationLocale : Data {
    std::string Id;
    int Priority = 0;                           ///< lower is planned first and wins a shared moment
    NotificationLocaleCommonType CommonType{};  ///< Dynamic by delay, Static by time of day
    Embedded<NotificationType> Type;            ///< event announced
    std::vector<StringElement> Message;         ///< candidate texts; the element's Id is the text key
};
BOOST_DESCRIBE_STRUCT(NotificationLocale, (), (Id, Priority, CommonType, Type, Message))
REQUIRED(NotificationLocale, Id, Priority, CommonType, Type, Message)

struct DayNotification : Data {
    std::string Id;
    int Day = 0;                         ///< days after the next time mark
    std::vector<StringElement> Locales;  ///< candidate texts; the element's Id is the text key
};
BOOST_DESCRIBE_STRUCT(DayNotification, (), (Id, Day, Locales))
REQUIRED(DayNotification, Id, Day, Locales)

struct NotificationSettings : Data {
    std::string Id;
    int StartAfterTruckSent = 0;                    ///< truck departures before asking for notification permission
    Duration DeadZone{};                            ///< lead time of static notifications
    std::vector<NotificationLocale> Notifications;  ///< event notifications
    std::vector<DayNotification> RetentionNotifications;          ///< come-back notifications by day offset
    std::vector<ParameterString> RetentionNotificationTimeMarks;  ///< allowed times of day, Value as hh:mm
    std::vector<ParameterString> StaticNotificationTimeMarks;     ///< allowed times of day, Value as hh:mm
    std::vector<ParameterString> DynamicNotificationTimeMarks;    ///< allowed delays, Value in minutes
    TextKey DefaultMailLocale;                                    ///< new mail of another kind
    TextKey DefaultMailLetterLocale;                              ///< new letter
    TextKey DefaultMailItemLocale;                                ///< new reward mail
    TextKey DefaultMailBlueprintLocale;                           ///< stored building sent by mail
    std::string Title;                                            ///< title of every local notification
};
BOOST_DESCRIBE_STRUCT(NotificationSettings, (),
                      (Id, StartAfterTruckSent, DeadZone, Notifications, RetentionNotifications,
                       RetentionNotificationTimeMarks, StaticNotificationTimeMarks, DynamicNotificationTimeMarks,
                       DefaultMailLocale, DefaultMailLetterLocale, DefaultMailItemLocale, DefaultMailBlueprintLocale,
                       Title))
REQUIRED(NotificationSettings, Id, StartAfterTruckSent, DeadZone, Notifications, RetentionNotifications,
         RetentionNotificationTimeMarks, StaticNotificationTimeMarks, DynamicNotificationTimeMarks, DefaultMailLocale,
         DefaultMailLetterLocale, DefaultMailItemLocale, DefaultMailBlueprintLocale)

}  // namespace cfg
