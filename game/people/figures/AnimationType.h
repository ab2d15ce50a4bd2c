#pragma once

namespace game {

/// What a person on the farm is seen doing. Each value stands for one clip or a few in a row.
enum class AnimationType {
    None,
    Idle,
    Walking,
    Device_Working,
    Pasture_Working,
    Pasture_Resting,
    Field_Working,
    Field_Resting,
    RunEmpty,
    RunPackage,
    RunFeed,
    RunFeedPerk,
    IdlePackage,
    NoWork,
    NoWorkBuilding,
    Rest,
    IdleAfterRest,
    Attention,
    Sleep,
};

enum class SpecialParticles { DropResource, ActiveAbilities, LevelUp, LevelUpFireworks };
enum class StateParticles { None, WorkingSmoke };

}  // namespace game
