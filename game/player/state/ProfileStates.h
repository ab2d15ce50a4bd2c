#pragma once

#include "game/player/state/Records.h"

// Who plays, and how they like it.

namespace game {

/// The generation of the save's layout: a game refuses one that is later than its own.
enum class MetaVersion : uint16_t { V001 = 1, V002, V003, V004, V005, V006, V007, V008, V009 };
BOOST_DESCRIBE_ENUM(MetaVersion, V001, V002, V003, V004, V005, V006, V007, V008, V009)

/// About the save itself. It holds no password: saves are sent to the server and to other devices.
struct MetaInfoState {
    static constexpr MetaVersion CurrentVersion = MetaVersion::V002;

    int64_t TimeStamp = 0;  ///< of the last save, in milliseconds since 1970
    MetaVersion Version = CurrentVersion;
    std::string BuildVersion;  ///< of the game that last migrated this state
    std::string UserId;        ///< the account with which the farm was saved last
};
BOOST_DESCRIBE_STRUCT(MetaInfoState, (), (TimeStamp, Version, BuildVersion, UserId))

/// How often and how long the player plays. Its dates are seconds since 1970, and -1 for none.
struct ActivityState {
    int LaunchCounter = 0;
    int ActiveDaysCounter = 0;  ///< days in a row on which the player came back
    int HardSpend = 0;
    int64_t LastActiveDate = -1;
    int64_t RegDate = TimeUtils::CurrentUnixTimeSeconds();
    int InactiveDaysCounter = 0;  ///< not saved: whole days of absence before the player last came back

    /// Counts this launch, and the day if it is a new one. To be called once at each start of the game.
    void TryIncreaseCounters();
    /// Counts the day if it is a new one. Who only puts the game aside plays for days without a launch.
    void CountDay();

    // Only tests call this at present.

    /// Whole days since the farm was begun; -1 without a date.
    int GetDaysSinceReg() const;
};
BOOST_DESCRIBE_STRUCT(ActivityState, (), (LaunchCounter, ActiveDaysCounter, HardSpend, LastActiveDate, RegDate))

struct GameSettingsState {
    float MusicVolume = 1;
    bool NotificationsAskedFor = false;
    bool NotificationsEnabled = true;
    bool DynamicNotificationsEnabled = true;
    float SfxVolume = 1;
    bool FirstTimeEnabled = true;
    std::string CityName;
    std::string DefaultCityName;
};
BOOST_DESCRIBE_STRUCT(GameSettingsState, (),
                      (MusicVolume, NotificationsAskedFor, NotificationsEnabled, DynamicNotificationsEnabled, SfxVolume,
                       FirstTimeEnabled, CityName, DefaultCityName))

BOOST_DEFINE_ENUM_CLASS(BackgroundColor, Yellow, Green, Blue);

struct ProfilePortraitState {
    std::string ActivePortraitId;
    bool IsPortraitEnabled = true;
    std::vector<std::string> AvailablePortraits;
    IdSet NewUnlockedPortraits;
    IdMap<BackgroundColor> Backgrounds;  ///< by portrait
};
BOOST_DESCRIBE_STRUCT(ProfilePortraitState, (),
                      (ActivePortraitId, IsPortraitEnabled, AvailablePortraits, NewUnlockedPortraits, Backgrounds))

}  // namespace game
