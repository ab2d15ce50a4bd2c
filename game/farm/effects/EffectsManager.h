#pragma once

#include <map>
#include <optional>
#include <string>

#include "game/core/BaseManager.h"
#include "game/core/utils/ComponentObjectPool.h"

namespace game {

// clang-format off
enum class ParticleEffectType {
    BuildCompleted, Butterflies, Birds, Leaves, Smoke, FairUnlock, PropsTap, NeighbourAppear, AnimalLand, BuildingPoof,
    HumanPoof, CleanCompleted, TrashCleared, EmptyPlaceTap, Harvesting, Seeding, Default, HeroLevelUp, ButtonAppear,
    JournalPresent, AnimalUpgrade, WaterTap,
};
// clang-format on

struct EffectOptions {
    /// The node with which the effect moves and goes.
    Node* Parent = nullptr;
    /// Relative to the parent.
    Vec3 Position{0}, Rotation{0}, Scale{1};
    /// Width and depth of the ground over which its particles are strewn, in place of what the template says.
    std::optional<Vec2> Area;
    /// False leaves it to the caller, or the parent, to end the effect.
    bool NeedToRelease = true;
};

/// Plays the farm's short effects: dust, confetti, leaves, smoke. Their nodes are used again after five seconds.
class EffectsManager : public BaseManager<EffectsManager> {
public:
    /// Plays an effect, and gives its node. Null for `Default` and for a missing template.
    Node* CreateEffect(ParticleEffectType type, const EffectOptions& options);
    Node* CreateEffect(std::string_view effectPath, const EffectOptions& options);
    /// The effect that the configuration gives to objects of this template, if it is of the kind asked for: one that
    /// stays for good, or one for a tap.
    Node* TryCreateDecorEffect(std::string_view prefabName, Node* parent, bool immortalEffect);

    /// The path of the effect's template. Empty for `Default`.
    static std::string_view PathOf(ParticleEffectType type);

private:
    struct Effect : Component {};
    using Pool = ComponentObjectPool<Effect>;

    /// Nodes to use again, by path and by whether they have been given an area: they keep that.
    std::map<std::pair<std::string, bool>, Own<Pool>> _effectPools;
};

}  // namespace game
