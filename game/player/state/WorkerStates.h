#pragma once

#include "engine/core/Math.h"
#include "game/player/ItemPileState.h"
#include "game/player/TimerState.h"
#include "game/player/state/Records.h"

namespace cfg {
struct PregenSkill;
struct Worker;
struct WorkerSkill;
}  // namespace cfg

namespace game {

struct WorkerSkillState {
    std::string SkillId;
    int Level = 0;
    int BaseLevel = Level;  ///< the level that it had when the worker was hired

    /// The skill's document. Null where the configuration has lost it.
    const cfg::WorkerSkill* Skill() const;
};
BOOST_DESCRIBE_STRUCT(WorkerSkillState, (), (SkillId, Level, BaseLevel))

namespace WorkerSkillStateUtils {
std::vector<WorkerSkillState> FromPregenSkills(const std::vector<cfg::PregenSkill>& pregenSkills);
}

struct PerkState {
    std::string Id;
    std::vector<std::string> Parameters;
};
BOOST_DESCRIBE_STRUCT(PerkState, (), (Id, Parameters))

/// Somebody who can be hired.
struct WorkerPreview : Object {
    std::string GeneratedName;      ///< a text key
    std::string GeneratedWorkerId;  ///< the look
    std::vector<WorkerSkillState> GeneratedSkills;
    std::vector<std::string> GeneratedPerks;
    std::optional<ItemPileState> Cost;
    std::optional<ItemPileState> Requirement;  ///< what the player must hold, and keeps
    bool IsPregen = false;                     ///< one of the first offers, which stay when the others are renewed

    /// The document of the worker's look. Null where the configuration has lost it.
    const cfg::Worker* Worker() const;
};
BOOST_DESCRIBE_STRUCT(WorkerPreview, (),
                      (GeneratedName, GeneratedWorkerId, GeneratedSkills, GeneratedPerks, Cost, Requirement, IsPregen))

struct PremiumWorkerPreview : WorkerPreview {
    std::string PremiumWorker;
};
BOOST_DESCRIBE_STRUCT(PremiumWorkerPreview, (WorkerPreview), (PremiumWorker))

/// A place in the list of workers who can be hired. It is empty for a while after a hire.
struct WorkerHiringState : Object {
    TimerState DelayTimer;
    Own<game::WorkerPreview> WorkerPreview;
};
BOOST_DESCRIBE_STRUCT(WorkerHiringState, (), (DelayTimer, WorkerPreview))

struct PremiumHiringState {
    Own<PremiumWorkerPreview> WorkerPreview;
};
BOOST_DESCRIBE_STRUCT(PremiumHiringState, (), (WorkerPreview))

/// A hired worker.
struct WorkerState : Object {
    std::vector<std::string> _clothIds;
    bool Lock = false;
    TimerState TrainingTimer;
    bool activated = false;
    std::string dataId;  ///< the look
    float energy = 0;
    TimerState FullRegenTimer;
    int id = 0;
    int level = 0;
    Vec3 position{};
    double xp = 0;
    int HouseId = 0;
    std::string UniqueName;  ///< a text key
    std::vector<PerkState> Perks;
    std::vector<WorkerSkillState> Skills;

    /// The document of the worker's look. Null where the configuration has lost it.
    const cfg::Worker* Data() const;
};
BOOST_DESCRIBE_STRUCT(WorkerState, (),
                      (_clothIds, Lock, TrainingTimer, activated, dataId, energy, FullRegenTimer, id, level, position,
                       xp, HouseId, UniqueName, Perks, Skills))

struct WorkerManagerState {
    std::vector<Own<WorkerState>> Workers;
    int WorkerIndex = 0;    ///< the next look, where they are taken in turn
    int WorkerCounter = 0;  ///< the id of the next worker
    std::vector<Own<WorkerHiringState>> HiringSlots;
    PremiumHiringState PremiumHire;
    int PregeneratedCount = 0;  ///< how many of the first offers were made
    std::optional<DateTime> LastRefresh;
    IdSet HiredPremiums;
};
BOOST_DESCRIBE_STRUCT(WorkerManagerState, (),
                      (Workers, WorkerIndex, WorkerCounter, HiringSlots, PremiumHire, PregeneratedCount, LastRefresh,
                       HiredPremiums))

}  // namespace game
