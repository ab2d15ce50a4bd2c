#pragma once

#include <string>
#include <vector>

#include "engine/core/LinkTo.h"
#include "game/fair/minigame/MiniGameData.h"

/// The hay ride. What its designer tunes stands in "scenes/TractorScene", as the elements named here.
namespace game::tractor {

/// `<Stage>`: a stretch of the run's time.
struct StateInfo {
    int Duration = 0;
    int StarPoints = 0, BigStarPoints = 0;  ///< for a haystack, and for a big one
    int BigHaystackRate = 0;                ///< percent
    float TracktorSpeed = 0;
    float RotationSpeed = 0;      ///< radians a second
    int BoosterItemWeight = 0;    ///< the chance of a fuel can as the stage begins, up to 100
    int BoosterItemStrength = 0;  ///< the seconds in a can
};
BOOST_DESCRIBE_STRUCT(StateInfo, (),
                      (Duration, StarPoints, BigStarPoints, BigHaystackRate, TracktorSpeed, RotationSpeed,
                       BoosterItemWeight, BoosterItemStrength))
REQUIRED(StateInfo, Duration, StarPoints, TracktorSpeed, RotationSpeed)

/// `<Level>`, which holds its stages and a `<Gift>`.
struct LevelInfo : LevelDifficultyInfo {
    LinkTo<Template> LevelPrefab;
    int HaystackCount = 2;
    int GiftSpawnRate = 0;  ///< percent
    GiftInfo Gift;
    std::vector<StateInfo> Stages;

    int GetTotalDuration() const;
    /// The last stages cover the last seconds, so fuel prolongs the stage in which it is found. It goes on by one at
    /// most, and never back.
    int GetStateIndex(int current, int secondsLeft) const;
};
BOOST_DESCRIBE_STRUCT(LevelInfo, (LevelDifficultyInfo), (LevelPrefab, HaystackCount, GiftSpawnRate))
REQUIRED(LevelInfo, LevelPrefab)

struct PlayOnInfo {
    int HardValue = 0, Timer = 0, AddHP = 0;
    bool operator==(const PlayOnInfo&) const = default;
};

/// `<PlayOn>`: the hearts, and the seconds and hearts that the first play-ons buy.
struct PlayOnData : PlayOnPrices {
    int StartHp = 3;
    std::vector<float> Timer;
    float TimerAdd = 0;  ///< for each play-on beyond the table
    std::vector<float> AddHP{1};

    PlayOnInfo GetPlayOnInfo(int playOnIndex) const;
};
BOOST_DESCRIBE_STRUCT(PlayOnData, (PlayOnPrices), (StartHp, Timer, TimerAdd, AddHP))
REQUIRED(PlayOnData, Timer)

/// `<Driving>`
struct TractorSettings {
    float OffsetLength = 2.05f;          ///< from one trailer to the next
    float FastSpeed = 0, BoostTime = 0;  ///< after a fuel can
    float JumpDelay = 0.1f, JumpHeight = 0.75f, JumpDuration = 0.5f;
    float ForceMod = 5, TorqueMod = 10;  ///< the speed and the spin with which a crash throws
};
BOOST_DESCRIBE_STRUCT(TractorSettings, (),
                      (OffsetLength, FastSpeed, BoostTime, JumpDelay, JumpHeight, JumpDuration, ForceMod, TorqueMod))
REQUIRED(TractorSettings, FastSpeed, BoostTime)

/// `<Respawn>`, all in seconds.
struct RespawnSettings {
    float RespawnTimeStep = 10;  ///< of driving, that a crash undoes
    float DekayTime = 2;         ///< for which the wreck is seen
    float FadeTime = 0.3f;
    float AfterRespawnDelay = 0.5f;
};
BOOST_DESCRIBE_STRUCT(RespawnSettings, (), (RespawnTimeStep, DekayTime, FadeTime, AfterRespawnDelay))

/// What holds for all levels.
struct Tuning {
    PlayOnData PlayOn;
    TractorSettings Driving;
    RespawnSettings Respawn;
};

}  // namespace game::tractor
